import { beforeEach, expect, test, vi } from 'vitest'
import { openProgram } from '../engine/fake-call.ts'
import { join } from '../engine/fake-livekit.ts'

vi.mock('livekit-client', () => import('../engine/fake-livekit.ts'))
vi.mock('../audio/mic-pipeline.ts', () => import('../engine/fake-pipeline.ts'))

let program: Awaited<ReturnType<typeof openProgram>>
beforeEach(async () => {
  program = await openProgram()
  program.call().set({ muted: true })
  await program.engine.join('A', 's')
  await program.pass()
})

/** Gives a received track its statistics, which the test changes as time goes by. */
function measure(identity: string, source: string, stats: Record<string, unknown>) {
  const participant =
    program.Room.connected[0]!.remoteParticipants.get(identity) ??
    join(program.Room.connected[0] as never, identity, source)
  const publication = participant.getTrackPublication(source)!
  const entry = { id: `${identity}${source}`, type: 'inbound-rtp', kind: publication.kind, ...stats }
  const pair = { id: 'pair', type: 'candidate-pair', nominated: true, currentRoundTripTime: 0.0234 }
  publication.track = {
    attachedElements: [],
    getRTCStatsReport: async () =>
      new Map<string, object>([
        ['pair', pair],
        [entry.id, entry],
      ]),
  }
  return entry as Record<string, unknown>
}

test('a person and their second connection are one, with rates between two looks', async () => {
  const screen = measure('2~tela', 'screen_share', {
    frameWidth: 1920,
    framesPerSecond: 29.7,
    bytesReceived: 0,
  })
  const camera = measure('2', 'camera', {
    frameWidth: 640,
    bytesReceived: 0,
    packetsLost: 0,
    packetsReceived: 0,
  })
  const first = await program.engine.connectionReport()
  expect(first).toMatchObject({ rttMs: 23, peers: [{ identity: '2' }] })
  expect(first!.peers[0]!.receiving.map(({ source, kbps }) => [source, kbps])).toEqual([
    ['camera', null],
    ['screen', null],
  ])
  Object.assign(screen, { bytesReceived: 250_000 })
  Object.assign(camera, { bytesReceived: 125_000, packetsLost: 1, packetsReceived: 199 })
  await program.pass(1_000)
  expect((await program.engine.connectionReport())!.peers[0]!.receiving).toMatchObject([
    { kbps: 1000, lossPct: 0.5 },
    { kbps: 2000, fps: 30 },
  ])
  await program.pass(100)
  expect((await program.engine.connectionReport())!.peers[0]!.receiving[0]!.kbps).toBeNull()
})

test('a watched screen that stands still is reported once, and to the server not too often', async () => {
  const reported = () => program.told.filter((line) => line.includes('tela_congelada')).length
  const screen = measure('2', 'screen_share', { framesDecoded: 5 })
  program.engine.watched.add('2')
  await program.pass(8_000)
  expect(reported()).toBe(0)
  await program.pass(1_000)
  expect(reported()).toBe(1)
  screen.framesDecoded = 50
  await program.pass(12_000)
  const logged = program.host.diag.log.mock.calls.map(([record]: never[]) => record as { event?: string })
  expect(logged.filter(({ event }) => event === 'tela_congelada').length).toBe(2)
  expect(reported()).toBe(1)
})
