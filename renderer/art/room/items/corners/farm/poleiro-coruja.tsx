/*
 * Draws an owl in a cap, perched on a branch that carries a mailbag with a letter. The perch
 * component paints post, branch and bag first and then the owl over them, passing it the uniform
 * colour for the cap so that it matches the flap of the bag. Symmetrical parts are drawn once for
 * the right side and repeated across an axis, x 205 for the owl and x 211 for the perch.
 */
import {
  BothSides,
  Box,
  Dot,
  each,
  Fade,
  GroundShadow,
  Line,
  Oval,
  Shape,
  Sliding,
  TwinkleStar,
} from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Also fills the eyelids, so a closed eye blends into the face.
 */
const FACE = '#9a6a3c'
const WINGS = '#7a4a26'
const HORN = '#f2a03a'

/**
 * Builds a row of feather arcs centred on x 205. Each arc is 4 wide, so the row starts 2 * count
 * to the left: a count of 4 runs from 197 to 213, and a count of 3 from 199 to 211.
 */
const scallops = (y: number, count: number) => `M${205 - 2 * count} ${y}${'q2 2.6 4 0'.repeat(count)}`

function Owl({ cap, belly }: { cap: string; belly: string }) {
  // The glints sit outside the mirrored eye group because light falls on the same side of both
  // eyes: the pupils are at 199 and 211, the glints at 199.7 and 211.7. The lids start at opacity
  // 0 and are fully shut at 0.93 of the 5 seconds, about 4.65 s in. Their radius of 5.8 covers the
  // white and pupil, and the spectacle rims must be drawn after them to stay visible.
  return (
    <Sliding v="0 0;0 -0.5;0 0" d={3.4}>
      <Dot x={205} y={84} r={16} fill="#8a5a32" />
      <BothSides x={205}>
        <Oval x={220} y={84} rx={4.2} ry={10.5} turn={-12} fill={WINGS} />
      </BothSides>
      <Oval x={205} y={88} rx={10} ry={11} fill={belly} />
      <Line d={scallops(83, 4) + scallops(88, 4) + scallops(93, 3)} stroke="#d8bf92" sw={0.7} />
      <BothSides x={205}>
        <Shape d="M212 56L220 52L219.6 63Z" fill={WINGS} />
      </BothSides>
      <Oval x={205} y={67} rx={16} ry={13.6} fill={FACE} />
      <BothSides x={205}>
        <Dot x={211.6} y={68} r={6.4} fill="#f6e7c8" />
        <Dot x={211.6} y={68} r={3.8} fill="#fff" />
        <Dot x={211} y={68.6} r={2.2} fill="#1e1410" />
      </BothSides>
      {each([199.7, 211.7], (x) => (
        <Dot x={x} y={67.8} r={0.7} fill="#fff" />
      ))}
      {/* The lids close behind the spectacles. */}
      <g fill={FACE} opacity={0}>
        <Fade v={[0, 0, 1, 0, 0]} k={[0, 0.9, 0.93, 0.96, 1]} d={5} />
        {each([198.4, 211.6], (x) => (
          <Dot x={x} y={68} r={5.8} />
        ))}
      </g>
      {each([198.4, 211.6], (x) => (
        <Dot x={x} y={68} r={5.6} stroke="#3a2a1e" />
      ))}
      <Shape d="M204 67.6Q205 66.4 206 67.6" stroke="#3a2a1e" />
      <Shape d="M205 71.6L207.2 74.2L205 78L202.8 74.2Z" fill={HORN} />
      <Shape d="M194 60Q193 50.6 205 50.6T216 60Z" fill={cap} stroke="#1e3a5f" sw={0.6} />
      <Shape d="M192.6 59.2H217.4L218 61Q205 63.6 192 61Z" fill="#1e3a5f" />
      <Dot x={205} y={58} r={1.4} fill="#fbbf24" />
      <Line d="M199 98.6v3.4M202 99.2v3M208 99.2v3M211 98.6v3.4" stroke={HORN} sw={1.5} />
    </Sliding>
  )
}

export function PoleiroCorujaArt({ c: [wood, uniform, belly] }: RoomArtProps) {
  // The letter is painted before the bag, so its lower edge disappears inside the opening at y
  // 111. The owl's feet end near y 102 to meet the branch, which means that moving the perch
  // requires moving the owl too.
  return (
    <g>
      <GroundShadow cx={211} cy={146} rx={19} />
      <Line d="M198 146H224" stroke="#5e4023" sw={3} />
      <Shape d="M211 146V100" stroke={wood} sw={3.4} />
      <Shape d="M211 145V102" stroke="#a87c49" />
      <Line d="M186 102Q211 98 236 102" stroke={wood} sw={3.4} />
      <BothSides x={211}>
        <Line d="M236 102q3.4-.6 2.6-3.6q-1-2-2.6-.6" stroke={wood} sw={1.4} />
        <Shape d="M233.6 100q-2.6-3.6.6-6.4q2.2 3.2-.6 6.4Z" fill="#65a30d" />
      </BothSides>

      <Shape d="M223 112L229 101L235 112" stroke="#5e4023" />
      <Box x={224.5} y={106} w={9} h={7} turn={-8} fill="#fff" stroke="#d6d3d1" sw={0.3} />
      <Shape
        d="M222 111H236L237 126Q237 130 233 130H225Q221 130 221 126Z"
        fill="#7d5a35"
        stroke="#5e4023"
        sw={0.6}
      />
      <Shape d="M222 111H236L236.4 116Q229 119.6 221.6 116Z" fill={uniform} />
      <Dot x={229} y={117} r={1.4} fill="#b91c1c" />

      <Owl cap={uniform} belly={belly} />
      <TwinkleStar x={186} y={70} fill="#fde047" />
      <TwinkleStar x={227} y={62} r={1.3} fill="#fff7d6" begin={-1} />
    </g>
  )
}
