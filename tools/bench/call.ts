/**
 * npm run bench -- call: people at six clients talk, see each other and watch a shared screen. Tells every gap in what
 * they receive, and what each page holds at the beginning and at the end. CALL_MINUTES sets the length.
 */
import type { Page } from 'playwright-core'
import { startMediaServer } from '../../dev-server/media/index.ts'
import { startClient, startServer, type Client } from '../../test/e2e/client.ts'
import { servePages, stopPages } from '../../test/e2e/pages.ts'

const PEOPLE = ['ana', 'bruno', 'caio', 'joaopedro', 'rafa_r', 'teodoro']
const MINUTES = Number(process.env.CALL_MINUTES ?? 1)
const LOOK_MS = 5_000

const server = await startServer({ media: await startMediaServer() })
const room = [...server.data.channels.values()].find(({ name }) => name === 'Sala')!
const pages = await servePages()

/** Runs in the page before the program: counts what it opens, and keeps the camera small enough for one machine. */
function countOpened(): void {
  const opened: Record<string, (() => boolean)[]> = { tracks: [], contexts: [], connections: [] }
  const { mediaDevices } = navigator
  const open = mediaDevices.getUserMedia.bind(mediaDevices)
  mediaDevices.getUserMedia = async (options) => {
    const video = options?.video && { width: 320, height: 180, frameRate: 5 }
    const stream = await open({ ...options, video })
    for (const track of stream.getTracks()) opened.tracks!.push(() => track.readyState === 'live')
    return stream
  }
  MediaStreamTrack.prototype.getCapabilities = () => ({})
  window.AudioContext = class extends AudioContext {
    constructor(options?: AudioContextOptions) {
      super(options)
      opened.contexts!.push(() => this.state !== 'closed')
    }
  }
  window.RTCPeerConnection = class extends RTCPeerConnection {
    constructor(options?: RTCConfiguration) {
      super(options)
      opened.connections!.push(() => this.connectionState !== 'closed')
    }
  }
  const stillOpen = () =>
    Object.fromEntries(Object.entries(opened).map(([kind, all]) => [kind, all.filter((is) => is()).length]))
  Object.assign(window, { stillOpen })
}

/** As text, since the module is the program's own. */
const ask = <T>(page: Page, work: string): Promise<T> =>
  page.evaluate(`import('/features/call/index.ts').then(async ({ callEngine }) => { ${work} })`)

async function enter(user: string): Promise<Client> {
  const client = await startClient({
    server,
    user,
    pages,
    size: { width: 940, height: 560 },
    clips: user === 'ana',
  })
  const { page } = client
  page.setDefaultTimeout(120_000)
  // Compiled functions call this helper.
  await page.addInitScript('window.__name = (work) => work')
  await page.addInitScript(countOpened)
  await page.reload()
  await page.getByRole('button', { name: 'Turma', exact: true }).click()
  const channel = page.locator('.channel-sidebar').getByRole('button', { name: room.name, exact: true })
  await channel.click()
  await page.getByText('Voz conectada').waitFor()
  await channel.click()
  await ask(page, 'await callEngine.setCamera(true)')
  return client
}

/** Frames of each picture, and how long each voice has been silent; the fake microphones beep once a second. */
const LOOK = `
  const voices = (window.voices ??= new Map())
  const pictures = {}
  for (const { identity, trackPublications } of callEngine.room?.remoteParticipants.values() ?? [])
    for (const { source, track } of trackPublications.values()) {
      if (!track) continue
      const key = identity + ' ' + source
      if (track.kind === 'video') {
        const report = await track.getRTCStatsReport()
        for (const { type, framesDecoded } of report.values()) if (type === 'inbound-rtp') pictures[key] = framesDecoded
      } else if (voices.get(key)?.track !== track) {
        const context = (window.listening ??= new AudioContext())
        const probe = new AnalyserNode(context, { fftSize: 32768 })
        context.createMediaStreamSource(new MediaStream([track.mediaStreamTrack])).connect(probe)
        const voice = { track, heardAt: performance.now(), longest: 0 }
        const samples = new Float32Array(32768)
        setInterval(() => {
          probe.getFloatTimeDomainData(samples)
          const now = performance.now()
          if (samples.some((sample) => sample > 0.01)) voice.heardAt = now
          voice.longest = Math.max(voice.longest, now - voice.heardAt)
        }, 400)
        voices.set(key, voice)
      }
    }
  const silences = {}
  for (const [key, voice] of voices) {
    silences[key] = voice.longest
    voice.longest = 0
  }
  return { pictures, silences }`
interface Look {
  pictures: Record<string, number>
  silences: Record<string, number>
}

async function holdings({ page }: Client): Promise<Record<string, number>> {
  const session = await page.context().newCDPSession(page)
  // What goes in one round lets go of more in the next.
  for (let round = 0; round < 4; round++) {
    await session.send('HeapProfiler.collectGarbage')
    await page.waitForTimeout(200)
  }
  const { usedSize } = await session.send('Runtime.getHeapUsage')
  const { nodes, jsEventListeners } = await session.send('Memory.getDOMCounters')
  await session.detach()
  const opened = (await page.evaluate('stillOpen()')) as Record<string, number>
  return { megabytes: Math.round(usedSize / 1e5) / 10, nodes, listeners: jsEventListeners, ...opened }
}

const clients: Client[] = []
for (const user of PEOPLE) clients.push(await enter(user))
const [first] = clients
const sharer = server.userId(PEOPLE[0]!)
await ask(
  first!.page,
  `const [source] = await talvio.screen.getSources(); await callEngine.startScreenShare(source.id, false, '720p30')`,
)
for (const { page } of clients.slice(1)) await ask(page, `await callEngine.watchScreen('${sharer}', true)`)
await first!.page.waitForTimeout(15_000)

const look = () => Promise.all(clients.map(({ page }) => ask<Look>(page, LOOK)))
let last = await look()
const before = await Promise.all(clients.map(holdings))
let gaps = 0
const end = Date.now() + MINUTES * 60_000
while (Date.now() < end) {
  await first!.page.waitForTimeout(LOOK_MS)
  const now = await look()
  now.forEach(({ pictures, silences }, at) => {
    const still = Object.keys(last[at]!.pictures).filter(
      (key) => !(pictures[key]! > last[at]!.pictures[key]!),
    )
    const silent = Object.keys(silences).filter((key) => silences[key]! > 3_000)
    const missing = PEOPLE.length - 1 - Object.keys(silences).length
    if (!still.length && !silent.length && !missing) return
    gaps++
    const minute = ((MINUTES * 60_000 - (end - Date.now())) / 60_000).toFixed(1)
    console.log(
      `min ${minute} ${PEOPLE[at]}: parado ${still.join(', ')} | mudo ${silent.join(', ')} | faltam ${missing}`,
    )
  })
  last = now
}
const after = await Promise.all(clients.map(holdings))
console.log(`\n${MINUTES} min, ${PEOPLE.length} pessoas, falhas: ${gaps}`)
console.table(
  Object.fromEntries(
    PEOPLE.map((user, at) => [
      user,
      Object.fromEntries(
        Object.keys(before[at]!).map((key) => [key, `${before[at]![key]} → ${after[at]![key]}`]),
      ),
    ]),
  ),
)
for (const { page } of clients) await ask(page, 'await callEngine.leave()')
await first!.page.waitForTimeout(2_000)
console.log('Depois de sair:', await Promise.all(clients.map(({ page }) => page.evaluate('stillOpen()'))))
await Promise.all(clients.map(({ close }) => close()))
await stopPages()
await server.close()
process.exit(gaps ? 1 : 0)
