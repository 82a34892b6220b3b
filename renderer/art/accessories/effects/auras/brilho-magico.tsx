/*
 * Draws an aura of stars and dots that circle the pet, painted in two passes, one behind it and
 * one before it. The back pass adds a pulsing glow and some sparkles; the front pass adds other
 * sparkles and rising dots. Both passes mount the full table of orbiters and hand `layer` on to
 * `OrbitRider`, so the two copies of a rider have to share their timing for a lap to look
 * unbroken.
 */
import { auraStarPath, Dot, each, Fade, Radial, Shape, url } from '../../../kit/index.ts'
import type { EffectProps } from '../../geometry.ts'
import { AuraSparkle, RisingPuff } from '../../kit/auras.tsx'
import { OrbitRider } from '../../kit/orbit.tsx'

/**
 * The rows come in pairs that share one orbit, and the `b` values of a pair lie half of `d` apart,
 * which keeps the two riders opposite each other: 0 and 3.5 for `d` 7, or 1 and 5.5 for `d` 9.
 * When you change `d`, move one `b` along with it.
 */
const MAGIC_ORBITERS = [
  { cy: 94, rx: 40, ry: 9, d: 7, b: 0, dir: 1, lift: 22, star: true, r: 5, c: '#fde047' },
  { cy: 94, rx: 40, ry: 9, d: 7, b: 3.5, dir: 1, lift: 22, star: false, r: 2, c: '#c4b5fd' },
  { cy: 82, rx: 47, ry: 12, d: 9, b: 1, dir: -1, lift: 26, star: true, r: 5.4, c: '#c4b5fd' },
  { cy: 82, rx: 47, ry: 12, d: 9, b: 5.5, dir: -1, lift: 26, star: false, r: 2, c: '#fde68a' },
  { cy: 70, rx: 43, ry: 12, d: 11, b: 2, dir: 1, lift: 10, star: true, r: 5.8, c: '#fde047' },
  { cy: 70, rx: 43, ry: 12, d: 11, b: 7.5, dir: 1, lift: 10, star: true, r: 3.2, c: '#a78bfa' },
  { cy: 88, rx: 36, ry: 8, d: 6, b: 2, dir: -1, lift: 30, star: true, r: 3.2, c: '#fef9c3' },
  { cy: 88, rx: 36, ry: 8, d: 6, b: 5, dir: -1, lift: 30, star: false, r: 1.6, c: '#ddd6fe' },
] as const

/**
 * The glow and the orbits follow `bx`, but the sparkles and puffs stand at fixed coordinates and
 * stay put when the body moves.
 */
export function MagicAura({ layer, uid, bx }: EffectProps) {
  const glow = `${uid}-magic-${layer}`
  return (
    <>
      {layer === 'back' && (
        <>
          <Radial
            id={glow}
            stops={[
              [0, '#fde68a', 0.35],
              [0.6, '#a78bfa', 0.22],
              [1, '#7c3aed', 0],
            ]}
          />
          <Dot x={bx} y={64} r={50} fill={url(glow)}>
            <Fade v={[0.55, 1, 0.55]} d={3.4} />
          </Dot>
          <AuraSparkle x={16} y={34} r={4} fill="#fde047" d={2.6} b={0} />
          <AuraSparkle x={104} y={40} r={3.4} fill="#c4b5fd" d={3.1} b={1.2} />
          <AuraSparkle x={52} y={9} r={3.2} fill="#fde68a" d={2.8} b={2} />
        </>
      )}
      {each(MAGIC_ORBITERS, ({ star, r, c, ...orbit }) => (
        <OrbitRider layer={layer} cx={bx} {...orbit}>
          {star ? <Shape d={auraStarPath(r)} fill={c} /> : <Dot r={r} fill={c} />}
        </OrbitRider>
      ))}
      {layer === 'front' && (
        <>
          <AuraSparkle x={14} y={64} r={3.4} fill="#c4b5fd" d={2.7} b={0.6} />
          <AuraSparkle x={106} y={74} r={3.6} fill="#fde047" d={3} b={1.8} />
          <RisingPuff x={22} y={100} dx={4} dy={40} d={4.2} b={0.5}>
            <Dot r={1.5} fill="#fde68a" />
          </RisingPuff>
          <RisingPuff x={98} y={98} dx={-4} dy={44} d={4.8} b={2.2}>
            <Dot r={1.4} fill="#c4b5fd" />
          </RisingPuff>
          <RisingPuff x={12} y={86} dx={-3} dy={36} d={3.9} b={3}>
            <Dot r={1.2} fill="#fde047" />
          </RisingPuff>
        </>
      )}
    </>
  )
}
