import { type SyntheticEvent, useEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { plural } from '#core/text/amounts.ts'
import { layerRoot } from '#core/ui/layers/layer-root.ts'
import { moveBeside } from '#core/ui/layers/placement.ts'
import type { Message, Reaction, User } from '#shared/protocol/records.ts'
import { toggleReaction, useWantedReaction } from '../actions.ts'
import { nameOfUser } from '../names.ts'

const REACTORS_SHOWN = 5
const HOVER_MS = 250

/** Each change makes a new record, also one that leaves the count as it was. */
const reactorCache = new WeakMap<Reaction, User[]>()

interface ReactionsProps {
  message: Message
  canReact: boolean
}

export function Reactions({ message, canReact }: ReactionsProps) {
  return (
    <div className="reactions" role="group" aria-label="Reações">
      {message.reactions.map((reaction) => (
        <ReactionChip key={reaction.emoji} message={message} reaction={reaction} canReact={canReact} />
      ))}
    </div>
  )
}

function ReactionChip({ message, reaction, canReact }: ReactionsProps & { reaction: Reaction }) {
  const { emoji } = reaction
  const me = useWantedReaction(message, emoji) ?? reaction.me
  const count = reaction.count + Number(me) - Number(reaction.me)
  const [asked, setAsked] = useState<Element | null>(null)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])

  const ask = ({ currentTarget }: SyntheticEvent) => {
    clearTimeout(timer.current)
    timer.current = setTimeout(() => setAsked(currentTarget), HOVER_MS)
  }
  const leave = () => {
    clearTimeout(timer.current)
    setAsked(null)
  }
  return (
    <>
      <button
        type="button"
        className={me ? 'reaction-chip me' : 'reaction-chip'}
        aria-pressed={me}
        aria-label={`${emoji} ${plural(count, 'reação', 'reações')}`}
        disabled={!me && !canReact}
        onClick={() => void toggleReaction(message, emoji)}
        onPointerEnter={ask}
        onPointerLeave={leave}
        onFocus={ask}
        onBlur={leave}
      >
        <span>{emoji}</span>
        {count}
      </button>
      {asked && <Reactors message={message} reaction={reaction} anchor={asked} />}
    </>
  )
}

interface ReactorsProps {
  message: Message
  reaction: Reaction
  anchor: Element
}

function Reactors({ message, reaction, anchor }: ReactorsProps) {
  const { id, channelId, serverId } = message
  const { emoji, count } = reaction
  // Nothing while they are being asked for, an empty list when that fails.
  const [answer, setAnswer] = useState<{ reaction: Reaction; users: User[] }>()
  const users = reactorCache.get(reaction) ?? (answer?.reaction === reaction ? answer.users : undefined)

  useEffect(() => {
    if (reactorCache.has(reaction)) return
    let here = true
    const load = async () => {
      try {
        const path = `/channels/${channelId}/messages/${id}/reactions/${encodeURIComponent(emoji)}` as const
        const loaded = await api.get(path)
        useEntities.getState().upsertUsers(loaded)
        reactorCache.set(reaction, loaded)
        if (here) setAnswer({ reaction, users: loaded })
      } catch {
        if (here) setAnswer({ reaction, users: [] })
      }
    }
    void load()
    return () => {
      here = false
    }
  }, [reaction, channelId, id, emoji])

  if (users?.length === 0) return null
  const names = users?.map((user) => nameOfUser(user.id, serverId))
  const place = (tip: HTMLElement | null) => {
    if (tip) moveBeside(tip, anchor, 'top', 'center')
  }
  return createPortal(
    <div ref={place} className="reactors" role="tooltip">
      <span>{emoji}</span>{' '}
      {names ? `${reactorsText(names, count)} ${count > 1 ? 'reagiram' : 'reagiu'}` : 'Carregando…'}
    </div>,
    layerRoot(),
  )
}

/** Names a few of those who reacted and counts the others. */
export function reactorsText(everybody: readonly string[], count: number): string {
  const names = everybody.slice(0, REACTORS_SHOWN)
  const rest = count - names.length
  if (rest > 0) return `${names.join(', ')} e mais ${plural(rest, 'pessoa', 'pessoas')}`
  if (names.length < 2) return names.join('')
  return `${names.slice(0, -1).join(', ')} e ${names.at(-1)}`
}
