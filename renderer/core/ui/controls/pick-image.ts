import { isBearable, isMoving, PIXELS_MAX } from '#shared/pictures.ts'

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

function redraw(file: File, scale: number): Promise<File> {
  const worker = new Worker(new URL('./redraw.worker.ts', import.meta.url), { type: 'module' })
  return new Promise<File>((resolve, reject) => {
    const fail = () => reject(new Error('A imagem não pôde ser lida'))
    worker.addEventListener('error', fail)
    worker.addEventListener('message', ({ data }: MessageEvent<Blob | null>) => {
      if (data) resolve(new File([data], `${file.name.replace(/\.\w+$/, '')}.webp`, { type: data.type }))
      else fail()
    })
    worker.postMessage({ file, scale })
  }).finally(() => worker.terminate())
}

/** Without unpacking it: that would hold up the window. */
async function sizeOf(picture: File): Promise<{ width: number; height: number }> {
  const image = new Image()
  const src = URL.createObjectURL(picture)
  try {
    await new Promise((resolve, reject) => Object.assign(image, { onload: resolve, onerror: reject, src }))
    return { width: image.naturalWidth, height: image.naturalHeight }
  } finally {
    URL.revokeObjectURL(src)
  }
}

/** A photo that is too large to be shown to anybody comes out as large as can be; every other file stays as it is. */
export async function makeBearable(file: File): Promise<File> {
  if (!PICTURES.split(',').includes(file.type)) return file
  try {
    const size = await sizeOf(file)
    return isBearable(size) ? file : await redraw(file, Math.sqrt(PIXELS_MAX / (size.width * size.height)))
  } catch {
    return file
  }
}

/** A portrait or icon as everybody's line and window can bear it. */
export async function shrinkPicture(file: File): Promise<File> {
  try {
    const size = await sizeOf(file)
    // Drawn, it would stand still.
    if (isBearable(size, true) && isMoving(new Uint8Array(await file.arrayBuffer()))) return file
    return await redraw(file, Math.min(1, MAX_SIDE / Math.max(size.width, size.height)))
  } catch {
    // What can't be read is for the server to refuse, with its reason.
    return file
  }
}
