/*
 * Gives the measurements of a dog's front and hind legs as plain data; nothing is sculpted here.
 * Each function fills in a leg description of the shared canid kind, with offsets, radii and
 * blends adjusted to the dog's params. Toes and claws take their places from one table, so they
 * stay lined up.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd } from '../../core/vec.ts'
import type { CanidFrontLeg, CanidHindLeg } from '../../kit/canid-legs.ts'
import type { DogParams } from './variation.ts'

/** Across the paw from the inner toe to the outer, and forward. */
const TOES = [
  [-0.0175, -0.009],
  [-0.006, 0],
  [0.006, 0],
  [0.0175, -0.009],
] as const

/**
 * Size scales both directions, spread only the one across. With size 1.2 and spread 0.92 the outer
 * toe lies 0.0193 out and 0.0108 back.
 */
const toes = (size: number, spread: number) =>
  TOES.map(([across, forward]) => [across * size * spread, forward * size] as const)

/**
 * boneK thickens the leg from the forearm down, pawK the paw, and the shoulder and upper arm
 * follow neither. Ruff doubles the feather's depth factor from 0.6 to 1.2. The second claw height
 * is fixed, so claw tips stay equally close to the ground on paws of any size. Claws are spread
 * slightly less than toes.
 */
export const frontLeg = ({ boneK, pawK, ruff }: DogParams): CanidFrontLeg => ({
  scapmuscle: { off: [0.007, 0, 0], radii: [0.022, 0.085, 0.05], blend: 0.05, bias: 0.003 },
  upperarm: { radii: [0.034, 0.025], blend: 0.05 },
  triceps: { off: [0, 0, -0.025], radii: [0.026, 0.063, 0.031], blend: 0.042 },
  olecranon: { off: [0, 0.006, -0.02], radius: 0.015, blend: 0.018 },
  forearm: { radii: [0.025 * boneK, 0.0155 * boneK], blend: 0.022 },
  forearmmuscle: { off: [0.0025, 0, 0.003], radii: [0.023 * boneK, 0.056, 0.027 * boneK], blend: 0.026 },
  feather: { off: [0, 0, -0.014], radii: [0.012, 0.05, 0.014 * (0.6 + 0.6 * ruff)], blend: 0.018 },
  wrist: { off: [0, 0, -0.0025], radius: 0.016 * boneK, blend: 0.01 },
  carpalpad: { off: [0, -0.007, -0.016], radius: 0.0075, blend: 0.009 },
  pastern: { radii: [0.0155 * boneK, 0.0155 * boneK], blend: 0.01 },
  dewclaw: { off: [-0.0135, 0, 0.002], radius: 0.005, blend: 0.004 },
  paw: {
    ball: { ahead: 0.018, below: 0.005, radii: [0.025 * pawK, 0.033 * pawK, 0.016], blend: 0.012 },
    pad: { below: 0.016, ahead: 0.01, radius: 0.011 * pawK, blend: 0.009 },
    toes: {
      height: 0.0102 * pawK,
      behind: 0.0075 * pawK,
      radius: 0.0096 * pawK,
      blend: 0.006,
      places: toes(pawK, 1),
    },
    claws: {
      heights: [0.0092 * pawK, 0.0035],
      ahead: 0.009 * pawK,
      radii: [0.0027, 0.001],
      blend: 0.002,
      places: toes(pawK, 0.95),
    },
  },
})

/**
 * Needs the hip joint because thighfront, hamstring and flankfold have an end or centre given as a
 * position, not just an offset. These lie up to 0.1 from the hip, so they move with it when the
 * skeleton changes. Ruff deepens the breeches from 0.018 to 0.03. The paw is smaller than the
 * front one, with toes and claws closer together at 0.92 and 0.88.
 */
export const hindLeg = ({ boneK, pawK, ruff }: DogParams, { hipL }: Joints): CanidHindLeg => ({
  thigh: { off: [0.003, 0, -0.024], radii: [0.035, 0.118, 0.078], blend: 0.045, bias: 0.003 },
  thighfront: {
    from: vAdd(hipL, [-0.024, 0.044, 0.084]),
    off: [-0.003, 0.045, 0],
    radii: [0.031, 0.02],
    blend: 0.05,
  },
  hamstring: {
    from: vAdd(hipL, [-0.02, 0.044, -0.084]),
    off: [0, 0, -0.025],
    radii: [0.037, 0.023],
    blend: 0.035,
  },
  breeches: { off: [0.005, -0.008, -0.068], radii: [0.024, 0.064, 0.018 + 0.012 * ruff], blend: 0.03 },
  flankfold: { at: vAdd(hipL, [-0.016, -0.052, 0.1]), radii: [0.017, 0.066, 0.033], blend: 0.05 },
  stifle: { off: [0.002, 0.007, 0.005], radius: 0.014, blend: 0.035 },
  shin: { off: [0, 0, 0.003], radii: [0.019 * boneK, 0.014 * boneK], blend: 0.025 },
  calf: { off: [0.002, 0.008, -0.022], radii: [0.021, 0.058, 0.025], blend: 0.03 },
  achilles: { off: [0, 0.008, -0.028], toHock: [0, 0.01, -0.024], radii: [0.01, 0.009], blend: 0.013 },
  calcaneus: { off: [0, 0.01, -0.02], radius: 0.0125, blend: 0.01 },
  hock: { radius: 0.0165 * boneK, blend: 0.01 },
  metatarsus: { radii: [0.015 * boneK, 0.014 * boneK], blend: 0.01 },
  paw: {
    ball: { ahead: 0.016, below: 0.005, radii: [0.022 * pawK, 0.03 * pawK, 0.015], blend: 0.012 },
    pad: { below: 0.018, ahead: 0.008, radius: 0.01 * pawK, blend: 0.009 },
    toes: {
      height: 0.0096 * pawK,
      behind: 0.0075 * pawK,
      radius: 0.0088 * pawK,
      blend: 0.006,
      places: toes(pawK, 0.92),
    },
    claws: {
      heights: [0.0085 * pawK, 0.0035],
      ahead: 0.0085 * pawK,
      radii: [0.0025, 0.0009],
      blend: 0.002,
      places: toes(pawK, 0.88),
    },
  },
})
