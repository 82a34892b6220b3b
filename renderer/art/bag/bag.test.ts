/*
 * Renders a full bag to static markup and expects the markup check to report no faults.
 */
import { createElement } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'
import { expect, test } from 'vitest'
import { BATTLE_ITEM_IDS } from '#shared/battle/items.ts'
import { drawingFaults } from '../../../test/graphics/markup.ts'
import { BagArt } from './bag.tsx'
import { BagItemArt } from './items.tsx'
import { SkillScrollArt } from './scroll.tsx'

test('what lies in one bag shares no id', () => {
  // The list holds each item twice, so an SVG id built from the item alone would clash; the index
  // is the key because the item ids repeat.
  const contents = [...BATTLE_ITEM_IDS, ...BATTLE_ITEM_IDS].map((id, key) =>
    createElement(BagItemArt, { id, key }),
  )
  // With null the scroll shows the sign of `normal`.
  const scrolls = ['fogo', 'gelo', null].map((type) =>
    createElement(SkillScrollArt, { type: type as 'fogo', key: type }),
  )
  const bag = createElement('div', null, createElement(BagArt), contents, scrolls)
  expect(drawingFaults(renderToStaticMarkup(bag))).toEqual([])
})
