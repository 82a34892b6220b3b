/*
 * Draws a wall split at x 120, with fire on the left and ice on the right, and steam, lightning
 * and a pale seam where they meet. Flames are animated outlines, drawn in several layers from a
 * blurred glow to a small core. Crystals are built from a lit and a shaded half that share a
 * ridge. Falling drops reuse the icicles' own list, so they leave from real tips. Sizes and
 * rhythms come from hashed indices, which keeps layers of the same flame in step without any
 * shared state.
 */
import { round1 } from '#shared/numbers.ts'
import {
  AnimAttr,
  AnimTransform,
  At,
  Blur,
  cyclePick,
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
  RisingMote,
  Shape,
  SIDES,
  times,
  url,
  type Point,
} from '../../../kit/index.ts'
import { WallBand } from '../../blocks/bands.tsx'
import type { RoomArtProps } from '../../drawer.ts'

/** Flames and crystals stand below the wall's edge, which hides their feet. */
const BASE = 106

/**
 * The foot stays put while the tip moves by the full sway and the inner control points by about
 * half of it, so the flame bends instead of sliding. Height is taken off y, as y grows downwards.
 */
const flameOutlinePath = (x: number, y: number, w: number, h: number, sway: number) =>
  path`M${x - w / 2} ${y}C${x - 0.6 * w} ${y - 0.4 * h} ${x - 0.1 * w + 0.4 * sway} ${y - 0.6 * h} ${x + sway} ${y - h}` +
  path`C${x + 0.1 * w + 0.6 * sway} ${y - 0.55 * h} ${x + 0.6 * w} ${y - 0.35 * h} ${x + w / 2} ${y}Z`

/**
 * Poses that each flame steps through; stretch multiplies its height.
 */
const FLICKER = [
  { sway: -4, stretch: 1 },
  { sway: 5, stretch: 0.88 },
  { sway: -1, stretch: 1.08 },
  { sway: 4, stretch: 0.94 },
]

/** One layer of all the flames; `wide` and `tall` are shares of the whole flame. */
function Flames({ wide, tall, fill }: { wide: number; tall: number; fill: string }) {
  // Height, period and offset depend on the flame's index and not on the layer, so the glow, body
  // and core of one flame flicker together.
  return times(10, (flame) => {
    const x = 6 + 12.5 * flame
    // Flames 4 to 7, at x 56 to 93.5, stand 10 units taller and give the fire a crest.
    const height = 34 + 30 * hash01(flame + 500) + (flame >= 4 && flame <= 7 ? 10 : 0)
    // Grows from 0.3 at the first flame to about 5.9 at the last, so the fire leans towards the
    // ice.
    const lean = (6 * x) / 120
    // Ends on the pose it began with, so that the loop closes.
    const frames = [0, 1, 2, 3, 0].map((frame) => {
      // Adding the flame's index starts neighbours on different poses.
      const { sway, stretch } = cyclePick(FLICKER, frame + flame)
      return flameOutlinePath(x, BASE, 14 * wide, height * tall * stretch, (lean + sway) * wide)
    })
    return (
      <Shape d={frames[0]} fill={fill}>
        <AnimAttr a="d" v={frames} d={0.9 + 0.7 * hash01(flame + 520)} b={2 * hash01(flame + 540)} />
      </Shape>
    )
  })
}

/**
 * Lean is how far the tip sits to the side of the foot's middle; negative leans left.
 */
type Crystal = readonly [x: number, w: number, h: number, lean: number]

const LARGE_CRYSTALS: Crystal[] = [
  [138, 18, 66, -7],
  [162, 22, 78, -2],
  [188, 18, 60, 3],
  [212, 24, 72, 2],
  [232, 18, 52, -3],
]
const SMALL_CRYSTALS: Crystal[] = [
  [128, 12, 38, -6],
  [150, 14, 46, -4],
  [176, 16, 36, 2],
  [200, 12, 34, 4],
  [224, 14, 42, -2],
]

