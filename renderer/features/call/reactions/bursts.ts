import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { isBlocked, personIn } from '#core/people/person.ts'
import { myId } from '#core/session/store.ts'
import { type Burst, closeReactionWindow, reactionsOverScreen, useStreamReactions } from './store.ts'

/** The host's window over the screen uses the same times. */
const REACT_LIFETIME_MS = 3200
const REACT_TEXT_LIFETIME_MS = 4800
const MOST_BURSTS = 20

export interface ScreenReaction {
  streamerId: string
  userId: string
  channelId: string
  emoji?: string
  text?: string
}

let lastBurst = 0

function change(streamerId: string, update: (bursts: Burst[]) => Burst[]): void {
  useStreamReactions.setState(({ m }) => ({ m: { ...m, [streamerId]: update(m[streamerId] ?? []) } }))
}

/** Somebody reacted to a shared screen of the user's call. */
export function onScreenReact({ streamerId, userId, channelId, emoji, text }: ScreenReaction): void {
  const value = emoji ?? text
  if (!value || isBlocked(userId)) return
  const isText = !emoji
  const { name } = personIn(userId, useEntities.getState().channels[channelId]?.serverId)

  const k = ++lastBurst
  change(streamerId, (bursts) => [
    ...bursts.slice(1 - MOST_BURSTS),
    { k, e: value, name, x: Math.random(), t: isText },
  ])
  setTimeout(
    () => change(streamerId, (bursts) => bursts.filter((burst) => burst.k !== k)),
    (isText ? REACT_TEXT_LIFETIME_MS : REACT_LIFETIME_MS) + 100,
  )

  const { ov } = useStreamReactions.getState()
  const isMine = streamerId === myId() && useCall.getState().screenOn
  if (isMine && (isText ? ov.t : ov.e) && reactionsOverScreen())
    talvio.streamReact?.show(value, name, isText).catch(() => {})
}

useCall.subscribe(({ screenOn }, before) => {
  if (before.screenOn && !screenOn) closeReactionWindow()
})
