/*
 * Keeps the story and the standings of a farm: the talks with the owl, the prizes for diary
 * quests, and what players see of each other's progress. Talks and prizes change a farm and leave
 * a mark in its flags or its claimed list, so that nothing is given twice. The lists of firsts and
 * rankings only read.
 */
import { CAVE_MIN_LEVEL } from '#shared/world/cave/map.ts'
import { farmDateKey } from '#shared/world/farm/calendar.ts'
import { findQuest, questState } from '#shared/world/farm/diary/progress.ts'
import type { FarmRankingEntry } from '#shared/world/farm/answers.ts'
import type { App } from '../../core/app.ts'
import { found } from '../../core/failure.ts'
import { findActivePet } from '../../pets/pet.ts'
import { areNeighbours } from '../../pets/social/neighbours.ts'
import { nameOf, worldNow } from '../rooms.ts'
import { findFarm, play } from './farms.ts'
import { firsts } from './feats.ts'
import { farmView, hasBuilt, levelOf } from './record.ts'
import { type Actions, mustHaveLevel, refuse } from './turn.ts'

const WEEK_MS = 7 * 86_400_000

/** What the owl's talks change. */
export const owlActions: Actions = {
  coruja: ({ farm }) => {
    // The talk may be read again before the garden stands, but there is only one gift.
    if (!farm.flags.coruja) farm.kits.push('horta')
    farm.flags.coruja = true
  },
  'coruja/bye': ({ farm }) => {
    if (!hasBuilt(farm, 'horta')) throw refuse('O Sr. Coruja ainda espera a sua horta')
    farm.flags.coruja_foi = true
  },
  'coruja/caverna': ({ farm }) => {
    mustHaveLevel(levelOf(farm), CAVE_MIN_LEVEL)
    farm.flags.coruja_caverna = true
  },
}

function rankingEntry(app: App, userId: string): FarmRankingEntry {
  const farm = findFarm(app, userId)
  const weekAgo = farmDateKey(worldNow(app) - WEEK_MS)
  // Keeps seven dates, today included: on the 10th, the 3rd drops out and the 4th stays. This
  // relies on date keys that sort in order of time.
  const week = [...farm.earned].filter(([date]) => date > weekAgo)
  // The 0 in hearts covers a barn without animals, where Math.max alone would give -Infinity.
  return {
    userId,
    name: nameOf(app, userId),
    level: levelOf(farm),
    day: farm.fDay,
    safra: farm.safra,
    hearts: Math.max(0, ...farm.barn.animals.map(({ hearts }) => hearts)),
    week: week.reduce((sum, [, espigas]) => sum + espigas, 0),
  }
}

export function diary(app: App): void {
  const { routes } = app

  routes.post('/farm/@me/quests/:id/claim', ({ me, params }) =>
    play(app, me.id, ({ farm, now }) => {
      const quest = found(findQuest(params.id), 'Essa página não está no diário')
      // Worked out anew from the farm at each claim, so what the client believes about the quest
      // doesn't count.
      const { state } = questState(quest, farmView(farm, now))
      if (state === 'pego') throw refuse('Você já pegou esse prêmio')
      if (state !== 'pronto') throw refuse('Ainda falta um pouco para esse prêmio')
      // This entry is what turns a second claim into a refusal.
      farm.claimed.push(quest.id)
      farm.xp += quest.xp
    }),
  )

  routes.get('/farm/firsts', ({ me }) => ({
    firsts: Object.fromEntries(
      [...firsts(app)].map(([feat, userId]) => [feat, { mine: userId === me.id, name: nameOf(app, userId) }]),
    ),
  }))

  // Lists the player and their neighbours, leaving out those without an active pet. The entries
  // come in the order of the accounts, not by rank.
  routes.get('/farm/rankings', ({ me }) =>
    [...app.data.accounts.keys()]
      .filter(
        (userId) => (userId === me.id || areNeighbours(app, me.id, userId)) && findActivePet(app, userId),
      )
      .map((userId) => rankingEntry(app, userId)),
  )
}