interface IceCrystalProps {
  crystal: Crystal
  lit: string
  shade: string
  /** Gives its glint a rhythm of its own. */
  index: number
}

function IceCrystal({ crystal: [x, w, h, lean], lit, shade, index }: IceCrystalProps) {
  // Negative, since the crystal is drawn upwards from its foot at the origin.
  const tip: Point = [lean, -h]
  // Shoulders at three quarters of the height, moved by a fifth of the lean. The first large
  // crystal, 18 wide, 66 tall and leaning -7, has them at x -10.4 and 7.6, y -49.5. Both halves
  // meet along the line from the tip to the foot's middle, so they leave no gap.
  const [left, right] = SIDES.map((side): Point => [(side * w) / 2 + 0.2 * lean, -0.75 * h])
  return (
    <At x={x} y={BASE}>
      <Shape d={[[-w / 2, 0], left, tip, [0, 0]]} fill={lit} />
      <Shape d={[[0, 0], tip, right, [w / 2, 0]]} fill={shade} />
      <Line d={[left, tip, [0, 0]]} stroke="#fff" sw={0.5} o={0.7} />
      <Shape
        d={[
          [-0.3 * w, -0.35 * h],
          [-0.15 * w, -0.7 * h],
          [-0.05 * w, -0.4 * h],
        ]}
        fill="#fff"
        o={0.4}
      >
        <Fade v={[0.15, 0.7, 0.15]} d={2.2 + 0.6 * (index % 4)} b={0.7 * index} />
      </Shape>
    </At>
  )
}

/**
 * They hang from the top edge at x 128 and beyond, on the ice side only.
 */
const ICICLES = Array.from({ length: 12 }, (_, at) => ({
  x: 128 + 9.5 * at + 3 * hash01(at + 600),
  length: 10 + 18 * hash01(at + 620),
}))
/**
 * Each bolt's outline with its period in seconds. The unequal periods keep the two from flashing
 * together each time.
 */
const LIGHTNING = [
  ['M120 50L116 56L121 59L117 66', 2.4],
  ['M120 28L124 33L120 37L123 43', 3.3],
] as const

function SteamPuff({ index, fill }: { index: number; fill: string }) {
  // Starts near the seam, between x 110 and 130, and low on the wall.
  const [x, y] = [110 + 20 * hash01(index + 800), 96 - 8 * hash01(index + 820)]
  // Shared by all five animations, because the puff has to rise, widen and fade as one. The fade
  // is zero at both ends, which hides the jump back to the start.
  const timing = { d: 4 + 3 * hash01(index + 840), b: 6 * hash01(index + 860) }
  return (
    <Oval x={x} y={y} rx={5} ry={4} fill={fill}>
      <AnimAttr a="cy" v={[y, y - 74]} {...timing} />
      <AnimAttr a="cx" v={[x, x + 26 * (hash01(index + 880) - 0.5)]} {...timing} />
      <AnimAttr a="rx" v={[5, 15]} {...timing} />
      <AnimAttr a="ry" v={[4, 11]} {...timing} />
      <Fade v={[0, 0.8, 0]} {...timing} />
    </Oval>
  )
}

