import { expect, test } from 'vitest'
import { ELEMENTS } from '#shared/battle/elements.ts'
import { ACCESSORIES, findAccessory, NEW_ACCESSORIES, wearAccessory } from './accessories.ts'
import { hatchStage } from './egg.ts'
import { FOUND_ITEMS, stoneItemId } from './found-items.ts'
import { findFurniture, findFurnitureVariant, FURNITURE } from './furniture/catalog.ts'
import { findKit, FURNITURE_KITS } from './kits.ts'
import { LUXURY_ITEMS } from './luxury.ts'
import { findMailboxDesign, MAILBOX_DESIGNS } from './mailbox.ts'
import { paletteById, PET_PALETTES } from './palettes.ts'
import { relationTier } from './relations.ts'
import { formIndexAt, PET_SPECIES, speciesById } from './species.ts'
import { restockPercent, STALL_TYPES, stallDifficulty } from './stalls.ts'

const repeatedIds = (rows: readonly { id: string }[]) =>
  rows.map(({ id }) => id).filter((id, index, ids) => ids.indexOf(id) !== index)

test.each(
  Object.entries({
    pieces: [...FURNITURE, ...ACCESSORIES],
    FURNITURE_KITS,
    PET_SPECIES,
    PET_PALETTES,
    MAILBOX_DESIGNS,
    LUXURY_ITEMS,
    STALL_TYPES,
    FOUND_ITEMS,
  }),
)('no id stands twice in %s', (_, rows) => expect(repeatedIds(rows)).toEqual([]))

test('every item has variants that differ, each with three colours', () => {
  for (const { id, variants } of FURNITURE) {
    expect(variants.length, id).toBeGreaterThan(0)
    expect(repeatedIds(variants), id).toEqual([])
    for (const { c } of variants) expect(c.join(''), id).toMatch(/^(#[0-9a-f]{6}){3}$/)
  }
})

test('the luxury shop sells its whole kit and no other piece', () => {
  const sold = LUXURY_ITEMS.flatMap((def) =>
    def.kind === 'furniture' ? [def.item] : def.kind === 'accessory' ? [def.accessory] : [],
  )
  expect(sold).toEqual([...FURNITURE, ...ACCESSORIES].filter(({ kit }) => kit === 'luxo').map(({ id }) => id))
  expect(sold.filter((id) => NEW_ACCESSORIES.has(id))).toEqual([])
})

test('every element has its stone', () => {
  expect(FOUND_ITEMS.map(({ id }) => id)).toEqual(expect.arrayContaining(ELEMENTS.map(stoneItemId)))
})

test('an unknown id finds nothing, or the first entry where something must be drawn', () => {
  const id = 'constructor'
  expect(
    [findAccessory(id), findFurniture(id), findFurnitureVariant('sofa', id), findKit(id)].filter(Boolean),
  ).toEqual([])
  expect([speciesById(id).id, paletteById(id).id, findMailboxDesign(id).id]).toEqual([
    'gato',
    'abismo',
    'classica',
  ])
})

test('an accessory replaces the one of its slot and comes last', () => {
  expect(wearAccessory(['diabinho', 'oculos'], 'chifrinhos')).toEqual(['oculos', 'chifrinhos'])
})

test.each([
  ['gato', 0, 0],
  ['gato', 5, 0],
  ['gato', 6, 1],
  ['gato', 99, 2],
  ['dragao', 31, 2],
  ['dragao', 32, 3],
])('a %s of level %i has form %i', (species, level, form) => expect(formIndexAt(species, level)).toBe(form))

test('thresholds belong to the step that they open', () => {
  expect([7, 8, 35, 36, 68, 99, 100].map((taps) => hatchStage(taps, 100))).toEqual([0, 1, 1, 2, 3, 3, 4])
  expect(hatchStage(0, 0)).toBe(4)
  expect([-60, -59, 59, 60].map((score) => relationTier(score).id)).toEqual([
    'odio',
    'implicancia',
    'amigos',
    'bramblin',
  ])
  expect([-10, 39.4, 39.5, 70, 89.5, 250].map(restockPercent)).toEqual([25, 25, 50, 75, 100, 100])
  expect([0, 1.4, 4, 12].map(stallDifficulty)).toEqual([0, 0, 3 / 7, 1])
})
