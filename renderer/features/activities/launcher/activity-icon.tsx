import type { ReactNode } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { GAMES_SITE_GAMES } from '#shared/games-site.ts'
import { SiteGameIcon } from '../site-games/site-game-icon.tsx'
import { ACTIVITY_CARDS, type ActivityKind } from './cards.ts'
import { canLaunch, SITE_ENTRY } from './launch.ts'
import './activity-icon.css'

export interface CardFace {
  name: string
  icon: ReactNode
  tone: string
}

export function faceOf(kind: ActivityKind): CardFace {
  const { name, icon, tone } = ACTIVITY_CARDS[kind]
  return {
    name,
    tone,
    icon: kind === 'vortil' ? <SiteGameIcon game="lobby" size={22} /> : <Icon name={icon} />,
  }
}

/** How a recent entry looks; nothing for one that this version doesn't know. */
export function activityCard(entry: string): CardFace | undefined {
  if (canLaunch(entry)) return faceOf(entry as ActivityKind)
  const game = GAMES_SITE_GAMES.find(({ id }) => SITE_ENTRY + id === entry)
  if (!game) return undefined
  const icon = <SiteGameIcon game={game.id} color={game.color} />
  return { name: `${game.name} · Vortil`, icon, tone: ACTIVITY_CARDS.vortil.tone }
}

export function ActivityIcon({ card, size = 36 }: { card: Omit<CardFace, 'name'>; size?: number }) {
  return (
    <span className="activity-icon" style={{ width: size, background: card.tone }} aria-hidden="true">
      {card.icon}
    </span>
  )
}
