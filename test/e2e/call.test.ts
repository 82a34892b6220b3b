import { afterAll, expect, test } from 'vitest'
import { startMediaServer } from '../../dev-server/media/index.ts'
import type * as Call from '../../renderer/features/call/index.ts'
import { startClient, startServer, type Client } from './client.ts'
import { servePages, stopPages } from './pages.ts'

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
        // The clip recorder captures the window in and out of calls.
        const ownWindow = 'mandatory' in Object(options?.video)
        if (!ownWindow) opened.push(...stream.getTracks())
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
    /** The loudest moment of the others' voices. The fake microphone beeps once a second. */
    hears: () =>
      ask(async ({ room }) => {
        const context = new AudioContext()
        const probe = new AnalyserNode(context)
        for (const { audioTrackPublications } of room!.remoteParticipants.values())
          for (const { track } of audioTrackPublications.values())
            if (track)
              context.createMediaStreamSource(new MediaStream([track.mediaStreamTrack])).connect(probe)
        const samples = new Float32Array(probe.fftSize)
        let loudest = 0
        for (const end = performance.now() + 2500; performance.now() < end;) {
          await new Promise((next) => setTimeout(next, 20))
          probe.getFloatTimeDomainData(samples)
          loudest = Math.max(loudest, ...samples)
        }
        await context.close()
        return loudest
      }),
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
    const { token } = media
    media.token = () => 'refused'
    await ana!.press('Turma', '.server-rail')
    await ana!.press('Sala', '.channel-sidebar')
    await ana!.page.getByText('Falha ao entrar na chamada').waitFor()
    expect(await ana!.open()).toEqual([])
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
    expect(await bruno!.sees()).toEqual([])
    await bruno!.press('Assistir transmissão', '.tile')
    await expect.poll(() => bruno!.sees()).toEqual(['screen'])
    await bruno!.press('Reagir', '.tile')
    await bruno!.page.getByTitle('Reagir com 🔥').click()
    await ana!.page.locator('.react-overlay', { hasText: '🔥' }).waitFor()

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
