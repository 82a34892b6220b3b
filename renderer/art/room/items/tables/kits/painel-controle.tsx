/*
 * Draws a control desk with three screens and animated instruments. The side monitors come from
 * one loop over SIDES that branches on the sign, the radar sits in its own group centred on the
 * origin, and the desk is painted last so that it covers the monitors' lower edges. Motion is
 * declared as child elements of the shapes, with no state or timers here.
 */
import {
  AnimAttr,
  At,
  Box,
  cyclePick,
  Dot,
  each,
  Fade,
  GroundShadow,
  Line,
  Oval,
  Scaling,
  Shape,
  SIDES,
  times,
  Turning,
} from '../../../../kit/index.ts'
import { darker, inked, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Taken in turn by every third key of the keyboard. Keys 0, 3, 6, 9 and 12 ask for picks 0 to 4,
 * which is more than the three entries, so the choice goes through cyclePick and not a plain
 * index.
 */
const BUTTONS = ['#ef4444', '#facc15', '#4ade80']

/**
 * Screen fills the dark areas and signal draws what glows on them; both are used flat, so hull
 * alone is listed in Lighting.
 */
export function PainelControleArt({ c: [hull, screen, signal], uid }: RoomArtProps) {
  // One lit fill shared by the monitors, the radar housing and the desk.
  const casing = lit(uid, hull)
  // The heartbeat's dashes add up to its pathLength of 10, and the offset moves by 10, so the last
  // frame matches the first. Bars shrink towards y 3.4, their own foot (-4 + 7.4). The radar turns
  // once in 4 seconds and passes the blip, 45 degrees on, after 0.5; a begin of -3.5 restarts the
  // blip's fade at that moment, so both durations must stay equal. Key 9 lands in column 2 of the
  // lower row, at x -5, and blinks every 2.1 seconds.
  return (
    <At {...SLOT_ANCHOR.mesa}>
      <Lighting uid={uid} colors={[hull]} />
      <GroundShadow cx={0} cy={1} rx={29} />
      <Shape d="M-20-9H20L16-1L22 1.6H-22L-16-1Z" {...inked(darker(hull, 0.25))} />
      <Line d="M-11-4.6H11M-9-2.4H9" stroke={screen} sw={0.8} />
      <Line d="M-17 .4H17" stroke={signal} sw={0.8} />
      {/* A heartbeat, the radar and the gauges */}
      {each(SIDES, (side) => (
        <At x={21.4 * side} y={-24.6} turn={6 * side}>
          <Box x={-9.4} y={-7} w={18.8} h={15} r={2} {...casing} />
          <Box x={-7.6} y={-5.2} w={15.2} h={9.6} r={1} fill={screen} />
          {side < 0 ? (
            <Line
              d="M-6.4 0h3l1.2-3.4l2 6.4l1.4-4.4l1 1.4h4"
              pathLength={10}
              stroke={signal}
              sw={0.7}
              strokeDasharray="8 2"
            >
              <AnimAttr a="stroke-dashoffset" v={[10, 0]} d={1.8} />
            </Line>
          ) : (
            times(4, (bar) => (
              <Scaling about={[0, 3.4]} v="1 1;1 .3;1 1" d={1.6 + 0.4 * bar} b={bar}>
                <Box x={-5.8 + 3.1 * bar} y={-4} w={2.2} h={7.4} fill={bar === 3 ? '#facc15' : signal} />
              </Scaling>
            ))
          )}
        </At>
      ))}
      <Box x={-12.4} y={-37.4} w={24.8} h={22} r={3.4} {...casing} />
      <Box x={-10.4} y={-35.4} w={20.8} h={17} r={2} fill={screen} />
      <At y={-27}>
        {each([2.5, 5, 7.4], (r) => (
          <Dot r={r} stroke={signal} sw={0.35} o={0.7} />
        ))}
        <Shape d="M-7.4 0H7.4M0-7.4V7.4" stroke={signal} sw={0.25} />
        <Turning v={[0, 360]} d={4}>
          <Shape d="M0 0V-7.4A7.4 7.4 0 0 0-6.4-3.7Z" fill={signal} o={0.4} />
          <Line d="M0 0V-7.4" stroke={signal} sw={0.7} />
        </Turning>
        <Dot x={3.4} y={-3.4} r={0.9} fill="#f87171">
          <Fade v={[1, 0.1]} d={4} begin={-3.5} />
        </Dot>
      </At>
      <Shape d="M-29-17.6H29L34-10H-34Z" {...casing} />
      <Box x={-34} y={-10} w={68} h={3.4} r={1.2} {...inked(darker(hull, 0.12))} />
      <Line d="M-30-8.3H30" stroke={signal} sw={0.8} strokeDasharray="6 3" />
      <Shape d="M-14-16.4H14L15.4-11.2H-15.4Z" fill={screen} />
      {times(14, (key) => (
        <Box
          x={-12.4 + 3.7 * (key % 7)}
          y={key < 7 ? -15.7 : -13.4}
          w={2.6}
          h={1.5}
          r={0.4}
          fill={key % 3 ? signal : cyclePick(BUTTONS, key / 3)}
        >
          {key % 3 === 0 && <Fade v={[1, 0.3]} d={1.2 + key / 10} discrete />}
        </Box>
      ))}
      <Oval x={-23} y={-13} rx={3.6} ry={1.5} fill={screen} />
      <Rod d="M-23-13l-1.4-5" color="#94a3b8" sw={0.8} />
      <Dot x={-24.6} y={-18.4} r={1.7} {...inked('#ef4444', 0.3)} />
      <Oval x={23} y={-13} rx={4.6} ry={2} {...inked('#facc15', 0.3)} />
      <Shape d="M20-13.2a3 3 0 0 1 6 0q-3 1.4-6 0Z" {...inked('#ef4444', 0.3)} />
    </At>
  )
}
