/*
 * Draws a glass terrarium with plants, a mushroom and fireflies. The pale glass goes in first and
 * its iron frame last, so the contents appear enclosed. There is no clip, which means that
 * whatever is added must fit the outline by its own coordinates. No gradient or clip ids are
 * defined either, so uid isn't needed.
 */
import { Box, Dot, each, Line, Oval, Shape, times } from '../../../../kit/index.ts'
import { Speck } from '../../../blocks/speck.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Filled early and stroked late from the same path. The iron bars and the knob on the roof repeat
 * its peak at x = 179 and its eaves at y = 34.
 */
const GLASS = 'M150 63V34L179 12L208 34V63Z'
const IRON = '#475569'
/**
 * Shared by the fireflies and the heart of the rosette.
 */
const GLOW = '#fde68a'
/**
 * Placed along the three stems; even entries tilt by -35 degrees and odd ones by 35, so the order
 * of the list matters.
 */
const LEAFLETS = [
  [162, 38],
  [160, 35],
  [170, 33],
  [171, 29],
  [176, 42],
  [179, 39],
  [165, 44],
  [169, 41],
]
/**
 * Each firefly rises 6 units from here and returns. The middle one climbs from 30 to 24, where the
 * roof above it is at about 19.6.
 */
const FIREFLIES = [
  { x: 158, y: 44, begin: 0 },
  { x: 189, y: 30, begin: 1.1 },
  { x: 201, y: 42, begin: 2 },
]

export function TerrarioArt({ c: [paleGreen, green, soil] }: RoomArtProps) {
  // The rosette is one petal turned about (196, 51) in steps of 60 degrees, alternating two
  // greens. The petals reach slightly past that pivot, and the dot painted next hides where they
  // meet. The mushroom's cap follows its stem to cover the top of it.
  return (
    <g>
      <Box x={145} y={62} w={68} h={7} r={2} fill={soil} />
      <Box x={145} y={62} w={68} h={2} r={1} fill="#fff" o={0.2} />
      <Shape d={GLASS} fill="#e0f2fe" o={0.28} />
      <Shape d="M151 63V54Q179 49 207 54V63Z" fill={soil} />
      <Oval x={168} y={54} rx={14} ry={5} fill={green} />
      <Oval x={196} y={55} rx={10} ry={4.4} fill={paleGreen} />
      <Oval x={182} y={56} rx={7} ry={3} fill={green} />
      <Dot x={160} y={59} r={2} fill="#a8a29e" />
      <Dot x={205} y={60} r={1.6} fill="#78716c" />

      <Line d="M168 52Q166 40 158 34M168 52Q169 38 172 28M168 52Q174 42 181 38" stroke={green} sw={1.5} />
      {each(LEAFLETS, ([x, y], at) => (
        <Oval x={x} y={y} rx={3} ry={1.4} turn={at % 2 ? 35 : -35} fill={paleGreen} stroke={green} sw={0.4} />
      ))}
      {times(6, (petal) => (
        <Oval
          x={196}
          y={47}
          rx={2}
          ry={4.4}
          turn={[60 * petal, 196, 51]}
          fill={petal % 2 ? paleGreen : green}
          stroke={green}
          sw={0.4}
        />
      ))}
      <Dot x={196} y={51} r={1.6} fill={GLOW} />
      <Box x={181} y={49} w={3.4} h={6} r={1.4} fill="#fef3c7" />
      <Shape d="M177 50Q183 41 189 50Z" fill="#ef4444" />
      <Dot x={181} y={47} r={0.9} fill="#fff" />
      <Dot x={185} y={48} r={0.7} fill="#fff" />
      {each(FIREFLIES, (firefly) => (
        <Speck
          {...firefly}
          r={1.3}
          fill={GLOW}
          way={[
            [0, 0],
            [0, -6],
            [0, 0],
          ]}
          dur={3}
        />
      ))}

      <Shape d={GLASS} stroke={IRON} sw={2} />
      <Shape d="M179 12V63M150 34H208" stroke={IRON} sw={1.1} o={0.8} />
      <Dot x={179} y={10.5} r={2} fill={IRON} />
      <Line d="M154 40V58M158 44V52" stroke="#fff" sw={1.6} o={0.7} />
      <Line d="M174 18L156 33M156 56V59M203 38V42" stroke="#fff" sw={1.2} o={0.5} />
    </g>
  )
}
