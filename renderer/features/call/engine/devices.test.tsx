import { expect, test, vi } from 'vitest'
import { openProgram } from './fake-call.ts'

vi.mock('livekit-client', () => import('./fake-livekit.ts'))
vi.mock('../audio/mic-pipeline.ts', () => import('./fake-pipeline.ts'))

// Each switch ends with whether no other device would do.
test.each([
  [
    'a headset that is back',
    'headset',
    ['headset', 'desk'],
    ['audiooutput headset false', 'audioinput headset false'],
  ],
  ['the only devices, while the headset is off', 'headset', ['desk'], []],
  ['the system’s new default', null, ['desk', 'headset'], ['audioinput default true']],
  [
    'a headset on the same sound card',
    'jack',
    ['first', 'jack'],
    ['audiooutput jack false', 'audioinput jack false'],
  ],
])('the call uses %s', async (_, chosen, plugged, switched) => {
  const { engine, pass, Room, useSession } = await openProgram()
  useSession.setState(({ device }) => ({
    device: { ...device!, audio: { ...device!.audio, inputDeviceId: chosen, outputDeviceId: chosen } },
  }))
  await engine.join('A', 's')
  await pass()
  // It talks through what was there before: the microphone "first" and the system's default output.
  Object.assign(engine.getLive()!.audio, { sinkId: '', setSinkId: async () => {} })
  const [room] = Room.connected
  const calls: string[] = []
  room!.switchActiveDevice = async (...wanted) => calls.push(wanted.join(' ')) > 0
  const devices = ['audioinput', 'audiooutput'].flatMap((kind) => [
    { kind, deviceId: 'default', groupId: plugged[0] },
    ...plugged.map((id) => ({ kind, deviceId: id, groupId: id === 'jack' ? 'first' : id })),
  ])
  navigator.mediaDevices.enumerateDevices = async () => devices as MediaDeviceInfo[]
  const { play } = await import('./listening.ts')
  const voice = document.createElement('audio')
  const track = { source: 'screen_share_audio', attach: () => voice, setWebAudioPlugins() {}, detach() {} }
  play(track as never, { identity: '2~tela' } as never, engine.getLive()!)
  const startAgain = vi.spyOn(voice, 'load')
  room!.emit('mediaDevicesChanged')
  await pass()
  expect(calls).toEqual(switched)
  expect(startAgain).toHaveBeenCalledOnce()
})
