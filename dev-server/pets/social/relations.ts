/*
 * Keeps how two pets feel about each other and lets their owners start dating. Both sides share
 * one bond with its score and love, while the count of the day's acts lies with the pet that acts.
 * doTo changes the bond after checking that count, and relationView turns it into what one side
 * reads. The dating routes change the bond too, then tell the other person and answer with each
 * side's own view. A request has to be open before it can be accepted or declined.
 */
import { clamp } from '#shared/numbers.ts'
import { relationTier } from '#shared/pet/relations.ts'
import { LOVE_POINTS_NEEDED, mayAskOut, type Relation, TOP_SCORE } from '#shared/pet/social.ts'
import { type App, areaState } from '../../core/app.ts'
import { entry } from '../../core/data.ts'
import { Failure } from '../../core/failure.ts'
import { notify } from '../../people/notifications.ts'
import { roomChanged } from '../hooks.ts'
import { DATING_ENDS_UNDER, SOCIAL_ACTS } from '../numbers.ts'
import { activePet, countsToday } from '../pet.ts'
import type { StoredPet } from '../records.ts'
import { neighbourPet, tell } from './neighbours.ts'

type Act = keyof typeof SOCIAL_ACTS
/**
 * The level follows from the bond and what is left of the day depends on who asks, so neither is
 * stored.
 */
type Bond = Omit<Relation, 'level' | 'left'>

const bonds = areaState(() => new Map<string, Bond>())

/**
 * Sorting the ids gives both orders the same key: 'b' with 'a' and 'a' with 'b' both lead to
 * 'a,b'. The first call creates a neutral bond, and callers change the returned object in place.
 */
export const bondOf = (app: App, one: string, other: string): Bond =>
  entry(bonds(app), [one, other].sort().join(), () => ({
    score: 0,
    love: false,
    lovePoints: 0,
    loveRequestedBy: null,
  }))

export function relationView(app: App, pet: StoredPet, otherId: string): Relation {
  const bond = bondOf(app, pet.userId, otherId)
  // Acts are counted for each target, so using them up on one pet leaves the others' allowance
  // whole.
  const left = (act: Act) => SOCIAL_ACTS[act].perDay - (countsToday(app, pet)[`${act} ${otherId}`] ?? 0)
  return {
    ...bond,
    level: bond.love ? 'namorando' : relationTier(bond.score).id,
    left: { carinho: left('carinho'), jogar: left('jogar'), ofender: left('ofender') },
  }
}

/** Uses up one of the day's acts on another pet, and moves their score. */
export function doTo(app: App, pet: StoredPet, other: StoredPet, act: Act): void {
  const { score, perDay } = SOCIAL_ACTS[act]
  const left = relationView(app, pet, other.userId).left[act]
  if (left <= 0) throw new Failure(409, `Por hoje chega disso com ${other.name}. Amanhã tem mais!`)
  // perDay - left is the count so far. With 3 a day and 1 left, this stores 3 - 1 + 1 = 3, and the
  // next try finds 0 left.
  countsToday(app, pet)[`${act} ${other.userId}`] = perDay - left + 1
  const bond = bondOf(app, pet.userId, other.userId)
  // This looks at the score before the act moves it, so the carinho that first reaches the top
  // earns no love point yet.
  if (act === 'carinho' && bond.score >= TOP_SCORE)
    bond.lovePoints = Math.min(bond.lovePoints + 1, LOVE_POINTS_NEEDED)
  bond.score = clamp(bond.score + score, -TOP_SCORE, TOP_SCORE)
  // A score that falls too low ends the dating and also drops an open request and the points
  // gathered towards one.
  if (bond.score < DATING_ENDS_UNDER)
    Object.assign(bond, { love: false, lovePoints: 0, loveRequestedBy: null })
}

export function dating(app: App): void {
  function step(path: string, work: (bond: Bond, pet: StoredPet, other: StoredPet) => void): void {
    app.routes.post(`/pets/relations/:user/${path}`, ({ me, params }) => {
      const pet = activePet(app, me.id)
      const other = neighbourPet(app, me.id, params.user)
      // If work throws, nobody is told and no room is refreshed. Afterwards each person gets the
      // relation from their own side, because their remaining acts differ.
      work(bondOf(app, me.id, other.userId), pet, other)
      tell(app, other.userId, me.id, 'PET_RELATION', {
        userId: me.id,
        relation: relationView(app, other, me.id),
      })
      roomChanged(app, pet)
      return { relation: relationView(app, pet, other.userId) }
    })
  }

  step('love', (bond, pet, other) => {
    if (!mayAskOut(bond)) throw new Failure(409, `Não dá para pedir ${other.name} em namoro agora`)
    bond.loveRequestedBy = pet.userId
    notify(app, other.userId, 'pet_love', { userId: pet.userId, petName: pet.name })
  })
  for (const answer of ['accept', 'decline'])
    step(`love/${answer}`, (bond, _pet, other) => {
      // The request must come from the other person, so nobody can accept their own. Either answer
      // clears it, which makes a second answer fail here.
      if (bond.loveRequestedBy !== other.userId) throw new Failure(409, 'Esse pedido de namoro não vale mais')
      Object.assign(bond, { love: answer === 'accept', loveRequestedBy: null })
    })
}
