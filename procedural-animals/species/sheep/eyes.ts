/*
 * Describes the sheep's two eyes: their shape and position on the head, and their look, chosen
 * from the sheep's parameters.
 */
import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import { DEG } from '../../core/scalar.ts'
import type { EyeEntry, EyeLook } from '../../core/species.ts'
import { irisOf, pairOfEyes, sidewaysGaze } from '../../kit/eyes.ts'
import { HEAD } from './head.ts'
import { isLamb, type SheepParams } from './variation.ts'

/**
 * Also read by the face's painter, which measures from this centre, so moving or resizing the eye
 * means checking the distances used for the lids there.
 */
export const EYE = {
  c: HEAD.direction(0.058, -0.004, 0.013),
  r: 0.0145,
  back: 0.003,
  ...sidewaysGaze(HEAD, { angle: 38 * DEG, roll: 0.16 }),
  lid: 0.0017,
  R: 0.017,
  d: 0.0095,
  off: -0.0006,
  irisZ: 0.0081,
  irisR: 0.0112,
} as const satisfies EyeSpec

const IRISES = {
  amber: { inner: 0x9c7a34, mid: 0xb8913f, hi: 0xd4b066, outer: 0x5e4418 },
  brown: { inner: 0x6e5020, mid: 0x8a6a30, hi: 0xa8864a, outer: 0x3e2a10 },
  pale: { inner: 0xa88a48, mid: 0xc8a85a, hi: 0xe0c888, outer: 0x6a5020 },
}

function coloursOf({ coatSeed, ...sheep }: SheepParams) {
  if (isLamb(sheep)) return IRISES.pale
  // The seed's last two digits choose the colour: 0 to 59 amber, 60 to 89 brown, the rest pale. A
  // seed of 1275 gives 0.75, so brown.
  const share = (coatSeed % 100) / 100
  return share < 0.6 ? IRISES.amber : share < 0.9 ? IRISES.brown : IRISES.pale
}

const eyeLook = (params: SheepParams): EyeLook => ({
  pupil: 'bar',
  lids: 'mammal',
  iris: irisOf(coloursOf(params)),
  sclera: { color: [0.45, 0.38, 0.32], visible: false },
  lidColor: [0.03, 0.025, 0.022],
  pupilSize: [0.1, 0.34],
})

export const eyeSpecs = (params: SheepParams): EyeEntry[] => pairOfEyes(EYE, HEAD.origin, eyeLook(params))
