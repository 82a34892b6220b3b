/*
 * Pins the resting skeleton of a middling hen, cock and chick to known joint positions, and checks
 * how many bones the sickle feathers add. The forms come from the real variation code, so a change
 * to its factors moves these numbers as well.
 */
import { expect, test } from 'vitest'
import { normalizeBuildOptions, type BuildRequest } from '../../core/quality.ts'
import type { ChickenForm } from './form.ts'
import { chickenJoints, chickenRig } from './skeleton.ts'
import { variation } from './variation.ts'

/**
 * Drawing 0.5 each time makes the bell-shaped variations come out at nought, so the forms hold
 * their plain factors.
 */
const middling = (request: BuildRequest) =>
  variation(() => 0.5, normalizeBuildOptions({ variant: 'red', ...request })).form
const HEN = middling({ sex: 'female' })
const COCK = middling({ sex: 'male' })
const CHICK = middling({ age: 'juvenile' })

test.each<[string, ChickenForm, Record<string, [number, number, number]>]>([
  [
    'hen',
    HEN,
    {
      kneeL: [0.042, 0.1637, 0.0381],
      ankleL: [0.034, 0.0859, -0.0506],
      mtpL: [0.03, 0.009, -0.0286],
      occiput: [0, 0.3168, 0.0856],
      headOrigin: [0, 0.328, 0.108],
      bill: [0, 0.3202, 0.1573],
      jawTip: [0, 0.3146, 0.1528],
    },
  ],
  [
    'cock',
    COCK,
    {
      hipL: [0.03, 0.2173, -0.028],
      neckBase: [0, 0.2832, 0.0574],
      tailBase: [0, 0.2328, -0.1342],
      tailTip: [0, 0.2582, -0.1557],
      headOrigin: [0, 0.3705, 0.0974],
    },
  ],
  [
    'chick',
    CHICK,
    {
      ankleL: [0.034, 0.0644, -0.0434],
      neckBase: [0, 0.2017, 0.045],
      headOrigin: [0, 0.2612, 0.092],
    },
  ],
])('a %s has its joints in place', (_, form, expected) => {
  const { joints, headOrigin } = chickenJoints(form)
  const all: Record<string, readonly number[]> = { ...joints, headOrigin }
  // Compares the listed joints alone, rounded to a tenth of a millimetre.
  const places = Object.fromEntries(
    Object.keys(expected).map((name) => [name, all[name].map((metres) => Number(metres.toFixed(4)))]),
  )
  expect(places).toEqual(expected)
})

test("a cock's two long tail feathers are bones too", () => {
  expect(chickenRig(HEN).BONES).toHaveLength(91)
  const { BONES, BONE } = chickenRig(COCK)
  expect(BONES).toHaveLength(95)
  // Seven ordinary tail feathers a side come first, so the longer sickle is the eighth; at a
  // factor of 1 it measures 0.36.
  expect(BONE.rec8L.length).toBeCloseTo(0.36, 9)
})
