/*
 * Checks the creatures' static markup and the plain functions behind it: how a variant is read,
 * where eyes stand and how the hash multiplies.
 */
import { createElement } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'
import { expect, test } from 'vitest'
import { ELEMENTS } from '#shared/battle/elements.ts'
import { drawingFaults } from '../../../test/graphics/markup.ts'
import { variantHash } from '../kit/index.ts'
import { CreatureArt } from './creature-art.tsx'
import { eyePlaces } from './face.tsx'
import { creatureVariant } from './variant.ts'

/**
 * Separate renders start `useId` from the same point, so two pictures need different prefixes to
 * stand on one page.
 */
const picture = (id: string, v: number, identifierPrefix = '') =>
  renderToStaticMarkup(createElement(CreatureArt, { id, v }), { identifierPrefix })

test.each(ELEMENTS)('every body of the boss of %s is well formed, and two pictures share no id', (id) => {
  for (const v of [0, 69, 46, 255])
    expect(drawingFaults(picture(id, v, 'one') + picture(id, v, 'other'))).toEqual([])
})

// `constructor` is a name that plain objects inherit, so a careless lookup would find something
// there. Both pictures use the same empty prefix, which lets their markup match exactly.
test('an unknown boss is the one of fire', () => {
  expect(picture('constructor', 3)).toBe(picture('fogo', 3))
})

test.each([
  [0, 'giant', 'none', 2, false, false],
  [255, 'wraith', 'crown', 2, true, true],
  [46, 'beast', 'crown', 4, false, false],
])('the variant %i is a %s', (v, name, ornament, eyeCount, armour, rings) => {
  expect(creatureVariant(v)).toMatchObject({ plan: { name }, ornament, eyeCount, armour, rings })
})

// The third eye is 0.55 * 20 = 11 above the pair, hence y 89.
test('a third eye stands smaller above the middle of the others', () => {
  expect(eyePlaces([200, 100], 3, 20)).toEqual([
    { x: 190, y: 100, scale: 1 },
    { x: 210, y: 100, scale: 1 },
    { x: 200, y: 89, scale: 0.7 },
  ])
})

// The second product can reach about 5e18, far beyond 2 ** 53, where ordinary numbers lose their
// low bits.
test('variant hashes take whole 32-bit products', () => {
  // Worked out with big integers.
  const exact = (a: bigint, b: bigint) => {
    const word = (n: bigint) => BigInt.asUintN(32, n)
    let n = word(a * 374761393n + b * 668265263n)
    n = word((n ^ (n >> 13n)) * 1274126177n)
    return Number(n ^ (n >> 16n)) / 2 ** 32
  }
  for (const [a, b] of [
    [0, 9],
    [255 * 31 + 21, 8],
    [46, 3],
  ])
    expect(variantHash(a, b)).toBe(exact(BigInt(a), BigInt(b)))
})
