/*
 * Draws an iron hoop chandelier with five flickering candles and a spider that climbs up and down
 * a thread. The spider and its thread are separate animations, kept together by sharing DROPS and
 * CLIMB.
 */
import {
  AnimAttr,
  At,
  BothSides,
  Box,
  Dot,
  Fade,
  glowStops,
  Oval,
  path,
  Radial,
  Shape,
  sinHash,
  Sliding,
  times,
  url,
} from '../../../../kit/index.ts'
import { FlameFlicker } from '../../../blocks/fire.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

const BLACK = '#18181b'
/** How far the spider has let itself down. Its thread follows it. */
const DROPS = [0, 10, 4, 12, 0]
/**
 * Five key times for the five DROPS, and the two counts must match. Over 7 seconds the spider is
 * 10 down at 2.1 s, back up to 4 at 3.5 s, lowest at 5.25 s and home at the end, so the loop
 * closes without a jump.
 */
const CLIMB = { k: [0, 0.3, 0.5, 0.75, 1], d: 7, ease: '0.4 0 0.6 1' }

/**
 * Ends at y = 35 + drop, just inside the spider's head, whose centre is at 36 + drop with a radius
 * of 1.2.
 */
const threadPath = (drop: number) => `M134 33v${2 + drop}`

/**
 * The edge widens each stroke, so a pale copy drawn first shows as a rim around the iron one: 0.7
 * more width leaves 0.35 on either side.
 */
function Frame({ color, edge = 0 }: { color: string; edge?: number }) {
  return (
    <g stroke={color} fill="none">
      <Shape d="M120 0V14" sw={1.2 + edge} strokeDasharray="2 1" />
      <Shape d="M96 32L120 14L144 32M120 14V32" sw={0.8 + edge} />
      <Oval x={120} y={33} rx={27} ry={5} sw={2.4 + edge} />
      <Shape d="M93 33Q120 45 147 33" sw={1.2 + edge} />
      <Shape d="M100 37q2 5-2 6M120 38q2 5-2 6M140 37q2 5-2 6" sw={1 + edge} />
    </g>
  )
}

export function LustreVelasArt({ c: [iron, wax, eyes], uid }: RoomArtProps) {
  return (
    <g>
      <Radial id={`${uid}cl`} stops={glowStops(wax, 0.45)} />
      <Oval x={120} y={26} rx={40} ry={18} fill={url(`${uid}cl`)}>
        <Fade v={[0.7, 1, 0.8, 1, 0.7]} d={1.9} />
      </Oval>
      {/* Without the pale edge, its own kit's dark wall swallows the iron, and the candles float. */}
      <Frame color="#78716c" edge={0.7} />
      <Frame color={iron} />
      {times(5, (candle) => {
        // Uneven heights, from 7 up to 11 at most, that stay the same on every render because they
        // depend only on the candle's index.
        const height = 7 + 4 * sinHash(candle + 9)
        // The origin is the candle's foot, so box, wax drip and flame all hang on -height, and the
        // flame stays on the wick at any height.
        return (
          <At x={96 + 12 * candle} y={candle === 2 ? 30 : 31}>
            <Box x={-1.8} y={-height} w={3.6} h={height} r={0.6} fill={wax} />
            <Shape
              d={path`M-1.8 ${1 - height}q-.6 ${2 + (candle % 2)} 0 ${3 + (candle % 3)}`}
              stroke="#fffbeb"
            />
            <Box x={-2.6} y={-0.6} w={5.2} h={1.6} r={0.6} fill={iron} />
            <FlameFlicker x={0} y={-height} s={0.5} begin={0.23 * candle} />
          </At>
        )
      })}
      <Sliding v={DROPS.map((drop) => [0, drop])} {...CLIMB}>
        <Dot x={134} y={38} r={1.8} fill={BLACK} />
        <Dot x={134} y={36} r={1.2} fill={BLACK} />
        <BothSides x={134}>
          <Shape d="M135.6 37.4L137.6 36M135.6 38.4L137.8 38.8M135.4 39.2L137 40.8" stroke={BLACK} sw={0.5} />
          <Dot x={134.5} y={35.8} r={0.3} fill={eyes} />
        </BothSides>
      </Sliding>
      <Shape d={threadPath(0)} stroke="#e5e7eb" sw={0.3}>
        <AnimAttr a="d" v={DROPS.map(threadPath)} {...CLIMB} />
      </Shape>
    </g>
  )
}
