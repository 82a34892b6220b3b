/*
 * Draws a bonsai in a tray in absolute coordinates, with foliage painted over the branches. The
 * 'sakura' variant adds three falling petals in front, in the foliage colour.
 */
import { AnimMotion, Dot, each, Fade, GroundShadow, Line, Oval, Shape, times } from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Centre x, centre y and half-width. Height follows as 0.55 of the half-width, so a pad of 10 is
 * 5.5 tall from its centre.
 */
const FOLIAGE_PADS = [
  [199, 101, 10],
  [224, 92, 9],
  [216, 84, 11],
  [206, 90, 7],
]

export function BonsaiArt({ c: [foliage, bark, pot], variant }: RoomArtProps) {
  return (
    <g>
      <GroundShadow cx={211} cy={145.5} rx={20} />
      <Shape d="M195 146V140H227V146M197 142V146M225 142V146" stroke="#2c1e15" sw={2} />
      <Shape d="M194 128H228L225 139.2H197Z" fill={pot} />
      <Shape d="M194 128H228" stroke="#fff" sw={0.6} o={0.3} />
      <Oval x={211} y={128} rx={16} ry={1.6} fill="#4d7c0f" />
      <Dot x={204} y={127} r={1.6} fill="#94a3b8" />
      <Line
        d="M211 128C204 121 209 117 215 112C220 107 217 102 213 98C210 94 213 91 217 88"
        stroke={bark}
        sw={3.2}
      />
      <Line d="M213 112Q204 112 199 104M213 101Q221 100 223 93" stroke={bark} sw={1.8} />
      {each(FOLIAGE_PADS, ([x, y, r]) => (
        <>
          <Oval x={x} y={y} rx={r} ry={0.55 * r} fill={foliage} />
          <Oval x={x - 0.3 * r} y={y - 0.2 * r} rx={0.5 * r} ry={0.22 * r} fill="#fff" o={0.18} />
        </>
      ))}
      {variant === 'sakura' &&
        times(3, (petal) => {
          // Petals start at x = 204, 212 and 220 and take 5, 6 and 7 per fall, so they drift out
          // of step. Sharing fall between motion and fade makes each petal vanish as its path
          // ends, and the zero base opacity hides it before its start.
          const [x, fall] = [204 + 8 * petal, { d: 5 + petal, begin: 1.6 * petal }]
          return (
            <Oval rx={1} ry={0.6} fill={foliage} o={0}>
              <AnimMotion path={`M${x} 96Q${x - 6} 114 ${x + 2} 138`} {...fall} />
              <Fade v={[0, 1, 1, 0]} {...fall} />
            </Oval>
          )
        })}
    </g>
  )
}
