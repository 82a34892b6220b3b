import type { CaveBoss } from '#shared/world/cave/bosses.ts'
import type { Point } from '../kit/index.ts'

/** What a creature is painted with: its colours, and the names of its gradients on this page. */
export interface CreatureColors extends Pick<CaveBoss, 'body' | 'dark' | 'glow' | 'eye'> {
  paint: (name: PaintName) => string
}

type PaintName = 'aura' | 'ray' | 'body' | 'wing' | 'cloak' | 'horn' | 'gold' | 'mask' | 'core' | 'lit'

interface BodyPlan {
  name: 'giant' | 'wyrm' | 'beast' | 'wraith'
  /** Where horns and crown sit, and how large they are: 60 is their own size. */
  head: Point
  headSize: number
  eyes: Point
  eyeSpacing: number
}

const BODY_PLANS: readonly BodyPlan[] = [
  { name: 'giant', head: [200, 118], headSize: 52, eyes: [200, 128], eyeSpacing: 26 },
  { name: 'wyrm', head: [214, 100], headSize: 46, eyes: [214, 108], eyeSpacing: 24 },
  { name: 'beast', head: [200, 170], headSize: 60, eyes: [200, 196], eyeSpacing: 32 },
  { name: 'wraith', head: [200, 96], headSize: 50, eyes: [200, 128], eyeSpacing: 30 },
]

const ORNAMENTS = ['none', 'horns', 'spikes', 'crown'] as const
export type Ornament = (typeof ORNAMENTS)[number]

/** Every bit of a variant changes the picture, so one element has many monsters. */
export const creatureVariant = (v: number) => ({
  plan: BODY_PLANS[v & 3],
  ornament: ORNAMENTS[(v >> 2) & 3],
  eyeCount: 2 + ((v >> 4) % 3),
  armour: Boolean(v & 64),
  rings: Boolean(v & 128),
})
