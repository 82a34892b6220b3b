/** What the gateway tells of the people in calls. */
import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { myId, useSession } from '#core/session/store.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { displayName } from '#core/text/names.ts'
import { showToast, useUi } from '#core/ui/store.ts'
import type { VoiceState } from '#shared/protocol/records.ts'
import { callEngine } from './door.ts'
import { ELSEWHERE_TEXT } from './identity.ts'

/** A user who is gone from one room may be on the way to another. */
const MOVING_MS = 1_500

const call = useCall.getState
const entities = useEntities.getState
const stateOf = (userId: string): VoiceState | undefined => entities().voiceStates[userId]

/** Whose screen somebody in the user's own call watches. */
const watchingInMyCall = (state: VoiceState | undefined): string | null =>
  state && state.channelId === call().channelId ? state.watching : null

/** Tells the ear that somebody began or stopped to watch a screen that the user shares or watches too. */
function playStreamCues(userId: string, before: string | null, after: string | null): void {
  const me = myId()
  if (userId === me || before === after) return
  const counts = (streamer: string | null) => {
    const state = streamer === null ? undefined : stateOf(streamer)
    if (!state?.selfStream || state.channelId !== call().channelId) return false
    return streamer === me || callEngine.isWatching(state.userId)
  }
  if (counts(before)) playCue('streamOut')
  if (counts(after)) playCue('streamIn')
}

/** While the line is down nobody tells where the user is; once it is back, `returnToCall` looks. */
const isLineUp = () => useSession.getState().gateway === 'connected'

/** Waits until the call no longer stands as it does now. */
function onceCallChanges(then: () => void): void {
  const { channelId, status } = call()
  const stop = useCall.subscribe((next) => {
    if (next.status === status && next.channelId === channelId) return
    stop()
    then()
  })
}

/** Ends a call in which the others no longer see the user: removed, or in another room with another device. */
function leaveUnseen(): void {
  const { channelId, status } = call()
  // Who is changing over may already be seen where they go.
  const isSeen = () => stateOf(myId()!)?.channelId === channelId || call().entering !== null
  if (!channelId || isSeen()) return
  if (status !== 'connected') return onceCallChanges(leaveUnseen)
  setTimeout(() => {
    if (!isLineUp() || call().channelId !== channelId || isSeen()) return
    if (stateOf(myId()!)) showToast(ELSEWHERE_TEXT)
    void callEngine.leave({ silent: true, keepServerState: true })
  }, MOVING_MS)
}

export function onVoiceStateUpdate(state: VoiceState): void {
  const { userId, user, pending, serverMute } = state
  if (user) entities().upsertUsers([user])
  const known = stateOf(userId)
  const before = watchingInMyCall(known)
  // Others in the making are not shown yet.
  if (pending && userId !== myId()) {
    if (!known) return
    entities().removeVoiceState(userId)
    return playStreamCues(userId, before, null)
  }
  entities().setVoiceState(state)
  playStreamCues(userId, before, watchingInMyCall(state))
  if (userId !== myId()) return
  leaveUnseen()
  const isHere = state.channelId === call().channelId
  if (isHere && serverMute !== (known?.serverMute ?? false)) void callEngine.serverMuted(serverMute)
}

export function onVoiceStateRemove({ userId, channelId }: { userId: string; channelId: string }): void {
  const known = stateOf(userId)
  // Of a move the old room's removal may come last.
  if (known && known.channelId !== channelId) return
  const before = watchingInMyCall(known)
  entities().removeVoiceState(userId)
  playStreamCues(userId, before, null)
  if (userId === myId()) leaveUnseen()
}

interface VoiceMove {
  fromChannelId: string
  channelId: string
  serverId: string
  byUserId: string
}

export function onVoiceMove({ fromChannelId, channelId, serverId, byUserId }: VoiceMove): void {
  const { channelId: here, cameraOn: camera, screenOn: screen } = call()
  if (here !== fromChannelId) return
  const { view, navigate } = useUi.getState()
  if (view.kind === 'server' && view.channelId === fromChannelId)
    navigate({ kind: 'server', serverId, channelId })
  void callEngine.join(channelId, serverId, { again: { camera, screen } })
  const { users, channels } = entities()
  showToast(`${displayName(users[byUserId])} moveu você para ${channels[channelId]?.name ?? 'outra sala'}`)
}

/** A clip with an id comes to the call itself. */
export function onCallClip(clip: { channelId: string; userId: string; clipId?: string }): void {
  if (clip.clipId || clip.channelId !== call().channelId) return
  showToast(`${displayName(entities().users[clip.userId])} criou um clipe da call`)
}

/** After a reconnection: the server may have lost the user's call, or never heard of its latest state. */
export async function returnToCall(): Promise<void> {
  const { channelId, serverId, status, cameraOn: camera, screenOn: screen } = call()
  const me = myId()
  if (!channelId || !me || !isLineUp()) return
  const lookAgain = () => onceCallChanges(() => setTimeout(returnToCall, MOVING_MS))
  // A server that restarts just now may have forgotten whom it let in; the others would hear somebody they don't see.
  if (status === 'connecting') return lookAgain()
  const mine = stateOf(me)
  if (mine?.channelId === channelId) {
    // A moderator may have acted while the gateway was away.
    await callEngine.serverMuted(mine.serverMute)
    return callEngine.tellStateAgain()
  }
  // Meanwhile the user may have gone to another room with another device, or have lost this one.
  const isWanted = !mine && entities().channels[channelId]
  // A lost connection comes back by itself, however often that must be tried.
  if (isWanted && status === 'reconnecting') return lookAgain()
  if (!isWanted) return callEngine.leave({ silent: true, keepServerState: true })
  // Whom a moderator still silences hears of it anew.
  await callEngine.serverMuted(false)
  await callEngine.join(channelId, serverId, { again: { camera, screen } })
}

/** Somebody in the user's call starts a game. */
useEntities.subscribe(({ presences, voiceStates }, before) => {
  const { channelId } = call()
  if (presences === before.presences || !channelId) return
  const started = Object.values(voiceStates).some(
    ({ userId, channelId: where }) =>
      where === channelId &&
      presences[userId]?.activity &&
      before.presences[userId] &&
      !before.presences[userId].activity,
  )
  if (started) playCue('launch', 0.16)
})
