/*
 * Hands out trophies and the pet pieces that go with them. awardFeats takes one view of the farm,
 * tests the feats that are still open against it and passes those met to givePrize. World-first
 * feats also go through the shared firsts map, which closes them to everybody else.
 */
import { findAccessory } from '#shared/pet/accessories.ts'
import { findFurniture } from '#shared/pet/furniture/catalog.ts'
import type { PetPrize } from '#shared/pet/records.ts'
import { type FeatDef, featMet, featPiece, FEATS } from '#shared/world/farm/diary/feats.ts'
import { type App, areaState } from '../../core/app.ts'
import { activePet } from '../../pets/pet.ts'
import { canReceive, givePiece } from '../../pets/pieces.ts'
import { nameOf, worldNow } from '../rooms.ts'
import { farmView, type StoredFarm } from './record.ts'

/** Who was the first in the world, by feat. */
export const firsts = areaState(() => new Map<string, string>())

function givePrize(app: App, userId: string, feat: FeatDef, isNews: boolean): void {
  const pet = activePet(app, userId)
  const { kind, id, first } = feat
  const piece = featPiece(feat)
  if (!canReceive(app, pet, piece)) return
  givePiece(app, pet, piece)
  // With isNews false the piece is still given, but no PET_PRIZE message goes out.
  if (!isNews) return
  const { rarity } = (kind === 'item' ? findFurniture(id) : findAccessory(id))!
  const prize: PetPrize = { source: 'fazenda', [kind]: id, rarity, unique: first }
  app.gateway.send([userId], 'PET_PRIZE', prize)
}

/** Notices what the farm's owner has achieved. */
export function awardFeats(app: App, farm: StoredFarm, isNews = true): void {
  const { userId, trophies } = farm
  const state = farmView(farm, worldNow(app))
  for (const feat of FEATS) {
    if (trophies.includes(feat.id) || (feat.first && firsts(app).has(feat.id)) || !featMet(feat, state))
      continue
    // The trophy is recorded before the prize, so later calls skip this feat even when canReceive
    // turned the piece down.
    trophies.push(feat.id)
    givePrize(app, userId, feat, isNews)
    if (!feat.first) continue
    firsts(app).set(feat.id, userId)
    app.gateway.send(app.data.accounts.keys(), 'FARM_FIRST', { name: nameOf(app, userId), trophy: feat.id })
  }
}
