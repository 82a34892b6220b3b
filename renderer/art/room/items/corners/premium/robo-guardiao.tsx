/*
 * Draws a robot that waves, blinks and shows moving bars on its chest. Both arms come from one
 * function, with a sign choosing the side. The arms are painted before the torso and shoulder
 * discs, so their joints are covered, and the head comes later, over the torso's top edge.
 */
import type { VariantColors } from '#shared/pet/furniture/types.ts'
import {
  AnimAttr,
  Box,
  Dot,
  each,
  Fade,
  GroundShadow,
  Line,
  Oval,
  Shape,
  times,
  Turning,
} from '../../../../kit/index.ts'
import { DecorTwinkleStar } from '../../../blocks/decor-twinkle-star.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * `side` is 1 for the arm on the viewer's right and -1 for the left; the sign flips the horizontal
 * offsets around x 211.
 */
function Arm({ side, shell, frame }: { side: -1 | 1; shell: string; frame: string }) {
  // For side 1 the path runs from (227, 101) to (233, 117), for side -1 from (195, 101) to (189,
  // 117).
  const arm = `M${211 + 16 * side} 101q${7 * side} 5 ${6 * side} 16`
  // The 7 wide frame stroke lies under a 4.4 wide shell stroke, which leaves a dark edge of 1.3
  // along both sides.
  return (
    <>
      <Line d={arm} stroke={frame} sw={7} />
      <Line d={arm} stroke={shell} sw={4.4} />
      <Dot x={211 + 22 * side} y={119} r={3.4} fill={frame} />
    </>
  )
}

function Head({ c: [shell, light, frame] }: { c: VariantColors }) {
  // Drawn twice from the same numbers, first dark and then as a faint pulsing light, so the glow
  // fits the visor exactly.
  const visor = { x: 201, y: 72, w: 20, h: 12, r: 5.5 }
  // The eyes stay open for 90% of the 4 second cycle, shut at 3.76 seconds and are open again at
  // 3.92. The repeated 3s hold them still between blinks. The antenna's glow fades as it grows,
  // like a signal spreading.
  return (
    <g>
      <Box x={207} y={87} w={8} h={6} fill={frame} />
      {each([193.5, 224], (x) => (
        <Box x={x} y={73} w={4.5} h={9} r={2} fill={frame} />
      ))}
      <Box x={197} y={66} w={28} h={23} r={9} fill={shell} />
      <Line d="M201 73Q202 69.5 207 69" stroke="#fff" sw={1.6} o={0.5} />
      <Box {...visor} fill={frame} />
      <Box {...visor} fill={light} o={0.1}>
        <Fade v={[0.1, 0.3, 0.1]} d={2.4} />
      </Box>
      {each([206.5, 215.5], (x) => (
        <Oval x={x} y={77.5} rx={2.5} ry={3} fill={light}>
          <AnimAttr a="ry" v={[3, 3, 0.3, 3, 3]} k={[0, 0.9, 0.94, 0.98, 1]} d={4} />
        </Oval>
      ))}
      <Line d="M208.5 82q2.5 1.6 5 0" stroke={light} sw={1} />
      <Line d="M211 66V63" stroke={frame} sw={1.8} />
      <Dot x={211} y={60.5} r={3.6} fill={light} o={0.5}>
        <AnimAttr a="r" v={[3.6, 6, 3.6]} d={1.6} />
        <Fade v={[0.5, 0.1, 0.5]} d={1.6} />
      </Dot>
      <Dot x={211} y={60.5} r={2.6} fill={light} />
      <Dot x={210.2} y={59.7} r={0.8} fill="#fff" />
    </g>
  )
}

export function RoboGuardiaoArt({ c }: RoomArtProps) {
  const [shell, light, frame] = c
  // The waving arm pivots on (227, 101), where its path starts, so the shoulder stays in place;
  // negative angles swing it outwards, and the last 40% of the cycle lowers it slowly. SVG bars
  // grow downwards from `y`, so `y` moves along with `height`: 107 + 3, 101 + 9 and 105 + 5 all
  // give 110, and the bottoms stay level. Both animations of a bar need the same duration and
  // start for this. Bars start 0.55 seconds apart, which sends a ripple across the panel.
  return (
    <g>
      <GroundShadow cx={211} cy={142} rx={20} ry={3.4} />
      {each([202, 215], (x) => (
        <Box x={x} y={124} w={5} h={11} fill={frame} />
      ))}
      {each([198, 213], (x) => (
        <Box x={x} y={134} w={11} h={7} r={3} fill={frame} />
      ))}
      <Line d="M200 137h6M215 137h6" stroke="#fff" sw={0.8} o={0.3} />
      <Arm side={-1} shell={shell} frame={frame} />
      <Turning v={[0, -24, -8, -24, 0]} k={[0, 0.2, 0.4, 0.6, 1]} about={[227, 101]} d={4}>
        <Arm side={1} shell={shell} frame={frame} />
      </Turning>

      <Box x={196} y={92} w={30} h={34} r={9} fill={shell} />
      <Shape d="M196 112h30v5a9 9 0 0 1-9 9H205a9 9 0 0 1-9-9Z" fill="#000" o={0.12} />
      <Line d="M200 99Q200.5 95 205 94" stroke="#fff" sw={2} o={0.5} />
      <Box x={196} y={119} w={30} h={3} fill={frame} o={0.85} />
      {each([196, 226], (x) => (
        <Dot x={x} y={101} r={4.5} fill={frame} />
      ))}
      <Box x={202} y={98} w={18} h={15} r={3.5} fill={frame} />
      {times(3, (bar) => (
        <Box x={205.2 + 4.5 * bar} y={107} w={3.6} h={3} r={1} fill={light}>
          <AnimAttr a="height" v={[3, 9, 5, 3]} d={1.8} begin={0.55 * bar} />
          <AnimAttr a="y" v={[107, 101, 105, 107]} d={1.8} begin={0.55 * bar} />
        </Box>
      ))}
      <Dot x={211} y={116} r={1.3} fill={light}>
        <Fade v={[1, 0.2, 1]} d={1.4} />
      </Dot>
      <Head c={c} />
      <DecorTwinkleStar x={190} y={92} s={3} dur={3.4} />
      <DecorTwinkleStar x={231} y={84} s={2.6} fill={light} dur={2.9} begin={1.3} />
    </g>
  )
}
