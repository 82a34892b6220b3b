import type { Joints } from '../../core/rig/rig.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { HEAD } from './head.ts'
import { TAIL_SEGMENTS } from './skeleton.ts'
import type { Stature } from './stature.ts'
import type { PigParams } from './variation.ts'

export function trunk(
  { ell }: Sculptor,
  { trunk: wide, slim }: Stature,
  { boar, ham, belly }: PigParams,
): void {
  ell('barrel', 'spine2', {
    at: [0, 0.525 + slim / 2, -0.08],
    radii: [0.186 * wide, 0.2 - slim / 2, 0.5],
    blend: 0,
  })
  ell('ribs', 'spine2', {
    at: [0, 0.535 + slim / 2, -0.055],
    radii: [0.21 * wide, 0.15, 0.295],
    blend: 0.07,
  })
  ell('shoulder', 'spine3', {
    at: [0, 0.535 + slim / 2, 0.21],
    radii: [0.166 * wide + 0.012 * boar, 0.178 + 0.01 * boar - slim / 2, 0.2],
    blend: 0.08,
  })
  ell('hamball', 'pelvis', {
    at: [0, 0.53 + slim / 3, -0.43],
    radii: [0.172 * wide * (0.94 + 0.06 * ham), 0.195 - slim / 3, 0.2 * (0.95 + 0.05 * ham)],
    blend: 0.08,
  })
  ell('back', 'spine2', { at: [0, 0.665, -0.08], radii: [0.132 * wide, 0.07, 0.44], blend: 0.1 })
  ell('rump', 'pelvis', {
    at: [0, 0.665, -0.4],
    radii: [0.13 * wide, 0.07, 0.18],
    axis: [0, -0.1, 1],
    blend: 0.08,
  })
  ell('belly', 'spine2', {
    at: [0, 0.398 - 0.04 * belly + slim, -0.1],
    radii: [0.148 * wide, 0.08 + 0.022 * belly, 0.33],
    blend: 0.1,
  })
  ell('brisket', 'chest', { at: [0, 0.445 + 0.8 * slim, 0.3], radii: [0.105, 0.095, 0.11], blend: 0.06 })
  ell('buttock', 'pelvis', { at: [0, 0.6, -0.54], radii: [0.12 * wide, 0.11, 0.08], blend: 0.08 })
  ell('tailroot', 'pelvis', { at: [0, 0.675, -0.575], radii: [0.04, 0.035, 0.035], blend: 0.05 })
}

export function maleParts(tools: Sculptor): void {
  bothSides(tools, ({ ell }) => {
    ell('scrotum', 'pelvis', { at: [0.038, 0.5, -0.585], radii: [0.045, 0.06, 0.045], blend: 0.04 })
  })
  tools.ell('sheath', 'spine2', {
    at: [0, 0.305, -0.02],
    radii: [0.028, 0.03, 0.07],
    axis: [0, 0.25, 1],
    blend: 0.05,
  })
}

export function neck({ ell, cone }: Sculptor, { neck: wide }: Stature, { boar, fat }: PigParams): void {
  ell('neck', 'neck1', {
    at: [0, 0.54, 0.38],
    radii: [0.14 * wide * fat, 0.16, 0.13],
    axis: [0, 0.3, 1],
    blend: 0.1,
  })
  ell('neck', 'neck2', {
    at: [0, 0.56, 0.45],
    radii: [0.12 * wide * fat, 0.13, 0.1],
    axis: [0, 0.4, 1],
    blend: 0.08,
  })
  ell('nape', 'neck1', {
    at: [0, 0.655 + 0.012 * boar, 0.39],
    radii: [0.1 * wide, 0.065 + 0.012 * boar, 0.14],
    axis: [0, -0.12, 1],
    blend: 0.09,
  })
  cone('throat', 'neck1', {
    from: [0, 0.43, 0.36],
    to: [0, 0.46, 0.44],
    radii: [0.085 * fat, 0.08],
    blend: 0.09,
  })
  cone('throat', 'neck2', {
    from: [0, 0.46, 0.44],
    to: HEAD.point(0, -0.115, -0.03),
    radii: [0.075, 0.06],
    blend: 0.08,
  })
}

/** Two rows along the belly. They are small on a boar, and hang on a sow. */
export function teats(tools: Sculptor, { slim, piglet }: Stature, params: PigParams): void {
  const { teats: count, boar, belly } = params
  const drop = boar >= 0.5 ? 0.45 : piglet ? 0.5 : 0.8 + 0.6 * belly
  const thick = Math.max(0.6, drop)
  for (let i = 0; i < count; i++) {
    const share = i / Math.max(1, count - 1)
    const z = 0.2 - 0.54 * share
    const y = 0.3 - 0.03 * belly + 0.0096 * Math.abs(z + 0.08) + slim
    const x = 0.052 + 0.01 * Math.cos(2 * (share - 0.5))
    bothSides(tools, ({ cone }) => {
      cone('teat', z > 0.05 ? 'spine3' : z < -0.2 ? 'spine1' : 'spine2', {
        from: [x, y + 0.02, z],
        to: [1.02 * x, y - 0.012 * drop, z],
        radii: [0.0085 * thick, 0.006 * thick],
        blend: 0.008,
      })
    })
  }
}

export function tail(tools: Sculptor, J: Joints): void {
  const { cone } = tools.within({ part: 'tail' })
  const radius = (share: number) => 0.0115 - 0.0065 * share ** 0.8
  for (let i = 0; i < TAIL_SEGMENTS; i++) {
    cone(i === TAIL_SEGMENTS - 1 ? 'tailtip' : 'tail', `tail${i}`, {
      from: J[`tail${i}`],
      to: J[`tail${i + 1}`],
      radii: [radius(i / TAIL_SEGMENTS), radius((i + 1) / TAIL_SEGMENTS)],
      blend: i ? 0.004 : 0.03,
    })
  }
}
