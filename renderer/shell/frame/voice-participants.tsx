/*
 * Lists the people in a voice channel, each with marks for mute, stream, camera and the like. The
 * list is made of the server's voice states, corrected by the user's own call state, which is
 * ahead of them while joining or changing over. People whose user record is missing are fetched
 * and appear once it has arrived. A row can be dragged to another channel, where `dropVoiceUser`
 * reads the data set here, or moved with the keyboard through `onMove`; both need the permission
 * to move members, or the row to be the user's own.
 */
import { type DragEvent, type KeyboardEvent, useEffect } from 'react'
import { useCall } from '#core/call/store.ts'
import { callersIn } from '#core/entities/callers.ts'
import { permissionAllows, useChannelPermissions } from '#core/entities/permissions.ts'
import { useEntities } from '#core/entities/store.ts'
import { fetchUserOnce } from '#core/people/fetch-user.ts'
import { usePerson } from '#core/people/person.ts'
import { useSession } from '#core/session/store.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { menuAt } from '#core/ui/layers/open-menu.ts'
import { Place } from '#core/ui/places.tsx'
import { openModal } from '#core/ui/store.ts'
import { streamMenuItems, useOwnSilence } from '#features/call/index.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { VoiceState } from '#shared/protocol/records.ts'
import { LiveBadge } from './live-badge.tsx'
import { endDrag, startDrag } from './use-drop-target.ts'
import './voice-participants.css'

/**
 * Must stay in lower case: browsers lower the case of drag types, and `useDropTarget` compares
 * them exactly.
 */
export const VOICE_USER_DRAG_TYPE = 'application/x-kiv-voice-user'

/** The people in a channel's call. The user stands there at once, before the server knows of it. */
function useVoicePeople(channelId: string, serverId: string): VoiceState[] {
  const me = useSession((s) => s.user?.id)
  // The channel the user is in or on the way to. While changing over, `entering` wins over the
  // channel being left; an idle or failed call counts as none.
  const myCall = useCall(({ channelId: at, status, entering }) =>
    status === 'idle' || status === 'failed' ? null : (entering ?? at),
  )
  const muted = useCall((call) => call.muted)
  const deafened = useCall((call) => call.deafened)
  // On the way from channel 5 to channel 8, the server may still list the user in 5. That state is
  // dropped from the list of 5, while the list of 8 gets a provisional one, so the user stands in
  // one place only.
  const states = useEntities((s) =>
    callersIn(s, channelId).filter(
      // Left behind in the channel that the user comes from.
      ({ userId }) => !(userId === me && myCall && myCall !== channelId),
    ),
  )
  // As soon as the server's own state for the user is there, it replaces the provisional one,
  // which would otherwise double the row and its key.
  if (!me || myCall !== channelId || states.some(({ userId }) => userId === me)) return states
  // Filled from the local call: being deafened implies being muted. `pending` is what makes the
  // row show that it is still connecting.
  const provisional: VoiceState = {
    userId: me,
    channelId,
    serverId,
    selfMute: muted || deafened,
    selfDeaf: deafened,
    selfVideo: false,
    selfStream: false,
    serverMute: false,
    watching: null,
    joinedAt: 0,
    pending: true,
  }
  // Added after the sorting is done, so the user stands last whatever `joinedAt` says.
  return [...states, provisional]
}

interface VoiceParticipantsProps {
  channelId: string
  serverId: string
  /** To the voice channel below or above. */
  onMove?: (userId: string, step: 1 | -1) => void
}

export function VoiceParticipants({ channelId, serverId, onMove }: VoiceParticipantsProps) {
  const people = useVoicePeople(channelId, serverId)
  // Joined into a string because strings compare by value: the same missing ids give an equal
  // result, while a new array would look like a change each time and run the effect again.
  const unknown = useEntities((s) => people.flatMap(({ userId }) => (s.users[userId] ? [] : userId)).join())
  useEffect(() => {
    // Splitting an empty string gives one empty id, not none, hence the check.
    for (const userId of unknown ? unknown.split(',') : []) void fetchUserOnce(userId)
  }, [unknown])
  return (
    <div className="voice-participants">
      {people.map((state) => (
        <VoiceParticipant key={state.userId} {...{ state, channelId, serverId, onMove }} />
      ))}
      <Place name="voiceGuests" channelId={channelId} serverId={serverId} />
    </div>
  )
}

