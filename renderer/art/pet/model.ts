import type { ReactNode } from 'react'
import { clamp } from '#shared/numbers.ts'
import type { AccessoryGeometry } from '../accessories/geometry.ts'

/** A figure is drawn on a grid of 120 × 120. */
export const FIGURE_BOX = '0 0 120 120'
export const CENTRE_X = 60
export const HEAD_Y = 50
export const GROUND_Y = 112

// By stage. The head shrinks while the whole grows, so an older pet has more body.
export const HEAD_RADIUS = [30, 28, 27, 27] as const
export const FIGURE_SCALE = [0.8, 0.92, 1, 1.07] as const
export const BODY_RX = [20, 24, 27, 29] as const
export const BODY_RY = [16, 19, 21, 22] as const

export const clampStage = (stage: number) => clamp(Math.floor(stage) || 0, 0, 3)

/** A younger pet shrinks towards the ground. */
export const stageTransform = (stage: number) =>
  `translate(${CENTRE_X} ${GROUND_Y}) scale(${FIGURE_SCALE[stage]}) translate(${-CENTRE_X} ${-GROUND_Y})`

export const PET_MOODS = [
  'idle',
  'happy',
  'content',
  'excited',
  'love',
  'eat',
  'music',
  'wave',
  'sleep',
  'tired',
  'sick',
  'hungry',
  'focus',
  'nervous',
  'surprised',
  'sad',
  'grumpy',
  'annoyed',
  'angry',
  'silly',
] as const
export type PetMood = (typeof PET_MOODS)[number]

/** `zelda` holds something up with both arms. */
export const PET_POSES = ['walk', 'tap', 'lift', 'hammer', 'swat', 'dance', 'zelda'] as const
export type PetPose = (typeof PET_POSES)[number]

export interface SpeciesDrawInput {
  /** The body's colour. */
  B: string
  /** The accent colour. */
  A: string
  /** The light colour. */
  L: string
  stage: number
  /** The head's radius and centre. */
  R: number
  hx: number
  hy: number
  uid: string
  /** Ears hang. */
  droop: boolean
  /** Something is worn on the head. */
  hatted: boolean
}

/** What a species adds to the plain figure, from the back to the front. */
export interface SpeciesParts {
  /** Moves the face, and what is worn on the head, down. */
  faceY?: number
  /** The top of a blob that is lower than a head would be: hats sit there. */
  hatY?: number
  /** A blob is wider than the plain body and would hide what it wears on its back: that is cut to these sizes. */
  girth?: Pick<AccessoryGeometry, 'hy' | 'R' | 'by' | 'brx' | 'bry'>
  bodyRx?: number
  bodyRy?: number
  bodyY?: number
  back?: ReactNode
  /** One shape that stands for body, head, pattern, chest and feet. */
  blob?: (input: SpeciesDrawInput) => ReactNode
  chest?: ReactNode
  /** In place of the plain ones. */
  feet?: ReactNode
  /** Ears and horns; the head covers their base. */
  top?: ReactNode
  front?: ReactNode
  eyesOverlay?: ReactNode
}
