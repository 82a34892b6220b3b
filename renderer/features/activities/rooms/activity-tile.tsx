import type { ReactNode } from 'react'
import { useCall } from '#core/call/store.ts'
import { plural } from '#core/text/amounts.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import type { RoomKind } from '#shared/call-games/activities.ts'
import { ActivityBanner } from '../banners/activity-banner.tsx'
import { useCallActs } from '../call-acts/store.ts'
import { ACTIVITY_CARDS } from '../launcher/cards.ts'
import { focusActivity } from './inside.ts'
import './activity-tile.css'

interface TileProps {
  /** Decides banner and icon. */
  kind: RoomKind | 'phone'
  label: ReactNode
  title: string
  /** Without one, a click shows the activity large. */
  onClick?: () => unknown
  /** Over the banner. */
  children?: ReactNode
}

/** An activity among the people of a call. It takes its small form by its own size. */
export function ActivityTile({ kind, label, title, onClick, children }: TileProps) {
  return (
    <BusyButton
      className="activity-face"
      title={title}
      onClick={onClick ?? (() => focusActivity(kind === 'phone' ? 'art' : kind))}
    >
      <ActivityBanner kind={kind} />
      {children}
      <span className="tile-label">
        <Icon name={ACTIVITY_CARDS[kind].icon} size={14} />
        <span className="cut">{label}</span>
      </span>
    </BusyButton>
  )
}

/** An activity that others of the call are in. */
export function ActivityJoinTile({ kind, onJoin }: { kind: RoomKind; onJoin: () => unknown }) {
  const channelId = useCall((call) => call.channelId)
  const acts = useCallActs(({ m }) => m[channelId ?? ''])
  const card = kind === 'art' && acts?.fone ? 'phone' : kind
  const { name } = ACTIVITY_CARDS[card]
  const people = plural(acts?.[kind]?.length ?? 0, 'pessoa', 'pessoas')
  const label = (
    <>
      <span className="activity-name">{name} · </span>
      {people}
    </>
  )
  return (
    <ActivityTile kind={card} label={label} title={`Entrar: ${name}`} onClick={onJoin}>
      <span className="activity-join">
        <Icon name="rocket" size={16} />
        Entrar
      </span>
    </ActivityTile>
  )
}
