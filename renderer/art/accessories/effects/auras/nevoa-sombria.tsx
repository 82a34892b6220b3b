/*
 * Draws a dark mist around the pet's foot, with smoke rising from it and pairs of eyes that light
 * up now and then. Mist and smoke come from tables keyed by layer, so one body of code serves both
 * passes, each with a gradient of its own. They are drawn inside a group moved to the foot,
 * whereas the eyes and glints use fixed coordinates and appear in the front pass only.
 */
import { At, Dot, each, Fade, Radial, SIDES } from '../../../kit/index.ts'
import type { EffectProps } from '../../geometry.ts'
import { GlowDot, MistBand, SmokeWisp, type Phased } from '../../kit/auras.tsx'

// Places count from the foot of the body.

const MIST = {
  back: [
    { cx: 0, cy: 0, rx: 50, ry: 11, sway: 5, d: 5, b: 0, op: 0.9 },
    { cx: -16, cy: -7, rx: 32, ry: 9, sway: 7, d: 6.5, b: 2, op: 0.8 },
    { cx: 18, cy: -9, rx: 32, ry: 8, sway: 6, d: 5.6, b: 3.4, op: 0.75 },
    { cx: 0, cy: -20, rx: 42, ry: 13, sway: 8, d: 7.2, b: 1.2, op: 0.6 },
  ],
  front: [
    { cx: 0, cy: 4, rx: 44, ry: 7, sway: 4, d: 4.4, b: 1, op: 0.7 },
    { cx: -28, cy: 2, rx: 24, ry: 6, sway: 5, d: 5.2, b: 2.6, op: 0.7 },
    { cx: 28, cy: 1, rx: 24, ry: 6, sway: 5, d: 4.8, b: 0.4, op: 0.7 },
  ],
}

/**
 * The keys have to equal the values of `layer`, since it is used directly as the index. In front,
 * the outer wisps at -44 and 44 have a `dx` pointing outward and the inner ones at -34 and 34 one
 * pointing inward, so the columns on a side do not run parallel.
 */
const SMOKE = {
  back: [
    { x: -36, y: -8, dx: -6, dy: 52, c: '#7c3aed', d: 5.2, b: 0.4 },
    { x: 36, y: -8, dx: 7, dy: 56, c: '#6d28d9', d: 6, b: 2.8 },
    { x: 4, y: -24, dx: -5, dy: 48, c: '#8b5cf6', d: 5.6, b: 1.6 },
  ],
  front: [
    { x: -44, y: -2, dx: -7, dy: 58, c: '#8b5cf6', d: 5.8, b: 3.4 },
    { x: 44, y: -2, dx: 7, dy: 60, c: '#8b5cf6', d: 6.2, b: 0.8 },
    { x: -34, y: 0, dx: 5, dy: 40, c: '#7c3aed', d: 4.6, b: 1.8 },
    { x: 34, y: 0, dx: -5, dy: 42, c: '#7c3aed', d: 5, b: 4.2 },
  ],
}

/**
 * Both eyes sit in one group so that they fade as a pair. With `d` 6 they are fully lit from 0.6
 * to 3.3, gone by 3.9 and dark until the loop restarts. The long dark stretch makes them seem to
 * appear at random.
 */
function GlowEyes({ x, y, d, b }: Phased & { x: number; y: number }) {
  return (
    <g opacity={0}>
      <Fade v={[0, 1, 1, 0, 0]} k={[0, 0.1, 0.55, 0.65, 1]} d={d} b={b} />
      {each(SIDES, (side) => (
        <Dot x={x + side * 3.5} y={y} r={1.5} fill="#ddd6fe" stroke="#a78bfa" sw={2.4} strokeOpacity={0.45} />
      ))}
    </g>
  )
}

export function ShadowMistAura({ layer, uid, bx, by, bry }: EffectProps) {
  const mist = `${uid}-mist-${layer}`
  return (
    <>
      <Radial
        id={mist}
        stops={[
          [0, '#6d28d9', 0.85],
          [0.55, '#3b0764', 0.55],
          [1, '#1e1b4b', 0],
        ]}
      />
      <At x={bx} y={by + bry}>
        {each(MIST[layer], (band) => (
          <MistBand {...band} gid={mist} />
        ))}
        {each(SMOKE[layer], (wisp) => (
          <SmokeWisp {...wisp} />
        ))}
      </At>
      {layer === 'front' && (
        <>
          <GlowEyes x={17} y={72} d={6} b={1} />
          <GlowEyes x={103} y={64} d={7.4} b={4.6} />
          <GlowDot x={24} y={96} r={1.6} fill="#c4b5fd" d={2.2} b={0} />
          <GlowDot x={98} y={92} r={1.4} fill="#ddd6fe" d={2.7} b={1} />
          <GlowDot x={12} y={52} r={1.3} fill="#c4b5fd" d={3.1} b={2} />
        </>
      )}
    </>
  )
}
