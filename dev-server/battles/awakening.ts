// A pet's first power, and the one-time awakening in which it becomes an egg again.
import type { StarterSkill } from '#shared/battle/records.ts'
import { ALL_SKILLS, type SkillId } from '#shared/battle/skills/catalog.ts'
import type { SkillDef } from '#shared/battle/skills/types.ts'
import type { Egg } from '#shared/pet/egg.ts'
import * as z from 'zod'
import { areaState, type App } from '../core/app.ts'
import { entry } from '../core/data.ts'
import { check, Failure, found } from '../core/failure.ts'
import { newId } from '../core/ids.ts'
import { appearanceIn, drawEgg, resetToEgg } from '../pets/life.ts'
import { activePet, levelOf } from '../pets/pet.ts'
import type { StoredPet } from '../pets/records.ts'
import { petView } from '../pets/views.ts'
import { profileOf } from './profile.ts'
import { fits, learn, trainedOf } from './trained.ts'

const STARTERS = 3

/** The page sends the egg back as well, but only the choice counts. */
const choiceSchema = z.object({ choice: z.string() })
const firstSkillSchema = z.object({ skillId: z.string() })

interface Option {
  id: string
  egg: Egg
  isOriginal: boolean
}

/** Made once, so that nobody reloads until they like an egg. */
const offers = areaState(() => new Map<string, Option[]>())

function optionsFor(app: App, pet: StoredPet): Option[] {
  return entry(offers(app), pet.userId, () =>
    [drawEgg(app.random), pet.egg, drawEgg(app.random)].map((egg, at) => ({
      id: newId(),
      egg,
      isOriginal: at === 1,
    })),
  )
}

/** The first is the one that the page proposes: a blow, since a pet without any hardly wins. */
function startersFor(pet: StoredPet): SkillDef<SkillId>[] {
  const { species } = pet.appearance
  return ALL_SKILLS.filter(({ id, lv }) => lv === 1 && fits(pet, id))
    .sort((a, b) => Number(b.owner === species) - Number(a.owner === species) || b.power - a.power)
    .slice(0, STARTERS)
}

export function awakening(app: App): void {
  const { routes } = app

  routes.get('/pets/@me/rupture', ({ me }) => {
    const pet = activePet(app, me.id)
    return { eligible: !pet.ruptureSeen, options: pet.ruptureSeen ? [] : optionsFor(app, pet) }
  })

  routes.post('/pets/@me/rupture/choose', ({ me, body }) => {
    const { choice } = check(choiceSchema, body)
    const pet = activePet(app, me.id)
    if (pet.ruptureSeen) throw new Failure(409, 'Seu mascote já passou pela Ruptura')
    const { egg, isOriginal } = found(
      optionsFor(app, pet).find(({ id }) => id === choice),
      'Esse ovo não está mais no campo',
    )
    const { name, appearance } = pet
    resetToEgg(app, pet)
    Object.assign(pet, { egg, appearance: appearanceIn(egg), ruptureSeen: true })
    if (isOriginal) Object.assign(pet, { name, appearance })
    return { pet: petView(app, pet) }
  })

  routes.get('/pets/@me/rupture/starter-skills', ({ me }): StarterSkill[] =>
    startersFor(activePet(app, me.id)).map(({ id, name, type, power, acc, mpPct, desc }) => ({
      id,
      name,
      type,
      power,
      acc,
      mpPct,
      desc,
    })),
  )

  routes.post('/pets/@me/rupture/first-skill', ({ me, body }) => {
    const { skillId } = check(firstSkillSchema, body)
    const pet = activePet(app, me.id)
    const trained = trainedOf(app, me.id)
    if (trained.skills.length) throw new Failure(409, 'Seu mascote já tem o primeiro poder')
    const { id } = found(
      startersFor(pet).find((skill) => skill.id === skillId),
      'Esse poder não está entre os primeiros',
    )
    learn(trained, id)
    // Its level brings the next skill when it rises.
    trained.level = levelOf(pet)
    return profileOf(app, me.id)
  })
}
