// Letters that sell skills, and missions that are fought for.
import { formatAmount } from '#shared/amounts.ts'
import { ALL_SKILLS, findSkill, type SkillId } from '#shared/battle/skills/catalog.ts'
import { stoneItemId } from '#shared/pet/found-items.ts'
import type { MailDeal } from '#shared/pet/mail.ts'
import { pickOne } from '#shared/random.ts'
import type { App } from '../core/app.ts'
import { letterOffers, type Offer } from '../pets/mail/mailbox.ts'
import { mission, toNeighbour } from '../pets/mail/missions.ts'
import { levelOf } from '../pets/pet.ts'
import type { StoredPet } from '../pets/records.ts'
import { spend } from '../wallet/vault.ts'
import { pay } from '../wallet/wallet.ts'
import { usualDamage } from './engine/blow.ts'
import {
  addStone,
  fighterStats,
  fits,
  growWithLevel,
  knows,
  learn,
  SCROLLS_FROM_LEVEL,
  stonePrice,
  trainedOf,
} from './trained.ts'

/**
 * Picks the deal of one `k` out of `MailDeal`, so that `make` and `accept` are typed with that
 * deal's own fields.
 */
type OfferOf<Kind> = Offer<Extract<MailDeal, { k: Kind }>>

/** A skill with an element, which its stone shows. */
function drawSkill(app: App, pet: StoredPet, mustFit: boolean): SkillId | undefined {
  const trained = trainedOf(app, pet.userId)
  // A skill without `lv` counts as Infinity and drops out. The reach is five levels ahead: a pet
  // of level 10 can draw a skill of level 15, but not one of 16.
  const skills = ALL_SKILLS.filter(
    ({ id, type, lv = Infinity }) =>
      type && lv <= levelOf(pet) + 5 && !knows(trained, id) && (!mustFit || fits(pet, id)),
  )
  return skills.length ? pickOne(app.random, skills).id : undefined
}

/**
 * `make` fixes the skill and the price in the deal and `accept` reads them from there, so what the
 * letter offered still holds when the pet has grown since.
 */
const skillFor = (via: 'pedra' | 'pergaminho'): OfferOf<'skill'> => ({
  make(app, pet) {
    if (via === 'pergaminho' && levelOf(pet) < SCROLLS_FROM_LEVEL) return
    // Now and then a stone suits somebody else's pet, who may buy it at the auction.
    const skill = drawSkill(app, pet, via === 'pergaminho' || app.random() < 0.7)
    if (!skill) return
    const known = findSkill(skill)!
    const damage = usualDamage(known, { level: levelOf(pet), ...fighterStats(pet) })
    const thing = via === 'pedra' && known.type ? stoneItemId(known.type) : undefined
    return { k: 'skill', skill, via, damage, fits: fits(pet, skill), price: stonePrice(skill), thing }
  },
  accept(app, pet, { skill, price }) {
    const { id, name } = findSkill(skill)!
    // Growing comes first, because a level reached since the letter may have taught this very
    // skill. `knows` then sees it and the buyer gets a stone instead of nothing.
    const trained = growWithLevel(app, pet)
    spend(app, pet.userId, price)
    if (fits(pet, id) && !knows(trained, id)) {
      learn(trained, id)
      return { text: `${pet.name} aprendeu ${name}!`, skill }
    }
    // Scroll letters end here too: a skill that doesn't fit or is already known becomes a stone.
    addStone(app, pet.userId, id)
    return { text: `A pedra de ${name} foi para a mochila de batalha.`, skill }
  },
})

const OFFERS: Record<string, Offer> = {
  'nilo-pedra': skillFor('pedra'),
  'grifo-pergaminho': skillFor('pergaminho'),
  'bento-rachada': {
    make: () => ({ k: 'cracked', chance: 30, dust: 4, price: 15 }),
    accept(app, pet, { chance, dust, price }) {
      // With a chance of 30, a roll of 0.29 draws a skill and 0.30 does not. A lucky roll with no
      // fitting skill left gives undefined as well and counts as gravel, which costs 15 - 4 = 11
      // coins in the end.
      const skill = app.random() * 100 < chance ? drawSkill(app, pet, true) : undefined
      spend(app, pet.userId, price)
      if (!skill) {
        pay(app, pet.userId, dust)
        return { text: `Era cascalho. O Bento pagou ${formatAmount(dust)} moedas por ele.` }
      }
      addStone(app, pet.userId, skill)
      return { text: `Tinha golpe dentro! A pedra de ${findSkill(skill)!.name} foi para a mochila.`, skill }
    },
  } satisfies OfferOf<'cracked'>,
  'missao-duelos': { make: () => mission('duel_wins', 2, 45) },
  'missao-selvagem': { make: () => mission('wild_wins', 1, 40) },
  'missao-duelo-alvo': { make: (app, pet) => toNeighbour(app, pet, mission('duel_target', 1, 30)) },
}

export function letters(app: App): void {
  for (const [kind, offer] of Object.entries(OFFERS)) letterOffers(app).set(kind, offer)
}
