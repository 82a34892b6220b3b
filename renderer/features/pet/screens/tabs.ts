import type { ComponentType } from 'react'
import type { IconName } from '#core/ui/controls/icon.tsx'
import { lazily } from '#core/ui/loading/lazily.ts'
import type { Mood } from '#core/ui/play/mood.ts'
import type { PetTabId, PetTabProps } from '../state/tabs.ts'

export interface PetTab {
  id: PetTabId
  icon: IconName
  label: string
  /** A gap stands between groups. */
  group: number
  hint: string
  mood?: Mood
}

export const PET_MODAL_TABS: readonly PetTab[] = [
  { id: 'care', icon: 'heart', label: 'Cuidar', group: 0, hint: 'Mantenha {name} feliz e saudável' },
  {
    id: 'style',
    icon: 'palette',
    label: 'Personalizar',
    group: 0,
    hint: 'Nome, cômodo, móveis e acessórios',
  },
  { id: 'games', icon: 'gamepad', label: 'Jogos', group: 1, hint: 'Jogue para ganhar XP e recompensas' },
  {
    id: 'battle',
    icon: 'swords',
    label: 'Batalha',
    group: 1,
    hint: 'Leve {name} para a arena',
    mood: 'battle',
  },
  {
    id: 'bets',
    icon: 'coin',
    label: 'Apostar',
    group: 1,
    hint: 'Teste a sorte com suas moedas',
    mood: 'casino',
  },
  { id: 'visit', icon: 'door', label: 'Visitar', group: 2, hint: 'Conheça o cômodo dos seus amigos' },
  { id: 'shop', icon: 'box', label: 'Loja', group: 2, hint: 'Caixas e itens para o seu mascote' },
]

/** A tab without a page isn't offered. That of `bets` is the casino's place `petBets`. */
export const TAB_PAGES: Partial<Record<PetTabId, ComponentType<PetTabProps>>> = {
  care: lazily(async () => (await import('../care/care-panel.tsx')).PetCarePanel),
  style: lazily(async () => (await import('../style/style-panel.tsx')).PetStylePanel),
  games: lazily(async () => (await import('../games/games-panel.tsx')).PetGamesPanel),
  battle: lazily(async () => (await import('../battles/tab/battle-panel.tsx')).BattlePanel),
  visit: lazily(async () => (await import('../visits/visit-panel.tsx')).PetVisitPanel),
  shop: lazily(async () => (await import('../shop/pet-shop.tsx')).PetShop),
}

/** On a tab's button, such as a count of what waits there. */
export const TAB_BADGES: Partial<Record<PetTabId, ComponentType>> = {
  style: lazily(async () => (await import('../trades/trade-badge.tsx')).TradeBadge),
}
