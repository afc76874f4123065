import type { Point } from './geometry'

/** From one street to the next, on the plane: some 250 metres. */
const BLOCK = 2 ** -9.2
/** The streets do not run due north. */
const TILT = -0.12
const colours = {
  street: '#fbfcfd',
  edge: '#d8dfe9',
  houses: '#e8ecf2',
  works: '#f1eee8',
  park: '#d5ebdb',
  water: '#c4dcf3',
}

/** The same number between 0 and 1 for the same place, whoever looks at it. */
function chance(column: number, row: number): number {
  const value = Math.sin(column * 127.1 + row * 311.7) * 43758.5453
  return value - Math.floor(value)
}

/** With round corners, which the canvas of an older web view cannot draw by itself. */
function drawBlock(pen: CanvasRenderingContext2D, left: number, top: number, width: number, height: number): void {
  const [right, bottom] = [left + width, top + height]
  const radius = Math.max(0, Math.min(3, width / 2, height / 2))
  pen.moveTo(left + radius, top)
  pen.arcTo(right, top, right, bottom, radius)
  pen.arcTo(right, bottom, left, bottom, radius)
  pen.arcTo(left, bottom, left, top, radius)
  pen.arcTo(left, top, right, top, radius)
}

/** A town that exists nowhere, in pale colours: the same streets, parks and rivers for everybody who looks at a place. */
export function drawGround(canvas: HTMLCanvasElement, centre: Point, scale: number): void {
  const { clientWidth: width, clientHeight: height } = canvas
  canvas.width = width * devicePixelRatio
  canvas.height = height * devicePixelRatio
  const pen = canvas.getContext('2d')
  if (!pen) return
  pen.scale(devicePixelRatio, devicePixelRatio)
  pen.fillStyle = colours.street
  pen.fillRect(0, 0, width, height)
  pen.translate(width / 2, height / 2)
  pen.rotate(TILT)

  // From afar two, four, eight … blocks are drawn as one.
  const side = BLOCK * scale * 2 ** Math.ceil(Math.log2(44 / (BLOCK * scale)))
  const [cos, sin] = [Math.cos(TILT), Math.sin(TILT)]
  const middleX = ((centre.x * cos + centre.y * sin) * scale) / side
  const middleY = ((centre.y * cos - centre.x * sin) * scale) / side
  const reach = Math.ceil(Math.hypot(width, height) / 2 / side) + 1
  const around = (middle: number, more = 0) =>
    Array.from({ length: 2 * (reach + more) + 1 }, (_, i) => Math.floor(middle) - reach - more + i)
  const [columns, rows] = [around(middleX), around(middleY)]
  const x = (column: number) => (column + 0.4 * chance(column, 7) - middleX) * side
  const y = (row: number) => (row + 0.4 * chance(3, row) - middleY) * side

  for (const column of columns) {
    for (const row of rows) {
      const kind = chance(column, row)
      const [across, down] = [x(column + 1) - x(column), y(row + 1) - y(row)]
      // Many blocks are cut in two by a lane.
      const cut = kind > 0.6 ? down * (kind - 0.3) : down
      pen.fillStyle = kind < 0.05 ? colours.park : kind < 0.16 ? colours.works : colours.houses
      pen.beginPath()
      drawBlock(pen, x(column) + 2, y(row) + 2, across - 4, cut - 4)
      if (cut < down) drawBlock(pen, x(column) + 2, y(row) + cut, across - 4, down - cut - 2)
      pen.fill()
    }
  }

  const stroke = (path: Path2D, ...layers: [colour: string, thickness: number][]) => {
    for (const [strokeStyle, lineWidth] of layers) Object.assign(pen, { strokeStyle, lineWidth }).stroke(path)
  }

  const rivers = new Path2D()
  for (const bed of around(middleY, 3).filter((row) => row % 13 === 0)) {
    const course = new Path2D()
    for (let along = Math.floor(middleX) - reach; along < middleX + reach; along += 0.125) {
      const swing = Math.sin(along * 0.75 + bed) * 1.1 + Math.sin(along * 0.21) * 1.6
      course.lineTo((along - middleX) * side, (bed + swing - middleY) * side)
    }
    rivers.addPath(course)
  }
  stroke(rivers, [colours.park, side * 0.52], [colours.water, side * 0.4])

  const roads = new Path2D()
  const far = reach * side
  for (const column of columns.filter((each) => each % 3 === 0)) {
    roads.moveTo(x(column), -far)
    roads.lineTo(x(column), far)
  }
  for (const row of rows.filter((each) => each % 3 === 0)) {
    roads.moveTo(-far, y(row))
    roads.lineTo(far, y(row))
  }
  stroke(roads, [colours.edge, 11], ['#fff', 9])
}
