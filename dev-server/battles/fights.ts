// Battles in their course: who fights and watches, whose time runs, and what is at stake.
import { findBattleItem } from '#shared/battle/items.ts'
import type { BattleAction, BattleEvent, BattleMode, SideIndex } from '#shared/battle/records.ts'
import { PET_DUEL_RULES } from '#shared/battle/rules.ts'
import { effort } from '#shared/battle/skills/catalog.ts'
import { roundCents } from '#shared/numbers.ts'
import { dayNightAt } from '#shared/world/day-night.ts'
import { areaState, type App } from '../core/app.ts'
import { Failure } from '../core/failure.ts'
import { newId } from '../core/ids.ts'
import { countsToday, findActivePet } from '../pets/pet.ts'
import { isPlayed } from '../pets/social/neighbours.ts'
import { purseOf, transact } from '../wallet/wallet.ts'
import type { FighterSpec } from './engine/fighter.ts'
import { machineAction } from './engine/machine.ts'
import { other } from './engine/scene.ts'
import { begin, newBattle, play, skillBlock } from './engine/turn.ts'
import { canFlee, type Fight, itemsLeft } from './fight.ts'
import { HOUSE, TIMES } from './numbers.ts'
import { settle } from './rewards.ts'
import { eventsFor, fightView } from './views.ts'

/**
 * Fights by id, from the countdown until some time after their end. Whoever looks for a running
 * one must therefore check the phase.
 */
const fights = areaState(() => new Map<string, Fight>())

export const fightById = (app: App, id: string): Fight | undefined => fights(app).get(id)

/**
 * A fight that is over stays in the map for a while but no longer binds its people, so they can
 * begin another.
 */
export const fightOf = (app: App, userId: string): Fight | undefined =>
  [...fights(app).values()].find((fight) => fight.phase !== 'over' && fight.people.includes(userId))

export function stopWatching(app: App, userId: string): void {
  for (const { watchers } of fights(app).values()) watchers.delete(userId)
}

function tellAll(app: App, fight: Fight, events: BattleEvent[] = []): void {
  // Counts up by one for each sending and is the same number for every reader of it, while view
  // and events are made for each reader apart.
  const seq = ++fight.seq
  // A creature's side has no person, so its undefined is dropped here.
  const readers = [...fight.people, ...fight.watchers].filter((id) => id !== undefined)
  app.gateway.send(readers, 'PET_BATTLE', (reader: string) => ({
    view: fightView(app, fight, reader),
    seq,
    events: eventsFor(fight, reader, events),
  }))
}

interface Start {
  mode: BattleMode
  people: Fight['people']
  specs: readonly [FighterSpec, FighterSpec]
  countdownMs: number
  onEnd?: Fight['onEnd']
}

export function startFight(app: App, { mode, people, specs, countdownMs, onEnd }: Start): Fight {
  const { clock } = app
  // Who fights no longer watches, which also keeps a reader from being listed both among the
  // people and the watchers of another fight.
  for (const userId of people) if (userId) stopWatching(app, userId)
  // The start serves three ends: it is the first deadline, the time shown for the countdown, and
  // the moment by which day or night is chosen for the whole battle.
  const startsAt = clock.now() + countdownMs
  const fight: Fight = {
    id: newId(),
    mode,
    people,
    startsAt,
    onEnd,
    phase: 'countdown',
    deadline: startsAt,
    seq: 0,
    watchers: new Set(),
    results: [],
    offers: [null, null],
    stake: 0,
    itemsUsed: [0, 0],
    missed: [0, 0],
    battle: newBattle(specs, dayNightAt(startsAt).night),
  }
  fights(app).set(fight.id, fight)
  // The timer opens the fight by itself; nobody has to be ready or to confirm.
  fight.stopTimer = clock.after(countdownMs, () => open(app, fight))
  tellAll(app, fight)
  return fight
}

/** The smaller offer counts, as far as both still have it. */
function takeStakes(app: App, fight: Fight): void {
  const [one, two] = fight.people
  if (!one || !two) return
  // Purses are read now and not when the offer was made, because coins may have been spent during
  // the countdown.
  const coins = [one, two].map((userId) => purseOf(app, userId)?.coins ?? 0)
  // Offers of 50 and 30 with purses of 100 and 20 give a stake of 20. A side that made no offer
  // counts as 0, and then nothing is taken.
  fight.stake = roundCents(Math.min(...coins, ...fight.offers.map((offer) => offer ?? 0)))
  if (!fight.stake) return
  // Both payments go into one transact call, and fight.stake keeps the amount taken from each
  // side.
  transact(app, { userId: one, coins: -fight.stake }, { userId: two, coins: -fight.stake })
  for (const userId of [one, two]) {
    const today = countsToday(app, findActivePet(app, userId)!)
    today.battleBets = (today.battleBets ?? 0) + 1
  }
}

function open(app: App, fight: Fight): void {
  // Stakes are settled while the phase is still countdown; the next line then closes the offers.
  takeStakes(app, fight)
  fight.phase = 'fighting'
  // The opening events may already hold lost turns, and goOn handles them like those of any move.
  goOn(app, fight, begin(fight.battle, app.random))
}

/**
 * A side is moved by the machine when it has no person, or when isPlayed holds for its person. It
 * is asked anew each turn, for the side whose turn it is.
 */
const isMachine = (app: App, { people, battle }: Fight) => {
  const userId = people[battle.turn]
  return !userId || isPlayed(app, userId)
}

