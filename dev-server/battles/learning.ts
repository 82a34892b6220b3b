// What the owner decides: which skills it carries, and what becomes of stones, scrolls and battle items.
import { SCROLLS_MAX } from '#shared/battle/rules.ts'
import { battleItemUseBlock, findBattleItem } from '#shared/battle/items.ts'
import type { BattleProfile } from '#shared/battle/records.ts'
import { effort, type SkillId } from '#shared/battle/skills/catalog.ts'
import { roundCents } from '#shared/numbers.ts'
import { crisisPrice } from '#shared/pet/prices.ts'
import {
  battleItemSchema,
  battleShopBuySchema,
  equipSkillsSchema,
  learnSkillSchema,
  makeScrollSchema,
  useScrollSchema,
} from '#shared/protocol/requests/battle.ts'
import * as z from 'zod'
import type { App } from '../core/app.ts'
import { check, Failure, found } from '../core/failure.ts'
import type { Call } from '../core/routes.ts'
import { activePet, levelOf } from '../pets/pet.ts'
import { addToBag } from '../pets/pieces.ts'
import type { StoredPet } from '../pets/records.ts'
import { isCrisis, spend } from '../wallet/vault.ts'
import { pay } from '../wallet/wallet.ts'
import { fightOf } from './fights.ts'
import { profileOf } from './profile.ts'
import {
  addScroll,
  equipped,
  fits,
  growWithLevel,
  knows,
  learn,
  scrollCount,
  SCROLLS_FROM_LEVEL,
  stoneBuyback,
  type Trained,
} from './trained.ts'

const useItemSchema = z.object({ item: battleItemSchema })

const KNOWN = 'Seu mascote já conhece essa habilidade'
const GONE = 'Essa habilidade não espera mais uma decisão'

/**
 * An id that isn't there changes nothing. The void keeps the assigned list from becoming the
 * result.
 */
const forget = (trained: Trained, id: string) =>
  void (trained.skills = trained.skills.filter((skill) => skill.id !== id))

/** The new one takes the slot of the one that goes. */
function replace(trained: Trained, id: SkillId, old: string): void {
  // The slot is looked up before anything is removed, so a refusal leaves the skills as they were.
  const held = equipped(trained).find((skill) => skill.id === old)
  if (!held) throw new Failure(409, 'A habilidade que sairia não está mais equipada')
  forget(trained, old)
  // The new skill may already be in the list as pending. Without this it would stand there twice.
  forget(trained, id)
  trained.skills = [...trained.skills, { id, state: 'equipped', slot: held.slot, rank: 1, wins: 0 }]
}

