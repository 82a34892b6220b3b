/** How a snake moves, at size 1. Metres, seconds and radians; shares are of its length from nose to tail tip. */
export interface SnakeMotion {
  maxSpeed?: number
  accel?: number
  decel?: number
  turnRate?: number
  /** Share. */
  minTurnRadius?: number
  /** Height of the body over its width. */
  flat?: number
  /** Factor on the curl in which it is laid down. */
  restCurl?: number
  gears?: Readonly<Record<string, number>>
  /** By rising speed. */
  gaits?: readonly SnakeGaitRow[]
  /** Share that rises as it looks around. */
  body?: { neck?: number }
  tongue?: TongueTuning
  breath?: { rate?: number; roll?: number }
  actions?: SnakeActionTunings
  variants?: Readonly<Record<string, SnakeVariant>>
}

/** How the body waves at a speed. */
export interface SnakeGaitRow {
  name: string
  v: number
  /** Length of a wave and how far the head weaves to each side: shares. */
  wave: number
  amp: number
  /** How far the head keeps to the way, 0 to 1. */
  stab?: number
}

export interface TongueTuning {
  /** Flicks per second. */
  rate?: number
  /** Head lengths. */
  length?: number
  /** Hertz at which it beats. */
  freq?: number
  /** Factor on the beats. */
  amp?: number
}

export interface StrikeTuning {
  /** Share of the body that shoots forward at most. */
  reach?: number
  speed?: number
  /** Degrees. */
  gape?: number
  /** Share to which the drawn-up forebody rises. */
  coilHeight?: number
}

export interface SnakeActionTunings {
  strike?: StrikeTuning
  /** Distance between turns in widths of the body, and the head's speed. */
  coil?: { pitch?: number; speed?: number }
  /** Share to which the forebody rises. */
  sit?: { raise?: number }
  /** Seconds. */
  eat?: { swallow?: number }
  drink?: { pumps?: number }
}

/** What replaces or completes the table. Its gears and gaits replace the table's whole. */
export interface SnakeVariant extends Pick<SnakeMotion, 'maxSpeed' | 'gears' | 'gaits' | 'tongue'> {
  strike?: StrikeTuning
  /** Factors on the table's own speeds and weaves. */
  speedK?: number
  ampK?: number
  /** Metres to which the tail's tip is carried on the way. */
  tailCarry?: number
  /** Whether it rattles when it is hit or sits up. */
  rattle?: boolean
}
