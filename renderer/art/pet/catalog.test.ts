import { createElement, type ReactElement } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'
import { expect, test } from 'vitest'
import { ACCESSORIES } from '#shared/pet/accessories.ts'
import type { PetAppearance } from '#shared/pet/appearance.ts'
import { drawingFaults } from '../../../test/graphics/markup.ts'
import { ACCESSORY_SAMPLES, PET_SAMPLES, sampleLook, TOOL_SAMPLES } from '../gallery/samples.tsx'
import { ToolIcon } from '../tools/tool-icon.tsx'
import { PetFigure, type PetFigureProps } from './pet-figure.tsx'

const markup = (drawing: ReactElement, identifierPrefix = '') =>
  renderToStaticMarkup(drawing, { identifierPrefix })
const CAT = sampleLook('gato', 0)
const cat = (props: Partial<PetFigureProps> = {}) =>
  markup(createElement(PetFigure, { appearance: CAT, ...props }))
const withoutColors = (drawing: string) => drawing.replace(/"#[\da-f]{3,8}"/g, '')

test.each([
  ['pet', PET_SAMPLES],
  ['accessory', ACCESSORY_SAMPLES],
  ['tool', TOOL_SAMPLES],
])('every %s is well formed, and two copies share no id', (_, samples) => {
  const faults = Object.entries(samples).flatMap(([label, draw]) =>
    drawingFaults(markup(draw(120), 'one') + markup(draw(120), 'other')).map((fault) => `${label} ${fault}`),
  )
  expect(faults).toEqual([])
})

test('every accessory has shapes of its own, and no two share an id on one pet', () => {
  const ids = ACCESSORIES.map(({ id }) => id)
  const looks = [cat(), ...ids.map((accessory) => cat({ accessory }))].map(withoutColors)
  expect(ids.filter((_, at) => looks.indexOf(looks[at + 1]) <= at)).toEqual([])

  const effects = ACCESSORIES.filter(({ slot }) => slot === 'efeito')
  expect(effects.flatMap(({ id }) => drawingFaults(cat({ accessories: [id, ...ids] })))).toEqual([])
})

test.each<[string, Partial<PetFigureProps>, Partial<PetFigureProps>]>([
  ['an unknown species is a cat', { appearance: { ...CAT, species: 'constructor' as 'gato' } }, {}],
  [
    'unknown eyes, marks and patterns are plain',
    { appearance: { ...CAT, eyes: '?', mark: '?', pattern: '?' } as unknown as PetAppearance },
    {},
  ],
  ['an unknown accessory is left out', { accessories: ['toString', 'laco'] }, { accessory: 'laco' }],
  ['a stage above the last is the last', { stage: 7 }, { stage: 3 }],
  ['a stage that is no number is the first', { stage: Number.NaN }, {}],
  [
    'a list wins over the single accessory',
    { accessory: 'bone', accessories: ['laco'] },
    { accessory: 'laco' },
  ],
  ['only the first effect shows', { accessories: ['abelhinhas', 'borboletas'] }, { accessory: 'abelhinhas' }],
])('%s', (_, odd, plain) => {
  expect(cat(odd)).toBe(cat(plain))
})

test('a basket is drawn behind the body, but the parrot over the face, in its turn', () => {
  const drawing = cat({ accessories: ['laco', 'papagaio', 'cesto-colheita', 'bone'] })
  const [wicker, eye, bow, parrotWing, cap] = ['#b98a55', 'pet-eye', '#ec4899', '#2563eb', '#3b82f6']
  const places = [wicker, eye, bow, parrotWing, cap].map((sign) => drawing.indexOf(sign))
  expect(places).not.toContain(-1)
  expect(places).toEqual(places.toSorted((a, b) => a - b))
})

test.each([
  [7, 4],
  [-1, 0],
])('a tool of tier %i is drawn as tier %i', (given, shown) => {
  const axe = (tier: number) => markup(createElement(ToolIcon, { tool: 'machado', tier }))
  expect(axe(given)).toBe(axe(shown))
})
