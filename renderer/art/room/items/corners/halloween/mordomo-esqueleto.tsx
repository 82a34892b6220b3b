/*
 * Draws a skeleton butler holding a tray with a steaming cup, who bows now and then while his jaw
 * chatters. Legs and pelvis are painted first and stay still, and everything from the waist up
 * sits in one turning group. The skull is part of that group and adds its own jaw movement and
 * pulsing eyes, so its motion is carried along by the bow.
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
  Turning,
} from '../../../../kit/index.ts'
import { SteamWisp } from '../../../blocks/fire.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Serves both the shirt front and the cloth over the arm.
 */
const LINEN = '#f5f5f4'
const HOLLOW = '#18181b'
const GREY = '#a1a1aa'
/** Bare bone would vanish on a pale wall. */
const EDGE = { stroke: GREY, sw: 0.4 }
/**
 * Six strokes, 2 apart, hang from the mouth line at y 76, with longer ones in the middle; the
 * third becomes M210 76v2.8.
 */
const TEETH = [2, 2.6, 2.8, 2.8, 2.6, 2].map((length, tooth) => `M${206 + 2 * tooth} 76v${length}`).join('')

function Skull({ bone }: { bone: string }) {
  // The teeth slide with the jaw, while the mouth line is drawn outside the slide and stays on the
  // skull. The jaw drops 1.6 at 1.35 s and again at 1.65 s of a 3 second loop, then rests shut.
  return (
    <g>
      <Shape d="M204 77Q201 74 201 69a10 10 0 0 1 20 0Q221 74 218 77Z" fill={bone} {...EDGE} />
      <Shape d="M204 66Q205.4 60.8 211 60" stroke="#fff" sw={1.2} o={0.7} />
      {each([206.6, 215.4], (x) => (
        <>
          <Oval x={x} y={69} rx={2.6} ry={3} fill={HOLLOW} />
          <Dot x={x + 0.2} y={69.4} r={0.8} fill="#ef4444">
            <Fade v={[0.4, 1, 0.4]} d={2.4} />
          </Dot>
        </>
      ))}
      <Shape d="M210 73L211 71L212 73Z" fill={HOLLOW} />
      <Sliding v="0 0;0 0;0 1.6;0 0;0 1.6;0 0;0 0" k={[0, 0.4, 0.45, 0.5, 0.55, 0.6, 1]} d={3}>
        <Shape d="M204 76H218Q218 80 211 80T204 76Z" fill={bone} {...EDGE} />
        <Shape d={TEETH} stroke={GREY} sw={0.4} />
      </Sliding>
      <Shape d="M204 76H218" stroke={GREY} sw={0.5} />
    </g>
  )
}

export function MordomoEsqueletoArt({ c: [coat, bone, tie] }: RoomArtProps) {
  // The bow turns 14 degrees about the waist at (211, 118), is held from 6.08 s to 6.72 s and ends
  // by 7.2 s of 8. Anything he carries must stay inside that group or it would be left hanging in
  // the air. Each leg bone is two strokes, grey 3 wide under bone 2.4, which leaves an edge of 0.3
  // on both sides.
  return (
    <g>
      <GroundShadow cx={211} cy={145.5} rx={16} />
      <BothSides x={211}>
        <Line d="M216 120V143" stroke={GREY} sw={3} />
        <Line d="M216 120V143" stroke={bone} sw={2.4} />
        <Dot x={216} y={131} r={1.6} fill={bone} {...EDGE} />
        <Shape d="M214 142H217Q221 142.4 221 146H214Z" fill="#0a0a0a" />
      </BothSides>
      <Shape d="M203 144H206M217 144H220" stroke="#fff" sw={0.4} o={0.5} />
      <Shape d="M203 116H219Q218 122.5 211 122.5T203 116Z" fill={bone} {...EDGE} />
      <Turning v={[0, 0, 14, 14, 0, 0]} k={[0, 0.7, 0.76, 0.84, 0.9, 1]} about={[211, 118]} d={8}>
        <Shape
          d="M199 90Q199 85 206 85H216Q223 85 223 90V118L226 126L218 118L216 116H206V118L198 126L199 118Z"
          fill={coat}
        />
        <Shape d="M207 86H215L212.5 92.3V116H209.5V92.3Z" fill={LINEN} />
        <Dot x={211} y={103} r={0.7} fill="#111" />
        <Dot x={211} y={109} r={0.7} fill="#111" />
        <Shape d="M207 86L211 90L215 86" stroke={tie} sw={0.7} />
        <Shape d="M211 88.3L207.4 87V89.4ZM211 88.3L214.6 87V89.4Z" fill={tie} />
        <Line d="M208 99H206M214 99H216M208 102H205.6M214 102H216.4" stroke={bone} sw={0.8} />
        <Line d="M222 90L224 104L232 102" stroke={coat} sw={4.4} />
        <Line d="M231 102L234 100.8" stroke={bone} sw={1.6} />
        <Oval x={231} y={100} rx={9} ry={1.6} fill="#d4d4d8" stroke="#71717a" sw={0.5} />
        <Box x={228} y={96} w={5} h={3} fill="#fafafa" stroke={GREY} sw={0.4} />
        <Shape d="M233 97C235.2 96.6 235.2 98.8 233 98.5" stroke={GREY} sw={0.5} />
        <SteamWisp x={230.4} y={95} h={6} color="#e5e7eb" />
        <Line d="M200 90Q195.4 99 198 108" stroke={coat} sw={4.4} />
        <Shape d="M196 106L200 107V113L196 112Z" fill={LINEN} />
        <Dot x={198} y={109} r={1.8} fill={bone} {...EDGE} />
        <Box x={208.6} y={80} w={4.8} h={5} fill={bone} {...EDGE} />
        <Skull bone={bone} />
      </Turning>
    </g>
  )
}
