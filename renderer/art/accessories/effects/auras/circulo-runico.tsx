/*
 * Draws a rune circle lying on the ground under the pet, with glyphs travelling around it. The
 * back pass paints the glow and the flat circle, whose outer and inner parts spin in opposite
 * directions. Both passes mount the glyph riders, which take their height from the same `ground`
 * value as the circle, so the whole effect moves together with the body.
 */
import {
  At,
  Box,
  Dot,
  each,
  Fade,
  glowStops,
  Oval,
  polar,
  polygonPath,
  Radial,
  seriesPath,
  Shape,
  times,
  Turning,
  url,
} from '../../../kit/index.ts'
import type { EffectProps } from '../../geometry.ts'
import { GlowDot, RuneGlyph } from '../../kit/auras.tsx'
import { OrbitRider } from '../../kit/orbit.tsx'

/**
 * The `b` values are a quarter of the risers' lap of 8 apart, which spaces the four glyphs evenly.
 * `i` and `c` go to `RuneGlyph`, `b` to the rider.
 */
const RUNE_RISERS = [
  { i: 0, b: 0, c: '#e9d5ff' },
  { i: 3, b: 2, c: '#a5f3fc' },
  { i: 5, b: 4, c: '#e9d5ff' },
  { i: 6, b: 6, c: '#a5f3fc' },
] as const

/**
 * Two triangles of radius 33 make the star: the first has its corners at -90, 30 and 150 degrees,
 * the second is the same turned by 180.
 */
const HEXAGRAM = seriesPath(2, (triangle) =>
  polygonPath([0, 120, 240].map((corner) => polar(33, corner - 90 + 180 * triangle))),
)

/** The circle lies flat on the ground: squashed with it, its lines would thin out to nothing. */
const KEEPS_WIDTH = { vectorEffect: 'non-scaling-stroke' }

export function RuneCircleAura({ layer, uid, bx, by, bry }: EffectProps) {
  const glow = `${uid}-runes-${layer}`
  const ground = by + bry + 2
  // The squash to 0.24 sits outside the spinning groups, so the figures turn within the flat plane
  // and the ellipse itself keeps still. The ring of radius 40 comes out 9.6 high. The square of
  // side 31 has a half diagonal of about 21.9, so its corners just touch the ring of radius 22.
  return (
    <>
      {layer === 'back' && (
        <>
          <Radial id={glow} stops={glowStops('#a78bfa', 0.5, '#6d28d9')} />
          <Oval x={bx} y={ground} rx={46} ry={11} fill={url(glow)}>
            <Fade v={[0.6, 1, 0.6]} d={3} />
          </Oval>
          <At x={bx} y={ground} scale={[1, 0.24]}>
            <Turning v={[0, 360]} d={16}>
              <Dot r={40} stroke="#a78bfa" sw={1.8} strokeDasharray="7 4" {...KEEPS_WIDTH} />
              <Dot r={35} stroke="#67e8f9" sw={1} {...KEEPS_WIDTH} />
              <Shape d={HEXAGRAM} stroke="#c4b5fd" sw={1.2} {...KEEPS_WIDTH} />
            </Turning>
            <Turning v={[360, 0]} d={10}>
              <Dot r={22} stroke="#67e8f9" sw={1.4} strokeDasharray="3 4" {...KEEPS_WIDTH} />
              <Box x={-15.5} y={-15.5} w={31} h={31} stroke="#a78bfa" sw={1} {...KEEPS_WIDTH} />
            </Turning>
          </At>
        </>
      )}
      {times(3, (rune) => (
        <OrbitRider layer={layer} cx={bx} cy={ground} rx={36} ry={8.5} d={12} b={4 * rune}>
          <RuneGlyph i={rune + 1} c="#f5d0fe" />
        </OrbitRider>
      ))}
      {each(RUNE_RISERS, ({ b, ...glyph }) => (
        <OrbitRider layer={layer} cx={bx} cy={ground - 10} rx={36} ry={9} d={8} b={b} lift={38}>
          <RuneGlyph {...glyph} />
        </OrbitRider>
      ))}
      {layer === 'front' && (
        <>
          <GlowDot x={16} y={96} r={1.5} fill="#e9d5ff" d={2.3} b={0} />
          <GlowDot x={104} y={92} r={1.5} fill="#a5f3fc" d={2.8} b={1.2} />
        </>
      )}
    </>
  )
}
