// Letters that sell skills, and missions that are fought for.
import { ALL_SKILLS, findSkill, type SkillId } from '#shared/battle/skills/catalog.ts'
import type { MailDeal } from '#shared/pet/mail.ts'
import { pickOne } from '#shared/random.ts'
import type { App } from '../core/app.ts'
import { Failure } from '../core/failure.ts'
import { letterOffers, type Offer } from '../pets/mail/mailbox.ts'
import { mission, toNeighbour } from '../pets/mail/missions.ts'
import { levelOf } from '../pets/pet.ts'
import type { StoredPet } from '../pets/records.ts'
import { spend } from '../wallet/vault.ts'
import { pay } from '../wallet/wallet.ts'
import {
  addScroll,
  addStone,
  fits,
  knows,
  scrollCount,
  SCROLLS_FROM_LEVEL,
  SCROLLS_MAX,
  stonePrice,
  trainedOf,
} from './trained.ts'

type OfferOf<Kind> = Offer<Extract<MailDeal, { k: Kind }>>

/** A skill with an element, which its stone shows. */
function drawSkill(app: App, pet: StoredPet, mustFit: boolean): SkillId | undefined {
  const trained = trainedOf(app, pet.userId)
  const skills = ALL_SKILLS.filter(
    ({ id, type, lv = Infinity }) =>
      type && lv <= levelOf(pet) + 5 && !knows(trained, id) && (!mustFit || fits(pet, id)),
  )
  return skills.length ? pickOne(app.random, skills).id : undefined
}

const skillFor = (via: 'pedra' | 'pergaminho'): OfferOf<'skill'> => ({
  make(app, pet) {
    if (via === 'pergaminho' && levelOf(pet) < SCROLLS_FROM_LEVEL) return
    // Now and then a stone suits somebody else's pet, who may buy it at the auction.
    const skill = drawSkill(app, pet, via === 'pergaminho' || app.random() < 0.7)
    if (skill) return { k: 'skill', skill, via, fits: fits(pet, skill), price: stonePrice(skill) }
  },
  accept(app, pet, { skill, price }) {
    const trained = trainedOf(app, pet.userId)
    if (via === 'pergaminho' && scrollCount(trained) >= SCROLLS_MAX)
      throw new Failure(409, `Na mochila cabem ${SCROLLS_MAX} pergaminhos`)
    spend(app, pet.userId, price)
    if (via === 'pedra') addStone(app, pet.userId, skill as SkillId)
    else addScroll(trained, skill as SkillId)
    return { text: `${findSkill(skill)!.name} foi para a mochila de batalha.`, skill }
  },
})

const OFFERS: Record<string, Offer> = {
  'nilo-pedra': skillFor('pedra'),
  'grifo-pergaminho': skillFor('pergaminho'),
  'bento-rachada': {
    make: () => ({ k: 'cracked', chance: 30, dust: 4, price: 15 }),
    accept(app, pet, { chance, dust, price }) {
      const skill = app.random() * 100 < chance ? drawSkill(app, pet, true) : undefined
      spend(app, pet.userId, price)
      if (!skill) {
        pay(app, pet.userId, dust)
        return { text: `Era cascalho. O Bento pagou ${dust} moedas por ele.` }
      }
      addStone(app, pet.userId, skill)
      return { text: `Tinha golpe dentro! ${findSkill(skill)!.name} foi para a mochila de batalha.`, skill }
    },
  } satisfies OfferOf<'cracked'>,
  'missao-duelos': { make: () => mission('duel_wins', 2, 45) },
  'missao-selvagem': { make: () => mission('wild_wins', 1, 40) },
  'missao-duelo-alvo': { make: (app, pet) => toNeighbour(app, pet, mission('duel_target', 1, 30)) },
}

export function letters(app: App): void {
  for (const [kind, offer] of Object.entries(OFFERS)) letterOffers(app).set(kind, offer)
}
