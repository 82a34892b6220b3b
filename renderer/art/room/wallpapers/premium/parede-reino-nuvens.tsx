/*
 * Draws a kingdom in the clouds at sunset: a sky with a few stars, a sun with turning beams,
 * castles near and far, drifting puffs, birds and two banks of cloud along the bottom. Castles and
 * puffs are drawn in their own coordinates and reused at many sizes through a shared placement.
 * Paint order gives the depth, with the small, fainter castles before the large one and the cloud
 * banks over their feet. Shapes that change form do so between paths with matching commands.
 */
import {
  AnimAttr,
  AnimTransform,
  At,
  Box,
  Dot,
  each,
  Fade,
  glowStops,
  hash01,
  Line,
  Linear,
  Oval,
  path,
  Radial,
  seriesPath,
  Shape,
  Sliding,
  times,
  Turning,
  url,
} from '../../../kit/index.ts'
import { WallBand } from '../../blocks/bands.tsx'
import { SparkleField, StarField } from '../../blocks/twinkles.tsx'
import type { RoomArtProps } from '../../drawer.ts'

/**
 * Coordinates are the wall's; scale applies around that point, and a missing opacity is simply
 * passed on as undefined.
 */
interface Placement {
  x: number
  y: number
  scale: number
  o?: number
}

/**
 * Bottom middle of each pane in the castle's own coordinates, where y 0 is the ground and up is
 * negative.
 */
const WINDOWS = [
  [-21, -30],
  [21, -30],
  [-10, -16],
  [10, -16],
  [0, -40],
] as const
/**
 * The same points as the tips in the castle's roof paths; if a roof changes, its flagpole has to
 * move with it.
 */
const ROOF_TIPS = [
  [0, -72],
  [-21, -54],
  [21, -54],
] as const
/**
 * Only the free end moves, from x 8 to 6 and back, while the edge at the pole stays still. The
 * last shape repeats the first so that the wave loops smoothly.
 */
const PENNANT = ['M0-8L8-5.6L0-3.2Z', 'M0-8L6-7L0-3.2Z', 'M0-8L8-5.6L0-3.2Z']

/**
 * Stands on its origin, so the placement's point is the middle of the foot and scaling never lifts
 * it from there.
 */
function CloudCastle(placement: Placement) {
  return (
    <At {...placement}>
      <g fill="#fff7fb">
        <Shape d="M-26 0V-40H-16V-28H-6V-52H6V-28H16V-40H26V0Z" />
        {each([-12, -4, 4, 12], (x) => (
          <Box x={x} y={-31} w={4} h={3.1} />
        ))}
      </g>
      <Shape d="M-28-40H-14L-21-54ZM14-40H28L21-54Z" fill="#fb7185" />
      <Shape d="M-9-52H9L0-72Z" fill="#a78bfa" />
      <Shape d="M0-72L9-52H0Z" fill="#7c3aed" o={0.4} />
      <Shape d="M0-52H6V0H0ZM21-40H26V0H21Z" fill="#d8b4fe" o={0.35} />
      <Box x={4} y={-28} w={12} h={28} fill="#d8b4fe" o={0.3} />
      <Shape d="M-4 0V-9Q0-14 4-9V0Z" fill="#7c3aed" o={0.85} />
      {each(WINDOWS, ([x, y], pane) => (
        <Shape d={`M${x - 1.5} ${y}v-5a1.5 1.5 0 0 1 3 0v5Z`} fill="#fbbf24">
          <Fade v={[1, 0.55, 1]} d={2 + 0.5 * pane} />
        </Shape>
      ))}
      {each(ROOF_TIPS, ([x, y], flag) => (
        <At x={x} y={y}>
          <Shape d="M0 0V-8" stroke="#92400e" sw={0.8} />
          <Shape d={PENNANT[0]} fill="#f43f5e">
            <AnimAttr a="d" v={PENNANT} d={1.6 + 0.3 * flag} />
          </Shape>
        </At>
      ))}
    </At>
  )
}

/**
 * Sets no fill, so it takes the colour of the group around it. That lets one drawing serve as both
 * the pink underside and the white top.
 */
const PUFF = (
  <>
    <Oval rx={24} ry={6} />
    <Dot x={-10} y={-4} r={8} />
    <Dot x={2} y={-8} r={10} />
    <Dot x={14} y={-3} r={7.5} />
  </>
)

/**
 * The drift wraps the placement, so it is measured in wall units and the scale doesn't shrink it:
 * -5 moves a puff of scale 0.6 by a full 5 units. The index only sets the pace, from 18 seconds at
 * 1 to 30 at 7.
 */
function CloudPuff({ drift, index, ...placement }: Placement & { drift: number; index: number }) {
  return (
    <Sliding v={[0, drift, 0]} d={16 + 2 * index}>
      <At {...placement}>
        <At y={1.6} fill="#fda4af">
          {PUFF}
        </At>
        <At fill="#fff">{PUFF}</At>
      </At>
    </Sliding>
  )
}

function cloudBankPath(top: number, seed: number): string {
  // Thirteen arcs of 24 units span x -30 to 282. That leaves enough to spare at both ends for the
  // banks to slide, by up to 10 left or 4 right, without showing an edge. The hash changes only
  // the height of each bump.
  const bumps = seriesPath(13, (bump) => path`a12 ${6 + 6 * hash01(seed + 24 * bump - 30)} 0 0 1 24 0`)
  return `M-30 ${top}${bumps}V110H-30Z`
}

