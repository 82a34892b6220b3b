import { isBearable, isMoving } from '#shared/pictures.ts'

/** By address, of large pictures. */
const motions = new Map<string, Promise<boolean>>()

async function readMotion(address: string): Promise<boolean> {
  try {
    // What was kept for an image may lack the server's leave to read it.
    const file = await fetch(address).catch(() => fetch(address, { cache: 'reload' }))
    return isMoving(new Uint8Array(await file.arrayBuffer()))
  } catch {
    // Only other sites refuse to give their files, and they show no strangers' pictures.
    return false
  }
}

/** Somebody's portrait or sticker may unpack to a gigabyte, or hold up each frame: such a picture counts as broken. */
async function check(image: HTMLImageElement): Promise<void> {
  const { src, naturalWidth: width, naturalHeight: height } = image
  const isSmall = isBearable({ width, height }, true)
  // Out of sight a picture is neither unpacked nor moved.
  image.style.visibility = isSmall ? '' : 'hidden'
  if (isSmall) return
  let isFine = isBearable({ width, height })
  if (isFine) {
    if (!motions.has(src)) motions.set(src, readMotion(src))
    isFine = !(await motions.get(src))
  }
  if (image.src !== src) return
  if (isFine) image.style.visibility = ''
  else {
    image.removeAttribute('src')
    image.dispatchEvent(new Event('error'))
  }
}

/** For each window's document. */
export function guardPictures(page: Document): void {
  const onLoad = ({ target }: Event) =>
    (target as Element).localName === 'img' && void check(target as HTMLImageElement)
  // What loads tells only its own element; on the way down the document hears it, too.
  page.addEventListener('load', onLoad, true)
}

guardPictures(document)
