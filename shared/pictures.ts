/** Unpacked, a pixel takes 4 bytes, whatever the file has. Photos of 24 million are common. */
export const PIXELS_MAX = 25_000_000
/** A moving picture is unpacked anew for each frame, and holds up the window meanwhile. */
const MOVING_PIXELS_MAX = 4_000_000

/** Whether everybody's window can bear a picture of this size. */
export const isBearable = (
  { width = 0, height = 0 }: { width?: number; height?: number },
  isMoving = false,
): boolean => width * height <= (isMoving ? MOVING_PIXELS_MAX : PIXELS_MAX)

/** Whether a picture's file holds an animation. Every GIF counts as one. */
export function isMoving(file: Uint8Array): boolean {
  const textAt = (at: number) => String.fromCharCode(...file.subarray(at, at + 4))
  if (textAt(0) === 'GIF8' || textAt(8) === 'avis') return true
  if (textAt(8) === 'WEBP') return textAt(12) === 'VP8X' && (file[20] & 2) > 0
  if (textAt(0) !== '\x89PNG') return false
  const view = new DataView(file.buffer, file.byteOffset, file.length)
  for (let at = 8; at + 8 <= file.length && textAt(at + 4) !== 'IDAT'; at += 12 + view.getUint32(at))
    if (textAt(at + 4) === 'acTL') return true
  return false
}
