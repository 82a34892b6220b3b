/*
 * Grows a pair of spiral horns from the breed's measurements. hornPath first works out the left
 * horn's middle line as points with a radius, and horns then joins neighbouring points with cones
 * and covers the root with a small ball. An empty path, from no horns or no turns, means that
 * nothing is added.
 */
import { TAU } from '../../core/scalar.ts'
import type { Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { HEAD } from './head.ts'
import type { Horns } from './variation.ts'

interface HornPoint {
  point: Vec3
  radius: number
}

/** How much wider the spiral grows with each turn. */
const GROWTH = 1.45

/** The left horn's middle line: up, back, down behind the ear and forward below it. Empty without horns. */
export function hornPath(horns: Horns | null): HornPoint[] {
  if (!horns || horns.turns <= 0) return []
  const { turns, base, r0, flare } = horns
  const [rootX, rootY, rootZ] = HEAD.point(0.04, 0.03, -0.04)
  const down = 0.048 * r0
  const back = 0.05 * r0
  // One turn gives 22 segments and 23 points; very short horns still get 6.
  const segments = Math.max(6, Math.round(22 * turns))
  return Array.from({ length: segments + 1 }, (_, i) => {
    const along = i / segments
    // At the root, reach and angle lead back to exactly `down` and `back`, so the spiral starts at
    // the root point while its centre lies below and behind it.
    const reach = Math.hypot(down, back) * GROWTH ** (turns * along)
    const angle = Math.atan2(down, back) + TAU * turns * along
    // The first term drifts outward steadily. The second bulges by up to 0.03 a quarter of the way
    // along, and is gone from halfway on.
    const aside = 0.095 * flare * turns * along + 0.03 * Math.sin(Math.PI * Math.min(1, 2 * along))
    return {
      point: [rootX + aside, rootY - down + reach * Math.sin(angle), rootZ - back + reach * Math.cos(angle)],
      radius: base * (1 - 0.84 * along) ** 0.9 + 0.0025,
    }
  })
}

export function horns(tools: Sculptor, grown: Horns | null): void {
  const path = hornPath(grown)
  if (!grown || !path.length) return
  bothSides(tools, (left) => {
    const { cone } = left.within({ part: 'horn' })
    path.slice(1).forEach((to, i) => {
      // The slice dropped the first point, so path[i] is the one before `to`.
      const from = path[i]
      cone('horn', 'head', {
        from: from.point,
        to: to.point,
        radii: [from.radius, to.radius],
        blend: 0.004,
      })
    })
    // Stays outside the part 'horn', unlike the cones. Its radius follows the horn up to a base of
    // 0.03, then stays at 0.018.
    left.sphere('hornboss', 'head', {
      at: HEAD.point(0.036, 0.028, -0.035),
      radius: Math.min(0.018, 0.6 * grown.base),
      blend: 0.015,
    })
  })
}