/**
 * Different heights, speeds and phases keep the birds from flying as a block. Each one climbs 8
 * units as it crosses from x -10 to 250.
 */
const BIRDS = [
  { y: 20, period: 15, phase: 0, scale: 1 },
  { y: 30, period: 17, phase: 5, scale: 0.8 },
  { y: 14, period: 21, phase: 9, scale: 0.9 },
  { y: 44, period: 24, phase: 13, scale: 0.7 },
  { y: 26, period: 19, phase: 2, scale: 1.1 },
]
/**
 * Both poses use the same commands and share the body's point at 0,0, so the wings flap around a
 * still centre.
 */
const [WINGS_UP, WINGS_DOWN] = ['M-4-2Q-2-4 0 0Q2-4 4-2', 'M-4 2Q-2-1 0 0Q2-1 4 2']
const SPARKLES = [
  [118, 40, 3],
  [166, 30, 3.4],
  [88, 28, 2.4],
  [196, 64, 3],
  [124, 66, 2.6],
  [72, 50, 2.4],
] as const

export function ParedeReinoNuvensArt({ c: [rose, gold, light], uid }: RoomArtProps) {
  // Prefix for the four gradients. The third is centred on 0,0 with a radius of 140, the same
  // point and length as the beams, so each beam fades out towards its far end. There are fourteen
  // beams, an even number, so strong and weak ones alternate all the way round. Each floating
  // castle shares a sliding group with its own puff, so the two bob together.
  const id = `${uid}-rn`
  return (
    <g>
      <Linear
        id={`${id}-1`}
        stops={[
          [0, '#8b7bd8'],
          [0.45, rose],
          [1, gold],
        ]}
      />
      <Radial
        id={`${id}-2`}
        stops={[
          [0, light],
          [0.3, gold, 0.8],
          [1, gold, 0],
        ]}
      />
      <Radial id={`${id}-3`} user cx={0} cy={0} r={140} stops={glowStops('#fff', 0.55)} />
      <Linear id={`${id}-4`} stops={['#fff', rose]} />
      <WallBand fill={url(`${id}-1`)} />
      <StarField count={12} seeds={[400, 430, 450]} y={[0, 24]} r={[0.4, 0.5]} low={0.1} base={2} />
      <At x={148} y={58}>
        <Oval rx={58} ry={46} fill={url(`${id}-2`)}>
          <AnimAttr a="rx" v={[54, 64, 54]} d={6} />
        </Oval>
        <Turning v={[0, 360]} d={80}>
          {times(14, (beam) => (
            <Shape
              d="M0 0L-5-140H5Z"
              turn={(360 * beam) / 14}
              fill={url(`${id}-3`)}
              o={beam % 2 ? 0.55 : 0.9}
            />
          ))}
        </Turning>
        <Dot r={14} fill={gold} o={0.7} />
        <Dot r={10.5} fill={light} />
      </At>
      <CloudCastle x={36} y={82} scale={0.6} o={0.75} />
      <CloudCastle x={206} y={80} scale={0.5} o={0.75} />
      <Sliding v="0 0;0 -2.5;0 0" d={5}>
        <CloudCastle x={188} y={44} scale={0.36} o={0.9} />
        <CloudPuff x={188} y={46} scale={0.7} drift={6} index={1} />
      </Sliding>
      <Sliding v="0 0;0 2.5;0 0" d={6.5}>
        <CloudCastle x={34} y={36} scale={0.3} o={0.85} />
        <CloudPuff x={34} y={38} scale={0.6} drift={-5} index={2} />
      </Sliding>
      <CloudPuff x={70} y={62} scale={0.8} o={0.7} drift={10} index={3} />
      <CloudPuff x={226} y={66} scale={0.7} o={0.7} drift={-9} index={4} />
      <CloudCastle x={100} y={84} scale={0.9} />
      <CloudPuff x={100} y={82} scale={1.3} drift={8} index={5} />
      <CloudPuff x={138} y={76} scale={0.9} o={0.95} drift={-7} index={6} />
      <CloudPuff x={58} y={80} scale={1} o={0.9} drift={6} index={7} />
      {each(BIRDS, ({ y, period, phase, scale }, bird) => (
        <Sliding
          v={[
            [-10, y],
            [250, y - 8],
          ]}
          d={period}
          b={phase}
        >
          <Line d={WINGS_UP} stroke="#6b21a8" sw={0.9} transform={`scale(${scale})`}>
            <AnimAttr a="d" v={[WINGS_UP, WINGS_DOWN, WINGS_UP]} d={0.7 + 0.15 * (bird % 3)} />
          </Line>
        </Sliding>
      ))}
      <Shape d={cloudBankPath(86, 31)} fill={url(`${id}-4`)} o={0.9}>
        <AnimTransform type="translate" v={[0, -10, 0]} d={14} />
      </Shape>
      <Shape d={cloudBankPath(95, 57)} fill={url(`${id}-4`)}>
        <AnimTransform type="translate" v={[-8, 4, -8]} d={11} />
      </Shape>
      <SparkleField spots={SPARKLES} fill={light} seed={500} low={0} base={2.2} />
    </g>
  )
}
