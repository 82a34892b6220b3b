/**
 * Joining, connecting, rejoining and leaving. One number orders all of it: whoever begins or ends something raises it
 * first, and an attempt whose number is no longer the newest closes what it opened and writes nothing.
 */
import { DisconnectReason, type Room } from 'livekit-client'
import { chosenSelfAudio, useCall, type CallState } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { errorText, isRefusal } from '#core/net/errors.ts'
import { myId } from '#core/session/store.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { openModal, showToast } from '#core/ui/store.ts'
import type { CallAdmission } from '#shared/protocol/answers.ts'
import type { AddressOf } from '#shared/protocol/requests.ts'
import { loadClips } from '../clips-door.ts'
import { ELSEWHERE_TEXT } from '../identity.ts'
import { startWatchdog } from '../reports/watchdog.ts'
import { startScreen } from '../screen/share.ts'
import { setCamera, startCamera, wantsCamera } from './camera.ts'
import { startListening } from './listening.ts'
import { goLive, type Connection } from './live.ts'
import { startMicrophone } from './microphone.ts'
import { closerOf, createRoom, openOutput } from './room.ts'
import { bindRoom, readQualities } from './room-events.ts'
import { forgetSilence, startSpeaking } from './silencing.ts'
import { syncSubscriptions } from './subscriptions.ts'
import { refreshTiles } from './tiles.ts'
import { tellStateAgain } from './voice-state.ts'
import { watched } from './watched.ts'

/** Before each attempt to come back after a lost connection. */
const REJOIN_AFTER_MS = [2_000, 4_000, 8_000, 15_000, 15_000]
/** How long a request to enter or leave may hold up the next one. */
const IN_ORDER_MS = 5_000

let newestNumber = 0
let closeCurrent: () => void = () => {}
let joining: Promise<void> | null = null

const call = useCall.getState
const after = (ms: number) => new Promise<void>((done) => setTimeout(done, ms))

let underWay: Promise<unknown> = Promise.resolve()
/** What a later request did not wait for any longer, and what the server may hear last. */
let overtaken: Promise<unknown> | null = null

/** The server must hear of joining and leaving in the order in which they happened, but not wait for a dead line. */
function post<T = void>(
  path: AddressOf<'POST', T>,
  body: object,
  stillWanted = () => true,
): Promise<T | undefined> {
  const earlier = underWay
  const isInOrder = Promise.race([earlier.then(() => true), after(IN_ORDER_MS).then(() => false)])
  const request = isInOrder.then((inOrder) => {
    if (!inOrder) overtaken = earlier
    return stillWanted() ? api.post(path, body) : undefined
  })
  underWay = request.catch(() => {})
  return request
}

/** Opens a connection. False when something newer began meanwhile; every end closes what was opened. */
async function connect(admission: CallAdmission, number: number): Promise<boolean> {
  const end = new AbortController()
  const { signal } = end
  const audio = openOutput()
  const room = createRoom(audio)
  const closeRoom = closerOf(room)
  const connection: Connection = { room, audio, signal, connectedAt: 0 }
  const close = () => {
    if (signal.aborted) return
    end.abort()
    void closeRoom().finally(() => void audio.close().catch(() => {}))
  }
  closeCurrent = close
  bindRoom(connection)
  // A connection that fails also tells that it has ended; only one that stood is news.
  room.on('disconnected', (reason) => {
    if (!signal.aborted && connection.connectedAt) connectionLost(number, reason)
  })

  const { url, token, iceServers, canPublishSources } = admission
  try {
    const rtcConfig = iceServers.length ? { iceServers } : undefined
    await room.connect(url, token, { autoSubscribe: false, rtcConfig })
  } catch (error) {
    close()
    // The call library speaks English.
    console.error('A conexão com a chamada falhou:', error)
    throw new Error('o servidor de chamadas não respondeu')
  }
  if (signal.aborted || number !== newestNumber) {
    close()
    return false
  }

  goLive(connection)
  startListening(connection)
  startCamera(connection)
  startScreen(connection)
  startWatchdog(connection)
  call().set({ status: 'connected', canPublish: canPublishSources })
  startSpeaking(canPublishSources.includes('microphone'))
  readQualities(connection)
  syncSubscriptions()
  refreshTiles()
  void tellStateAgain()
  startMicrophone(connection)
  recordClips(room)
  return true
}

/** The recorder is an extra: a call goes on without it. */
function recordClips(room: Room | null): void {
  loadClips()
    .then((clips) => {
      clips.setClipRoom(room)
      return room && clips.startClips()
    })
    .catch(() => {})
}

function connectionLost(number: number, reason: DisconnectReason | undefined): void {
  const withCamera = wantsCamera()
  // The client has taken the screen down by now; the others' view of the user still shows it.
  const withScreen = useEntities.getState().voiceStates[myId()!]?.selfStream ?? false
  closeCurrent()
  recordClips(null)
  // A server may put the user out here before it answers that they are let in elsewhere.
  switch (call().entering ? undefined : reason) {
    case DisconnectReason.PARTICIPANT_REMOVED:
      // Who plays something else sees no toast.
      playCue('leave')
      showToast('Você foi desconectado da chamada')
      return endCall()
    case DisconnectReason.DUPLICATE_IDENTITY:
      showToast(ELSEWHERE_TEXT)
      return endCall()
    case DisconnectReason.ROOM_DELETED:
      return endCall()
  }
  void rejoin(number).then((isBack) => isBack && offerAgain({ camera: withCamera, screen: withScreen }))
}

