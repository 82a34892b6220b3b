/*
 * Derives both eyes of a dog from its parameters. Size and shape follow eyeK, eyeRound and headW,
 * colours follow age, coat and variant, and pairOfEyes joins the two at the head's origin.
 */
import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import { DEG } from '../../core/scalar.ts'
import type { EyeEntry, EyeLook } from '../../core/species.ts'
import { pairOfEyes } from '../../kit/eyes.ts'
import { HEAD_ORIGIN } from './head.ts'
import type { DogParams } from './variation.ts'

/**
 * Nearly all lengths scale with eyeK, so the eye keeps its proportions. An eyeRound of 1 lowers
 * yaw from 0.2 to 0.15 and tilt from 12 to 4.8 degrees.
 */
export const eyeSpecFor = ({ eyeK, eyeRound, headW }: DogParams) =>
  ({
    c: [0.033 * headW, 0.022 + 0.002 * (eyeK - 1), 0.038],
    r: 0.0108 * eyeK,
    back: 0.0023 * eyeK,
    yaw: 0.2 - 0.05 * eyeRound,
    pitch: 0.04,
    lid: 0.0014 * eyeK,
    R: 0.0131 * eyeK,
    d: 0.0081 * eyeK * (1 - 0.3 * eyeRound),
    off: -0.0006,
    tilt: 12 * DEG * (1 - 0.6 * eyeRound),
    irisZ: 0.0066 * eyeK,
    irisR: 0.0089 * eyeK,
  }) satisfies EyeSpec

const IRISES = {
  dark: {
    inner: [0.08, 0.035, 0.012],
    mid: [0.16, 0.075, 0.025],
    hi: [0.3, 0.16, 0.06],
    outer: [0.035, 0.016, 0.006],
  },
  brown: {
    inner: [0.12, 0.055, 0.018],
    mid: [0.24, 0.12, 0.04],
    hi: [0.42, 0.24, 0.08],
    outer: [0.05, 0.022, 0.008],
  },
  amber: {
    inner: [0.22, 0.11, 0.03],
    mid: [0.42, 0.24, 0.07],
    hi: [0.6, 0.38, 0.12],
    outer: [0.1, 0.05, 0.015],
  },
  puppy: {
    inner: [0.1, 0.12, 0.15],
    mid: [0.2, 0.24, 0.3],
    hi: [0.34, 0.4, 0.48],
    outer: [0.06, 0.07, 0.09],
  },
} as const satisfies Record<string, EyeLook['iris']>

/**
 * The first match wins: any juv above zero gives the puppy iris, with no blend towards the adult
 * colour. A chocolate puppy therefore has puppy irises, but still the brown lids chosen in
 * eyeLookFor.
 */
function irisFor({ juv, colour, variant }: DogParams): EyeLook['iris'] {
  if (juv) return IRISES.puppy
  if (colour === 'chocolate') return IRISES.amber
  return variant === 'retriever' ? IRISES.brown : IRISES.dark
}

const eyeLookFor = (params: DogParams): EyeLook => ({
  pupil: 'round',
  lids: 'mammal',
  iris: irisFor(params),
  sclera: { color: [0.55, 0.45, 0.38], visible: false },
  lidColor: params.colour === 'chocolate' ? [0.08, 0.04, 0.03] : [0.02, 0.017, 0.015],
  pupilSize: [0.3, 0.6],
})

export const eyeSpecs = (params: DogParams): EyeEntry[] =>
  pairOfEyes(eyeSpecFor(params), HEAD_ORIGIN, eyeLookFor(params))
