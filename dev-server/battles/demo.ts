import { BATTLE_ITEM_IDS } from '#shared/battle/items.ts'
import type { SkillId } from '#shared/battle/skills/catalog.ts'
import type { App } from '../core/app.ts'
import { activePet } from '../pets/pet.ts'
import { deliver } from '../pets/mail/mailbox.ts'
import { addToBag } from '../pets/pieces.ts'
import { storedPets } from '../pets/records.ts'
import { alike, demoUser } from '../seed/demo.ts'
import { addScroll, addStone, train, trainedOf } from './trained.ts'

const ANA_KNOWS: SkillId[] = ['cat_scratch', 'cat_hypno_gaze', 'elem_fire_punch', 'uni_descansar']

/** Ana has something of everything; one of her stones fits her cat. */
export function demo(app: App): void {
  const ana = activePet(app, demoUser(app, 'ana'))
  for (const { userId, phase } of storedPets(app).values())
    if (phase === 'active') train(app, activePet(app, userId), userId === ana.userId ? ANA_KNOWS : undefined)
  for (const item of BATTLE_ITEM_IDS) addToBag(ana, item, 3)
  addStone(app, ana.userId, 'elem_arcane_bolt')
  addStone(app, ana.userId, 'elem_ice_shard')
  addScroll(trainedOf(app, ana.userId), 'uni_respirar')
  alike(app, () => {
    for (const letter of ['bento-rachada', 'nilo-pedra']) deliver(app, ana, letter)
  })
  activePet(app, demoUser(app, 'seulucio')).ruptureSeen = false
}