/** After every change: whoever's turn it is gets time, once the events have played on their screen. */
function goOn(app: App, fight: Fight, events: BattleEvent[]): void {
  const { battle } = fight
  // The old timer must go first. Otherwise the time limit of a person who has just acted would
  // still run out and let a turn pass that is no longer theirs.
  fight.stopTimer?.()
  if (battle.end) return close(app, fight, events)
  // Events with a text take time to read, the others none: three lines and a silent event give
  // three times lineMs.
  const playMs = TIMES.lineMs * events.filter(({ text }) => text).length
  // A person's timer below waits just as long, so the deadline shown is the moment at which the
  // turn passes.
  fight.deadline = app.clock.now() + playMs + TIMES.turnMs
  fight.stopTimer = isMachine(app, fight)
    ? app.clock.after(playMs + TIMES.thinkMs, () => move(app, fight, machineAction(battle, app.random)))
    : app.clock.after(playMs + TIMES.turnMs, () => letPass(app, fight))
  tellAll(app, fight, events)
}

function letPass(app: App, fight: Fight): void {
  const { turn } = fight.battle
  const missed = ++fight.missed[turn]
  // The missed turn is played as Effort until the limit is reached. With a limit of 3, the first
  // two misses play Effort and the third gives the battle up.
  move(app, fight, missed < TIMES.missesToLose ? { k: 'skill', skill: effort.id } : { k: 'forfeit' })
}

/**
 * By default the side whose turn it is moves; act names the side, because a person may give up
 * during the foe's turn.
 */
const move = (app: App, fight: Fight, action: BattleAction, side = fight.battle.turn): void =>
  goOn(app, fight, play(fight.battle, side, action, app.random))

function close(app: App, fight: Fight, events: BattleEvent[]): void {
  // The phase changes first, so fightOf no longer finds the fight while rewards and onEnd run.
  // Telling comes after both, so the views can show their results.
  fight.phase = 'over'
  settle(app, fight)
  fight.onEnd?.(fight)
  // It goes out once, because no client drops it.
  tellAll(app, fight, events)
  // Kept for a while so that it can still be found by its id.
  app.clock.after(TIMES.keepMs, () => fights(app).delete(fight.id))
}

/**
 * Both checks stand before the first change, so a refusal costs neither the item nor one of the
 * uses. A count of 0 in the bag is refused like a missing item.
 */
function takeItem(app: App, fight: Fight, side: SideIndex, item: string): void {
  const pet = findActivePet(app, fight.people[side]!)
  if (!pet?.bag[item]) throw new Failure(409, 'Você não tem mais esse item')
  if (itemsLeft(fight, side) <= 0)
    throw new Failure(409, `Só dá para usar ${PET_DUEL_RULES.itemsPerBattle} itens por batalha`)
  fight.itemsUsed[side]++
  // Training counts towards the limit of items but leaves the bag as it was.
  if (fight.mode !== 'training') pet.bag[item]--
}

function mustBeAllowed(fight: Fight, side: SideIndex, action: BattleAction): void {
  const { battle, phase } = fight
  if (phase !== 'fighting')
    throw new Failure(409, phase === 'over' ? 'Essa batalha já terminou' : 'A batalha ainda não começou')
  // Giving up needs no turn.
  if (action.k === 'forfeit') return
  // From here on the action needs the turn; the phase was checked even for giving up.
  if (battle.turn !== side) throw new Failure(409, 'Espere a sua vez')
  if (action.k === 'flee' && !canFlee(fight)) throw new Failure(409, 'Não dá para fugir dessa batalha')
  if (action.k === 'item' && findBattleItem(action.item)?.fleeOnly)
    throw new Failure(409, 'A Bomba de Fumaça só serve para fugir')
  if (action.k !== 'skill') return
  const fighter = battle.sides[side]
  // Effort can be chosen without being carried. Other skills must be among those the fighter
  // brought into the battle, whatever the owner's list says now.
  const skill = [effort, ...fighter.skills].find(({ id }) => id === action.skill)
  const block = skill ? skillBlock(fighter, skill.id) : 'Seu mascote não leva essa habilidade'
  if (block) throw new Failure(409, block)
}

/** The choice of a person. */
export function act(app: App, fight: Fight, side: SideIndex, action: BattleAction): void {
  // Everything that can refuse stands before the missed turns are cleared and the move is made, so
  // a refused action changes nothing and the timer runs on.
  mustBeAllowed(fight, side, action)
  if (action.k === 'item') takeItem(app, fight, side, action.item)
  if (action.k === 'flee' && action.smoke) takeItem(app, fight, side, 'smoke')
  // A choice of one's own breaks the row, so misses spread over a battle do not add up to a loss.
  fight.missed[side] = 0
  move(app, fight, action, side)
}

export function offer(app: App, fight: Fight, side: SideIndex, amount: number): void {
  if (fight.mode !== 'duel' || fight.phase !== 'countdown')
    throw new Failure(409, 'As apostas dessa batalha já fecharam')
  fight.offers[side] = roundCents(amount)
  tellAll(app, fight)
  const foe = fight.people[other(side)]
  if (!foe || !isPlayed(app, foe)) return
  // The answer is held to the amount offered, the house limit and the coins of that side,
  // whichever is least.
  const matched = Math.min(amount, HOUSE.stakeMax, purseOf(app, foe)?.coins ?? 0)
  // The countdown may end while the answer waits. Without the second look at the phase, offer
  // would throw inside the timer.
  app.clock.after(TIMES.thinkMs, () => fight.phase === 'countdown' && offer(app, fight, other(side), matched))
}
