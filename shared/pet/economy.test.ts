import { expect, test } from 'vitest'
import { GENERAL_POOLS, isNewRelease, isUniqueThing } from './collection.ts'
import { auctionNet, boxPrice, crisisPrice, LOOT_BOXES, sellPrice } from './prices.ts'
import { WITCH_OFFERS } from './witch-stall.ts'

test('a crisis raises boxes to whole coins, other prices to cents, and the fee of auctions', () => {
  expect(['papelao', 'reformas', 'dourada', 'constructor'].map((box) => boxPrice(box, true))).toEqual([
    173, 188, 389, 24,
  ])
  expect([crisisPrice(3, true), crisisPrice(3, false)]).toEqual([3.6, 3])
  expect([auctionNet(7), auctionNet(1000, true)]).toEqual([6.65, 940])
})

test.each(LOOT_BOXES)('the odds of $id add up to 100', ({ odds }) => {
  expect(Object.values(odds).reduce((sum, percent) => sum + percent)).toBeCloseTo(100)
})

test.each([
  ['raro', false, 65, 33],
  ['épico', true, 170, 85],
  ['épico', false, 122, 61],
  ['lendário', false, 263, 131],
] as const)('%s (unique: %s) is worth %i, ugly %i', (rarity, unique, price, ugly) => {
  expect([sellPrice(rarity, unique), sellPrice(rarity, unique, true)]).toEqual([price, ugly])
})

test.each([
  [{ kind: 'item', item: 'trono' }, true],
  [{ kind: 'item', item: 'polaroide-bramblo' }, false],
  [{ kind: 'item', item: 'constructor' }, false],
  [{ kind: 'accessory', accessory: 'cartola' }, true],
  [{ kind: 'accessory', accessory: 'capa-vampiro' }, false],
  [{ kind: 'stone', item: 'trono' }, false],
])('%j is unique: %s', (thing, unique) => expect(isUniqueThing(thing)).toBe(unique))

test('event, earned and special pieces stay out of the general pools', () => {
  const ids = [...GENERAL_POOLS.furniture, ...GENERAL_POOLS.accessories].map(({ id }) => id)
  expect(ids).toEqual(expect.arrayContaining(['sofa', 'pinata', 'laco', 'papagaio']))
  for (const id of ['abobora', 'trono-luxo', 'boneco-neve', 'chapeu-bruxa', 'asas-trigo'])
    expect(ids).not.toContain(id)

  const keys = GENERAL_POOLS.uniquePieces.map(({ key }) => key)
  expect(keys).toEqual(expect.arrayContaining(['f:piano:preto', 'f:piano:branco', 'a:papagaio']))
  for (const key of ['f:arvore-luzes:inverno', 'f:pinata:estrela', 'a:fogo-fatuo'])
    expect(keys).not.toContain(key)
})

test.each([
  ['item', 'pinata', '2026-10-29T02:59:59.999Z', false],
  ['item', 'pinata', '2026-10-29T03:00:00Z', true],
  ['item', 'sofa', '2026-10-29T03:00:00Z', false],
  ['accessory', 'fones-gato', '2026-11-12T02:59:59.999Z', true],
  ['accessory', 'fones-gato', '2026-11-12T03:00:00Z', false],
])('the %s %s is new at %s: %s', (kind, id, time, isNew) =>
  expect(isNewRelease(kind, id, Date.parse(time))).toBe(isNew),
)

test('the witch lists her bundle, then her own kit, and sells neither its parts nor the trophy', () => {
  const ids = WITCH_OFFERS.map(({ id }) => id)
  expect(ids.slice(0, 2)).toEqual(['pacote-halloween', 'abobora-piscante'])
  expect(WITCH_OFFERS.at(-1)).toEqual({ kind: 'accessory', id: 'fantasminhas', rarity: 'épico', price: 220 })
  for (const id of ['piso-halloween', 'esqueleto-peixe-madeira']) expect(ids).not.toContain(id)
})
