import { PARTY_RULES } from '../rules.ts'

export interface MiraSpot {
  x: number
  z: number
  yaw: number
  /** Off the platform. */
  fell?: boolean
}

export interface MiraShot {
  by: string
  /** Absent for a miss. */
  hit?: string
}

export interface MiraView {
  phase: 'aim' | 'fire'
  /** Counts the shoot-outs, on through the whole game. */
  round: number
  /** The platform's radius. */
  r: number
  /** Where the reader starts, and comes back after a fall. */
  me?: MiraSpot
  alive: string[]
  /** In `fire`: where everybody stood at the end. */
  spots?: Record<string, MiraSpot>
  /** In `fire`, in their order. */
  shots?: MiraShot[]
  /** The next shoot-out's platform is smaller. */
  nextR?: boolean
}

export const fireMs = (shots: readonly MiraShot[]): number =>
  PARTY_RULES.MIRA_FIRE_PAD_MS + shots.length * PARTY_RULES.MIRA_SHOT_MS