export function learning(app: App): void {
  const { routes } = app

  /** Each change is made between battles, and answered with the profile. */
  const change =
    (work: (pet: StoredPet, trained: Trained, call: Call) => void) =>
    (call: Call): BattleProfile => {
      const pet = activePet(app, call.me.id)
      // A running fight took its skills along when it began, so changes wait until it is over; the
      // countdown counts as running too.
      if (fightOf(app, call.me.id)) throw new Failure(409, 'Termine a batalha primeiro')
      // Growth comes first, so the work sees the skills that the present level has brought. The
      // profile is read after it and shows the change.
      work(pet, growWithLevel(app, pet), call)
      return profileOf(app, call.me.id)
    }

  // Just a skill that still awaits a decision is accepted, so a second answer to the same one is
  // refused.
  const pending = ({ skills }: Trained, { params }: Call): SkillId =>
    found(
      skills.find(({ id, state }) => id === params.skill && state === 'pending'),
      GONE,
    ).id

  routes.get('/battle/@me', ({ me }) => profileOf(app, me.id))

  routes.put(
    '/battle/@me/skills',
    change((_pet, trained, { body }) => {
      const { slots } = check(equipSkillsSchema, body)
      const wanted = slots.filter((id) => id !== null)
      const held = equipped(trained)
      // Equal length and every held skill present mean that the request can reorder skills but not
      // add, drop or repeat one.
      if (wanted.length !== held.length || !held.every(({ id }) => wanted.includes(id)))
        throw new Failure(409, 'Suas habilidades mudaram. Abra a lista de novo.')
      // The place in the request becomes the slot, gaps included: with null in the middle of
      // three, the skills get slots 0 and 2.
      trained.skills = trained.skills.map((skill) =>
        skill.state === 'equipped' ? { ...skill, slot: slots.indexOf(skill.id) } : skill,
      )
    }),
  )

  routes.post(
    '/battle/@me/skills/:skill/learn',
    change((_pet, trained, call) => {
      const { replace: old } = check(learnSkillSchema, call.body)
      const id = pending(trained, call)
      // With a skill to replace, the new one takes its slot; without one, the offer is declined
      // and the pending skill is gone.
      if (old) replace(trained, id, old)
      else forget(trained, id)
    }),
  )

  routes.post(
    '/battle/@me/skills/:skill/scroll',
    change((pet, trained, call) => {
      const { swap } = check(makeScrollSchema, call.body)
      const id = pending(trained, call)
      if (levelOf(pet) < SCROLLS_FROM_LEVEL || id === effort.id)
        throw new Failure(409, `Pergaminhos só a partir do nível ${SCROLLS_FROM_LEVEL}`)
      if (swap) {
        // A swap must give up a kind of which one unit is left, so that the whole kind goes and
        // makes room. That is why the limit is checked just in the other branch.
        if (trained.scrolls.get(swap as SkillId) !== 1)
          throw new Failure(409, 'Só dá para trocar um pergaminho com 1 unidade')
        addScroll(trained, swap as SkillId, -1)
      } else if (scrollCount(trained) >= SCROLLS_MAX) {
        throw new Failure(409, `Na mochila cabem ${SCROLLS_MAX} pergaminhos`)
      }
      // Reached after all the refusals, so the pending skill is not lost when no scroll can be
      // made.
      forget(trained, id)
      addScroll(trained, id)
    }),
  )

  // Searching the held scrolls proves that the pet has one and turns the plain text of the path
  // into a skill id.
  const scroll = ({ scrolls }: Trained, { params }: Call): SkillId =>
    found(
      [...scrolls.keys()].find((id) => id === params.skill),
      'Você não tem mais esse pergaminho',
    )

  routes.post(
    '/battle/@me/scrolls/:skill/use',
    change((pet, trained, call) => {
      const { replace: old } = check(useScrollSchema, call.body)
      const id = scroll(trained, call)
      // Known and unfit skills are refused before anything changes, so the scroll is kept.
      if (knows(trained, id)) throw new Failure(409, KNOWN)
      if (!fits(pet, id)) throw new Failure(409, 'Esse pergaminho não serve ao seu mascote')
      if (old) replace(trained, id, old)
      else {
        learn(trained, id)
        // The last entry is the one that learn has just added. If it is pending it got no slot, so
        // it is taken out again and the person has to name the skill that goes.
        if (trained.skills.at(-1)!.state === 'pending') {
          forget(trained, id)
          throw new Failure(409, 'Escolha qual habilidade sai')
        }
      }
      // The scroll is spent last, after every step that can refuse.
      addScroll(trained, id, -1)
    }),
  )

  routes.post(
    '/battle/@me/scrolls/:skill/discard',
    change((_pet, trained, call) => addScroll(trained, scroll(trained, call), -1)),
  )

  routes.post(
    '/battle/@me/scroll-intro',
    change((_pet, trained) => void (trained.introSeen = true)),
  )

  routes.post(
    '/battle/@me/stones/:stone/:action',
    change((pet, trained, { params, me }) => {
      // The path names the stone by its own id, not by its skill, so one of several stones with
      // the same skill can be picked.
      const { skill } = found(
        trained.stones.find(({ id }) => id === params.stone),
        'Você não tem mais essa pedra',
      )
      if (params.action === 'use') {
        if (knows(trained, skill)) throw new Failure(409, KNOWN)
        if (!fits(pet, skill)) throw new Failure(409, 'Essa pedra não combina com o seu mascote')
        // Unlike with a scroll, a skill left pending here is kept, and the owner decides on it
        // through the learn or scroll route.
        learn(trained, skill)
      } else if (params.action === 'sell') {
        pay(app, me.id, stoneBuyback(skill))
      } else {
        throw new Failure(404, 'Não dá para fazer isso com uma pedra')
      }
      // Used and sold stones both leave here. The branches that throw do not get this far, so a
      // refused stone stays.
      trained.stones = trained.stones.filter(({ id }) => id !== params.stone)
    }),
  )

  routes.post(
    '/battle/@me/use',
    change((pet, _trained, { body, me }) => {
      const item = findBattleItem(check(useItemSchema, body).item)!
      if (!pet.bag[item.id]) throw new Failure(409, 'Você não tem mais esse item')
      // Items that give neither HP nor MP, such as a mere shield, have nothing to act on outside a
      // battle.
      if (!item.heal && !item.mp) throw new Failure(409, 'Esse item só serve durante uma batalha')
      const block = battleItemUseBlock(item, profileOf(app, me.id))
      if (block) throw new Failure(409, block)
      // The item is taken once all the checks have passed.
      pet.bag[item.id]--
      // Outside a battle the pet keeps percents, so the item's figure is added as it is and stops
      // at 100: 85 and 30 give 100.
      pet.hpPct = Math.min(100, pet.hpPct + (item.heal ?? 0))
      pet.mpPct = Math.min(100, pet.mpPct + (item.mp ?? 0))
      // Reviving also ends the sleep, but just for a pet that had fainted; another one sleeps on.
      if (item.revive && pet.fainted) pet.fainted = pet.sleeping = false
    }),
  )

  // Also in a battle: the bag is the pet's own.
  routes.post('/battle/shop/buy', ({ me, body }) => {
    const { item, qty } = check(battleShopBuySchema, body)
    const pet = activePet(app, me.id)
    const { id, price } = findBattleItem(item)!
    // The price for one is adjusted first and the total rounded once. Paying comes before the bag
    // is filled, so a payment that throws gives no items.
    spend(app, me.id, roundCents(qty * crisisPrice(price, isCrisis(app))))
    addToBag(pet, id, qty)
    return profileOf(app, me.id)
  })
}
