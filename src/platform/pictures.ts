interface EncodeOptions {
  /** A share below 1; values from 1 on are percent. */
  quality?: number
  /** In pixels. Without width and height the picture keeps its size, with one of them its proportions. */
  width?: number
  height?: number
  /** The longer side shrinks to this, and never grows. */
  longest?: number
  format?: 'jpeg' | 'png' | 'webp'
}

/**
 * Draws a picture file, or what a film shows now, upright and in another size and quality. Nothing when the file is no
 * picture.
 */
export async function encodePicture(
  source: Blob | HTMLVideoElement,
  { quality = 80, width = 0, height = 0, longest = Number.POSITIVE_INFINITY, format = 'jpeg' }: EncodeOptions = {},
): Promise<Blob | undefined> {
  const picture = await createImageBitmap(source).catch(() => undefined)
  if (!picture) return undefined
  const scale = Math.min(1, longest / Math.max(picture.width, picture.height))
  const canvas = document.createElement('canvas')
  canvas.width = width || (height ? (picture.width * height) / picture.height : picture.width * scale)
  canvas.height = height || (width ? (picture.height * width) / picture.width : picture.height * scale)
  const pen = canvas.getContext('2d')
  if (!pen) return undefined
  if (format === 'jpeg') {
    // JPEG knows no transparency: see-through parts would turn black.
    pen.fillStyle = '#fff'
    pen.fillRect(0, 0, canvas.width, canvas.height)
  }
  pen.drawImage(picture, 0, 0, canvas.width, canvas.height)
  picture.close()
  return new Promise((resolve) => {
    canvas.toBlob((blob) => resolve(blob ?? undefined), `image/${format}`, quality < 1 ? quality : quality / 100)
  })
}

export const readAsDataUrl = (file: Blob): Promise<string> =>
  new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.addEventListener('load', () => resolve(String(reader.result)))
    reader.addEventListener('error', () => reject(reader.error))
    reader.readAsDataURL(file)
  })

/** A camera's picture is megabytes long, too long for a weak network: its longer side shrinks. A small file stays. */
export const lighten = async (file: Blob, longest: number): Promise<Blob> =>
  file.size > 500_000 ? ((await encodePicture(file, { longest })) ?? file) : file
