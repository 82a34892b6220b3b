import { Vector3 } from 'three'

/**
 * What actions ask of the body in a frame. The layer makes it neutral, then each eases it by its weight. Radians;
 * shifts marked s are for a bird of size 1. Whoever raises `headW` sets `headPos` in that frame.
 */
export interface BirdPose extends Record<keyof typeof NEUTRAL, number> {
  /** Where the occiput goes, by `headW`. */
  headPos: Vector3
  /** Looked at when the input has nothing. */
  look: Vector3 | null
  /** It is busy on the ground and starts no flight, whatever speed is asked for. */
  busyGround: boolean
  /** By leg, left and right: drawn up under the body … */
  legUp: [number, number]
  /** … or scratching: weight, and progress from 0 to 1. */
  scratchW: [number, number]
  scratchU: [number, number]
  /** Raises one wing. */
  wingElevS: [number, number]
}

const NEUTRAL = {
  /** How much the gait moves the body … */
  gaitW: 1,
  /** … and the legs: below 0.5 no foot steps. */
  legGait: 1,
  /** Below 0.5 standing feet stay where they are. */
  restep: 1,
  speedScale: 1,
  turnScale: 1,
  /** Factors on the pace of springs. */
  bodyOmega: 1,
  headOmega: 1,
  wingOmega: 1,
  /** Lowers the body: 1 sits it down. */
  drop: 0,
  /** Up, to the left and forward; s. */
  lift: 0,
  side: 0,
  fwd: 0,
  /** A positive pitch raises the front, a positive roll the left side. */
  pitch: 0,
  roll: 0,
  /** 0: it rolls about the body's raised axis, 1: about a level one. */
  rollAxisK: 0,
  chestPitch: 0,
  /** The body rests on the ground. */
  groundW: 0,
  /** Tarsi folded down to the ground. */
  sit: 0,
  /** Feathers fluffed up. */
  fluff: 0,
  toeCurl: 0,
  /** Legs free of the ground and tucked up, or stretched out to land. */
  legFree: 0,
  legReach: 0,
  /** The least opening of the wings: 0 folded, 1 gliding. */
  wingOpen: 0,
  wingElev: 0,
  wingAlpha: 0,
  wingPitch: 0,
  /** Opens elbow and wrist, by 60° for 1. */
  wingExtend: 0,
  wingFoldExtra: 0,
  /** Lowers the wings, by 20° for 1. */
  wingDroop: 0,
  /** Spreads the wing's feathers. */
  fanExtra: 0,
  /** Beats the wings, and how widely. */
  flap: 0,
  flapAmp: 1,
  tailPitch: 0,
  tailYaw: 0,
  tailFan: 0,
  headW: 0,
  /** Both forward, up, and to the left; s. */
  headFwd: 0,
  neckReach: 0,
  headUp: 0,
  headSide: 0,
  /** To the left; a positive pitch lowers the bill. */
  headYaw: 0,
  headPitch: 0,
  headRoll: 0,
  /** How far the head hangs with the neck. */
  headLimp: 0,
  /** How much it looks at anything, and cocks its head at it: −1 to 1. */
  lookW: 1,
  cock: 0,
  jaw: 0,
  /** 1 is closed. */
  eyelid: 0,
  breathRate: 1,
  breathAmp: 1,
}

export const newBirdPose = (): BirdPose => ({
  ...NEUTRAL,
  headPos: new Vector3(),
  look: null,
  busyGround: false,
  legUp: [0, 0],
  scratchW: [0, 0],
  scratchU: [0, 0],
  wingElevS: [0, 0],
})

/** Its vector stays as it is. */
export function resetBirdPose(pose: BirdPose): void {
  Object.assign(pose, NEUTRAL)
  pose.look = null
  pose.busyGround = false
  for (const sides of [pose.legUp, pose.scratchW, pose.scratchU, pose.wingElevS]) sides[0] = sides[1] = 0
}
