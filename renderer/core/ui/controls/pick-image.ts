import { isBearable, isMoving } from '#shared/pictures.ts'

const PICTURES = 'image/png,image/jpeg,image/gif,image/webp'

/** Lets the user choose a picture; null when they choose none. */
export function pickImage(accept = PICTURES): Promise<File | null> {
  // A new field each time: one that holds a file keeps silent when the same file is chosen again.
  const field = Object.assign(document.createElement('input'), { type: 'file', accept })
  return new Promise((choose) => {
    field.onchange = () => choose(field.files?.[0] ?? null)
    field.oncancel = () => choose(null)
    field.click()
  })
}

const MAX_SIDE = 512

/** A portrait or icon as everybody's line and window can bear it. */
export async function shrinkPicture(file: File): Promise<File> {
  try {
    const picture = await createImageBitmap(file)
    // Drawn, it would stand still.
    if (isBearable(picture, true) && isMoving(new Uint8Array(await file.arrayBuffer()))) return file
    const scale = Math.min(1, MAX_SIDE / Math.max(picture.width, picture.height))
    const canvas = new OffscreenCanvas(
      Math.max(1, Math.round(picture.width * scale)),
      Math.max(1, Math.round(picture.height * scale)),
    )
    const brush = canvas.getContext('2d')!
    brush.imageSmoothingQuality = 'high'
    brush.drawImage(picture, 0, 0, canvas.width, canvas.height)
    picture.close()
    const smaller = await canvas.convertToBlob({ type: 'image/webp', quality: 0.92 })
    return new File([smaller], `${file.name.replace(/\.\w+$/, '')}.webp`, { type: smaller.type })
  } catch {
    // What can't be read is for the server to refuse, with its reason.
    return file
  }
}
