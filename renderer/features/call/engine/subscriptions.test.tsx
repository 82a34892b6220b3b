import { beforeEach, expect, test, vi } from 'vitest'
import { openProgram } from './fake-call.ts'

vi.mock('livekit-client', () => import('./fake-livekit.ts'))
vi.mock('../audio/mic-pipeline.ts', () => import('./fake-pipeline.ts'))

let program: Awaited<ReturnType<typeof openProgram>>
let join: (identity: string, ...sources: string[]) => void
beforeEach(async () => {
  program = await openProgram()
  program.call().set({ muted: true })
  await program.engine.join('A', 's')
  await program.pass()
  const room = program.Room.connected[0]!
  const fake = await import('./fake-livekit.ts')
  join = (identity, ...sources) =>
    room.emit('participantConnected', fake.join(room as never, identity, ...sources))
})

const publications = () =>
  [...program.Room.connected[0]!.remoteParticipants.values()].flatMap(({ identity, trackPublications }) =>
    [...trackPublications].map(([name, publication]) => ({ name: `${identity} ${name}`, publication })),
  )
const received = () =>
  publications()
    .filter(({ publication }) => publication.isDesired)
    .map(({ name }) => name)
const tiles = () =>
  program
    .call()
    .tiles.map(({ key, local, watching }) => `${key}${local ? ' mine' : ''}${watching ? '' : ' unwatched'}`)

test('a shared screen is received only while it is watched', async () => {
  join('2', 'microphone', 'camera', 'screen_share', 'screen_share_audio')
  join('3~tela', 'screen_share', 'screen_share_audio')
  join('3', 'microphone')
  join('1~tela', 'screen_share', 'screen_share_audio')
  const always = ['2 microphone', '2 camera', '3 microphone']
  expect(received()).toEqual(always)
  expect(tiles()).toEqual(['2:screen unwatched', '2:camera', '3:screen unwatched', '1:screen mine unwatched'])

  program.engine.watchScreen('2', true)
  program.engine.watchScreen('3', true)
  expect(received().length).toBe(always.length + 4)
  expect(program.call().focusKey).toBe('3:screen')
  await program.pass()
  expect(program.told.at(-1)).toContain('"watching":"3"')
  program.engine.watchScreen('3', false)
  await program.pass()
  expect(program.told.at(-1)).toContain('"watching":"2"')
  program.engine.watchScreen('2', false)
  // The sound of one's own screen would come back as an echo.
  program.engine.watchScreen('1', true)
  expect(received()).toEqual([...always, '1~tela screen_share'])
  await program.pass()
  expect(program.told.at(-1)).toContain('"watching":null')
})

test('of two voices of a person exactly one is heard', async () => {
  const { voiceFxActions } = await import('../audio/voice-fx.ts')
  join('2', 'microphone', 'microphone:fx')
  join('3', 'microphone')
  expect(received()).toEqual(['2 microphone:fx', '3 microphone'])
  voiceFxActions.setBlock(true)
  expect(received()).toEqual(['2 microphone', '3 microphone'])
})

test('in the background pictures rest, except small ones in the overlay', async () => {
  const { windowHidden } = await import('../background.ts')
  join('2', 'camera')
  join('3', 'camera')
  join('4', 'camera')
  const shown = () => publications().map(({ publication: { enabled, quality } }) => enabled && quality)
  expect(shown()).toEqual([2, 2, 2])
  windowHidden(true)
  await program.pass(1_999)
  windowHidden(false)
  await program.pass(2_000)
  expect(shown()).toEqual([2, 2, 2])
  windowHidden(true)
  await program.pass(2_000)
  program.engine.setOverlayVideo(
    new Map([
      ['2:camera', 240],
      ['3:camera', 241],
    ]),
  )
  expect(shown()).toEqual([0, 1, false])
  program.engine.wake('tela cheia')
  expect(shown()).toEqual([2, 2, 2])
})

test('a share that changes its way stays watched, one that ends does not', async () => {
  const fake = await import('./fake-livekit.ts')
  const room = program.Room.connected[0]!
  const { engine, pass } = program
  const person = fake.join(room as never, '2', 'screen_share')
  const publication = person.getTrackPublication('screen_share')
  const end = () => {
    person.trackPublications.clear()
    room.emit('trackUnpublished', publication, person)
  }
  engine.watchScreen('2', true)
  // A connection that recovers takes everybody away for as long as it needs.
  room.state = 'reconnecting'
  end()
  await pass(9_000)
  room.state = 'connected'
  fake.join(room as never, '2', 'screen_share')
  await pass(5_000)
  room.remoteParticipants.get('2')!.trackPublications.clear()
  end()
  await pass(3_900)
  fake.join(room as never, '2~tela', 'screen_share')
  await pass(5_000)
  expect(engine.watched.has('2')).toBe(true)
  room.remoteParticipants.delete('2~tela')
  end()
  await pass(4_100)
  expect(engine.watched.has('2')).toBe(false)
  // Their next one would keep the large place free, and stand small in the strip.
  expect(program.call().focusKey).toBeNull()
})

test('who is muted or deafened away is silent from the first sound', async () => {
  const { play, applyAllVolumes } = await import('./listening.ts')
  const { getLive } = await import('./live.ts')
  const { callEngine } = await import('../door.ts')
  const gains: { gain: { value: number } }[] = []
  const track = (source: string) => ({
    source,
    mediaStreamTrack: {},
    setWebAudioPlugins: (nodes: never[]) => gains.push(nodes.at(-1)!),
    attach: () => document.createElement('audio'),
    detach: () => [],
  })
  const volumes = () => gains.map(({ gain }) => gain.value)
  callEngine.setUserMuted('2', true)
  callEngine.setScreenVolume('3', 5)
  for (const [identity, source] of [
    ['2', 'microphone'],
    ['3', 'microphone'],
    ['3~tela', 'screen_share_audio'],
  ] as const)
    play(track(source) as never, { identity } as never, getLive()!)
  expect(volumes()).toEqual([0, 1, 2])
  const after = (on: boolean, screen: boolean) => {
    callEngine.setUserMuted('3', on, screen)
    applyAllVolumes()
    return volumes()
  }
  expect(after(true, true)).toEqual([0, 1, 0])
  expect(after(true, false)).toEqual([0, 0, 0])
  expect(after(false, false)).toEqual([0, 1, 0])
  expect(after(true, false)).toEqual([0, 0, 0])
  expect(after(false, true)).toEqual([0, 0, 2])
  expect(after(true, false)).toEqual([0, 0, 0])
  expect(after(false, false)).toEqual([0, 1, 2])
  await program.engine.toggleDeafen()
  expect(volumes()).toEqual([0, 0, 0])
  play(track('microphone') as never, { identity: '4' } as never, getLive()!)
  expect(volumes()).toEqual([0, 0, 0, 0])
  await program.engine.toggleDeafen()
  program.useSession.setState(({ device }) => ({
    device: { ...device!, audio: { ...device!.audio, outputVolume: 0.5, userVolumes: { 4: 2 } } },
  }))
  applyAllVolumes()
  expect(volumes()).toEqual([0, 0.5, 1, 1])
  expect(document.querySelectorAll('audio').length).toBe(4)
  await program.engine.leave()
  expect(document.querySelectorAll('audio').length).toBe(0)
})
