import { afterAll, expect, test } from 'vitest'
import { startMediaServer } from '../../dev-server/media/index.ts'
import type * as Call from '../../renderer/features/call/index.ts'
import { startClient, startServer, type Client } from './client.ts'
import { servePages, stopPages } from './pages.ts'
import { recordPassing } from './passing.ts'

// Not in the DOM library yet.
declare const MediaStreamTrackProcessor: new (init: { track: MediaStreamTrack; maxBufferSize: number }) => {
  readable: ReadableStream<AudioData>
}

afterAll(stopPages)

/** Somebody at a running client, and what they send and receive. */
async function caller(client: Client) {
  const { page } = client
  // Remembers each device and connection that is opened, to see whether it closes again.
  await page.evaluate(() => {
    const devices = navigator.mediaDevices
    const opened: MediaStreamTrack[] = []
    for (const name of ['getUserMedia', 'getDisplayMedia'] as const) {
      const open = devices[name].bind(devices)
      devices[name] = async (options) => {
        const stream = await open(options)
        opened.push(...stream.getTracks())
        return stream
      }
    }
    const connections: RTCPeerConnection[] = []
    window.RTCPeerConnection = class extends RTCPeerConnection {
      constructor(configuration?: RTCConfiguration) {
        super(configuration)
        connections.push(this)
      }
    }
    const stillOpen = () => [
      ...opened.filter(({ readyState }) => readyState === 'live').map(({ kind }) => kind),
      ...connections.filter(({ connectionState }) => connectionState !== 'closed').map(() => 'connection'),
    ]
    Object.assign(window, { stillOpen })
  })
  // As text, or the test runner would make the import its own. The pages are served from their sources, so this is
  // the program's module.
  const ask = <T>(work: (engine: typeof Call.callEngine, argument: string) => T, argument = '') =>
    page.evaluate(`import('/features/call/index.ts')
      .then(({ callEngine }) => (${String(work)})(callEngine, ${JSON.stringify(argument)}))`) as Promise<
      Awaited<T>
    >
  return {
    page,
    ask,
    press: (name: string, place = '.call-controls') =>
      page.locator(place).getByRole('button', { name, exact: true }).click(),
    open: () => page.evaluate('stillOpen()'),
    /**
     * The loudest of the next 2.5 s of the other's voice, counted in samples; null while there is none. The fake
     * microphone beeps once a second.
     */
    hears: () =>
      ask(async ({ room }) => {
        const [other] = room!.remoteParticipants.values()
        const [voice] = other?.audioTrackPublications.values() ?? []
        if (!voice?.track) return null
        const track = voice.track.mediaStreamTrack
        const reader = new MediaStreamTrackProcessor({ track, maxBufferSize: 1000 }).readable.getReader()
        let loudest = 0
        for (let seconds = 0; seconds < 2.5;) {
          const { value: sound } = await reader.read()
          if (!sound) return null
          const samples = new Float32Array(sound.numberOfFrames)
          sound.copyTo(samples, { planeIndex: 0, format: 'f32-planar' })
          loudest = Math.max(loudest, ...samples)
          seconds += sound.numberOfFrames / sound.sampleRate
          sound.close()
        }
        await reader.cancel()
        return loudest
      }),
    /** For each screen that the media server has announced, whether it is asked for. */
    wantsScreens: () =>
      ask(({ room }) =>
        [...room!.remoteParticipants.values()]
          .flatMap(({ videoTrackPublications }) => [...videoTrackPublications.values()])
          .filter(({ source }) => String(source) === 'screen_share')
          .map(({ isDesired }) => isDesired),
      ),
    /** What is received of the other's pictures. */
    sees: async () => {
      const report = await ask((engine) => engine.connectionReport())
      return report!.peers.flatMap(({ receiving }) =>
        receiving.filter(({ fps }) => fps > 0).map(({ source }) => source),
      )
    },
  }
}

test('two people talk, see each other, share a screen and leave', async () => {
  const media = await startMediaServer()
  const server = await startServer({ media })
  const room = [...server.data.channels.values()].find(({ name }) => name === 'Sala')!
  const pages = await servePages()
  const clients = await Promise.all(['ana', 'bruno'].map((user) => startClient({ server, user, pages })))
  const voices = () => media.room(room.id).participants.size
  try {
    const [ana, bruno] = await Promise.all(clients.map(caller))
    const toasts = await recordPassing(ana!.page, '.toast')
    const { token } = media
    media.token = () => 'refused'
    await ana!.press('Turma', '.server-rail')
    await ana!.press('Sala', '.channel-sidebar')
    await expect.poll(toasts).toContainEqual(expect.stringContaining('Falha ao entrar na chamada'))
    await expect.poll(ana!.open).toEqual([])
    media.token = token

    for (const { page, press } of [ana!, bruno!]) {
      await press('Turma', '.server-rail')
      await press('Sala', '.channel-sidebar')
      // The first click joins, the next one shows the call.
      await page.getByText('Voz conectada').waitFor()
      await press('Sala', '.channel-sidebar')
    }
    await expect
      .poll(() => Promise.all([ana!.hears(), bruno!.hears()]))
      .toEqual([
        expect.toSatisfy((level: number) => level > 0.02),
        expect.toSatisfy((level: number) => level > 0.02),
      ])

    await bruno!.press('Silenciar')
    await expect.poll(() => ana!.hears()).toBeLessThan(0.001)

    await bruno!.press('Ligar câmera')
    await bruno!.press('Ligar câmera', '.modal')
    await expect.poll(() => ana!.sees()).toEqual(['camera'])
    await bruno!.press('Desligar câmera')
    await expect.poll(() => bruno!.open()).toEqual(['audio', 'connection'])

    await ana!.press('Compartilhar tela')
    await ana!.page.locator('.screen-picker-grid button').first().dblclick()
    await bruno!.page.getByText('Ana está transmitindo a tela').waitFor()
    await expect.poll(bruno!.wantsScreens).toEqual([false])
    await bruno!.press('Assistir transmissão', '.tile')
    await expect.poll(() => bruno!.sees()).toEqual(['screen'])
    const reactions = await recordPassing(ana!.page, '.react-overlay > *')
    await bruno!.press('Reagir', '.tile')
    await bruno!.page.getByTitle('Reagir com 🔥').click()
    await expect.poll(reactions).toContainEqual(expect.stringContaining('🔥'))

    for (const { press, open } of [ana!, bruno!]) {
      await press('Sair da chamada')
      await expect.poll(open).toEqual([])
    }
    await expect.poll(voices).toBe(0)
    expect([...server.data.voice.values()].filter(({ channelId }) => channelId === room.id)).toEqual([])
  } finally {
    await Promise.all(clients.map(({ close }) => close()))
    await server.close()
  }
})
