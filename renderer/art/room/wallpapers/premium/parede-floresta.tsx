/*
 * Draws a glowing forest, layered from the far pines through mist and light shafts to trunks,
 * leaves, vines, ground, mushrooms and fireflies. Positions are either listed by hand or hashed
 * from an index, so the scenery is the same on each draw. The wall component defines the gradients
 * first and hands their urls to the mushrooms and fireflies, which hold no ids of their own. Most
 * moving parts take their period and offset from their index, so that neighbours don't move in
 * unison.
 */
import {
  AnimAttr,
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
  polygonPath,
  Radial,
  seriesPath,
  Shape,
  Sliding,
  times,
  Turning,
  url,
} from '../../../kit/index.ts'
import { WallBand } from '../../blocks/bands.tsx'
import type { RoomArtProps } from '../../drawer.ts'

/**
 * All twelve pines form one path, so the whole row is a single shape with a single opacity.
 */
const PINES = seriesPath(12, (pine) => {
  const [x, height] = [21 * pine + 8 * hash01(pine + 120), 44 + 26 * hash01(pine + 140)]
  return seriesPath(3, (tier) => {
    // Tiers get narrower and start higher. A pine of height 50 has bases at y 96, 81 and 66 and
    // tips at 73.5, 58.5 and 43.5, so each tip reaches above the next tier's base and leaves no
    // gap.
    const [base, half] = [96 - 0.3 * height * tier, 8 - 2 * tier]
    return polygonPath([
      [x - half, base],
      [x, base - 0.45 * height],
      [x + half, base],
    ])
  })
})

const MISTS = [
  [40, 78, 90, 14],
  [180, 70, 100, 12],
  [120, 88, 110, 10],
] as const
/**
 * Position and width along the upper edge, at y -4. Each shaft then leans 52 units to the left on
 * its way down to y 104.
 */
const LIGHT_SHAFTS = [
  [150, 14],
  [172, 10],
  [194, 12],
  [128, 9],
  [212, 8],
] as const
/**
 * Position of the centre line and full width; the drawing code halves the width before it builds
 * the outline.
 */
const TRUNKS = [
  [16, 15],
  [62, 8],
  [182, 8],
  [224, 15],
] as const

/**
 * Drawn around x 0, for the caller to move into place. A half-width of 7.5 gives 10.5 at the foot,
 * 7.5 at y 60 and 6.9 at the top, so the trunk flares at the ground.
 */
const trunkPath = (half: number) =>
  path`M${-half - 3} 104Q${1 - half} 90 ${-half} 60L${0.6 - half} 0H${half - 0.6}L${half} 60Q${half - 1} 90 ${half + 3} 104Z`

/**
 * A hashed row along the top edge, then larger clumps placed by hand at the sides. The list is
 * drawn in three full passes, dark, green and pale, each smaller and lower; drawing leaf by leaf
 * would let a dark disc cover its neighbour's highlight.
 */
const CANOPY = [
  ...Array.from({ length: 34 }, (_, at) => [
    7.2 * at - 2 + 4 * hash01(at + 20),
    1 + 12 * hash01(at + 60),
    9 + 8 * hash01(at + 90),
  ]),
  [8, 34, 13],
  [26, 26, 12],
  [2, 52, 9],
  [232, 32, 13],
  [214, 26, 11],
  [238, 50, 9],
  [44, 14, 11],
  [196, 14, 11],
]

const GRASS = seriesPath(26, (tuft) => {
  // Repeated before each of the three blades, because a relative line leaves the pen at the
  // blade's tip and the next blade has to start from the ground again.
  const foot = path`M${9.5 * tuft + 4 * hash01(tuft + 160)} ${96 + 4 * hash01(tuft + 180)}`
  return `${foot}l-1-5${foot}l1.2-6${foot}l2.4-4.5`
})

/**
 * The last number picks the cap colour and the matching glow gradient, so it must stay a valid
 * index of the colour list in the component, 0 to 3.
 */
const MUSHROOMS: [x: number, y: number, scale: number, cap: number][] = [
  [34, 97, 1.3, 1],
  [52, 99, 0.8, 0],
  [92, 96, 1, 2],
  [108, 100, 1.5, 0],
  [124, 98, 0.9, 3],
  [140, 96, 1.2, 1],
  [158, 100, 0.8, 2],
  [178, 97, 1.4, 0],
  [206, 99, 1, 3],
  [222, 96, 0.9, 1],
]
const CAP_SPOTS = [
  [-2.5, -8, 1],
  [2, -8.5, 0.8],
  [0.6, -5.8, 0.6],
] as const

/**
 * Stands on the origin and grows upwards, so the caller's scale changes its size without lifting
 * it off the ground.
 */
function Mushroom({ index, cap, glow }: { index: number; cap: string; glow: string }) {
  return (
    <>
      <Oval y={-5} rx={10} ry={7} fill={glow}>
        <Fade v={[0.45, 1, 0.45]} d={2.4 + 0.7 * (index % 4)} b={0.5 * index} />
      </Oval>
      <Box x={-1.3} y={-5} w={2.6} h={5} r={1.2} fill="#fef3c7" />
      <Shape d="M-6-5Q-6-12 0-12T6-5Q0-3.5-6-5Z" fill={cap} />
      <Line d="M-5-7Q-4-11 0-11" stroke="#fff" sw={0.6} o={0.6} />
      {each(CAP_SPOTS, ([x, y, r]) => (
        <Dot x={x} y={y} r={r} fill="#fff" o={0.85} />
      ))}
    </>
  )
}

