/*
 * Draws two lightning auras, one of blue sparks and one of golden bolts striking the ground. Both
 * build on the same bolt component, which takes a list of points, roughens it into a few outlines
 * and switches between them while the whole bolt flashes. The sparks have their points written out
 * in tables; the golden bolts get theirs from `boltPoints`. The glow behind the pet uses the same
 * flash times as the bolts.
 */
import { round2 } from '#shared/numbers.ts'
import {
  AnimAttr,
  auraStarPath,
  Dot,
  each,
  Fade,
  glowStops,
  Line,
  Oval,
  path,
  Radial,
  Shape,
  url,
  type Point,
} from '../../../kit/index.ts'
import type { EffectProps } from '../../geometry.ts'
import { AuraSparkle, boltPoints, jitterPolyline, RisingPuff, type Phased } from '../../kit/auras.tsx'

/**
 * Points are fixed coordinates, and this aura does not follow the body. The last point of a row
 * matters most, because the bolt ends there in a bright dot.
 */
const LIGHTNING_BACK_BOLTS = [
  {
    pts: [
      [22, 26],
      [28, 38],
      [20, 50],
      [27, 62],
      [19, 76],
      [26, 90],
    ],
    d: 2.4,
    b: 0,
  },
  {
    pts: [
      [98, 24],
      [92, 38],
      [101, 52],
      [93, 64],
      [101, 78],
      [94, 92],
    ],
    d: 2.9,
    b: 1.1,
  },
  {
    pts: [
      [36, 16],
      [44, 8],
      [52, 14],
      [60, 6],
      [68, 14],
      [76, 8],
      [84, 16],
    ],
    d: 3.3,
    b: 2.2,
  },
] as const

/**
 * The first two rows mirror each other about x 60, and so do the last two; only their timing
 * differs.
 */
const LIGHTNING_FRONT_BOLTS = [
  {
    pts: [
      [16, 96],
      [26, 88],
      [22, 78],
      [32, 72],
      [28, 62],
    ],
    d: 2.1,
    b: 0.6,
  },
  {
    pts: [
      [104, 96],
      [94, 88],
      [98, 78],
      [88, 72],
      [92, 62],
    ],
    d: 2.6,
    b: 1.7,
  },
  {
    pts: [
      [30, 108],
      [38, 100],
      [44, 106],
      [52, 98],
    ],
    d: 3.1,
    b: 0.3,
  },
  {
    pts: [
      [90, 108],
      [82, 100],
      [76, 106],
      [68, 98],
    ],
    d: 2.8,
    b: 2.5,
  },
] as const

/**
 * A row gives just the two x values and the lower y; `boltPoints` works out the points between.
 */
const DIVINE_BACK_BOLTS = [
  { x0: 16, x1: 22, y1: 94, d: 2.4, b: 0 },
  { x0: 104, x1: 98, y1: 92, d: 2.9, b: 1.1 },
  { x0: 36, x1: 30, y1: 70, d: 3.3, b: 2.2 },
] as const

const DIVINE_FRONT_BOLTS = [
  { x0: 24, x1: 28, y1: 100, d: 2.7, b: 0.7 },
  { x0: 96, x1: 92, y1: 102, d: 3.1, b: 1.8 },
  { x0: 112, x1: 108, y1: 70, d: 2.5, b: 2.7 },
] as const

/** Dark for half of the loop, then a double flash. */
const FLASH_TIMES = [0, 0.5, 0.52, 0.56, 0.6, 0.72, 1]

interface BoltProps extends Phased {
  pts: readonly Point[]
  /**
   * Picks the jitter. Two bolts with the same points and the same seed would get the same
   * outlines.
   */
  seed: number
  /** How jagged it is. */
  amp?: number
  glow: string
  core: string
  w?: number
}

/**
 * The wide pale stroke and the thin core use the same outlines and the same animation, so they
 * stay on top of each other. The group starts at opacity 0 and appears only through its fade,
 * whose seven values pair up with `FLASH_TIMES`: with `d` 2.4 the bolt is dark until 1.2, peaks
 * near 1.25 and 1.44 and is gone by 1.73.
 */
function LightningBolt({ pts, seed, d, b, amp = 4, glow, core, w = 1.3 }: BoltProps) {
  // The fourth outline repeats the first, so the bolt returns to its resting shape for half of
  // each crackle. Shown in hard steps over 0.32, an outline lasts 0.08.
  const outlines = [0, 11, 23, 0].map((shift) => jitterPolyline(pts, seed + shift, amp))
  const crackle = <AnimAttr a="d" v={outlines} k={[0, 0.25, 0.5, 0.75]} discrete d={0.32} b={b} />
  // The fallback covers an empty list, for which `at(-1)` gives undefined.
  const [x, y] = pts.at(-1) ?? [60, 60]
  return (
    <g opacity={0}>
      <Fade v={[0, 0, 1, 0.3, 1, 0, 0]} k={FLASH_TIMES} d={d} b={b} />
      <Line d={outlines[0]} stroke={glow} strokeOpacity={0.5} sw={round2(3.2 * w)}>
        {crackle}
      </Line>
      <Line d={outlines[0]} stroke={core} sw={w}>
        {crackle}
      </Line>
      <Dot x={x} y={y} r={2} fill={core} />
    </g>
  )
}

