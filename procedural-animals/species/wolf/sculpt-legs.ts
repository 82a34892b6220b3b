/*
 * Holds the measures of the fore and hind legs, which `sculpt` hands to `canidLegs` together with
 * the rig's joints. Most places are offsets from a joint, told for the left leg: x away from the
 * body, y up, z ahead. Toes and claws share one row of four places, spread by a factor for each
 * use.
 */
import type { CanidFrontLeg, CanidHindLeg } from '../../kit/canid-legs.ts'

/** Across the paw from the inner toe to the outer, and forward. */
const TOES = [
  [-0.021, -0.011],
  [-0.0072, 0],
  [0.0072, 0],
  [0.021, -0.011],
] as const

/**
 * Only the distance across is scaled. With 0.95 the outer toe's 0.021 becomes 0.01995, while it
 * stays 0.011 behind the middle toes.
 */
const toes = (spread: number) => TOES.map(([across, forward]) => [across * spread, forward] as const)

/**
 * Two `radii` taper from one end to the other; three are those of an ellipsoid. The claws are
 * spread by 0.95 against the toes' 1, so they stand a little closer together, and they drop from
 * 0.011 to 0.004.
 */
export const FRONT_LEG: CanidFrontLeg = {
  scapmuscle: { off: [0.008, 0, 0], radii: [0.026, 0.1, 0.058], blend: 0.06, bias: 0.004 },
  upperarm: { radii: [0.043, 0.032], blend: 0.06 },
  triceps: { off: [0, 0, -0.03], radii: [0.03, 0.075, 0.036], blend: 0.05 },
  olecranon: { off: [0, 0.008, -0.024], radius: 0.018, blend: 0.02 },
  forearm: { radii: [0.032, 0.019], blend: 0.025 },
  forearmmuscle: { off: [0.003, 0, 0.004], radii: [0.028, 0.068, 0.032], blend: 0.03 },
  feather: { off: [0, 0, -0.018], radii: [0.016, 0.06, 0.018], blend: 0.02 },
  wrist: { off: [0, 0, -0.003], radius: 0.019, blend: 0.012 },
  carpalpad: { off: [0, -0.008, -0.019], radius: 0.009, blend: 0.01 },
  pastern: { radii: [0.018, 0.018], blend: 0.012 },
  dewclaw: { off: [-0.016, 0, 0.002], radius: 0.006, blend: 0.005 },
  paw: {
    ball: { ahead: 0.022, below: 0.006, radii: [0.03, 0.04, 0.019], blend: 0.014 },
    pad: { below: 0.025, ahead: 0.012, radius: 0.013, blend: 0.01 },
    toes: { height: 0.0122, behind: 0.009, radius: 0.0115, blend: 0.007, places: toes(1) },
    claws: {
      heights: [0.011, 0.004],
      ahead: 0.011,
      radii: [0.0032, 0.0012],
      blend: 0.002,
      places: toes(0.95),
    },
  },
}

/**
 * `from` in `thighfront` and `hamstring` and `at` in `flankfold` are places on the body, not
 * offsets, so check them when the hip or knee moves in the skeleton.
 */
export const HIND_LEG: CanidHindLeg = {
  thigh: { off: [0.004, 0, -0.03], radii: [0.042, 0.145, 0.095], blend: 0.05, bias: 0.004 },
  thighfront: { from: [0.04, 0.6, -0.15], off: [-0.004, 0.055, 0], radii: [0.038, 0.024], blend: 0.06 },
  hamstring: { from: [0.045, 0.6, -0.36], off: [0, 0, -0.03], radii: [0.046, 0.028], blend: 0.04 },
  breeches: { off: [0.006, -0.01, -0.085], radii: [0.03, 0.08, 0.03], blend: 0.035 },
  flankfold: { at: [0.05, 0.48, -0.13], radii: [0.02, 0.08, 0.04], blend: 0.06 },
  stifle: { off: [0.002, 0.008, 0.006], radius: 0.017, blend: 0.04 },
  shin: { off: [0, 0, 0.004], radii: [0.023, 0.017], blend: 0.03 },
  calf: { off: [0.002, 0.01, -0.027], radii: [0.025, 0.07, 0.03], blend: 0.035 },
  achilles: { off: [0, 0.01, -0.034], toHock: [0, 0.012, -0.029], radii: [0.012, 0.011], blend: 0.015 },
  calcaneus: { off: [0, 0.012, -0.025], radius: 0.015, blend: 0.012 },
  hock: { radius: 0.02, blend: 0.012 },
  metatarsus: { radii: [0.018, 0.017], blend: 0.012 },
  paw: {
    ball: { ahead: 0.02, below: 0.006, radii: [0.027, 0.037, 0.018], blend: 0.014 },
    pad: { below: 0.025, ahead: 0.01, radius: 0.012, blend: 0.01 },
    toes: { height: 0.0115, behind: 0.009, radius: 0.0105, blend: 0.007, places: toes(0.92) },
    claws: {
      heights: [0.01, 0.004],
      ahead: 0.01,
      radii: [0.003, 0.0011],
      blend: 0.002,
      places: toes(0.88),
    },
  },
}
