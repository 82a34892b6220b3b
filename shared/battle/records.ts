import type { PetAppearance } from '#shared/pet/appearance.ts'
import type { Egg } from '#shared/pet/egg.ts'
import type { BattleActionRequest } from '#shared/protocol/requests/battle.ts'
import type { ElementId } from './elements.ts'
import type { BattleItemId } from './items.ts'
import type { StatusId } from './rules.ts'
import type { SkillId } from './skills/catalog.ts'
import type { BattleStat } from './skills/types.ts'

export type BattleMode = 'duel' | 'training' | 'wild' | 'cave' | 'boss'
export type BattlePhase = 'countdown' | 'fighting' | 'over'
/** An index in `sides`. */
export type SideIndex = 0 | 1
export type BattleAction = BattleActionRequest

/** One fighter. */
export interface BattleSide {
  name: string
  level: number
  types: (ElementId | null)[]
  hp: number
  maxHp: number
  /** Only of the reader's own side. */
  mp?: number | null
  maxMp?: number | null
  status: { id: StatusId; turns: number }[]
  /** `pct` is negative for a stat that is lowered. */
  buffs: { stat: BattleStat; pct: number }[]
  /** The points that it still absorbs. */
  shield: number
  /** `v` are the bits of its variant. */
  boss?: { id: ElementId; v: number }
  appearance?: PetAppearance
  species: string
  palette: string
  stage?: number
  accessories: string[]
}

/** Null: not chosen yet. 0: no bet. */
export interface BattleStake {
  yours: number | null
  theirs: number | null
  /** What the fight is worth. */
  agreed: number
}

export interface BattleSkillSlot {
  id: SkillId
  usable: boolean
  /** Why it isn't usable. */
  reason?: string
  /** In MP points. */
  cost: number
}

/** What a battle has brought its reader. */
export interface BattleSummary {
  /** `fled`, `draw`, `forfeit0`, `forfeit1`, or another word. */
  outcome: string
  won?: boolean
  /** The defeat sends the pet home. */
  home: boolean
  xp: number
  farmXp?: number
  /** Negative for a loss. */
  gold: number
  leveledUp: boolean
  /** The skill of a scroll that was won. */
  scroll?: string
}

/** A battle as one person sees it. */
export interface BattleView {
  id: string
  /** The side shown as the reader's own. */
  you: SideIndex
  sides: [BattleSide, BattleSide]
  spectator: boolean
  phase: BattlePhase
  mode: BattleMode
  turn: SideIndex
  /** When the turn ends. */
  deadline: string
  startsAt: string
  stake: BattleStake
  /** The equipped ones in the order of their slots, then `effort`. Empty for a spectator. */
  skills: BattleSkillSlot[]
  items: Partial<Record<BattleItemId, number>>
  /** How many the reader may still use. */
  itemsLeft: number
  canFlee: boolean
  night: boolean
  result?: BattleSummary | null
}

export type BattleEventKind =
  | 'use'
  | 'hit'
  | 'dot'
  | 'heal'
  | 'status'
  | 'statusEnd'
  | 'buff'
  | 'shield'
  | 'miss'
  | 'skip'
  | 'faint'
  | 'turn'

/** One step of a battle. */
export interface BattleEvent {
  k: BattleEventKind
  /** Who acts in `use`; in the others who is concerned. */
  side?: SideIndex
  type?: ElementId | null
  dmg?: number
  crit?: boolean
  eff?: 'super' | 'weak' | 'immune'
  /** The points healed, or the signed size of a buff. */
  amount?: number
  status?: StatusId
  stat?: BattleStat
  /** The line of narration; may be empty. */
  text: string
  /** Of both sides, after the event. */
  hp: [number, number]
  /** Likewise; negative where the reader doesn't know it. */
  mp: [number, number]
}

/** A challenge received. */
export interface BattleInvite {
  id: string
  fromName: string
  fromLevel: number
  expiresAt: string
}

/** A wild pet met on a walk, which waits for its answer. */
export interface WildEncounter {
  species: string
  appearance: PetAppearance
  level: number
  expiresAt: string
}

/** `PET_BATTLE` */
export type BattleUpdate =
  | { kind: 'invite'; invite: BattleInvite }
  | { kind: 'encounter'; encounter: WildEncounter }
  | { kind: 'declined'; byName: string }
  /** `seq` grows with each update of a battle. */
  | { kind?: undefined; view: BattleView; seq?: number; events: BattleEvent[] }

export interface KnownSkill {
  id: SkillId
  /** `pending` waits for the owner's decision; others than these are of no interest to the client. */
  state: 'equipped' | 'pending' | 'suspended'
  /** From 0 to 3 when equipped. */
  slot?: number | null
  /** The rank of mastery, from 1 to 3. */
  rank: number
  /** Counted towards the next rank. */
  wins: number
}

export interface SkillStone {
  id: string
  skill: SkillId
  type: ElementId
  /** The pet may learn it now. */
  usable: boolean
  /** What the seller pays for its return. */
  buyback: number
}

/** Named by the skill that it teaches. */
export interface SkillScroll {
  skill: SkillId
  qty: number
}

/** `GET /battle/@me`: a pet as a fighter. */
export interface BattleProfile {
  level: number
  types: (ElementId | null)[]
  atk: number
  def: number
  vel: number
  hpPct: number
  mpPct: number
  maxHp: number
  maxMp: number
  fainted: boolean
  items: Partial<Record<BattleItemId, number>>
  skills: KnownSkill[]
  stones?: SkillStone[]
  scrolls?: SkillScroll[]
  scrollUnlocked: boolean
  scrollIntroSeen: boolean
  today: { duels: number; betDuels: number; wild: number }
  /** The battle that the owner is in. */
  active: BattleView | null
  encounter: WildEncounter | null
}

/** The eggs among which a pet's owner chooses at its awakening. */
export interface RuptureOffer {
  eligible: boolean
  options: { id: string; egg: Egg; isOriginal: boolean }[]
}

/** `GET /pets/@me/rupture/starter-skills` */
export interface StarterSkill {
  id: SkillId
  name: string
  type: ElementId | null
  power: number
  acc: number
  mpPct: number
  desc: string
}
