import { api } from '#core/net/api.ts'
import { isInBrowser } from '#core/session/store.ts'
import type { Share } from './share.ts'
import { ownScreen } from './own-screen.ts'

const FIRST_MS = 4_000
const EVERY_MS = 600_000
const WIDTH = 480
const JPEG = 'data:image/jpeg;base64,'

/** A small picture of what this page sends. */
async function drawOwnScreen(): Promise<string | null> {
  const track = ownScreen()?.mediaStreamTrack
  if (!track) return null
  const video = document.createElement('video')
  video.muted = true
  video.srcObject = new MediaStream([track])
  try {
    await video.play()
    await new Promise((done) => setTimeout(done, 300))
    const canvas = document.createElement('canvas')
    canvas.width = WIDTH
    canvas.height = Math.max(2, Math.round((WIDTH * (video.videoHeight || 9)) / (video.videoWidth || 16)))
    canvas.getContext('2d')!.drawImage(video, 0, 0, canvas.width, canvas.height)
    return canvas.toDataURL('image/jpeg', 0.6)
  } finally {
    video.pause()
    video.srcObject = null
  }
}

/** Keeps a small picture of the share on the server, for those who have not joined. */
export function sendPreviews({ sourceId, signal }: Share): void {
  const send = async () => {
    const image = await (isInBrowser() ? drawOwnScreen() : talvio.screen.thumbnail(sourceId))
    if (image?.startsWith(JPEG) && !signal.aborted) await api.put('/voice/stream-preview', { image })
  }
  // Nobody misses a picture that failed; the next one follows.
  const attempt = () => void send().catch(() => {})
  let repeat: ReturnType<typeof setInterval> | undefined
  const first = setTimeout(() => {
    attempt()
    repeat = setInterval(attempt, EVERY_MS)
  }, FIRST_MS)
  signal.addEventListener('abort', () => {
    clearTimeout(first)
    clearInterval(repeat)
  })
}
