/*
 * Shows a floating card beside a server's button with the people in its voice channels. The hook
 * holds the state: entering or focusing starts a timer, and when that fires, the button's
 * rectangle becomes the anchor, whose presence is what mounts the card. The caller spreads the
 * handlers on the button and renders the returned card, which goes through a portal into the layer
 * root. The card groups the server's voice states by channel and then places itself by its
 * measured height.
 */
import { type FocusEvent, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import { byArrival } from '#core/entities/callers.ts'
import { useMembersOf } from '#core/entities/members.ts'
import { useEntities } from '#core/entities/store.ts'
import { usePerson } from '#core/people/person.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { layerRoot } from '#core/ui/layers/layer-root.ts'
import { keepInWindow, windowBox } from '#core/ui/layers/placement.ts'
import type { VoiceState } from '#shared/protocol/records.ts'
import './live-badge.css'
import './server-voice-card.css'

const DELAY_MS = 250
const VOICE_CARD_WIDTH = 240
const DISTANCE = 14

/** Names a server and shows who is in its voice channels while the pointer, or the keyboard, rests on its button. */
export function useHoverCard(serverId: string) {
  const [anchor, setAnchor] = useState<DOMRect | null>(null)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  // A timer still running when the button unmounts would otherwise set state for a card nobody can
  // see.
  useEffect(() => () => clearTimeout(timer.current), [])
  const hide = () => {
    clearTimeout(timer.current)
    setAnchor(null)
  }
  const show = ({ currentTarget }: { currentTarget: HTMLElement }) => {
    // Focus and pointer can both ask for the card; only the latest request may keep a timer.
    clearTimeout(timer.current)
    // Measured on entry, not when the timer fires: the card stands beside the place where the
    // button was then.
    const rectangle = currentTarget.getBoundingClientRect()
    timer.current = setTimeout(() => setAnchor(rectangle), DELAY_MS)
  }
  return {
    hide,
    bind: {
      onPointerEnter: show,
      onPointerLeave: hide,
      onPointerDown: hide,
      onFocus: (event: FocusEvent<HTMLElement>) => {
        // A mouse press focuses a button, too, but normally without a visible focus ring. Without
        // this check, the card that the press has just hidden would come back.
        if (event.currentTarget.matches(':focus-visible')) show(event)
      },
      onBlur: hide,
    },
    card: anchor && <ServerVoiceCard serverId={serverId} anchor={anchor} />,
  }
}

interface VoiceRoom {
  channelId: string
  name: string
  position: number
  list: VoiceState[]
}

/** The voice channels with somebody in them, in the channels' order. */
function voiceRooms(states: readonly VoiceState[]): VoiceRoom[] {
  // Not a hook: it reads the channels as they are at this render, without subscribing to them.
  const { channels } = useEntities.getState()
  const rooms = new Map<string, VoiceRoom>()
  for (const state of states) {
    const { channelId } = state
    const channel = channels[channelId]
    // A channel without a record still gets a room, under a general name and at position 0, so
    // that its callers aren't lost.
    const room = rooms.get(channelId) ?? {
      channelId,
      name: channel?.name ?? 'Chamada',
      position: channel?.position ?? 0,
      list: [],
    }
    room.list.push(state)
    rooms.set(channelId, room)
  }
  // The sort is stable, so rooms with equal positions stay in the order in which the states first
  // named them.
  return [...rooms.values()].sort((a, b) => a.position - b.position)
}

function ServerVoiceCard({ serverId, anchor }: { serverId: string; anchor: DOMRect }) {
  const name = useEntities((s) => s.servers[serverId]?.name)
  const states = useEntities((s) =>
    Object.values(s.voiceStates)
      .filter((state) => state.serverId === serverId)
      .sort(byArrival),
  )
  // Their nicknames come with the members.
  useMembersOf(states.length ? serverId : null)
  const rooms = voiceRooms(states)
  const card = useRef<HTMLDivElement>(null)
  // The height is known only after rendering, so the card is placed here, before it is painted.
  // The two counts are dependencies because rooms and people change the height.
  useLayoutEffect(() => {
    const { style, offsetHeight } = card.current!
    // Where the browser reports no height, 80 stands in for it.
    const height = offsetHeight || 80
    // Centred on the button: with top 100, bottom 148 and a height of 80, y is 84, so that both
    // have their middle at 124.
    const beside = { x: anchor.right + DISTANCE, y: (anchor.top + anchor.bottom - height) / 2 }
    const { x, y } = keepInWindow(beside, { width: VOICE_CARD_WIDTH, height }, windowBox())
    style.left = `${x}px`
    style.top = `${y}px`
  }, [anchor, rooms.length, states.length])
  return createPortal(
    <div ref={card} className="server-voice-card" role="tooltip" style={{ width: VOICE_CARD_WIDTH }}>
      <h3>{name}</h3>
      {rooms.length === 0 && <p className="muted">Ninguém em chamada</p>}
      {rooms.map((room) => (
        <section key={room.channelId}>
          <h4>
            <Icon name="speaker" size={15} />
            <span className="grow cut">{room.name}</span>
            {room.list.length}
          </h4>
          {room.list.map((state) => (
            <VoiceCardPerson key={state.userId} {...state} />
          ))}
        </section>
      ))}
    </div>,
    layerRoot(),
  )
}

function VoiceCardPerson({ userId, serverId, selfStream, selfMute, serverMute, selfDeaf }: VoiceState) {
  const { user, name } = usePerson(userId, serverId)
  return (
    <p>
      <UserAvatar user={user} size={20} />
      <span className="grow cut">{user ? name : 'Alguém'}</span>
      {selfStream && <span className="live-badge">AO VIVO</span>}
      {(selfMute || serverMute) && <Icon name="micOff" size={14} />}
      {selfDeaf && <Icon name="headphonesOff" size={14} />}
    </p>
  )
}
