/*
 * Builds the look and placement of a cat's two eyes from its parameters. The iris starts from the
 * colours of its named eye type and is then pulled toward a neighbouring type by the eye's tone;
 * the remaining settings are the same for each cat, apart from the lid colour, which also follows
 * the parameters. The finished look is paired with the shared eye shape and the head's origin.
 */
import { mixColor } from '../../core/coat-kit.ts'
import type { EyeLook } from '../../core/species.ts'
import { irisOf, pairOfEyes } from '../../kit/eyes.ts'
import { lidColour } from './coat-lids.ts'
import { EYE } from './eye-shape.ts'
import { HEAD_ORIGIN } from './head.ts'
import type { CatParams } from './variation.ts'
import type { CatEye } from './variants.ts'

/**
 * Four hex colours for each eye type. The Record type makes the compiler ask for an entry when a
 * type is added.
 */
const IRIS: Readonly<Record<CatEye, Parameters<typeof irisOf>[0]>> = {
  green: { inner: 0xa6a64c, mid: 0x93bb70, hi: 0xc9e29e, outer: 0x5d7c46 },
  hazel: { inner: 0xbfa044, mid: 0xbcb956, hi: 0xe2dd8c, outer: 0x72702e },
  gold: { inner: 0xd29c32, mid: 0xd4a236, hi: 0xe8c050, outer: 0x9c7222 },
  copper: { inner: 0xc2722c, mid: 0xc8742e, hi: 0xe0904a, outer: 0x924c1e },
  blue: { inner: 0x6c9cca, mid: 0x7cb0e2, hi: 0xbad6f2, outer: 0x3c5c88 },
  kitten: { inner: 0x6c8498, mid: 0x8aa2b6, hi: 0xb6c6d4, outer: 0x46586c },
  aqua: { inner: 0x94a468, mid: 0x7fb09a, hi: 0xb4dcc8, outer: 0x4f7a64 },
  deepCopper: { inner: 0xb0601e, mid: 0xb8621e, hi: 0xd07a36, outer: 0x7a3a14 },
}

/** The colours toward which an eye's own goes, with a tone above 0 and below. */
const NEIGHBOURS: Partial<Record<CatEye, readonly [above: CatEye, below: CatEye]>> = {
  green: ['hazel', 'aqua'],
  hazel: ['gold', 'green'],
  gold: ['copper', 'hazel'],
  copper: ['deepCopper', 'gold'],
}

function irisColours({ eye, eyeTone }: CatParams): NonNullable<EyeLook['iris']> {
  // A name that isn't in the table falls back to green instead of failing in the lookup.
  const known = eye in IRIS ? eye : 'green'
  const own = irisOf(IRIS[known])
  const neighbours = NEIGHBOURS[known]
  // Types without neighbours, such as blue or kitten, ignore the tone.
  if (!neighbours) return own
  const other = irisOf(IRIS[neighbours[eyeTone > 0 ? 0 : 1]])
  // Green with a tone of 0.5 takes a share of 0.225 from hazel; with -0.5 it takes as much from
  // aqua. At tone 0 the second neighbour is picked, but its share is 0, so the own colour stays.
  const share = 0.45 * Math.abs(eyeTone)
  return {
    inner: mixColor(own.inner, other.inner, share),
    mid: mixColor(own.mid, other.mid, share),
    hi: mixColor(own.hi, other.hi, share),
    outer: mixColor(own.outer, other.outer, share),
  }
}

export const eyeLook = (params: CatParams): EyeLook => ({
  pupil: 'slit',
  lids: 'mammal',
  iris: irisColours(params),
  sclera: { color: [0.25, 0.2, 0.16], visible: false },
  lidColor: lidColour(params),
  pupilSize: [0.08, 0.86],
  shade: { rim: 0.25, lid: 0.45 },
  limbus: 0.45,
  lidSpec: 0.03,
  lidFur: 1,
  glaze: 0.25,
  ambient: 1,
  lidHair: 1,
  lidArc: true,
  irisLight: 1,
  fill: 0.6,
  lidFlat: 0.8,
  lidSeam: 0.0005,
  lidClump: 1,
  lidFill: 1,
  irisTexture: 0.4,
  lidMeet: 0.97,
})

export const eyeSpecs = (params: CatParams) => pairOfEyes(EYE, HEAD_ORIGIN, eyeLook(params))
