import { Point } from './geometry'

const names = ['人民路', '解放路', '中山路', '建设路', '和平路', '新华路', '文化路', '长江路', '滨河路', '学院路']
/** From one street to the next, on the plane: some 250 metres. */
const BLOCK = 2 ** -9.2

/** The same number between 0 and 1 for the same place, whoever looks at it. */
function chance(column: number, row: number): number {
  const value = Math.sin(column * 127.1 + row * 311.7) * 43758.5453
  return value - Math.floor(value)
}

// Streets bend a little, each in its own way.
const bend = (line: number, along: number) =>
  (line + 0.35 * chance(line, 7) + 0.12 * Math.sin(along * 1.3 + line) + 0.4 * Math.sin(along * 0.11)) * BLOCK

const river = (along: number) => (Math.sin(along * 0.011) * 36 + Math.sin(along * 0.043) * 8) * BLOCK

/** A town that exists nowhere: the same streets, parks and river for everybody who looks at the same place. */
export function drawGround(canvas: HTMLCanvasElement, centre: Point, scale: number): void {
  const { clientWidth: width, clientHeight: height } = canvas
  const sharpness = devicePixelRatio
  canvas.width = width * sharpness
  canvas.height = height * sharpness
  const pen = canvas.getContext('2d')
  if (!pen) return
  pen.scale(sharpness, sharpness)
  pen.fillStyle = '#f4f3ee'
  pen.fillRect(0, 0, width, height)

  const left = centre.x - width / 2 / scale
  const top = centre.y - height / 2 / scale
  const onScreen = (x: number, y: number) => new Point((x - left) * scale, (y - top) * scale)
  // From afar only every second, fourth, eighth … street is drawn.
  const step = 2 ** Math.max(0, Math.ceil(Math.log2(56 / (BLOCK * scale))))
  const first = (start: number) => Math.floor(start / BLOCK / step - 1) * step
  const columns = Math.ceil(width / scale / BLOCK / step + 3)
  const rows = Math.ceil(height / scale / BLOCK / step + 3)

  for (let column = first(left), i = 0; i < columns; i++, column += step) {
    for (let row = first(top), k = 0; k < rows; k++, row += step) {
      if (chance(column, row) > 0.08) continue
      const park = onScreen(bend(column, row), bend(row, column))
      const side = BLOCK * scale * step
      pen.fillStyle = '#d3ebc4'
      pen.beginPath()
      pen.roundRect(park.x, park.y, side * 1.1, side * 0.9, side * 0.12)
      pen.fill()
    }
  }

  function line(colour: string, thickness: number, place: (along: number) => Point, from: number, count: number): void {
    if (!pen) return
    pen.strokeStyle = colour
    pen.lineWidth = thickness
    pen.beginPath()
    for (let i = 0; i <= count * 2; i++) {
      const { x, y } = place(from + (i * step) / 2)
      pen.lineTo(x, y)
    }
    pen.stroke()
  }

  const span = 160 * BLOCK
  for (let bed = Math.floor(top / span) - 1; bed * span < top + height / scale + span; bed++) {
    const place = (along: number) => onScreen(along * BLOCK, bed * span + river(along))
    line('#b7d7f1', Math.max(3, BLOCK * scale * 2), place, first(left), columns)
  }

  const isMain = (street: number) => street % (step * 4) === 0
  for (const layer of ['edge', 'fill']) {
    for (const main of [false, true]) {
      const thickness = (main ? 8 : 4) + (layer === 'edge' ? 2 : 0)
      const colour = layer === 'edge' ? '#ddd8cb' : main ? '#ffe6a3' : '#ffffff'
      for (let column = first(left), i = 0; i < columns; i++, column += step) {
        const street = column
        if (isMain(street) === main)
          line(colour, thickness, (along) => onScreen(bend(street, along), along * BLOCK), first(top), rows)
      }
      for (let row = first(top), i = 0; i < rows; i++, row += step) {
        const street = row
        if (isMain(street) === main)
          line(colour, thickness, (along) => onScreen(along * BLOCK, bend(street, along)), first(left), columns)
      }
    }
  }

  pen.font = '11px system-ui, sans-serif'
  pen.textAlign = 'center'
  pen.fillStyle = '#7a7466'
  pen.strokeStyle = '#fff'
  pen.lineWidth = 3
  for (let row = first(top), i = 0; i < rows; i++, row += step) {
    if (!isMain(row)) continue
    const name = names[Math.floor(chance(row, 3) * names.length)] ?? ''
    for (let column = first(left), k = 0; k < columns; k++, column += step) {
      if (column % (step * 4) !== step * 2) continue
      const { x, y } = onScreen(column * BLOCK, bend(row, column))
      pen.strokeText(name, x, y + 4)
      pen.fillText(name, x, y + 4)
    }
  }
}
