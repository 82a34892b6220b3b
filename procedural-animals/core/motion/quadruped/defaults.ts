import type {
  BreathTuning,
  EarTuning,
  FootTuning,
  FootType,
  HeadTuning,
  QuadrupedMotion,
  StanceTuning,
  StrideTuning,
  TailTuning,
} from './table.ts'

/** Mean length in metres of the legs of an animal whose `unit` is 1. */
export const REF_LEG_LENGTH = 0.5995

export const QUADRUPED_DEFAULTS = {
  maxSpeed: 12,
  accel: [6, 8],
  decel: 10,
  turnRate: 2.4,
  latAccelMax: 10,
  moveCrouch: 0.05,
  carpusLock: 1,
  gallopBlend: [4.5, 9],
  stride: { bob: 0.5, roll: 1, vary: 1, brake: 1, bobSpring: false, gallop: 1 } as StrideTuning,
  stance: { width: 1, gallopWidth: 0.55, sprawl: 0, crouch: 0, scuff: [12, 24, 0] } as StanceTuning,
  head: {
    carriage: [
      [0, 0.012, -0.012, 0],
      [9, -0.05, 0.04, 0.12],
    ],
    stab: [
      [0, 0],
      [0.9, 0.22],
      [1.8, 0.24],
      [4.5, 0.32],
      [9, 0.6],
    ],
    neckBend: 36,
    neckPivot: 0.6,
    yaw: 1.1,
    pitchUp: 0.5,
    pitchDown: 0.6,
    mouth: 'jawTip',
  } as Omit<HeadTuning, 'nod'>,
  tail: {
    stiffness: 1,
    sway: 7,
    flick: 0,
    wag: 0,
    swish: 0,
    curl: 0,
    balance: 0,
    radius: [0.03, 0.015],
  } as TailTuning,
  ears: { rest: [0, 0], mobility: 1, speedFlatten: 0.5, twitch: 1, prick: 0.3 } as EarTuning,
  breath: {
    rate: 0.3,
    amp: 0.012,
    pant: false,
    pantRate: 2.4,
    pantAmp: 0.04,
    heatSpeed: 9,
  } as BreathTuning,
} satisfies Partial<QuadrupedMotion>

export const HOOFED_NOD: HeadTuning['nod'] = [0.11, 0.05, 0.12, 0.04]
export const PAWED_NOD: HeadTuning['nod'] = [0.035, 0.025, 0.05, 0.04]

export const FOOT_TYPES: Readonly<Record<FootType, Omit<FootTuning, 'type'>>> = {
  digitigrade: { contact: 0.42, curl: 60, flex: 14, sink: 0, heelStrike: 0, couple: 0.6 },
  unguligrade: { contact: 0.8, curl: 110, flex: 6, sink: 16, heelStrike: 0, couple: 0.2 },
  plantigrade: { contact: 0.45, curl: 35, flex: 10, sink: 0, heelStrike: 14, couple: 0.6 },
}

export const GAIT_DEFAULTS = {
  f: 1,
  D: 0.6,
  liftF: 0.06,
  liftH: 0.06,
  bobF: 0,
  bobH: 0,
  flex: 0,
  lat: 0,
  fold: 1,
  lead: 0,
  heel: 30,
  drop: 0,
  width: 1,
}