interface VoiceParticipantProps extends VoiceParticipantsProps {
  state: VoiceState
}

function VoiceParticipant({ state, channelId, serverId, onMove }: VoiceParticipantProps) {
  const { userId, selfMute, serverMute, selfDeaf, selfVideo, selfStream, watching } = state
  const { user, name } = usePerson(userId, serverId)
  const isMe = useSession((s) => s.user?.id === userId)
  const speaking = useCall((call) => call.channelId === channelId && Boolean(call.speaking[userId]))
  const { isSilent, isHidden } = useOwnSilence(userId)
  const isConnecting = useCall((call) => call.channelId === channelId && call.status !== 'connected')
  const mayMove = permissionAllows(useChannelPermissions(channelId), PERMISSIONS.MOVE_MEMBERS)
  // Comes after the hooks, whose number must not differ between renders. The row appears when the
  // record requested by `VoiceParticipants` is in the store.
  if (!user) return null
  // `isConnecting` describes the user's own call, so it says nothing about the other people in the
  // channel.
  const isBusy = isMe && (isConnecting || Boolean(state.pending))
  // `from` lets the receiver ignore a drop on the same channel and tells the server which channel
  // to move the person out of.
  const drag = (event: DragEvent) =>
    startDrag(event, VOICE_USER_DRAG_TYPE, JSON.stringify({ userId, from: channelId }))
  // Moving oneself is just joining another channel, so it doesn't take the permission.
  const isMovable = mayMove || isMe
  /** With Ctrl the arrows do what dragging does. */
  const moveByKeys = ({ ctrlKey, key }: KeyboardEvent) => {
    // Without Ctrl the arrows are left to the browser.
    if (!ctrlKey || !isMovable) return
    if (key === 'ArrowUp') onMove?.(userId, -1)
    if (key === 'ArrowDown') onMove?.(userId, 1)
  }
  return (
    <div
      className="voice-participant"
      role="group"
      aria-label={name}
      draggable={isMovable}
      title={mayMove ? 'Arraste para outra sala para mover' : undefined}
      onDragStart={drag}
      onDragEnd={endDrag}
      onContextMenu={(event) => {
        // The menu is made at the click, and with nothing to offer none is opened.
        const items = streamMenuItems(userId, serverId, false)
        if (items.length) menuAt(event, items)
      }}
    >
      <button
        type="button"
        className="voice-participant-main"
        aria-busy={isBusy || undefined}
        aria-keyshortcuts={isMovable ? 'Control+ArrowUp Control+ArrowDown' : undefined}
        onKeyDown={moveByKeys}
        onClick={() => openModal({ kind: 'profile', userId, serverId })}
      >
        <UserAvatar user={user} size={22} speaking={speaking} />
        <span className="grow cut">{name}</span>
        {isBusy && <small className="cut muted">conectando…</small>}
      </button>
      <Place name="personMarks" userId={userId} channelId={channelId} />
      {isSilent && <Mark icon="volumeOff" label="Sem som só para você" />}
      {isHidden && <Mark icon="eyeOff" label="Sem vídeo só para você" />}
      {watching && <WatchingMark userId={watching} serverId={serverId} />}
      {selfStream && <LiveBadge userId={userId} channelId={channelId} serverId={serverId} />}
      {selfVideo && <Mark icon="video" label="Câmera ligada" />}
      {(selfMute || serverMute) && (
        <Mark
          icon="micOff"
          label={serverMute ? 'Microfone silenciado pelo servidor' : 'Microfone desligado'}
          danger={serverMute}
        />
      )}
      {selfDeaf && <Mark icon="headphonesOff" label="Áudio desativado" />}
    </div>
  )
}

interface MarkProps {
  icon: IconName
  label: string
  danger?: boolean
}

function Mark({ icon, label, danger }: MarkProps) {
  return (
    <span
      className="voice-mark"
      role="img"
      aria-label={label}
      title={label}
      data-danger={danger || undefined}
    >
      <Icon name={icon} size={15} />
    </span>
  )
}

function WatchingMark({ userId, serverId }: { userId: string; serverId: string }) {
  // The mark goes when the watched person's stream ends, even if `watching` still names them.
  const isLive = useEntities((s) => Boolean(s.voiceStates[userId]?.selfStream))
  const { name } = usePerson(userId, serverId)
  return isLive && <Mark icon="eye" label={`Assistindo a transmissão de ${name}`} />
}
