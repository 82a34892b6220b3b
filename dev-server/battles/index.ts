/*
 * Joins the battle topics into one and answers what the rest of the pet code asks about battles.
 * connect adds its listener to the onReset list but sets fightOf outright, so that hook holds a
 * single function.
 */
import type { App } from '../core/app.ts'
import { together } from '../core/app.ts'
import { publicUser } from '../people/people.ts'
import { petHooks } from '../pets/hooks.ts'
import { awakening } from './awakening.ts'
import { company } from './company.ts'
import { demo } from './demo.ts'
import { duels } from './duels.ts'
import { other } from './engine/scene.ts'
import { sideOf } from './fight.ts'
import { fightOf } from './fights.ts'
import { learning } from './learning.ts'
import { letters } from './letters.ts'
import { forgetAll } from './trained.ts'
import { wild } from './wild.ts'

/** What the other topics of the pet want to know of its battles. */
function connect(app: App): void {
  const hooks = petHooks(app)
  hooks.onReset.push(({ userId }) => forgetAll(app, userId))
  hooks.fightOf = (userId) => {
    const fight = fightOf(app, userId)
    if (!fight) return null
    // The side is known to exist, because fightOf finds just fights that have this person in them.
    const foe = other(sideOf(fight, userId)!)
    const person = fight.people[foe]
    // Without a person on the other side, the fighter's own name stands in.
    const opponent = person ? publicUser(app, person).displayName : fight.battle.sides[foe].name
    return { mode: fight.mode, battleId: fight.id, opponent: opponent ?? '' }
  }
}

export default together(connect, learning, duels, wild, awakening, letters, company, demo)
