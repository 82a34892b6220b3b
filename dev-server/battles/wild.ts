// On every second walk a pet meets a wild one.
import type { WildEncounter } from '#shared/battle/records.ts'
import { SCROLLS_MAX } from '#shared/battle/rules.ts'
import { ALL_SKILLS } from '#shared/battle/skills/catalog.ts'
import { pickOne } from '#shared/random.ts'
import * as z from 'zod'
import { areaState, type App } from '../core/app.ts'
import { check, Failure } from '../core/failure.ts'
import { petHooks } from '../pets/hooks.ts'
import { sped } from '../pets/numbers.ts'
import { activePet, findActivePet, isAway, levelOf } from '../pets/pet.ts'
import type { StoredPet } from '../pets/records.ts'
import { syncPet } from '../pets/views.ts'
import { sendHome } from '../pets/walks.ts'
import { iso } from '../seed/clock.ts'
import type { FighterSpec } from './engine/fighter.ts'
import type { Fight } from './fight.ts'
import { startFight } from './fights.ts'
import { ableFighter, specOf } from './fit.ts'
import { TIMES, WILD } from './numbers.ts'
import { stranger } from './strangers.ts'
import { addScroll, fits, knows, scrollCount, SCROLLS_FROM_LEVEL, trainedOf } from './trained.ts'
import { fightView } from './views.ts'

const fleeSchema = z.object({ smoke: z.boolean().optional() })

interface Encounter {
  spec: FighterSpec
  expiresAt: number
  stopTimer: () => void
}

/**
 * `met` holds at most one encounter per person. `walks` counts their walks and is not cleared by a
 * reset.
 */
const wilds = areaState(() => ({ met: new Map<string, Encounter>(), walks: new Map<string, number>() }))

export function encounterOf(app: App, userId: string): WildEncounter | null {
  const met = wilds(app).met.get(userId)
  if (!met) return null
  const { species, appearance, level } = met.spec
  return { species, appearance: appearance!, level, expiresAt: iso(met.expiresAt) }
}

function forgetEncounter(app: App, userId: string): void {
  // Without stopping the timer, it would still hurt the pet and send it home after the encounter
  // was dealt with.
  wilds(app).met.get(userId)?.stopTimer()
  wilds(app).met.delete(userId)
}

/** It comes home hurt, and with nothing. */
function hurt(app: App, pet: StoredPet): void {
  // 80 drops to 50, but 20 only to 1. A pet already below 1, say at 0.5, stays there: this neither
  // heals it nor brings it to 0.
  pet.hpPct = Math.max(Math.min(pet.hpPct, 1), pet.hpPct - WILD.hurtPct)
  sendHome(app, pet)
}

function meet(app: App, userId: string): void {
  const pet = findActivePet(app, userId)
  // Checked only now because `meet` runs some time after the walk began, and the pet may be home
  // again. A second encounter would overwrite the first and leave its timer running.
  if (!pet || !isAway(app, pet) || wilds(app).met.has(userId)) return
  // Gives 0, 1 or 2 levels below the pet, but the wild one is at least level 1.
  const below = Math.floor(app.random() * (WILD.levelsBelow + 1))
  const spec = stranger(app.random, Math.max(1, levelOf(pet) - below), (species) => `${species} selvagem`)
  // Not deciding in time counts as being caught: the encounter goes and the pet comes home hurt.
  const stopTimer = app.clock.after(WILD.decideMs, () => {
    wilds(app).met.delete(userId)
    hurt(app, activePet(app, userId))
    syncPet(app, activePet(app, userId))
  })
  wilds(app).met.set(userId, { spec, stopTimer, expiresAt: app.clock.now() + WILD.decideMs })
  app.gateway.send(userId, 'PET_BATTLE', { kind: 'encounter', encounter: encounterOf(app, userId)! })
}

function winScroll(app: App, { results }: Fight, pet: StoredPet): void {
  const trained = trainedOf(app, pet.userId)
  if (levelOf(pet) < SCROLLS_FROM_LEVEL || scrollCount(trained) >= SCROLLS_MAX) return
  if (app.random() * 100 >= WILD.scrollChance) return
  // Unlike the letters' skills, these reach no further than the pet's own level and need no
  // element.
  const taught = ALL_SKILLS.filter(
    ({ id, lv = Infinity }) => lv <= levelOf(pet) && fits(pet, id) && !knows(trained, id),
  )
  if (!taught.length) return
  const { id } = pickOne(app.random, taught)
  addScroll(trained, id)
  // The person is side 0, whose result must already be there when this runs.
  results[0]!.scroll = id
}

/**
 * The person is always side 0 and the wild pet side 1, with no user behind it. `onEnd` relies on
 * this order.
 */
function fightWild(app: App, userId: string, foe: FighterSpec): Fight {
  return startFight(app, {
    mode: 'wild',
    people: [userId, undefined],
    specs: [specOf(app, ableFighter(app, userId)), foe],
    countdownMs: TIMES.countdown.wild,
    onEnd(fight) {
      const pet = activePet(app, userId)
      const { outcome, winner } = fight.battle.end!
      // Giving up hurts the pet, while a plain defeat only sends it home. After a draw it walks
      // on.
      if (winner === 0) winScroll(app, fight, pet)
      else if (outcome === 'forfeit0') hurt(app, pet)
      else if (winner === 1) sendHome(app, pet)
      syncPet(app, pet)
    },
  })
}

export function wild(app: App): void {
  const { routes, clock } = app
  petHooks(app).onWalk.push(({ userId }) => {
    const { walks } = wilds(app)
    const walk = (walks.get(userId) ?? 0) + 1
    walks.set(userId, walk)
    // Walks 1, 3, 5 and so on bring an encounter.
    if (walk % 2 === 1) clock.after(sped(WILD.afterMs), () => meet(app, userId))
  })
  petHooks(app).onReset.push(({ userId }) => forgetEncounter(app, userId))

  function take(userId: string): FighterSpec {
    const met = wilds(app).met.get(userId)
    if (!met) throw new Failure(409, 'O mascote selvagem já foi embora')
    // Must come before forgetting: if the pet can't fight, this throws and the encounter stays
    // open.
    ableFighter(app, userId)
    forgetEncounter(app, userId)
    return met.spec
  }

  routes.post('/battle/wild/fight', ({ me }) => fightView(app, fightWild(app, me.id, take(me.id)), me.id))
  routes.post('/battle/wild/flee', ({ me, body }) => {
    const { smoke } = check(fleeSchema, body)
    const pet = activePet(app, me.id)
    // Checked before `take`, so that asking for a bomb one doesn't have leaves the encounter as it
    // was.
    if (smoke && !pet.bag.smoke) throw new Failure(409, 'Você não tem mais Bombas de Fumaça')
    const foe = take(me.id)
    // The bomb is used up only once `take` has succeeded.
    if (smoke) pet.bag.smoke--
    // Smoke always works and skips the roll. Without it a roll of 0.59 gets away and 0.60 leads
    // into the fight. The empty answer means that the pet has fled.
    if (smoke || app.random() * 100 < WILD.fleeChance) return {}
    return { view: fightView(app, fightWild(app, me.id, foe), me.id) }
  })
}
