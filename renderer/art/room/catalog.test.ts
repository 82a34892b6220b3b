import { createElement } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'
import { expect, test } from 'vitest'
import { FURNITURE, type FurnitureDef } from '#shared/pet/furniture/catalog.ts'
import { slotPlace } from '#shared/pet/furniture/slots.ts'
import { drawingFaults } from '../../../test/graphics/markup.ts'
import { RoomItemArt } from './item-art.tsx'
import { BLURRED_COVERINGS } from './pace.ts'

const draw = ({ slot, id }: FurnitureDef, variant: string, identifierPrefix = '') =>
  renderToStaticMarkup(createElement('svg', null, createElement(RoomItemArt, { slot, item: id, variant })), {
    identifierPrefix,
  })

test.each(FURNITURE)('$id is well formed in every variant, and two copies share no id', (item) => {
  for (const { id } of item.variants) {
    expect(drawingFaults(draw(item, id, 'one') + draw(item, id, 'other'))).toEqual([])
  }
  const looks = item.variants.map(({ id }) => draw(item, id))
  expect(new Set(looks).size, 'variants that differ').toBe(looks.length)
})

test('every item has shapes of its own, not those of another in other colours', () => {
  const shapes = FURNITURE.map((item) => draw(item, item.variants[0].id).replace(/#[\da-f]{3,8}/g, ''))
  const copies = FURNITURE.filter(
    (_, at) => shapes[at] === '<svg></svg>' || shapes.indexOf(shapes[at]) !== at,
  )
  expect(copies.map(({ id }) => id)).toEqual([])
})

test('the coverings that slow a room down are exactly those with a blur', () => {
  const coverings = FURNITURE.filter(({ slot }) => slotPlace(slot) === 'cover')
  const blurred = coverings.filter((item) => draw(item, item.variants[0].id).includes('feGaussianBlur'))
  expect(blurred.map(({ id }) => id)).toEqual(
    coverings.map(({ id }) => id).filter((id) => BLURRED_COVERINGS.has(id)),
  )
})
