/*
 * Turns icons into static markup, so that whole pictures can be compared as text.
 */
import { renderToStaticMarkup } from 'react-dom/server'
import { expect, test } from 'vitest'
import { FARM_ITEM_IDS } from '#shared/world/farm/goods/items.ts'
import { ItemIcon } from './item-icon.tsx'

const draw = (id: string) => renderToStaticMarkup(<ItemIcon id={id} size={40} />)

test('every item has its own picture, and an unknown one an empty place', () => {
  const pictures = FARM_ITEM_IDS.map(draw)
  expect(new Set(pictures).size).toBe(FARM_ITEM_IDS.length)
  expect(pictures.filter((picture) => /NaN|undefined/.test(picture))).toEqual([])
  // The width is 34 because materials are drawn at Math.round(0.85 * 40).
  const nothing = '<svg viewBox="0 0 20 20" width="34" height="34" aria-hidden="true"></svg>'
  // 'toString' is inherited by plain objects, so it shows that only a table's own keys count.
  expect([draw('s_nada'), draw('toString')]).toEqual([nothing, nothing])
})
