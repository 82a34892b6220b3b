import { round2 } from '#shared/numbers.ts'

export const POSE_TOPIC = 'kiv.x9'

/** A robot as its player shares it over the call's data channel. */
export interface Pose {
  x: number
  y: number
  z: number
  /** Heading. */
  r: number
  /** Pitch. */
  p: number
  /** How much it walks, 0 to 1. */
  m: number
  /** In the air. */
  a: boolean
  /** Its meaning is each game's own. */
  c?: number
}

export const encodePose = ({ x, y, z, r, p, m, a, c }: Pose): string =>
  JSON.stringify({
    x: round2(x),
    y: round2(y),
    z: round2(z),
    r: round2(r),
    p: round2(p),
    m: round2(m),
    a: a ? 1 : 0,
    c: c ? round2(c) : undefined,
  })

/** Beyond the end of any track. For somebody who watches a robot much further out, the page would hang. */
const FARTHEST = 1_000_000
const isUsable = (value: unknown) => Number.isFinite(value) && Math.abs(value as number) <= FARTHEST

/** Null for anything else: anybody in the call can send this, and one NaN would stay in every eased value. */
export function decodePose(text: string): Required<Pose> | null {
  try {
    const { x, y, z, r, p, m, a, c } = JSON.parse(text) as Required<Pose>
    if (![x, y, z, r, p, m].every(isUsable)) return null
    return { x, y, z, r, p, m, a: Boolean(a), c: isUsable(c) ? c : 0 }
  } catch {
    return null
  }
}
