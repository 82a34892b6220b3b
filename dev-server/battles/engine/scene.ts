// What can happen to a fighter. Each changes the battle and tells it as an event.
import type { BattleEvent, SideIndex } from '#shared/battle/records.ts'
import { STATUS_NAMES, type StatusId } from '#shared/battle/rules.ts'
import { MAX_LASTING_STACKS, WHOLE_BATTLE } from '#shared/battle/skills/types.ts'
import { clamp } from '#shared/numbers.ts'
import { type Fighter, type LastingEffect, lastingOf } from './fighter.ts'
import { perkOf } from './perks.ts'

export interface BattleState {
  sides: [Fighter, Fighter]
  turn: SideIndex
  /** How many turns have begun. */
  turns: number
  night: boolean
  /** `winner` is null for a draw and a flight. */
  end: { outcome: string; winner: SideIndex | null } | null
}

/**
 * One action's worth of working data: the battle to change, the source of chance and the events
 * gathered so far. begin and play each make a fresh one and hand back its events.
 */
export interface Scene {
  battle: BattleState
  random: () => number
  events: BattleEvent[]
}

export const other = (side: SideIndex): SideIndex => (side === 0 ? 1 : 0)
/**
 * With a draw from 0 up to but not including 1, 100 percent holds and 0 percent fails. A number is
 * drawn in both cases, so even a sure thing moves a seeded source on.
 */
export const happens = ({ random }: Scene, percent = 100): boolean => random() * 100 < percent

/**
 * Stamps the event with the HP and MP of both sides as they are now. Points must therefore change
 * before the telling, or the event shows the old ones.
 */
export function tell({ battle, events }: Scene, event: Omit<BattleEvent, 'hp' | 'mp'>): void {
  const [a, b] = battle.sides
  events.push({ ...event, hp: [a.hp, b.hp], mp: [a.mp, b.mp] })
}

/**
 * The first outcome stays. If both fighters fall in one action, the one that fell first has lost
 * and the later call changes nothing.
 */
export function end({ battle }: Scene, outcome: string, winner: SideIndex | null): void {
  battle.end ??= { outcome, winner }
}

export function fall(scene: Scene, side: SideIndex): void {
  const fighter = scene.battle.sides[side]
  fighter.hp = 0
  tell(scene, { k: 'faint', side, text: `${fighter.name} não aguenta mais e cai!` })
  end(scene, 'ko', other(side))
}

/** Without a blow: nothing absorbs it. Gives the points lost. */
export function wear(
  scene: Scene,
  side: SideIndex,
  points: number,
  told: Pick<BattleEvent, 'text'> & Partial<BattleEvent>,
): number {
  const fighter = scene.battle.sides[side]
  // At least one point and at most what is left: 0.3 points cost 1, and 12 points on 5 HP cost 5.
  // The caller checks that the fighter still stands, since at 0 HP this would tell of a second
  // faint.
  const dmg = Math.min(fighter.hp, Math.max(1, Math.round(points)))
  fighter.hp -= dmg
  tell(scene, { k: 'dot', side, dmg, ...told })
  if (!fighter.hp) fall(scene, side)
  return dmg
}

export function heal(scene: Scene, side: SideIndex, points: number, text?: string): void {
  const fighter = scene.battle.sides[side]
  const amount = Math.min(fighter.maxHp - fighter.hp, Math.round(points))
  // A fallen fighter is not raised by healing, and a full one gets no event.
  if (amount <= 0 || !fighter.hp) return
  fighter.hp += amount
  tell(scene, { k: 'heal', side, amount, text: text ?? `${fighter.name} recuperou ${amount} de HP.` })
}

/** Gives the points gained, or lost below zero. */
export function changeMp(fighter: Fighter, points: number): number {
  const before = fighter.mp
  // The result is what really moved after the limits: 10 points on 95 of 100 give 5.
  fighter.mp = clamp(fighter.mp + Math.round(points), 0, fighter.maxMp)
  return fighter.mp - before
}

