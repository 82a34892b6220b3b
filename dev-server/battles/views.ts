/*
 * Turns a fight into what one reader may see of it. `fightView` finds the reader's side and builds
 * both sides through `sideView`, with MP only for their own. `eventsFor` hides the same numbers in
 * the events. A reader on neither side is a spectator and gets no skills, items or result.
 */
import type {
  BattleEvent,
  BattleSide,
  BattleSkillSlot,
  BattleView,
  SideIndex,
} from '#shared/battle/records.ts'
import type { StatusId } from '#shared/battle/rules.ts'
import { effort } from '#shared/battle/skills/catalog.ts'
import type { App } from '../core/app.ts'
import { findActivePet } from '../pets/pet.ts'
import { iso } from '../seed/clock.ts'
import { type Fighter, lastingOf } from './engine/fighter.ts'
import { other } from './engine/scene.ts'
import { costOf, skillBlock } from './engine/turn.ts'
import { canFlee, type Fight, itemsLeft, sideOf } from './fight.ts'

function sideView(fighter: Fighter, isOwn: boolean): BattleSide {
  const { name, level, types, hp, maxHp, mp, maxMp, boss, appearance, species, palette, stage } = fighter
  // Spreading `false` adds nothing, so the other side has no `mp` or `maxMp` keys at all.
  return {
    name,
    level,
    types,
    hp,
    maxHp,
    boss,
    appearance,
    species,
    palette,
    stage,
    ...(isOwn && { mp, maxMp }),
    accessories: fighter.accessories ?? [],
    status: Object.entries(fighter.status).map(([id, turns]) => ({ id: id as StatusId, turns })),
    buffs: lastingOf(fighter, 'buff').map(({ effect: { stat, pct }, stacks }) => ({
      stat,
      pct: pct * stacks,
    })),
    shield: fighter.shield?.points ?? 0,
  }
}

function skillSlot(fighter: Fighter, id: BattleSkillSlot['id']): BattleSkillSlot {
  // An empty reason means usable. The page gets the reason along with the cost.
  const reason = skillBlock(fighter, id)
  return { id, usable: !reason, reason, cost: costOf(fighter, id) }
}

/** Only one's own MP, skills, items and gains are shown. */
export function fightView(app: App, fight: Fight, readerId: string): BattleView {
  const { id, phase, mode, battle, startsAt, deadline, offers, stake, people } = fight
  // Side 0 is falsy, so test `own` against undefined, never by its truth.
  const own = sideOf(fight, readerId)
  // Spectators look on from side 0, which also decides whose offer is `yours`.
  const you: SideIndex = own ?? 0
  const [one, two] = battle.sides
  const fighter = battle.sides[you]
  // Until the countdown ends the stake is the lower offer: 10 and 25 agree on 10, and a missing
  // offer makes it 0.
  const agreed = phase === 'countdown' ? Math.min(...offers.map((offer) => offer ?? 0)) : stake
  return {
    id,
    you,
    phase,
    mode,
    turn: battle.turn,
    night: battle.night,
    spectator: own === undefined,
    sides: [sideView(one, own === 0), sideView(two, own === 1)],
    deadline: iso(deadline),
    startsAt: iso(startsAt),
    stake: { yours: offers[you], theirs: offers[other(you)], agreed },
    skills: own === undefined ? [] : [...fighter.skills, effort].map((skill) => skillSlot(fighter, skill.id)),
    items: own === undefined ? {} : (findActivePet(app, people[own]!)?.bag ?? {}),
    itemsLeft: own === undefined ? 0 : itemsLeft(fight, own),
    canFlee: own !== undefined && canFlee(fight),
    result: own === undefined ? null : fight.results[own],
  }
}

export function eventsFor(fight: Fight, readerId: string, events: BattleEvent[]): BattleEvent[] {
  const own = sideOf(fight, readerId)
  // Copies each event, so the originals keep both MP values for the other reader. A hidden value
  // is -1, since 0 is a real amount of MP.
  return events.map((event) => ({
    ...event,
    mp: [own === 0 ? event.mp[0] : -1, own === 1 ? event.mp[1] : -1],
  }))
}
