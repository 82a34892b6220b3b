/** What a quality tier costs and shows. */
export interface Quality {
  /** Factor on a species' mesh cells: a larger one gives a coarser mesh. */
  res: number
  /** Layers of fur; without any, patterns and marks are painted into the base colour. */
  shells: number
  /** Hair cards along the outline. */
  fins: boolean
  /** Finer mesh around the eyes. */
  eyePatches: boolean
}
export type QualityTier = 'hero' | 'high' | 'medium' | 'low' | 'crowd'

export const QUALITY: Readonly<Record<QualityTier, Quality>> = {
  hero: { res: 1, shells: 40, fins: true, eyePatches: true },
  high: { res: 1.3, shells: 28, fins: true, eyePatches: true },
  medium: { res: 2, shells: 16, fins: false, eyePatches: false },
  low: { res: 3, shells: 8, fins: false, eyePatches: false },
  crowd: { res: 4.2, shells: 0, fins: false, eyePatches: false },
}

export interface BuildOptions {
  /** An unsigned 32-bit integer. */
  seed: number
  quality: QualityTier
  sex?: 'male' | 'female'
  /** Only `juvenile` changes anything. */
  age?: string
  /** A species draws one where it doesn't know this. */
  variant?: string
  /** Parameters of the species that replace the drawn ones. */
  overrides: object
}

/** What callers may ask for; anything else is drawn from the seed. */
export interface BuildRequest extends Partial<Omit<BuildOptions, 'quality'>> {
  quality?: string
}

export function normalizeBuildOptions(request: BuildRequest = {}): BuildOptions {
  const { seed, quality = '', sex, age, variant, overrides } = request
  return {
    seed: (seed ?? 1) >>> 0,
    quality: Object.hasOwn(QUALITY, quality) ? (quality as QualityTier) : 'high',
    sex,
    age,
    variant,
    overrides: overrides ?? {},
  }
}
