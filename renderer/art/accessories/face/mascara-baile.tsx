/*
 * Draws a gilded ball mask with a plume of swaying feathers on one side. The main component
 * computes the mask's reach from the eyes, defines the gradients and places everything about the
 * point between the eyes. It draws one half and lets BothSides mirror it, whereas the feathers are
 * drawn once. They come before the halves, so that the mask covers their roots.
 */
import {
  At,
  BothSides,
  Dot,
  each,
  Line,
  Linear,
  path,
  Radial,
  Shape,
  Turning,
  TwinkleSparkle,
  url,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { lensRadius } from '../kit/head.tsx'

/**
 * Turns fan the feathers out from 64 to 12 degrees, and later entries paint over earlier ones. The
 * different begins keep them from swaying as one.
 */
const FEATHERS = [
  { length: 23, turn: 64, fill: '#f472b6', edge: '#be185d', begin: 0.5 },
  { length: 27, turn: 38, fill: '#a78bfa', edge: '#6d28d9', begin: 0 },
  { length: 22, turn: 12, fill: '#2dd4bf', edge: '#0f766e', begin: 1 },
]

function Feather({ length, turn, fill, edge, begin }: (typeof FEATHERS)[number]) {
  // This is how far the control point stands out, and the curve gets half as far: a length of 27
  // gives 8.9 here and a vane about 4.5 wide on each side of the shaft.
  const bulge = 0.33 * length
  // Small V marks whose points sit on the shaft. For a length of 27 the share 0.4 starts one at y
  // -12.8 and brings its point to -10.8.
  const barbs = [0.25, 0.4, 0.55].map((share) => path`M-2.2 ${-share * length - 2}l2.2 2l2.2 -2`)
  return (
    <At turn={turn}>
      <Turning v={[-3, 4, -3]} d={2.8} begin={begin}>
        <Shape
          d={path`M0 0Q${-bulge} ${-0.55 * length} 0 ${-length}Q${bulge} ${-0.55 * length} 0 0Z`}
          fill={fill}
          stroke={edge}
          sw={0.6}
        />
        <Line d={path`M0 0V${-0.88 * length}`} stroke={edge} sw={0.6} />
        <Line d={barbs.join('')} stroke="#fff" sw={0.45} o={0.75} />
      </Turning>
    </At>
  )
}

/** The right half, about the point between the eyes. */
function Half({ ex, reach, gold }: { ex: number; reach: number; gold: string }) {
  // Named because the top edge and the beads further down both use them; a change to the curve
  // then moves the beads too.
  const [controlX, controlY, tipX] = [0.6 * reach, -15, reach + 1.5]
  // Left open on purpose. The fill closes it with Z along the middle, while the stroke does
  // without, or a line would show where the halves meet.
  const edge = path`M0 -8.4Q${controlX} ${controlY} ${tipX} -8C${reach - 1} -2 ${reach - 2} 8.8 ${ex + 1} 8.8Q4 8.8 0 4.2`
  // Closed by itself, so it can serve three times: as the eye opening cut out by evenodd, and for
  // the dark and the light line around it.
  const hole = path`M${ex + 7.6} -1.6Q${ex} -9.2 ${ex - 6.8} 0.6Q${ex + 1} 6.4 ${ex + 7.6} -1.6Z`
  return (
    <>
      <Shape d={`${edge}Z${hole}`} fillRule="evenodd" fill={gold} />
      <Line d={edge} stroke="#92400e" sw={1.1} />
      <Shape d={hole} stroke="#78350f" sw={1} />
      <Shape d={hole} stroke="#fde68a" sw={0.5} o={0.8} />
      <Line
        d={path`M${ex + 1} -7.2q6 -1.6 9.4 0.8q0.8 2 -1.2 1.8q-1 -0.6 -0.2 -1.2M${ex - 5} 5q5 2.8 9.6 0.6q1 -1.8 -0.8 -1.6`}
        stroke="#b45309"
        sw={0.6}
      />
      {each([0.3, 0.45, 0.6, 0.75], (along, at) => {
        // The beads follow the top edge by the quadratic curve's formula, with along as the share
        // of the way and rest as what remains.
        const rest = 1 - along
        // The curve starts at x 0, so the first term drops out. With a reach of 20 and along 0.3
        // this gives 5.04 + 1.94, about 7.
        const x = 2 * rest * along * controlX + along ** 2 * tipX
        // For the same bead y comes to about -11.1; the 1.3 added when drawing sets it just inside
        // the edge.
        const y = -8.4 * rest ** 2 + 2 * rest * along * controlY - 8 * along ** 2
        return <Dot x={x} y={y + 1.3} r={0.95} fill={at % 2 ? '#a5f3fc' : '#fecaca'} />
      })}
    </>
  )
}

export function MasqueradeMask({ hx, R, ex, ey, uid }: AccessoryGeometry) {
  // The mask goes 5 beyond the outer side of the lens; the side bands, the feathers' root and the
  // sparkle on the left are placed from this value as well.
  const reach = ex + lensRadius(ex) + 5
  const [gold, ruby] = [`${uid}-ball-gold`, `${uid}-ball-ruby`]
  return (
    <At x={hx} y={ey}>
      <Linear
        id={gold}
        user
        dir={[reach, -12, 0, 9]}
        stops={[
          [0, '#fef08a'],
          [0.45, '#fbbf24'],
          [1, '#d97706'],
        ]}
      />
      <Radial
        id={ruby}
        cx={0.38}
        cy={0.32}
        r={0.75}
        stops={[
          [0, '#fecaca'],
          [0.55, '#ef4444'],
          [1, '#7f1d1d'],
        ]}
      />
      <BothSides>
        <Line d={path`M${reach - 1} -5H${0.98 * R}`} stroke="#fbbf24" sw={1.1} />
      </BothSides>
      <At x={reach - 3} y={-8}>
        {each(FEATHERS, (feather) => (
          <Feather {...feather} />
        ))}
      </At>
      <BothSides>
        <Half ex={ex} reach={reach} gold={url(gold)} />
      </BothSides>
      <Dot y={-7.2} r={2.5} fill="#92400e" />
      <Dot y={-7.2} r={1.8} fill={url(ruby)} />
      <Dot x={-0.6} y={-7.8} r={0.5} fill="#fff" />
      <TwinkleSparkle x={4 - reach} y={-6} r={3} dur={2.4} begin={0.2} />
      <TwinkleSparkle x={ex - 3} y={8} r={2.4} fill="#fef9c3" dur={2.4} begin={1.1} />
      <TwinkleSparkle x={2} y={-10} r={2.2} dur={2.4} begin={1.7} />
    </At>
  )
}
