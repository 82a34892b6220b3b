import {
  LocalVideoTrack,
  Track,
  TrackEvent,
  type LocalTrack,
  type LocalTrackPublication,
} from 'livekit-client'
import { useCall } from '#core/call/store.ts'
import { showToast } from '#core/ui/store.ts'
import { listCameras } from '../cameras.ts'
import { handleDeviceError, lossOf } from '../device-errors.ts'
import { openUserMedia } from '../open-device.ts'
import { deviceLane, getLive, isSteady, type Connection } from './live.ts'
import { audioCfg } from './microphone.ts'
import { muteTrack } from './muting.ts'
import { allowToggle } from './switch-limit.ts'
import { refreshTiles } from './tiles.ts'
import { syncState } from './voice-state.ts'

const FULL_HD = { width: 1920, height: 1080 }
const LEAST_FPS = 20

/** What the user wants of the camera; without a device the chosen one. */
let wish: { on: boolean; deviceId?: string } = { on: false }
/** The user's last word in this connection, even when the connection has taken the camera down. */
let lastChoice = false
export const wantsCamera = (): boolean => lastChoice
let opened: LocalVideoTrack | null = null

const published = ({ room }: Connection) =>
  room.localParticipant.getTrackPublication(Track.Source.Camera) as LocalTrackPublication | undefined

/** Some cameras start small although they can do more. */
async function raiseToFullHd(track: MediaStreamTrack, usual: MediaTrackConstraints): Promise<void> {
  const { width, height } = track.getCapabilities?.() ?? {}
  const able = (width?.max ?? 0) >= FULL_HD.width && (height?.max ?? 0) >= FULL_HD.height
  if (!able || (track.getSettings().width ?? 0) >= FULL_HD.width) return
  const { width: _w, height: _h, ...others } = usual
  try {
    await track.applyConstraints({
      ...others,
      width: { exact: FULL_HD.width },
      height: { exact: FULL_HD.height },
    })
    if ((track.getSettings().frameRate ?? 30) < LEAST_FPS) await track.applyConstraints(usual)
  } catch {
    // It stays as it opened.
  }
}

/** A camera track that is ready to be published, and that closes with the connection. */
async function openCamera(deviceId: string | undefined, signal: AbortSignal): Promise<LocalVideoTrack> {
  const constraints: MediaTrackConstraints = {
    width: { ideal: FULL_HD.width },
    height: { ideal: FULL_HD.height },
    frameRate: { ideal: 30 },
    ...(deviceId && { deviceId: { exact: deviceId } }),
  }
  const [track] = (await openUserMedia({ video: constraints }, signal)).getVideoTracks()
  await raiseToFullHd(track!, constraints)
  // As a track of the client's own, or the device would stay on after "Desligar câmera".
  return new LocalVideoTrack(track!, track!.getConstraints(), false)
}

/** The client notices after some seconds that no picture comes. */
function tellDark(): void {
  if (useCall.getState().cameraOn)
    showToast(
      'Ninguém está vendo você: a sua câmera está desligada no Windows ou no próprio aparelho.',
      'error',
    )
}

async function openAndPublish(connection: Connection, deviceId: string | undefined): Promise<void> {
  const { room, signal } = connection
  // The client leaves one open that it couldn't publish again after a lost connection.
  opened?.stop()
  const track = await openCamera(deviceId, signal)
  if (signal.aborted || !wish.on) return track.stop()
  // While the client recovers a connection it opens the device anew, and leaving the room would not close that one.
  signal.addEventListener('abort', () => track.stop())
  opened = track
  track.on(TrackEvent.UpstreamPaused, tellDark)
  try {
    await room.localParticipant.publishTrack(track, { source: Track.Source.Camera })
  } catch (error) {
    track.stop()
    throw error
  }
}

/** Changes the device of a camera that is there already, and leaves the old one on when the new one fails. */
async function changeDevice(track: LocalVideoTrack, deviceId: string, signal: AbortSignal): Promise<void> {
  const before = track.mediaStreamTrack.getSettings().deviceId
  // A closed camera may already be told to open as another.
  if (before === deviceId && !track.isMuted) return
  try {
    await track.setDeviceId({ exact: deviceId })
  } catch (error) {
    signal.throwIfAborted()
    handleDeviceError(error, 'a câmera')
    if (before) await track.setDeviceId({ exact: before })
  }
}

async function openAs(connection: Connection, chosen: string | undefined): Promise<void> {
  const { signal } = connection
  // No camera has the id "default": the first one stands for it. Opened without an id, a webcam that is pulled out would
  // give way to the laptop's own camera, without a word.
  const deviceId = chosen ?? (await listCameras())[0]?.deviceId
  // After the call each of these would open a device that nobody could switch off.
  signal.throwIfAborted()
  const track = published(connection)?.track as LocalVideoTrack | undefined
  if (!track) return openAndPublish(connection, deviceId)
  if (deviceId) await changeDevice(track, deviceId, signal)
  signal.throwIfAborted()
  if (wish.on) await track.unmute()
}

async function switchOn(connection: Connection): Promise<void> {
  try {
    await openAs(connection, wish.deviceId ?? audioCfg()?.videoDeviceId ?? undefined)
  } catch (error) {
    if (connection.signal.aborted || !wish.on) return
    console.warn('Câmera: primeira tentativa falhou', error)
    await openAs(connection, undefined)
  }
}

async function switchOff(connection: Connection): Promise<void> {
  const track = published(connection)?.track
  if (!track) return
  await muteTrack(track)
  // When the camera is pulled out, the client may open another one although it is off by then.
  track.mediaStreamTrack.stop()
}

const settle = deviceLane(async (connection) => {
  const { on } = wish
  if (on && !published(connection) && !isSteady(connection)) return
  try {
    if (on) await switchOn(connection)
    else await switchOff(connection)
  } catch (error) {
    if (connection.signal.aborted) return
    console.error('Câmera: falhou', error)
    if (on && wish.on) handleDeviceError(error, 'a câmera')
    wish = { on: false }
    lastChoice = false
    await switchOff(connection).catch(() => {})
  }
  if (connection.signal.aborted) return
  const track = published(connection)?.track
  useCall.getState().set({ cameraOn: Boolean(wish.on && track && !track.isMuted) })
  refreshTiles()
  void syncState()
})
export const syncCamera = settle

export async function setCamera(on: boolean, deviceId?: string): Promise<void> {
  const connection = getLive()
  if (!connection) return
  if (on && !wish.on) {
    if (!allowToggle()) return
    if (!useCall.getState().canPublish.includes('camera'))
      return showToast('Você não tem permissão para usar vídeo neste canal')
  }
  wish = { on, deviceId }
  lastChoice = on
  useCall.getState().set({ cameraOn: on })
  await settle()
}

/** The camera went dark without the user: unplugged, or taken by the server. */
export function cameraLost(): void {
  if (!wish.on) return
  wish = { on: false }
  if (!useCall.getState().cameraOn) return
  useCall.getState().set({ cameraOn: false })
  void syncState()
}

export function cameraMuted(track: LocalTrack | undefined): void {
  if (!wish.on) return
  void lossOf(track?.getSourceTrackSettings() ?? {}).then((error) => handleDeviceError(error, 'a câmera'))
  lastChoice = false
  cameraLost()
}

export function startCamera({ signal }: Connection): void {
  lastChoice = false
  signal.addEventListener('abort', () => {
    wish = { on: false }
    useCall.getState().set({ cameraOn: false })
  })
}

export const selectCamera = (deviceId: string): Promise<void> => setCamera(true, deviceId)
