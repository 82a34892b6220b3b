import { afterAll, expect, test } from 'vitest'
import { startMediaServer } from '../../dev-server/media/index.ts'
import { startClient, startServer } from './client.ts'
import { servePages, stopPages } from './pages.ts'

afterAll(stopPages)

/** Runs in the page. A microphone that beeps, and a list of what is captured of the window. */
function prepare(): void {
  const devices = navigator.mediaDevices
  const open = devices.getUserMedia.bind(devices)
  const captures: MediaStreamTrack[] = []
  devices.getUserMedia = async (options) => {
    if (!options?.audio) {
      const stream = await open(options)
      captures.push(...stream.getTracks())
      return stream
    }
    const context = new AudioContext()
    const microphone = context.createMediaStreamDestination()
    const tone = new OscillatorNode(context)
    tone.connect(microphone)
    tone.start()
    return microphone.stream
  }
  Object.assign(window, { captures: () => captures.map(({ readyState }) => readyState) })
}

/** Runs in the page: makes a clip, and tells which share of its last picture has each colour. */
async function lastPicture(makeClip: () => Promise<{ blob: Blob }>, colors: string[]): Promise<number[]> {
  const clip = await makeClip().catch(() => null)
  if (!clip) return []
  const video = document.createElement('video')
  video.muted = true
  video.src = URL.createObjectURL(clip.blob)
  await new Promise((loaded) => video.addEventListener('loadeddata', loaded, { once: true }))
  const found = new Promise((seeked) => video.addEventListener('seeked', seeked, { once: true }))
  video.currentTime = video.duration
  await found
  const brush = new OffscreenCanvas(160, 100).getContext('2d', { willReadFrequently: true })!
  const paint = (color: string | HTMLVideoElement) => {
    if (typeof color === 'string') {
      brush.fillStyle = color
      brush.fillRect(0, 0, 160, 100)
    } else brush.drawImage(color, 0, 0, 160, 100)
    return brush.getImageData(0, 0, 160, 100).data
  }
  const picture = paint(video)
  return colors.map((color) => {
    const [red, green, blue] = paint(color)
    let alike = 0
    for (let at = 0; at < picture.length; at += 4) {
      const off = [picture[at]! - red!, picture[at + 1]! - green!, picture[at + 2]! - blue!]
      if (off.every((value) => Math.abs(value) < 10)) alike++
    }
    return (alike * 4) / picture.length
  })
}

test('a clip shows the window, and who is in the call while the window is hidden', async () => {
  const media = await startMediaServer()
  const server = await startServer({ media })
  const pages = await servePages()
  // Chromium's fake capture would be a test pattern in place of the window.
  const own = { clips: true, env: { TALVIO_FAKE_MEDIA: '0' } }
  const clients = await Promise.all([
    startClient({ server, user: 'ana', pages, ...own }),
    startClient({ server, user: 'bruno', pages }),
  ])
  const [ana, bruno] = clients
  try {
    await ana.page.evaluate(prepare)
    for (const { page } of clients) {
      await page.getByRole('button', { name: 'Turma', exact: true }).click()
      await page.locator('.channel-sidebar').getByRole('button', { name: 'Sala', exact: true }).click()
      await page.getByText('Voz conectada').waitFor()
    }
    // A second click shows the call.
    await bruno.page.locator('.channel-sidebar').getByRole('button', { name: 'Sala', exact: true }).click()
    await bruno.page
      .locator('.call-controls')
      .getByRole('button', { name: 'Ligar câmera', exact: true })
      .click()
    await bruno.page.locator('.modal').getByRole('button', { name: 'Ligar câmera', exact: true }).click()

    const shares = (color: string) =>
      ana.page
        .evaluate(`Promise.all([import('/features/call/index.ts'), import('/features/call/clips/paint.ts')])
        .then(([{ callEngine }, { userColor }]) => (${String(lastPicture)})(callEngine.makeClip, ['#000', ${color}]))`)
    const ground = `getComputedStyle(document.body).backgroundColor`
    const captures = () => ana.page.evaluate('captures()')
    await expect
      .poll(() => shares(ground))
      .toEqual([expect.any(Number), expect.toSatisfy((share) => share > 0.1)])
    expect(await captures()).toEqual(['live'])

    await ana.evaluate(({ BrowserWindow }) => BrowserWindow.getAllWindows()[0]!.minimize())
    // Chromium keeps the screen lit for as long as a window is captured.
    await expect.poll(captures).toEqual(['ended'])
    await expect
      .poll(() => shares(`userColor('${server.userId('bruno')}')`))
      .toEqual([expect.toSatisfy((black) => black < 0.01), expect.toSatisfy((share) => share > 0.01)])
  } finally {
    await Promise.all(clients.map(({ close }) => close()))
    await server.close()
  }
})
