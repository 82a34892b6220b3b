import { beforeEach, expect, type MockInstance, test, vi } from 'vitest'
import { api } from '#core/net/api.ts'
import { useSession } from '#core/session/store.ts'
import { createVoicePlayer } from './player.ts'

const setSinkId = vi.fn(async (_id: string) => {})

/** An element whose file tells no length until its end was looked for. */
class FakeAudio extends EventTarget {
  duration = Infinity
  ended = false
  playbackRate = 1
  setSinkId = setSinkId
  private at = 0
  onplay = () => {}
  onpause = () => {}
  onerror = () => {}
  constructor() {
    super()
    setTimeout(() => this.dispatchEvent(new Event('loadedmetadata')))
  }
  get currentTime() {
    return this.at
  }
  set currentTime(at: number) {
    if (at > 100) this.duration = 8
    this.at = Math.min(at, this.duration)
    setTimeout(() => this.dispatchEvent(new Event('timeupdate')))
  }
  play = async () => this.onplay()
  pause = () => this.onpause()
}

const phase = (player: ReturnType<typeof createVoicePlayer>) => player.usePlayback.getState().phase

let download: MockInstance<typeof api.blob>
beforeEach(() => {
  vi.stubGlobal('Audio', FakeAudio)
  download = vi.spyOn(api, 'blob').mockResolvedValue(new Blob())
})

test('the last one that was pressed speaks, whichever loads first', async () => {
  const [first, second] = [createVoicePlayer('1', 8000), createVoicePlayer('2', 8000)]
  let load = (_blob: Blob) => {}
  download.mockReturnValueOnce(new Promise((resolve) => (load = resolve)))
  const waiting = first.toggle()
  await second.toggle()
  load(new Blob())
  await waiting
  expect([phase(first), phase(second)]).toEqual(['idle', 'playing'])
  await first.toggle()
  expect([phase(first), phase(second)]).toEqual(['playing', 'paused'])
})

test('a message is heard on the chosen output', async () => {
  useSession.setState({ device: { audio: { outputDeviceId: 'headphones' } } as never })
  await createVoicePlayer('6', 8000).toggle()
  expect(setSinkId).toHaveBeenCalledWith('headphones')
})

test('a message whose output device failed can be played again', async () => {
  const made: FakeAudio[] = []
  vi.stubGlobal('Audio', function () {
    return made[made.push(new FakeAudio()) - 1]
  })
  const player = createVoicePlayer('7', 8000)
  await player.toggle()
  made[0]!.onerror()
  expect(phase(player)).toBe('idle')
  await player.toggle()
  expect([phase(player), made.length]).toEqual(['playing', 2])
})

test('a message that left the screen while it loaded stays silent', async () => {
  const player = createVoicePlayer('3', 8000)
  const waiting = player.toggle()
  player.close()
  await waiting
  expect(phase(player)).toBe('idle')
})

test('finds the length that the file does not tell, and seeks in it', async () => {
  const player = createVoicePlayer('4', 5000)
  await player.seek(0.5)
  expect(player.usePlayback.getState()).toMatchObject({ phase: 'idle', position: 4000 })
  await player.seek(7)
  expect(player.usePlayback.getState().position).toBe(8000)
})

test('what cannot be loaded is marked so', async () => {
  download.mockRejectedValueOnce(new Error('404'))
  const player = createVoicePlayer('5', 5000)
  await player.toggle()
  expect(player.usePlayback.getState()).toMatchObject({ phase: 'idle', unavailable: true })
})
