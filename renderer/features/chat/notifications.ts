import { flagChannelAlert } from '#core/alerts/badge.ts'
import { cutText, notify } from '#core/alerts/notify.ts'
import { isBaladinhaChannel } from '#core/entities/permissions.ts'
import { useEntities } from '#core/entities/store.ts'
import { isBlocked } from '#core/people/person.ts'
import { myId, useSession } from '#core/session/store.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { atMostEvery } from '#core/state/at-most-every.ts'
import { displayName } from '#core/text/names.ts'
import { isViewInSight, viewedChannelId } from '#core/ui/navigation/viewed-channel.ts'
import { callsPerson } from '#shared/mentions.ts'
import type { Message } from '#shared/protocol/records.ts'
import { noteArrival } from './arrivals.ts'
import { noteTime } from './clock.ts'
import { conversationWith } from './direct-messages.ts'
import { lineOf } from './messages/contents.ts'
import { isCopy } from './posting.ts'
import { useMessages } from './store.ts'

const BODY_MAX = 200
const CUE_PAUSE_MS = 2_000

const timeForCue = atMostEvery(CUE_PAUSE_MS)

/** Whether a message counts as a mention of the user, and whether it may be heard and seen. */
export function notifyDecision(message: Message): { notify: boolean; mention: boolean } {
  const { user, settings } = useSession.getState()
  const { channelId, serverId, author } = message
  if (!user || author.id === user.id || isBaladinhaChannel(useEntities.getState().channels[channelId]))
    return { notify: false, mention: false }

  const { notifications, mutedServerIds, mutedChannelIds } = settings
  const quiet = user.status === 'dnd' || isBlocked(author.id)
  if (!serverId) return { notify: !quiet && notifications.dms, mention: true }

  const mention = callsPerson(message, serverId, user.id, settings)
  const muted = quiet || mutedServerIds.includes(serverId) || mutedChannelIds.includes(channelId)
  // Who has switched mentions off hears nothing of one, not even as of an ordinary message.
  const isOrdinary = !message.mentions.includes(user.id) && notifications.allMessages !== false
  return { notify: !muted && (mention || isOrdinary), mention }
}

function titleOf({ author, channelId, serverId }: Message): string {
  const name = displayName(author)
  if (!serverId) return name
  const { channels, servers } = useEntities.getState()
  return `${name} (#${channels[channelId]?.name ?? ''}, ${servers[serverId]?.name ?? ''})`
}

function bodyOf(message: Message): string {
  if (message.type === 'system' && message.content.startsWith('call_')) return 'Chamada'
  return cutText(lineOf(message, false), BODY_MAX)
}

export function onMessageCreate(message: Message): void {
  const { channelId, author, serverId } = message
  noteTime(message)
  if (isCopy(message)) return
  const entities = useEntities.getState()
  entities.upsertUsers([author])
  useMessages.getState().add(message)
  // Not every server tells first that a closed conversation is back.
  if (!serverId && !entities.channels[channelId] && author.id !== myId())
    conversationWith(author.id).catch(() => {})
  const decision = notifyDecision(message)
  const isSeen = viewedChannelId() === channelId && isViewInSight()
  noteArrival(channelId, message.id, decision.mention && !isSeen)
  entities.bumpChannel(channelId, message.id)
  entities.setTyping(channelId, author.id, null)

  if (isSeen) return
  if (decision.mention) entities.incrementMention(channelId)
  if (!decision.notify) return
  talvio.flashWindow().catch(() => {})
  flagChannelAlert(channelId)
  // A call rings by itself.
  if (message.type === 'system' && message.content === 'call_started') return
  if (timeForCue(channelId)) playCue(decision.mention && serverId ? 'mention' : 'message')
  if (useSession.getState().settings.notifications.desktop)
    notify({
      kind: 'Mensagem nova',
      title: titleOf(message),
      body: bodyOf(message),
      tag: `channel:${channelId}`,
      silent: true,
    })
}
