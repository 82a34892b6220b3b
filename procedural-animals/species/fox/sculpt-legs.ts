/*
 * Gives the measures of the fox's legs as plain tables, which sculpt() hands to canidLegs to be
 * turned into shapes. Nothing is drawn here. Both tables are functions of two factors: boneK
 * thickens the lower leg and pawK the paw, while the large muscles above keep their size. Toes and
 * claws get their places from one shared layout.
 */
import type { CanidFrontLeg, CanidHindLeg } from '../../kit/canid-legs.ts'
import type { FoxParams } from './variation.ts'

/** Across the paw from the inner toe to the outer, and forward. */
const TOES = [
  [-0.0105, -0.0055],
  [-0.0036, 0],
  [0.0036, 0],
  [0.0105, -0.0055],
] as const

/**
 * Spread works only across the paw, size in both directions. With size 1.15 and spread 0.92 the
 * outer toe lies at 0.0105 * 1.15 * 0.92 = 0.0111 across and -0.0055 * 1.15 = -0.0063 forward.
 */
const toes = (size: number, spread: number) =>
  TOES.map(([across, forward]) => [across * size * spread, forward * size] as const)

/**
 * The end of the forearm and the wrist are both 0.0095 * boneK, so they stay flush in a kit, whose
 * boneK is 1.12. Claws use a spread of 0.95 against 1 for the toes, which sets the outer ones
 * slightly inward on their toes.
 */
export const frontLeg = ({ boneK, pawK }: FoxParams): CanidFrontLeg => ({
  scapmuscle: { off: [0.004, 0, 0], radii: [0.014, 0.055, 0.032], blend: 0.035, bias: 0.002 },
  upperarm: { radii: [0.021, 0.015], blend: 0.035 },
  triceps: { off: [0, 0, -0.016], radii: [0.016, 0.04, 0.019], blend: 0.028 },
  olecranon: { off: [0, 0.004, -0.012], radius: 0.0095, blend: 0.011 },
  forearm: { radii: [0.0155 * boneK, 0.0095 * boneK], blend: 0.014 },
  forearmmuscle: { off: [0.0015, 0, 0.002], radii: [0.0135, 0.036, 0.0155], blend: 0.016 },
  wrist: { off: [0, 0, -0.0015], radius: 0.0095 * boneK, blend: 0.007 },
  carpalpad: { off: [0, -0.004, -0.0095], radius: 0.0045, blend: 0.005 },
  pastern: { radii: [0.0088 * boneK, 0.009 * boneK], blend: 0.007 },
  dewclaw: { off: [-0.008, 0, 0.001], radius: 0.003, blend: 0.003 },
  paw: {
    ball: { ahead: 0.011, below: 0.003, radii: [0.0145 * pawK, 0.02 * pawK, 0.0095], blend: 0.008 },
    pad: { below: 0.0125, ahead: 0.006, radius: 0.0065 * pawK, blend: 0.006 },
    toes: {
      height: 0.0061 * pawK,
      behind: 0.0045,
      radius: 0.0058 * pawK,
      blend: 0.004,
      places: toes(pawK, 1),
    },
    claws: {
      heights: [0.0055, 0.002],
      ahead: 0.0055,
      radii: [0.0016, 0.0006],
      blend: 0.001,
      places: toes(pawK, 0.95),
    },
  },
})

/**
 * The from and at entries are places on the trunk in metres, unlike the small off values, so they
 * must be moved along with the trunk's shapes. The hamstring, for instance, starts at the rump's z
 * of -0.212. The toes stand closer than in front, with 0.92 against 1, and the claws closer still.
 */
export const hindLeg = ({ boneK, pawK }: FoxParams): CanidHindLeg => ({
  thigh: { off: [0.002, 0, -0.016], radii: [0.022, 0.078, 0.05], blend: 0.03, bias: 0.002 },
  thighfront: { from: [0.021, 0.325, -0.1], off: [-0.002, 0.029, 0], radii: [0.02, 0.0125], blend: 0.035 },
  hamstring: { from: [0.024, 0.325, -0.212], off: [0, 0, -0.016], radii: [0.024, 0.0145], blend: 0.024 },
  breeches: { off: [0.003, -0.005, -0.045], radii: [0.016, 0.043, 0.016], blend: 0.02 },
  flankfold: { at: [0.026, 0.26, -0.08], radii: [0.0105, 0.043, 0.021], blend: 0.035 },
  stifle: { off: [0.001, 0.004, 0.003], radius: 0.009, blend: 0.022 },
  shin: { off: [0, 0, 0.002], radii: [0.0122 * boneK, 0.0085 * boneK], blend: 0.017 },
  calf: { off: [0.001, 0.005, -0.0145], radii: [0.0132, 0.038, 0.016], blend: 0.019 },
  achilles: {
    off: [0, 0.005, -0.018],
    toHock: [0, 0.006, -0.0155],
    radii: [0.0062, 0.0058],
    blend: 0.008,
  },
  calcaneus: { off: [0, 0.006, -0.013], radius: 0.0078, blend: 0.0065 },
  hock: { radius: 0.0102 * boneK, blend: 0.0065 },
  metatarsus: { radii: [0.0088 * boneK, 0.0086 * boneK], blend: 0.0065 },
  paw: {
    ball: { ahead: 0.01, below: 0.003, radii: [0.013 * pawK, 0.0185 * pawK, 0.009], blend: 0.008 },
    pad: { below: 0.0125, ahead: 0.005, radius: 0.006 * pawK, blend: 0.006 },
    toes: {
      height: 0.0058 * pawK,
      behind: 0.0045,
      radius: 0.0054 * pawK,
      blend: 0.004,
      places: toes(pawK, 0.92),
    },
    claws: {
      heights: [0.005, 0.002],
      ahead: 0.005,
      radii: [0.0015, 0.0006],
      blend: 0.001,
      places: toes(pawK, 0.88),
    },
  },
})
