/** Nothing here needs more, and a photo of 12,000 pixels a side would fill half a gigabyte. */
const MAX_SIDE = 4096

/** A picked file as a picture that can be drawn. */
export async function loadImageFile(file: Blob): Promise<ImageBitmap> {
  try {
    const picture = await createImageBitmap(file)
    const scale = MAX_SIDE / Math.max(picture.width, picture.height)
    if (scale >= 1) return picture
    const smaller = await createImageBitmap(picture, {
      resizeWidth: Math.round(picture.width * scale),
      resizeHeight: Math.round(picture.height * scale),
      resizeQuality: 'high',
    })
    picture.close()
    return smaller
  } catch {
    throw new Error('Não foi possível abrir essa imagem')
  }
}
