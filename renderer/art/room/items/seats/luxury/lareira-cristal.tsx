/*
 * Draws a fireplace cut from ice, with flames that change shape inside its arch. The flame helper
 * turns a table of stretches and leans into a series of outlines and animates the path through
 * them. The arch is one path fragment, used both to leave the opening in the ice and to fill the
 * dark hearth behind the fire. Glow, flames and logs are painted over that hearth, then the spires
 * and sparkles.
 */
import {
  AnimAttr,
  At,
  each,
  Fade,
  glowStops,
  Line,
  Linear,
  Oval,
  path,
  Radial,
  Shape,
  TwinkleDot,
  url,
} from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * The flames' base line; they grow upwards from here, towards smaller y.
 */
const HEARTH_Y = 132
/** Each step's share of the full height, and how far the tip leans. */
const FLAME_STEPS = [
  [1, 0],
  [0.82, 2],
  [1.1, -2],
  [0.9, 1],
  [1, 0],
]

interface FlameProps {
  x: number
  /**
   * The outline runs from x - w to x + w.
   */
  h: number
  /** Half its base. */
  w: number
  /**
   * Differs between the four flames, so they don't flicker in step.
   */
  begin: number
  fill: string
}

function CrystalFlame({ x, h, w, begin, fill }: FlameProps) {
  // The table's first and last rows are equal, so the loop closes without a jump. The outlines
  // share one sequence of commands, which SVG needs to blend one path into the next.
  const outlines = FLAME_STEPS.map(([stretch, lean]) => {
    // Turns a share of the height into a y. For h = 28 and stretch 0.82, share 1 gives 132 - 22.96
    // = 109.04, while share 0 stays at 132, so the base never moves.
    const at = (share: number) => HEARTH_Y - share * h * stretch
    const tip = x + lean
    const left = path`M${x - w} ${at(0)}C${x - w} ${at(0.4)} ${tip - 0.5 * w} ${at(0.6)} ${tip} ${at(1)}`
    return left + path`C${tip + 0.6 * w} ${at(0.6)} ${x + w} ${at(0.35)} ${x + w} ${at(0)}Z`
  })
  // The first outline is also the resting shape, shown until the animation begins.
  return (
    <Shape d={outlines[0]} fill={fill}>
      <AnimAttr a="d" v={outlines} d={1.1} begin={begin} />
    </Shape>
  )
}

/**
 * Not a path by itself: it needs a start on the floor line, y = 146. After the ice outline, which
 * arrives at x = 94, it traces the arch inwards and leaves the hole; after M26 146 it closes into
 * the hearth.
 */
const OPENING = 'H74V112Q50 92 26 112V146Z'
/**
 * x is the centre and w half the base. They stand on the mantel's top edge at 76, so the middle
 * one peaks at 50.
 */
const SPIRES = [
  { x: 18, h: 12, w: 6 },
  { x: 32, h: 20, w: 7 },
  { x: 50, h: 26, w: 8 },
  { x: 68, h: 18, w: 7 },
  { x: 82, h: 13, w: 6 },
]

export function LareiraCristalArt({ c: [ice, deepIce, fire], uid }: RoomArtProps) {
  const crystal = { fill: url(`${uid}ice`), stroke: '#ffffffcc' }
  return (
    <g>
      <Linear
        id={`${uid}ice`}
        dir="diagonal"
        stops={[
          [0, '#ffffff'],
          [0.45, ice],
          [1, deepIce],
        ]}
      />
      <Radial id={`${uid}gl`} cy={0.7} r={0.6} stops={glowStops(fire, 0.75)} />
      <Linear id={`${uid}hole`} stops={['#020617', '#1e293b']} />
      <Oval x={50} y={146} rx={50} ry={6} fill={fire} o={0.3}>
        <Fade v={[0.2, 0.4, 0.25, 0.36, 0.2]} d={1.7} />
      </Oval>
      <Shape d={`M6 146V88L14 76H86L94 88V146${OPENING}`} {...crystal} sw={0.6} />
      <Shape
        d="M6 88H94M14 76L24 88M86 76L76 88M34 76L38 88M66 76L62 88M50 76V88"
        stroke="#ffffff99"
        sw={0.5}
      />
      <Shape d="M6 100L16 108V146M94 100L84 108V146M6 124L16 118M94 124L84 118" stroke="#ffffff88" sw={0.5} />

      <Shape d={`M26 146${OPENING}`} fill={url(`${uid}hole`)} />
      <Oval x={50} y={126} rx={26} ry={20} fill={url(`${uid}gl`)} />
      <g opacity={0.95}>
        <CrystalFlame x={36} h={18} w={6} begin={0.2} fill={fire} />
        <CrystalFlame x={64} h={20} w={6} begin={0.5} fill={fire} />
        <CrystalFlame x={50} h={28} w={9} begin={0} fill={fire} />
        <CrystalFlame x={50} h={16} w={5} begin={0.3} fill="#fff" />
      </g>
      <Line d="M30 134L70 139M30 139L70 134" stroke={deepIce} sw={3.4} />
      <Shape d="M26 142H74" stroke="#ffffff55" />

      {each(SPIRES, ({ x, h, w }) => (
        <At x={x} y={76}>
          <Shape d={`M${-w} 0L0 ${-h}L${w} 0Z`} {...crystal} sw={0.5} />
          <Shape d={path`M0 ${-h}L${-0.3 * w} 0`} stroke="#ffffffaa" sw={0.4} />
        </At>
      ))}
      <Oval x={50} y={84} rx={28} ry={4} fill={fire} o={0.35}>
        <Fade v={[0.25, 0.5, 0.3, 0.45, 0.25]} d={1.4} />
      </Oval>
      <TwinkleDot x={20} y={84} r={3.4} />
      <TwinkleDot x={82} y={94} begin={0.8} />
      <TwinkleDot x={50} y={52} r={3.6} begin={1.6} />
      <TwinkleDot x={10} y={130} r={2.4} begin={2.2} />
    </g>
  )
}
