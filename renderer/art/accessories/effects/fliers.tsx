/*
 * Draws butterflies, bats and bees that fly along fixed routes around the pet. For each kind a
 * table keyed by layer lists the flights, and the exported effect draws those of the requested
 * layer. Unlike bodies that change layers on an orbit, a flier stays behind or in front for its
 * whole route. Each one is drawn around the origin, moved by its outer group, while a quick
 * scaling inside flaps the wings.
 */
import { AnimMotion, At, BothSides, Dot, each, Line, Oval, Scaling, Shape } from '../../kit/index.ts'
import type { EffectProps } from '../geometry.ts'

interface Flight {
  path: string
  dur: number
  /**
   * A negative value starts the flier partway along: -4 on a flight of 11 means that 4 have
   * already passed when the picture appears.
   */
  begin: number
}

/**
 * The wings narrow to a quarter of their width toward the body's axis, as if seen closing from
 * above. The body line lies outside the scaling and keeps its shape.
 */
function Butterfly({ path: route, dur, begin, upper, lower }: Flight & { upper: string; lower: string }) {
  return (
    <g>
      <AnimMotion path={route} d={dur} begin={begin} />
      <Scaling
        v={[
          [1, 1],
          [0.25, 1],
          [1, 1],
        ]}
        d={0.4}
      >
        <BothSides>
          <Shape d="M0 0C1.6 -4.6 6 -4.2 6 -1.6C6 0.4 2.6 0.6 0 0Z" fill={upper} />
          <Shape d="M0 0C2.4 0 4 0.8 3.6 2C3 3.2 0.8 2.6 0 0Z" fill={lower} />
        </BothSides>
      </Scaling>
      <Line d="M0 -1.6v3" stroke="#1f2937" sw={0.7} />
    </g>
  )
}

/**
 * Each route closes where it began, so the butterfly does not jump when the loop restarts.
 */
const BUTTERFLIES = {
  front: [
    {
      path: 'M18 70C22 50 46 36 62 40S100 48 102 30S94 0 82 0C44 0 12 40 18 70Z',
      dur: 9,
      begin: 0,
      upper: '#f472b6',
      lower: '#fde68a',
    },
    {
      path: 'M100 90C88 102 72 98 60 90S22 104 16 90S28 60 46 60C74 60 110 74 100 90Z',
      dur: 11,
      begin: -4,
      upper: '#38bdf8',
      lower: '#e0f2fe',
    },
  ],
  back: [
    {
      path: 'M30 30C36 4 84 4 90 30C92 42 76 50 60 50S28 42 30 30Z',
      dur: 8,
      begin: -2,
      upper: '#a78bfa',
      lower: '#fef08a',
    },
  ],
}

export const ButterfliesEffect = ({ layer }: EffectProps) =>
  each(BUTTERFLIES[layer], (flight) => <Butterfly {...flight} />)

/**
 * Bats flap by squashing the wings in height, not in width. Fill and outline are set on the group
 * and inherited, so the eyes have to switch the stroke off. With the stroke painted first, the
 * fill covers its inner half and only about 0.3 of the edge shows.
 */
function Bat({ path: route, dur, begin }: Flight) {
  return (
    // Without a pale edge they would vanish on the dark theme.
    <g fill="#1f1b24" stroke="#fff" strokeOpacity={0.4} strokeWidth={0.6} paintOrder="stroke">
      <AnimMotion path={route} d={dur} begin={begin} />
      <Scaling
        v={[
          [1, 1],
          [1, 0.3],
          [1, 1],
        ]}
        d={0.35}
      >
        <BothSides>
          <Shape d="M1 -1Q4 -4.6 7.4 -2.6Q6 -1.2 6.4 1Q4.8 -0.2 4 1.6Q2.6 0.2 1 1.4Z" />
        </BothSides>
      </Scaling>
      <Oval rx={1.6} ry={2.2} />
      {each([-0.6, 0.6], (x) => (
        <Dot x={x} y={-0.6} r={0.35} fill="#facc15" stroke="none" />
      ))}
    </g>
  )
}

/**
 * The front routes sag and the back ones arch: the first front flight goes from y 80 down to 95 at
 * its middle, the first back flight from 40 up to 20.
 */
const BATS = {
  front: [
    { path: 'M8 80Q60 110 112 80', dur: 4, begin: 0 },
    { path: 'M112 60Q60 100 8 60', dur: 5, begin: -2 },
  ],
  back: [
    { path: 'M10 40Q60 0 110 40', dur: 4.6, begin: -1 },
    { path: 'M108 26Q60 0 12 30', dur: 5.6, begin: -3 },
  ],
}

export const BatsEffect = ({ layer }: EffectProps) => each(BATS[layer], (flight) => <Bat {...flight} />)

/**
 * The bee is drawn with its head toward positive x, because `rotate="auto"` turns that axis along
 * the route. The enlargement to 1.7 sits inside the moving group, so it changes the bee's size and
 * not its route.
 */
function FlyingBee({ path: route, dur, begin }: Flight) {
  return (
    <g>
      <AnimMotion path={route} d={dur} begin={begin} rotate="auto" />
      <At scale={1.7}>
        <Scaling
          v={[
            [1, 1],
            [1, 0.5],
            [1, 1],
          ]}
          d={0.12}
        >
          <Oval x={-0.4} y={-1.8} rx={1.1} ry={1.8} turn={-20} fill="#e0f2fe" o={0.85} />
          <Oval x={0.8} y={-1.7} rx={0.9} ry={1.5} turn={20} fill="#e0f2fe" o={0.85} />
        </Scaling>
        <Oval rx={2.5} ry={1.7} fill="#facc15" stroke="#854d0e" sw={0.2} />
        <Shape d="M-1 -1.5v3M0.4 -1.6v3.2" stroke="#1c1917" sw={0.6} />
        <Dot x={2.2} y={-0.2} r={0.9} fill="#1c1917" />
      </At>
    </g>
  )
}

const BEES = {
  front: [
    { path: 'M14 58C6 42 28 42 24 28S44 8 58 14S84 6 96 18S104 38 90 42', dur: 8, begin: 0 },
    { path: 'M106 66C114 90 84 106 60 98S14 92 20 76S36 62 46 56', dur: 7, begin: -3 },
  ],
  back: [{ path: 'M28 26C28 2 78 2 78 26C78 38 28 38 28 26Z', dur: 6, begin: -1 }],
}

export const BeesEffect = ({ layer }: EffectProps) => each(BEES[layer], (flight) => <FlyingBee {...flight} />)