/** Camera and screen have shown as off, perhaps for a minute: they open only after a click. */
function offerAgain({ camera, screen }: Shown, what = 'A chamada caiu e voltou'): void {
  if (camera)
    showToast(`${what}, mas sem a sua câmera`, 'info', {
      label: 'Ligar câmera',
      run: () => void setCamera(true),
    })
  if (screen)
    showToast(`${what}, mas sem a sua tela`, 'info', {
      label: 'Compartilhar de novo',
      run: () => openModal({ kind: 'screenShare' }),
    })
}

/** True when the call is back. */
async function rejoin(number: number): Promise<boolean> {
  const { channelId } = call()
  call().set({ status: 'reconnecting' })
  let reason = 'A conexão com a chamada foi perdida'
  for (const wait of REJOIN_AFTER_MS) {
    await after(wait)
    await joining
    if (number !== newestNumber) return false
    try {
      const admission = await post<CallAdmission>('/voice/join', { channelId, returning: true })
      if (number !== newestNumber) return false
      if (admission && (await connect(admission, number))) return true
    } catch (error) {
      if (number !== newestNumber) return false
      console.warn('Não foi possível voltar à chamada:', error)
      if (!isRefusal(error)) continue
      // Such as a call that goes on at another computer of the user's.
      reason = errorText(error)
      break
    }
  }
  endCall({ status: 'failed', error: 'Conexão de mídia perdida' })
  void post('/voice/leave', {}).catch(() => {})
  playCue('leave')
  showToast(reason, 'error')
  return false
}

const NOTHING_SHOWN: Partial<CallState> = {
  tiles: [],
  micMuted: {},
  speaking: {},
  peerQuality: {},
  quality: 'unknown',
  canPublish: [],
  cameraOn: false,
  screenOn: false,
}

/** The full end of a call, whatever its reason. The screen shows it at once; a dead connection can't hold it up. */
function endCall(outcome: Pick<CallState, 'status' | 'error'> = { status: 'idle', error: null }): void {
  newestNumber++
  const { channelId, activity, outgoingCall, set } = call()
  watched.clear()
  forgetSilence()
  closeCurrent()
  closeCurrent = () => {}
  recordClips(null)
  set({
    ...outcome,
    ...NOTHING_SHOWN,
    ...chosenSelfAudio(),
    channelId: null,
    serverId: null,
    entering: null,
    outgoingCall: outgoingCall === channelId ? null : outgoingCall,
    activity: null,
    focusKey: null,
    focusWide: false,
    pipHidden: false,
  })
  if (activity && api.token) api.put('/users/@me/activity', { activity: null }).catch(() => {})
}

/** Shows where the user goes now, and ends what was elsewhere. The same call keeps what it had when it begins anew. */
function begin(channelId: string, serverId: string | null): number {
  const { channelId: here, set } = call()
  if (here && here !== channelId) endCall()
  closeCurrent()
  set({ ...NOTHING_SHOWN, channelId, serverId, entering: null, status: 'connecting', error: null })
  return ++newestNumber
}

async function attempt(
  channelId: string,
  serverId: string | null,
  { video = false, again }: JoinOptions,
): Promise<void> {
  const { muted, deafened, channelId: here, status, set } = call()
  const isSwitching = here !== channelId && (status === 'connected' || status === 'reconnecting')
  if (isSwitching) set({ entering: channelId })
  let number = isSwitching ? newestNumber : begin(channelId, serverId)
  const wanted = () =>
    number === newestNumber && (call().channelId === channelId || call().entering === channelId)
  try {
    const request = { channelId, video, selfMute: muted, selfDeaf: deafened, returning: again !== undefined }
    const admission = await post<CallAdmission>('/voice/join', request, wanted)
    if (!wanted()) return
    if (!admission) throw new TypeError('/voice/join answered nothing')
    if (isSwitching) number = begin(channelId, serverId)
    if (!(await connect(admission, number))) return
    playCue('join')
    // The server may have heard of the last call's end after this one's beginning, and have put the user out again.
    void overtaken?.then(() =>
      post<CallAdmission>('/voice/join', request, wanted).then(tellStateAgain, () => {}),
    )
    overtaken = null
    if (video) void setCamera(true)
    if (again) offerAgain(again, isSwitching ? 'Você mudou de canal' : undefined)
  } catch (error) {
    if (!wanted()) return
    const text = errorText(error)
    showToast(`Falha ao entrar na chamada: ${text}`, 'error')
    if (call().entering) return stay()
    endCall({ status: 'failed', error: text })
    void post('/voice/leave', {}).catch(() => {})
  }
}

/** Not let in elsewhere, the user goes on in their call. The server may have taken them out of it before it refused. */
function stay(): void {
  const { channelId, entering, outgoingCall, set } = call()
  set({ entering: null, outgoingCall: outgoingCall === entering ? null : outgoingCall })
  void post<CallAdmission>(
    '/voice/join',
    { channelId, returning: true },
    () => call().channelId === channelId,
  ).then(tellStateAgain, () => {})
}

interface Shown {
  camera: boolean
  screen: boolean
}

export interface JoinOptions {
  /** Starts with the camera on. */
  video?: boolean
  /** The call begins anew, or in another channel, without the user's doing: what they showed in it. */
  again?: Shown
}

export function join(
  channelId: string,
  serverId: string | null = null,
  options: JoinOptions = {},
): Promise<void> {
  const { channelId: here, entering, status } = call()
  if (here === channelId && status === 'connected' && !options.again) return Promise.resolve()
  const isUnderWay = entering === channelId || (here === channelId && status === 'connecting')
  if (isUnderWay && joining) return joining
  if (!options.again) call().set({ smallCall: null })
  return (joining = attempt(channelId, serverId, options))
}

/** The server may already know; then it isn't told. */
export async function leave({ silent = false, keepServerState = false } = {}): Promise<void> {
  if (!call().channelId) return
  endCall()
  if (!silent) playCue('leave')
  if (!keepServerState) await post('/voice/leave', {}).catch(() => {})
}
