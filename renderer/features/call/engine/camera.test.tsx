import { beforeEach, expect, test, vi } from 'vitest'
import { held, openProgram } from './fake-call.ts'

vi.mock('livekit-client', () => import('./fake-livekit.ts'))
vi.mock('../audio/mic-pipeline.ts', () => import('./fake-pipeline.ts'))

let program: Awaited<ReturnType<typeof openProgram>>
beforeEach(async () => {
  program = await openProgram()
  program.call().set({ muted: true })
  await program.engine.join('A', 's')
  await program.pass()
})

const published = () => program.Room.connected[0]?.localParticipant.getTrackPublication('camera')
const devices = () => program.FakeMedia.open
const device = () => published()!.track.media.getSettings().deviceId

/** Switches the camera on, with the device still on its way. */
function slowCamera() {
  const opened = held()
  const open = program.getMedia.getMockImplementation()!
  program.getMedia.mockImplementationOnce(async (constraints) => {
    await opened.promise
    return open(constraints)
  })
  void program.engine.setCamera(true)
  return opened.release
}

test.each([
  ['switched off', () => program.engine.setCamera(false)],
  ['the call left', () => program.engine.leave()],
])('a camera that opens too late closes again: %s', async (_, meanwhile) => {
  const open = slowCamera()
  await program.pass()
  void meanwhile()
  open()
  await program.pass()
  expect([devices(), published(), program.call().cameraOn]).toEqual([[], undefined, false])
})

test('a camera that the client has taken down to recover the connection closes with the call', async () => {
  await program.engine.setCamera(true)
  const { track } = published()!
  program.Room.connected[0]!.localParticipant.trackPublications.delete('camera')
  await track.restartTrack()
  await program.engine.leave()
  expect(devices()).toEqual([])
})

test('a camera that the client could not publish again after a lost connection is closed for a new one', async () => {
  await program.engine.setCamera(true)
  const [room] = program.Room.connected
  room!.localParticipant.trackPublications.delete('camera')
  room!.emit('reconnected')
  await program.pass()
  expect([devices(), published()?.track.isMuted]).toEqual([['video'], false])
})

test('when devices come or go, the chosen camera stays in use, and no other is open while it is off', async () => {
  const { engine, useSession, Room, pass } = program
  useSession.setState(({ device }) => ({
    device: { ...device!, audio: { ...device!.audio, videoDeviceId: 'first' } },
  }))
  const changed = async () => {
    Room.connected[0]!.emit('mediaDevicesChanged')
    await pass()
  }
  await engine.setCamera(true)
  await published()!.track.setDeviceId({ exact: 'second' })
  await changed()
  expect(device()).toBe('first')
  await engine.setCamera(false)
  await published()!.track.restartTrack()
  await changed()
  expect(devices()).toEqual([])
})

test('a camera that turns out not to work after the call does not bring back the one before', async () => {
  await program.engine.setCamera(true)
  const other = held<boolean>()
  vi.spyOn(published()!.track, 'setDeviceId').mockReturnValueOnce(other.promise)
  void program.engine.selectCamera('second')
  await program.pass()
  await program.engine.leave()
  other.fail(new DOMException('', 'NotReadableError'))
  await program.pass()
  expect([devices(), program.toasts()]).toEqual([[], []])
})

test('two quick clicks open one camera, and off means off at the device', async () => {
  const { engine, pass, call, told } = program
  void engine.setCamera(true)
  void engine.setCamera(true)
  await pass()
  expect([devices(), call().cameraOn]).toEqual([['video'], true])
  await engine.setCamera(false)
  expect([devices(), call().cameraOn]).toEqual([[], false])
  expect(told.at(-1)).toContain('"selfVideo":false')
})

test('a camera chosen while it is off is the one that comes on', async () => {
  const { engine, pass } = program
  await engine.setCamera(true)
  await engine.setCamera(false)
  await engine.selectCamera('second')
  await pass()
  expect([device(), devices()]).toEqual(['second', ['video']])
  // Null in the settings stands for the first camera of the list; none has the id "default".
  await engine.switchDevice('videoinput', 'default')
  expect([device(), devices()]).toEqual(['first', ['video']])
})

test('an unplugged camera that is still chosen gives way to another', async () => {
  program.useSession.setState(({ device }) => ({
    device: { ...device!, audio: { ...device!.audio, videoDeviceId: 'gone' } },
  }))
  program.getMedia.mockRejectedValueOnce(new DOMException('', 'OverconstrainedError'))
  await program.engine.setCamera(true)
  expect([program.call().cameraOn, program.toasts()]).toEqual([true, []])
  // Taken away in the middle, the client mutes it by itself.
  await published()!.track.mute()
  await program.pass()
  expect([program.call().cameraOn, program.toasts().length]).toEqual([false, 1])
  await program.engine.setCamera(true)
  expect([program.call().cameraOn, device(), program.toasts().length]).toEqual([true, 'first', 1])
})

test('whose camera is on but gives no picture is told', async () => {
  await program.engine.setCamera(true)
  published()!.track.emit('upstreamPaused')
  expect(program.toasts()).toEqual([expect.stringContaining('Ninguém está vendo você')])
})

test('the sixth time in half a minute has to wait; switching off never does', async () => {
  const { engine, pass, toasts, call } = program
  for (let time = 0; time < 5; time++) {
    await engine.setCamera(true)
    await engine.setCamera(false)
  }
  await engine.setCamera(true)
  await pass(6_000)
  await engine.setCamera(true)
  expect(toasts()).toEqual(['Calma! Espere 9 s para ligar de novo.'])
  await pass(9_000)
  await engine.setCamera(true)
  expect(call().cameraOn).toBe(true)
})

test('without the right to show video there is only a word', async () => {
  program.Room.connected[0]!.permit(2)
  await program.engine.setCamera(true)
  expect(program.toasts()).toEqual(['Você não tem permissão para usar vídeo neste canal'])
  expect(program.getMedia).not.toHaveBeenCalled()
})
