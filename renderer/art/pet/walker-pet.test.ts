/*
 * Renders pets to static markup and compares whole strings, so a changed attribute or wrapper
 * counts as a difference. One table checks which figure WalkerPet chooses and what it passes on;
 * the other checks that PetBackFigure draws odd input exactly like its plain equivalent.
 */
import { createElement } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'
import { expect, test } from 'vitest'
import type { SpeciesId } from '#shared/pet/species.ts'
import { sampleLook } from '../gallery/samples.tsx'
import { PetBackFigure, type PetBackFigureProps } from './back-figure.tsx'
import { PetFigure } from './pet-figure.tsx'
import { WalkerPet } from './walker-pet.tsx'

/**
 * A cat, so that the unknown species below can be compared with the default drawing.
 */
const appearance = sampleLook('gato', 0)
const back = (props: Partial<PetBackFigureProps> = {}) =>
  renderToStaticMarkup(createElement(PetBackFigure, { appearance, ...props }))

const STANDING = { appearance, sleeping: false, moving: false, left: false, up: false, size: 60 }
const walker = (props: Partial<typeof STANDING> & { calm?: boolean }) =>
  renderToStaticMarkup(createElement(WalkerPet, { ...STANDING, ...props }))
/**
 * Repeats WalkerPet's wrapper by hand; its 60px must match the size in STANDING.
 */
const behind = (className: string, calm?: boolean) =>
  `<div class="${className}" style="width:60px;height:60px">${back({ size: 60, calm })}</div>`
/**
 * WalkerPet spells out 'idle', null and false where these cases omit the property, so they also
 * require PetFigure to treat both alike.
 */
const front = (props: object) =>
  renderToStaticMarkup(createElement(PetFigure, { appearance, size: 60, ...props }))

test.each([
  ['walks away', { up: true, moving: true }, behind('wld-back is-walking')],
  ['is never mirrored from behind', { up: true, left: true }, behind('wld-back')],
  ['takes no steps in calm mode', { up: true, moving: true, calm: true }, behind('wld-back', true)],
  ['sleeps with its face to the viewer', { up: true, sleeping: true }, front({ mood: 'sleep' })],
  ['walks to the left', { moving: true, left: true }, front({ pose: 'walk', flip: true })],
])('a pet %s', (_, state, drawing) => {
  expect(walker(state)).toBe(drawing)
})

// 'constructor' is inherited by plain objects, so a lookup without an own-key check would find
// something for it.
test.each<[string, Partial<PetBackFigureProps>, Partial<PetBackFigureProps>]>([
  ['an unknown species is a cat', { appearance: { ...appearance, species: 'constructor' as SpeciesId } }, {}],
  ['a stage above the last is the last', { stage: 4 }, { stage: 3 }],
  ['glasses are left out', { accessories: ['oculos', 'laco'] }, { accessories: ['laco'] }],
  ['only the first effect shows', { accessories: ['neve', 'fogo'] }, { accessories: ['neve'] }],
])('from behind, %s', (_, odd, plain) => {
  expect(back(odd)).toBe(back(plain))
})

// SVG paints later elements over earlier ones, so position in the markup is stacking order. A
// missing cape gives -1 and fails as well.
test('from behind, a cape lies over the body', () => {
  const drawing = back({ accessories: ['capa'] })
  expect(drawing.indexOf('cape)')).toBeGreaterThan(drawing.indexOf('pet-foot'))
})