function Firefly({ index, color, glow }: { index: number; color: string; glow: string }) {
  // A different salt for each property keeps a firefly's place, path and blink from being tied
  // together.
  const hash = (salt: number) => hash01(index + salt)
  // Reaches 6 to 14 units sideways and 4 to 10 upwards. The flight swings out, crosses to the
  // other side and ends where it began, so the loop has no jump.
  const [across, up] = [6 + 8 * hash(250), 4 + 6 * hash(260)]
  return (
    <At x={10 + 220 * hash(200)} y={20 + 66 * hash(230)}>
      <Sliding
        v={[
          [0, 0],
          [across, -up],
          [-0.6 * across, 0.5 * up],
          [0, 0],
        ]}
        d={6 + 5 * hash(270)}
        b={8 * hash(280)}
      >
        <Fade v={[0.1, 1, 0.1]} d={1.6 + 1.8 * hash(290)} b={3 * hash(295)} />
        <Dot r={3.2} fill={glow} />
        <Dot r={0.9} fill={color} />
      </Sliding>
    </At>
  )
}

export function ParedeFlorestaArt({ c: [green, mint, light], uid }: RoomArtProps) {
  const id = `${uid}-fl`
  // The order matters twice: the mushrooms look up their cap here, and a glow gradient is made for
  // each index.
  const caps = [mint, '#67e8f9', '#f0abfc', light]
  return (
    <g>
      <Linear id={`${id}-1`} stops={['#022c22', green, '#0f3d22']} />
      <Linear id={`${id}-2`} stops={glowStops(light, 0.55)} />
      <Linear
        id={`${id}-3`}
        dir="right"
        stops={[
          [0, '#1c1008'],
          [0.6, '#3f2a14'],
          [1, '#5b3d1e'],
        ]}
      />
      <Radial id={`${id}-4`} stops={glowStops(light, 0.9)} />
      <Radial id={`${id}-5`} stops={glowStops(light, 0.55)} />
      {each(caps, (color, cap) => (
        <Radial id={`${id}-g${cap}`} stops={glowStops(color, 0.8)} />
      ))}
      <WallBand fill={url(`${id}-1`)} />
      <Oval x={160} y={12} rx={110} ry={60} fill={url(`${id}-5`)} />
      <Shape d={PINES} fill="#115e44" o={0.5} />
      {each(MISTS, ([x, y, rx, ry], mist) => (
        <Oval x={x} y={y} rx={rx} ry={ry} fill={mint} o={0.12}>
          <AnimAttr a="cx" v={[x, x + 14, x]} d={12 + 3 * mist} />
        </Oval>
      ))}
      {each(LIGHT_SHAFTS, ([x, width], shaft) => (
        <Shape d={`M${x} -4h${width}l-52 108h${-width}Z`} fill={url(`${id}-2`)}>
          <Fade v={[0.35, 1, 0.35]} d={5 + 1.3 * shaft} b={1.7 * shaft} />
        </Shape>
      ))}
      {each(TRUNKS, ([x, width]) => (
        <At x={x}>
          <Shape d={trunkPath(width / 2)} fill={url(`${id}-3`)} />
          <Shape d={`M${width / 2 - 1} 4V70`} stroke={light} sw={0.8} o={0.35} />
          <Oval y={102} rx={0.9 * width} ry={3} fill={mint} o={0.22} />
        </At>
      ))}
      {each(CANOPY, ([x, y, r]) => (
        <Dot x={x} y={y} r={r} fill="#052e16" />
      ))}
      {each(CANOPY, ([x, y, r]) => (
        <Dot x={x} y={y + 2} r={0.8 * r} fill={green} />
      ))}
      {each(CANOPY, ([x, y, r]) => (
        <Dot x={x - 2} y={y + 4} r={0.4 * r} fill={mint} o={0.16} />
      ))}
      {each([78, 100, 150, 166], (x, vine) => (
        <Turning v={[-3, 3, -3]} about={[x, 8]} d={4 + (vine % 3)} b={vine}>
          <Line d={`M${x} 8q3 12 0 24`} stroke="#14532d" sw={0.9} />
          <Dot x={x} y={32} r={1.4} fill={mint} o={0.7} />
        </Turning>
      ))}
      <Shape d="M0 104V92Q30 84 60 92T120 90T180 92T240 88V104Z" fill="#082f1c" />
      <Line d={GRASS} stroke="#16a34a" sw={0.7} o={0.8} />
      {each(MUSHROOMS, ([x, y, scale, cap], index) => (
        <At x={x} y={y} scale={scale}>
          <Mushroom index={index} cap={caps[cap]} glow={url(`${id}-g${cap}`)} />
        </At>
      ))}
      {times(16, (index) => (
        <Firefly index={index} color={light} glow={url(`${id}-4`)} />
      ))}
    </g>
  )
}