/**
 * Counted in the bearer's own turns, one off at the end of each. A freeze of 1 takes its next turn
 * and is cured as that turn ends.
 */
const STATUS_TURNS: Record<StatusId, number> = {
  freeze: 1,
  sleep: 2,
  fear: 2,
  silence: 2,
  confusion: 2,
  burn: 3,
  poison: 3,
  paralysis: 3,
}

const STATUS_LINES: Record<StatusId, (name: string) => string> = {
  burn: (name) => `${name} está em chamas!`,
  poison: (name) => `O veneno pegou ${name}!`,
  sleep: (name) => `${name} caiu no sono…`,
  freeze: (name) => `${name} virou um picolé!`,
  paralysis: (name) => `${name} travou dos pés à cabeça!`,
  fear: (name) => `${name} começou a tremer de medo!`,
  silence: (name) => `${name} perdeu a voz!`,
  confusion: (name) => `${name} não sabe mais para que lado olhar!`,
}

export function inflict(scene: Scene, side: SideIndex, status: StatusId, turns = STATUS_TURNS[status]): void {
  const fighter = scene.battle.sides[side]
  // Immunity is looked at before the ward, so an immune fighter keeps its ward for later.
  if (!fighter.hp || lastingOf(fighter, 'immunity').length) return
  if (perkOf(fighter).wards && !fighter.warded) {
    fighter.warded = true
    return tell(scene, {
      k: 'buff',
      side,
      text: `O brilho de ${fighter.name} afastou: ${STATUS_NAMES[status]}.`,
    })
  }
  // A repeat can lengthen a status but not shorten it: 1 turn left and 3 new give 3, while 3 left
  // and 2 new stay 3.
  fighter.status[status] = Math.max(fighter.status[status] ?? 0, turns)
  tell(scene, { k: 'status', side, status, text: STATUS_LINES[status](fighter.name) })
}

export function cure(scene: Scene, side: SideIndex, status: StatusId): void {
  const fighter = scene.battle.sides[side]
  if (!fighter.status[status]) return
  delete fighter.status[status]
  tell(scene, { k: 'statusEnd', side, status, text: `${STATUS_NAMES[status]} de ${fighter.name} passou.` })
}

/** Statuses and lowered stats. */
export function cleanse(scene: Scene, side: SideIndex): void {
  const fighter = scene.battle.sides[side]
  // Object.keys gives a list of its own, so cure may delete from the statuses during the loop.
  for (const status of Object.keys(fighter.status) as StatusId[]) cure(scene, side, status)
  fighter.lasting = fighter.lasting.filter(({ effect }) => effect.k !== 'buff' || effect.pct > 0)
}

/**
 * For kinds other than buff the kind alone decides. Buffs must also agree on stat, on sign and on
 * whether they last for good, so a raise and a drop of one stat stand side by side instead of
 * replacing each other.
 */
const isSame = (one: LastingEffect, two: LastingEffect) =>
  one.k === two.k &&
  (one.k !== 'buff' ||
    two.k !== 'buff' ||
    (one.stat === two.stat && one.pct > 0 === two.pct > 0 && isForGood(one) === isForGood(two)))

const isForGood = ({ turns }: { turns: number }) => turns >= WHOLE_BATTLE

/**
 * A second one renews the first; only what lasts for the whole battle adds up. `isOwn` is for what a fighter does to
 * itself: the turn in which it does so ends without counting.
 */
export function last(fighter: Fighter, effect: LastingEffect, isOwn = false): void {
  const held = fighter.lasting.find((one) => isSame(one.effect, effect))
  // The end of the current turn takes one off. An own effect of 3 turns is stored as 4, and 3 are
  // left when the foe begins.
  const turns = effect.turns + Number(isOwn)
  const stacks = held && isForGood(effect) ? Math.min(held.stacks + 1, MAX_LASTING_STACKS) : 1
  // The new effect replaces the held one whole, even if it is weaker, and goes to the end of the
  // list.
  fighter.lasting = [...fighter.lasting.filter((one) => one !== held), { effect, turns, stacks }]
}
