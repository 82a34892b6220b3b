import { expect, test } from 'vitest'
import { findAccessory } from '#shared/pet/accessories.ts'
import { findFurnitureVariant } from '#shared/pet/furniture/catalog.ts'
import { farmFestivalAt, isFairDay, weeklyCrop } from './calendar.ts'
import { cleanChestName } from './chest-name.ts'
import { cropOfSeed } from './goods/crops.ts'
import { FARM_DEBRIS } from './land/debris.ts'
import { findQuest, nextQuest, questState } from './diary/progress.ts'
import { featMet, FEATS, findFeat } from './diary/feats.ts'
import { eatRestorePct, farmSellPrice, stackMax } from './goods/items.ts'
import { dayPaceAt, farmXpForLevel } from './levels.ts'
import { DIARY_QUESTS } from './diary/quests.ts'
import type { FarmState } from './state.ts'

test.each([
  ['tomate', 1, 6, 25, 99],
  ['abobora', 3, 45, 45, 99],
  ['ovo', 2, 69, 45, 99],
  ['ovo_gigante', 0, 1885, 80, 99],
  ['pelo', 0, 255, 0, 99],
  ['molho', 1, 19, 0, 99],
  ['ametista', 2, 120, 0, 99],
  ['fibra', 0, 0.2, 0, 99],
  ['p_salada', 0, 0, 0, 5],
  ['regador', 0, 0, 0, 1],
  ['constructor', 0, 0, 0, 99],
])('%s of quality %i sells for %d, restores %i percent and stacks to %i', (id, quality, ...expected) => {
  expect([farmSellPrice(id, quality), eatRestorePct(id), stackMax(id)]).toEqual(expected)
})

test('only a seed has a crop', () => {
  expect(['s_fruta_lua', 's_ouro', 's_constructor', 'x_milho'].map(cropOfSeed)).toEqual([
    'fruta_lua',
    null,
    null,
    null,
  ])
})

test("levels and the day's pace", () => {
  expect([1, 2, 35].map(farmXpForLevel)).toEqual([0, 152, 14773])
  expect([7199, 7200, 21600].map((seconds) => dayPaceAt(seconds).mult)).toEqual([2, 1, 0.4])
})

test.each([
  ['2026-01-03T02:59Z', 'colheita', false, 'abacateiro'],
  ['2026-01-04T02:59Z', 'colheita', true, 'abacateiro'],
  ['2026-01-05T02:59Z', undefined, true, 'abacateiro'],
  ['2026-01-05T03:00Z', undefined, false, 'rabanete'],
])('the calendar turns at midnight in Brazil: %s', (date, ...expected) => {
  const time = Date.parse(date)
  expect([farmFestivalAt(time)?.id, isFairDay(time), weeklyCrop(time)]).toEqual(expected)
})

test("a chest's name is one short line", () => {
  expect(cleanChestName('  Sementes\t\n de\u0007 outono raras e caras')).toBe('Sementes de outono raras')
})

const farmWith = (changes: Partial<FarmState> = {}) =>
  ({
    level: 1,
    beauty: 0,
    bag: [],
    chest: [],
    tools: {},
    tilled: [],
    crops: {},
    sprinklers: {},
    builds: [],
    cleared: [],
    barn: { level: 0, animals: [] },
    cave: { deep: 0 },
    flags: {},
    stats: {},
    claimed: [],
    ...changes,
  }) as FarmState

const weeds = FARM_DEBRIS.filter(({ kind }) => kind === 'mato').map(({ id }) => id)

test.each<[string, Partial<FarmState>, string, number, number]>([
  ['c1-mato', { cleared: [1, weeds[0]] }, 'fazendo', 1, 5],
  ['c1-mato', { cleared: [], ever: weeds }, 'pronto', 5, 5],
  ['c1-mato', { claimed: ['c1-mato'] }, 'pego', 1, 1],
  ['c2-culturas', { stats: { harvested: { nabo: 9 } } }, 'nivel', 0, 1],
  [
    'c2-materiais',
    { bag: [{ id: 'madeira', n: 80 }, null], chests: [{ name: '', slots: [{ id: 'pedra', n: 30 }] }] },
    'fazendo',
    80,
    100,
  ],
  ['c5-safra', { level: 35, safra: 1 }, 'breve', 0, 1],
])('the quest %s on a farm with %j', (id, changes, state, have, need) => {
  expect(questState(findQuest(id)!, farmWith(changes))).toEqual({ state, have, need })
})

test('a new farm has only its diary to claim; then a waiting prize comes before open work', () => {
  const farm = farmWith({ level: 1 })
  expect(DIARY_QUESTS.filter(({ goal }) => goal!(farm)[0] >= goal!(farm)[1]).map(({ id }) => id)).toEqual([
    'c1-diario',
  ])
  expect(FEATS.filter((feat) => featMet(feat, farm))).toEqual([])
  expect(nextQuest(farmWith({ claimed: ['c1-diario'] }))?.id).toBe('c1-coruja')
  expect(nextQuest(farmWith({ claimed: ['c1-diario'], flags: { vila: true } }))?.id).toBe('c1-vila')
})

test('the diary is complete without the quest that is not open yet', () => {
  const farm = farmWith({ claimed: DIARY_QUESTS.filter(({ soon }) => !soon).map(({ id }) => id) })
  expect(nextQuest(farm)).toBeNull()
  expect(featMet(findFeat('diario-dourado')!, farm)).toBe(true)
})

test('quests and feats have their own ids, and every prize exists', () => {
  const all = [...DIARY_QUESTS, ...FEATS]
  expect(new Set(all.map(({ id }) => id)).size).toBe(all.length)
  for (const { id, kind, variant } of FEATS) {
    expect(kind === 'item' ? findFurnitureVariant(id, variant) : findAccessory(id), id).toBeDefined()
  }
})
