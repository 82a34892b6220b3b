// Who lives down there, and what a fight with them leads to.
import { ELEMENTS } from '#shared/battle/elements.ts'
import type { CaveHit, RisingBoss } from '#shared/world/cave/answers.ts'
import { BOSS_INTRO_MS, CAVE_BOSSES } from '#shared/world/cave/bosses.ts'
import { isDarkFloor } from '#shared/world/cave/map.ts'
import { FARM_ITEM_NAMES, type FarmItemId } from '#shared/world/farm/goods/items.ts'
import { GEAR_ITEMS } from '#shared/world/farm/goods/supplies.ts'
import { pickOne } from '#shared/random.ts'
import { startFight } from '../../battles/fights.ts'
import { specOf } from '../../battles/fit.ts'
import type { Fight } from '../../battles/fight.ts'
import { TIMES } from '../../battles/numbers.ts'
import { stranger } from '../../battles/strangers.ts'
import { usualSkills } from '../../battles/trained.ts'
import { fightView } from '../../battles/views.ts'
import type { App } from '../../core/app.ts'
import { activePet, levelOf } from '../../pets/pet.ts'
import { findFarm, play } from '../farm/farms.ts'
import { carriedHome } from '../farm/house.ts'
import { earnXp, type Turn } from '../farm/turn.ts'
import { BOSS, CREATURE, NEWS_AFTER_MS } from './numbers.ts'

function tellLater(app: App, userId: string, kind: 'faint' | 'loot', text: string): void {
  // Nothing waits for this: the fight is settled at once, and only the telling is late.
  app.clock.after(NEWS_AFTER_MS, () => app.gateway.send([userId], 'FARM_NOTE', { kind, text }))
}

/** The farmer learns from a victory; whoever falls or gives up wakes at home. */
function endFight(app: App, userId: string, { battle, results }: Fight, farmXp: number): void {
  // Called from `onEnd`, when the battle has its `end`. Winner 0 is the farmer and 1 the foe, in
  // the order of `people`.
  const { winner } = battle.end!
  if (winner === 0) play(app, userId, (turn) => void (results[0]!.farmXp = earnXp(turn, farmXp)))
  const pet = activePet(app, userId)
  // A defeat leads home in any case. Without one, only a fainted pet goes there, even if its side
  // has won.
  if (winner !== 1 && !pet.fainted) return
  results[0]!.home = true
  // Remembered for the next arrival at the farm, which is then beside the bed instead of at the
  // gate.
  carriedHome(app).add(userId)
  tellLater(app, userId, 'faint', `A caverna venceu: ${pet.name} vai acordar em casa.`)
}

/** A broken rock may wake one, but none comes near a crystal torch. */
export function wakeCreature({ app, farm, workerId }: Turn): Pick<CaveHit, 'battle' | 'fainted'> {
  const { cave, torch } = farm
  // Leaves before `ambush` is cleared, so an ambush outlasts light floors and crystal torches and
  // strikes at the first dark rock without one.
  if (!isDarkFloor(cave.floor) || (torch && GEAR_ITEMS[torch.k].guard)) return {}
  // An ambush skips the dice; otherwise 0.12 of the broken rocks wake something.
  if (!cave.ambush && app.random() >= CREATURE.chance) return {}
  cave.ambush = false
  const pet = activePet(app, workerId)
  // No fight starts for a fainted pet, so `endFight` won't run. The way home is noted here, and
  // the answer to the blow tells of it.
  if (pet.fainted) {
    carriedHome(app).add(workerId)
    return { fainted: true }
  }
  // 0, 1 or 2 levels below the pet, equally likely: a draw of 0.5 gives floor(0.5 × 3) = 1. The
  // foe's level never drops under 1.
  const below = Math.floor(app.random() * (CREATURE.levelsBelow + 1))
  const foe = stranger(app.random, Math.max(1, levelOf(pet) - below), (species) => `${species} do breu`)
  const fight = startFight(app, {
    mode: 'cave',
    people: [workerId, undefined],
    specs: [specOf(app, pet), foe],
    countdownMs: TIMES.countdown.wild,
    onEnd: (fight) => endFight(app, workerId, fight, CREATURE.farmXp),
  })
  return { battle: fightView(app, fight, workerId) }
}

function takeLoot(app: App, userId: string): void {
  const loot = Object.entries(BOSS.loot) as [FarmItemId, number][]
  play(app, userId, ({ farm: { cave } }) => {
    // Counts as long as it isn't 0: `travel` brings no boss before that.
    cave.boss = BOSS.days
    // The loot goes by way of `treasure` and not straight into the bag, so that what finds no room
    // is kept.
    cave.treasure.push(...loot)
  })
  const text = loot.map(([id, n]) => `${n}× ${FARM_ITEM_NAMES[id]}`).join(' e ')
  // Read after `play` has finished: what is still in `treasure` by then didn't fit.
  const isWaiting = findFarm(app, userId).cave.treasure.length > 0
  const rest = isWaiting ? ' Sua bolsa está cheia: o que não coube chega assim que houver lugar.' : ''
  tellLater(app, userId, 'loot', `O chefe caiu e deixou ${text}.${rest}`)
}

/** It speaks before it fights. */
export function meetBoss({ app, workerId }: Turn): RisingBoss {
  const pet = activePet(app, workerId)
  const id = pickOne(app.random, ELEMENTS)
  const { name, palette, lines } = CAVE_BOSSES[id]
  // From 0 to 255.
  const v = Math.floor(app.random() * 256)
  const level = levelOf(pet) + BOSS.levelsAbove
  // Of all species, this one alone takes its element from its palette.
  const species = 'dragao'
  const skills = usualSkills(species, palette, level).map((skill) => ({ id: skill, rank: 1 }))
  const fight = startFight(app, {
    mode: 'boss',
    people: [workerId, undefined],
    specs: [
      specOf(app, pet),
      { name, palette, species, level, skills, boss: { id, v }, hpFactor: BOSS.hpFactor },
    ],
    countdownMs: BOSS_INTRO_MS,
    // The loot depends on the victory alone. A pet that wins but faints is carried home and still
    // gets it, with a note for each.
    onEnd(fight) {
      endFight(app, workerId, fight, BOSS.farmXp)
      if (fight.battle.end!.winner === 0) takeLoot(app, workerId)
    },
  })
  // `travel` hands this on beside the room, so the player gets the boss's line and the id of the
  // fight together.
  return { id, v, line: pickOne(app.random, lines), battleId: fight.id }
}