export function SparksAura({ layer, uid }: EffectProps) {
  const flash = `${uid}-sparks-${layer}`
  const colors = { glow: '#38bdf8', core: '#e0f2fe' }
  // The front needs no gradient, so it returns its bolts directly. Its seeds are 40, 47, 54 and 61
  // and those of the back 1, 8 and 15; even with the shifts of 11 and 23 added, no two bolts share
  // a value.
  if (layer === 'front')
    return each(LIGHTNING_FRONT_BOLTS, (bolt, at) => (
      <LightningBolt {...bolt} {...colors} seed={7 * at + 40} />
    ))
  // The glow's period of 2.4 equals that of the first bolt in the table, so it flashes at the same
  // rate as that one; the others run on their own periods.
  return (
    <>
      <Radial id={flash} stops={glowStops('#bae6fd', 0.7, '#38bdf8')} />
      <Dot x={60} y={62} r={54} fill={url(flash)} o={0}>
        <Fade v={[0, 0, 0.55, 0.15, 0.4, 0, 0]} k={FLASH_TIMES} d={2.4} />
      </Dot>
      {each(LIGHTNING_BACK_BOLTS, (bolt, at) => (
        <LightningBolt {...bolt} {...colors} seed={7 * at + 1} />
      ))}
    </>
  )
}

/**
 * The seed arrives through the rest props. The jitter, colours and width come after the spread and
 * therefore win over anything a row might carry.
 */
function DivineBolt({ x0, x1, y1, ...bolt }: Phased & { x0: number; x1: number; y1: number; seed: number }) {
  return (
    <LightningBolt pts={boltPoints(x0, x1, y1)} {...bolt} amp={5} glow="#fbbf24" core="#fffbeb" w={1.5} />
  )
}

export function DivineAura({ layer, uid, bx, by, bry }: EffectProps) {
  const flash = `${uid}-divine-${layer}`
  const ground = by + bry + 1
  if (layer === 'back') {
    // One clock for both radii and the fade. The ring grows from 10 by 2.4 to 46 by 11, about the
    // same proportions throughout, and has faded out when it reaches full size.
    const shockwave = { d: 2.4, b: 0.3 }
    return (
      <>
        <Radial id={flash} stops={glowStops('#fef08a', 0.75, '#f59e0b')} />
        <Dot x={bx} y={58} r={56} fill={url(flash)} o={0}>
          <Fade v={[0, 0, 0.7, 0.2, 0.5, 0, 0]} k={FLASH_TIMES} d={2.4} />
        </Dot>
        <Oval x={bx} y={ground} rx={42} ry={10} stroke="#fde047" sw={1.4}>
          <AnimAttr a="stroke-opacity" v={[0.35, 0.8, 0.35]} d={2.2} />
        </Oval>
        <Oval x={bx} y={ground} rx={10} ry={2.4} stroke="#fff7ae" sw={1.2} o={0}>
          <AnimAttr a="rx" v={[10, 46]} {...shockwave} />
          <AnimAttr a="ry" v={[2.4, 11]} {...shockwave} />
          <Fade v={[0, 0.8, 0]} {...shockwave} />
        </Oval>
        {each(DIVINE_BACK_BOLTS, (bolt, at) => (
          <DivineBolt {...bolt} seed={9 * at + 3} />
        ))}
        <RisingPuff x={46} y={ground - 4} dx={-6} dy={70} d={4.6} b={0.5} ov={[0, 0.9, 0.8, 0]}>
          <Shape d={auraStarPath(2.6)} fill="#fff7ae" />
        </RisingPuff>
        <RisingPuff x={76} y={ground - 4} dx={6} dy={74} d={5.2} b={2.8} ov={[0, 0.9, 0.8, 0]}>
          <Shape d={auraStarPath(2.2)} fill="#fde047" />
        </RisingPuff>
      </>
    )
  }
  // The arc traces the lower, nearer half of the ground ring that the back pass draws whole, so
  // its radii and `ground` must match that ring.
  return (
    <>
      <Line d={path`M${bx - 42} ${ground}a42 10 0 0 0 84 0`} stroke="#fff7ae" sw={1.8} strokeOpacity={0.85} />
      {each(DIVINE_FRONT_BOLTS, (bolt, at) => (
        <DivineBolt {...bolt} seed={9 * at + 50} />
      ))}
      <RisingPuff x={14} y={ground - 6} dx={3} dy={50} d={4.4} b={1}>
        <Shape d={auraStarPath(2.8)} fill="#fff7ae" />
      </RisingPuff>
      <RisingPuff x={108} y={ground - 6} dx={-3} dy={54} d={5} b={3.2}>
        <Shape d={auraStarPath(2.4)} fill="#fde047" />
      </RisingPuff>
      <RisingPuff x={28} y={ground - 2} dx={-3} dy={36} d={3.6} b={2.2}>
        <Dot r={1.3} fill="#fffbeb" />
      </RisingPuff>
      <RisingPuff x={94} y={ground - 2} dx={3} dy={40} d={3.9} b={0.6}>
        <Dot r={1.3} fill="#fef08a" />
      </RisingPuff>
      <AuraSparkle x={12} y={40} r={3.2} fill="#fff7ae" d={2.5} b={0.4} />
      <AuraSparkle x={110} y={56} r={3} fill="#fde047" d={2.9} b={1.7} />
    </>
  )
}
