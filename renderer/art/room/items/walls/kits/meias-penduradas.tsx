/*
 * Draws three Christmas stockings hanging from a shelf trimmed with leaves and berries. The
 * stockings array holds what differs between them, and one loop gives them their cord, cuff,
 * clipping and sway. The shelf and its greenery are painted first, so the cords and pegs lie in
 * front.
 */
import { At, Box, Clip, Dot, each, heartPath, Line, Shape, SIDES, times } from '../../../../kit/index.ts'
import { inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { Leaf } from '../../../blocks/garden.tsx'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Used both as the visible wool and as the clip for what is knitted on it, so pattern and patches
 * end exactly at the outline.
 */
const STOCKING = 'M-5.4 4H5.4V22Q6 28 0 30L-6 33C-12 34.6-14 28-9 25.6L-5.4 22Z'

export function MeiasPenduradasArt({ c: [red, green, white], uid }: RoomArtProps) {
  // Patterns and gifts are drawn in the stocking's own coordinates, with the opening near y 4. A
  // gift reaches down to about y 2 so that the cuff, painted later from y 0 to 6.4, hides its end.
  // In the third pattern each zigzag is four pieces of width 3, running from x -6 to 6.
  const stockings = [
    {
      wool: red,
      patch: green,
      pattern: <Shape d="M-7 11H7M-7 16H7M-7 21H7" stroke={white} sw={2} />,
      gift: (
        <>
          <Line d="M-1 2V-4c0-4-4.6-4-4.6-.6" stroke={white} sw={1.7} />
          <Shape d="M-1 2V-4c0-4-4.6-4-4.6-.6" stroke={red} sw={1.7} strokeDasharray="1.2" />
        </>
      ),
    },
    {
      wool: green,
      patch: red,
      pattern: (
        <At y={15}>
          {times(3, (arm) => (
            <Line
              d="M-4 0H4M-3.4-1.2L-2.2 0L-3.4 1.2M3.4-1.2L2.2 0L3.4 1.2"
              turn={60 * arm + 30}
              stroke={white}
              sw={0.6}
            />
          ))}
        </At>
      ),
      gift: (
        <At x={-1.4} y={-1} turn={-12}>
          <Box x={-3.4} y={-3.4} w={6.8} h={6} r={0.5} {...inked('#facc15', 0.35)} />
          <Line d="M0 2V-3.4c-4-4-4 1 0 0c4 1 4-4 0 0" stroke={red} sw={0.9} />
        </At>
      ),
    },
    {
      wool: white,
      patch: red,
      pattern: (
        <>
          <Line
            d={`M-6 10${'l1.5 1.5l1.5-1.5'.repeat(4)}M-6 20${'l1.5 1.5l1.5-1.5'.repeat(4)}`}
            stroke={green}
            sw={0.8}
          />
          <Shape d={heartPath(0, 15.6, 3)} fill={red} />
        </>
      ),
      gift: <Rod d="M-1 2L-3-4m-1 0h0m2-.7h0" color="#fde8c8" sw={2} />,
    },
  ]
  // The leaves go outward in pairs, from 1 to 21 on either side of the middle. Odd ones lie
  // flatter and are lighter, so that neighbours stay distinct.
  return (
    <At {...SLOT_ANCHOR.parede}>
      <Lighting uid={uid} colors={['#8a5a36', red, green, white]} />
      <Box x={-29} y={-22} w={60} h={7} r={1.4} fill="#000" o={0.18} />
      <Box x={-30} y={-23.6} w={60} h={7} r={1.4} {...lit(uid, '#8a5a36')} />
      {times(6, (sprig) =>
        each(SIDES, (side) => (
          <Leaf
            x={side * (1 + 4 * sprig)}
            y={-24}
            length={7.4}
            turn={-90 + side * (sprig % 2 ? 92 : 62)}
            color={lighter(green, 0.12 * (sprig % 2))}
          />
        )),
      )}
      <Line d="M-1.3-24.4h0M1.3-24.4h0M0-26.4h0M-15-25h0M15-25h0" stroke={red} sw={2.5} />
      {each(stockings, ({ wool, patch, pattern, gift }, at) => {
        // Gives x -15, 4 and 23. The middle stocking has a drop of 14 against 10, so it hangs 4
        // lower than the others.
        const [x, drop] = [19 * at - 15, at === 1 ? 14 : 10]
        // The sway turns about (x + 2, -19), where the cord starts, so the stocking swings from
        // its peg. Durations of 4, 4.5 and 5 with different starts keep the three from moving in
        // unison. The clip id includes the index because they share one uid. White wool gets a red
        // cuff, since a white one would blend in.
        return (
          <SwayGroup x={x + 2} y={-19} deg={2.5} dur={4 + 0.5 * at} begin={-at}>
            <Line d={`M${x + 2} -19l1.4 ${drop}`} stroke="#d4a24c" sw={0.7} />
            <Dot x={x + 2} y={-19.4} r={1.2} {...inked('#facc15', 0.3)} />
            <At x={x} y={drop - 19}>
              {gift}
              <Shape d={STOCKING} {...lit(uid, wool)} />
              <Clip id={`${uid}-stocking-${at}`} shape={STOCKING}>
                {pattern}
                <Dot x={5} y={27.6} r={4.4} fill={patch} />
                <Dot x={-11} y={31} r={4.6} fill={patch} />
              </Clip>
              <Box x={-6.8} w={13.6} h={6.4} r={2.6} {...lit(uid, wool === white ? red : white)} />
            </At>
          </SwayGroup>
        )
      })}
    </At>
  )
}
