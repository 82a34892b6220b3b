import { createElement, type ReactElement } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'
import { expect, test } from 'vitest'
import { ACCESSORIES } from '#shared/pet/accessories.ts'
import type { PetAppearance } from '#shared/pet/appearance.ts'
import { drawingFaults } from '../../../test/graphics/markup.ts'
import {
  ACCESSORY_SAMPLES,
  BACK_SAMPLES,
  PET_SAMPLES,
  sampleLook,
  TOOL_SAMPLES,
} from '../gallery/samples.tsx'
import { ToolIcon } from '../tools/tool-icon.tsx'
import { PetFigure, type PetFigureProps } from './pet-figure.tsx'

const markup = (drawing: ReactElement, identifierPrefix = '') =>
  renderToStaticMarkup(drawing, { identifierPrefix })
const CAT = sampleLook('gato', 0)
const cat = (props: Partial<PetFigureProps> = {}) =>
  markup(createElement(PetFigure, { appearance: CAT, ...props }))
const withoutColors = (drawing: string) => drawing.replace(/"#[\da-f]{3,8}"/g, '')

const SAMPLES = [PET_SAMPLES, BACK_SAMPLES, ACCESSORY_SAMPLES, TOOL_SAMPLES].flatMap((samples) =>
  Object.entries(samples),
)
const IDS = ACCESSORIES.map(({ id }) => id)
const EFFECTS = ACCESSORIES.filter(({ slot }) => slot === 'efeito').map(({ id }) => id)

// A test for each: all of them in one would run out of time on a busy machine.
test.each(SAMPLES)('%s is well formed, and two copies share no id', (_, draw) => {
  expect(drawingFaults(markup(draw(120), 'one') + markup(draw(120), 'other'))).toEqual([])
})

test('every accessory has shapes of its own', () => {
  const looks = [cat(), ...IDS.map((accessory) => cat({ accessory }))].map(withoutColors)
  expect(IDS.filter((_, at) => looks.indexOf(looks[at + 1]) <= at)).toEqual([])
})

test.each(EFFECTS)('%s shares no id with anything else that a pet wears', (effect) => {
  expect(drawingFaults(cat({ accessories: [effect, ...IDS] }))).toEqual([])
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

test.each([
  ['slime', 0, 34],
  ['slime', 2, 56],
  ['fantasma', 0, 30],
  ['broto', 0, 34],
] as const)('the backpack is wider than a %s of stage %i, which would hide it', (species, stage, half) => {
  const drawing = cat({ appearance: { ...CAT, species }, stage, accessory: 'mochila' })
  const [, width] = /width="([\d.]+)"[^>]*fill="#f97316"/.exec(drawing)!
  expect(Number(width)).toBeGreaterThan(2 * half)
})