export function ParedeFogoGeloArt({ c: [fire, ice, core], uid }: RoomArtProps) {
  // Prefix for the gradient and blur ids; the numbered suffixes have to agree with the urls used
  // further down.
  const id = `${uid}-fg`
  return (
    <g>
      <Linear
        id={`${id}-1`}
        dir="right"
        stops={[
          [0, '#3b0a0a'],
          [0.46, '#7f1d1d'],
          [0.5, '#4b3a5a'],
          [0.54, '#164e63'],
          [1, '#0b1e3d'],
        ]}
      />
      <Radial id={`${id}-2`} stops={glowStops(fire, 0.6)} />
      <Radial id={`${id}-3`} stops={glowStops(ice, 0.5)} />
      <Radial id={`${id}-4`} stops={glowStops('#f1f5f9', 0.75, '#cbd5e1')} />
      <Blur id={`${id}-5`} by={3} margin={0.15} />
      <WallBand fill={url(`${id}-1`)} />
      <Oval x={60} y={100} rx={75} ry={62} fill={url(`${id}-2`)}>
        <Fade v={[0.7, 1, 0.7]} d={1.8} />
      </Oval>
      <Oval x={180} y={100} rx={75} ry={62} fill={url(`${id}-3`)} />
      {each(ICICLES, ({ x, length }) => (
        <At x={x}>
          <Shape d={path`M-4-1H0L-1 ${length}Z`} fill="#e0f2fe" />
          <Shape d={path`M0-1H4L-1 ${length}Z`} fill={ice} />
        </At>
      ))}
      {each(LARGE_CRYSTALS, (crystal, at) => (
        <IceCrystal crystal={crystal} lit={ice} shade="#0c4a6e" index={at} />
      ))}
      {each(SMALL_CRYSTALS, (crystal, at) => (
        <IceCrystal crystal={crystal} lit="#bae6fd" shade={ice} index={10 + at} />
      ))}
      <g filter={url(`${id}-5`)} opacity={0.65}>
        <Flames wide={1.1} tall={1} fill={fire} />
      </g>
      <Flames wide={1} tall={1} fill={fire} />
      <Flames wide={0.68} tall={0.72} fill="#fb923c" />
      <Flames wide={0.36} tall={0.45} fill={core} />
      {times(14, (ember) => (
        <RisingMote
          x={6 + 108 * hash01(ember + 650)}
          y={96 - 14 * hash01(ember + 670)}
          r={round1(0.5 + 0.7 * hash01(ember))}
          fill={ember % 2 ? '#fb923c' : '#fde68a'}
          rise={56}
          dur={2.6 + 2.4 * hash01(ember + 9)}
          begin={-5 * hash01(ember + 2)}
        />
      ))}
      {times(16, (flake) => (
        <Dot
          x={126 + 110 * hash01(flake + 700)}
          r={round1(0.5 + 0.6 * hash01(flake + 720))}
          fill="#fff"
          o={0.85}
        >
          <AnimTransform
            type="translate"
            v="0 -4;6 50;-4 108"
            d={5 + 4 * hash01(flake + 740)}
            b={8 * hash01(flake + 760)}
          />
        </Dot>
      ))}
      {each(ICICLES.slice(0, 4), ({ x, length }, drip) => {
        // Shared so that the drop fades in at its icicle's tip and has faded out when its fall
        // restarts. The tip is drawn 1 unit left of the icicle's x, hence the same shift on the
        // drop.
        const timing = { d: 2.6 + 0.6 * drip, b: 0.8 * drip }
        return (
          <Dot x={x - 1} y={length} r={1} fill="#bae6fd">
            <AnimAttr a="cy" v={[length, 100]} {...timing} />
            <Fade v={[0, 1, 1, 0]} k={[0, 0.1, 0.8, 1]} {...timing} />
          </Dot>
        )
      })}
      <Shape d="M120 0Q115.5 20 121 40T119 80Q113 99 121 104" stroke="#fff" sw={0.7} o={0.4}>
        <Fade v={[0.2, 0.6, 0.2]} d={1.2} />
      </Shape>
      {each(LIGHTNING, ([bolt, period]) => (
        <Line d={bolt} stroke="#fef9c3" sw={0.6} o={0}>
          <Fade v={[0, 0, 1, 0, 0.8, 0, 0]} k={[0, 0.5, 0.52, 0.56, 0.6, 0.64, 1]} d={period} />
        </Line>
      ))}
      {times(10, (index) => (
        <SteamPuff index={index} fill={url(`${id}-4`)} />
      ))}
    </g>
  )
}
