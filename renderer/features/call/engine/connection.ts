/**
 * Joining, connecting, rejoining and leaving. One number orders all of it: whoever begins or ends something raises it
 * first, and an attempt whose number is no longer the newest closes what it opened and writes nothing.
 */
import { DisconnectReason, type Room } from 'livekit-client'
import { chosenSelfAudio, useCall, type CallState } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { errorText } from '#core/net/errors.ts'
import { myId } from '#core/session/store.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { openModal, showToast } from '#core/ui/store.ts'
import { loadClips } from '../clips-door.ts'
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

interface Admission {
  url: string
  token: string
  iceServers: RTCIceServer[]
  canPublishSources: string[]
}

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
function post<T>(path: string, body: object, stillWanted = () => true): Promise<T | undefined> {
  const earlier = underWay
  const isInOrder = Promise.race([earlier.then(() => true), after(IN_ORDER_MS).then(() => false)])
  const request = isInOrder.then((inOrder) => {
    if (!inOrder) overtaken = earlier
    return stillWanted() ? api.post<T>(path, body) : undefined
  })
  underWay = request.catch(() => {})
  return request
}

/** Opens a connection. False when something newer began meanwhile; every end closes what was opened. */
async function connect(admission: Admission, number: number): Promise<boolean> {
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
  switch (reason) {
    case DisconnectReason.PARTICIPANT_REMOVED:
      // Who plays something else sees no toast.
      playCue('leave')
      showToast('Você foi desconectado da chamada')
      return endCall()
    case DisconnectReason.ROOM_DELETED:
    case DisconnectReason.DUPLICATE_IDENTITY:
      return endCall()
  }
  void rejoin(number).then((isBack) => isBack && offerAgain(withCamera, withScreen))
}

/** Camera and screen have shown as off, perhaps for a minute: they open only after a click. */
function offerAgain(camera: boolean, screen: boolean): void {
  if (camera)
    showToast('A chamada caiu e voltou, mas sem a sua câmera', 'info', {
      label: 'Ligar câmera',
      run: () => void setCamera(true),
    })
  if (screen)
    showToast('A chamada caiu e voltou, mas sem a sua tela', 'info', {
      label: 'Compartilhar de novo',
      run: () => openModal({ kind: 'screenShare' }),
    })
}

/** True when the call is back. */
async function rejoin(number: number): Promise<boolean> {
  const { channelId } = call()
  call().set({ status: 'reconnecting' })
  for (const wait of REJOIN_AFTER_MS) {
    await after(wait)
    if (number !== newestNumber) return false
    try {
      const admission = await post<Admission>('/voice/join', { channelId })
      if (number !== newestNumber) return false
      if (admission && (await connect(admission, number))) return true
    } catch (error) {
      if (number !== newestNumber) return false
      console.warn('Não foi possível voltar à chamada:', error)
    }
  }
  endCall({ status: 'failed', error: 'Conexão de mídia perdida' })
  void post('/voice/leave', {}).catch(() => {})
  playCue('leave')
  showToast('A conexão com a chamada foi perdida', 'error')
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
  joining = null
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
    outgoingCall: outgoingCall === channelId ? null : outgoingCall,
    activity: null,
    focusKey: null,
    focusWide: false,
    pipHidden: false,
  })
  if (activity && api.token) api.put('/users/@me/activity', { activity: null }).catch(() => {})
}

async function attempt(
  number: number,
  channelId: string,
  { video = false, again }: JoinOptions,
): Promise<void> {
  const wanted = () => number === newestNumber
  try {
    const { muted, deafened } = call()
    const request = { channelId, video, selfMute: muted, selfDeaf: deafened }
    const admission = await post<Admission>('/voice/join', request, wanted)
    if (!wanted() || !admission || !(await connect(admission, number))) return
    playCue('join')
    // The server may have heard of the last call's end after this one's beginning, and have put the user out again.
    void overtaken?.then(() => post('/voice/join', request, wanted).then(tellStateAgain, () => {}))
    overtaken = null
    if (video) void setCamera(true)
    if (again) offerAgain(again.camera, again.screen)
  } catch (error) {
    if (!wanted()) return
    const text = errorText(error)
    endCall({ status: 'failed', error: text })
    showToast(`Falha ao entrar na chamada: ${text}`, 'error')
    void post('/voice/leave', {}).catch(() => {})
  }
}

export interface JoinOptions {
  /** Starts with the camera on. */
  video?: boolean
  /** What was on in the same call before it was lost. */
  again?: { camera: boolean; screen: boolean }
}

export async function join(
  channelId: string,
  serverId?: string | null,
  options: JoinOptions = {},
): Promise<void> {
  const { channelId: here, status } = call()
  if (here === channelId && status === 'connected') return
  if (here === channelId && status === 'connecting' && joining) return joining
  if (joining) endCall()
  const number = ++newestNumber
  call().set({
    ...NOTHING_SHOWN,
    channelId,
    serverId: serverId ?? null,
    status: 'connecting',
    error: null,
    smallCall: null,
  })
  joining = attempt(number, channelId, options)
  return joining
}

/** The server may already know; then it isn't told. */
export async function leave({ silent = false, keepServerState = false } = {}): Promise<void> {
  if (!call().channelId) return
  endCall()
  if (!silent) playCue('leave')
  if (!keepServerState) await post('/voice/leave', {}).catch(() => {})
}
