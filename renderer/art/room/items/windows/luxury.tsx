/*
 * Draws a penthouse window at dusk: a skyline with flickering lights between velvet curtains on a
 * gold rail. The gradients are defined first, and later shapes refer to them by ids built from
 * uid. Sky, moon and stars go down before the towers, and the curtains come last but for the rail,
 * hiding the sides of the view. Nothing is clipped here, so the paint order and the coordinates
 * alone keep the scene tidy.
 */
import {
  At,
  BothSides,
  Box,
  Dot,
  each,
  Fade,
  Line,
  Linear,
  Shape,
  sinHash,
  times,
  TwinkleDot,
  url,
} from '../../../kit/index.ts'
import { MetalSheenGradient } from '../../blocks/luxury.tsx'
import type { RoomArtProps } from '../../drawer.ts'

/**
 * The crossing bars at x = 179 and y = 40, and the curtains' mirror axis at 179, are this pane's
 * middle written out as numbers; they have to move with it.
 */
const PANE = { x: 146, y: 12, w: 66, h: 56 }

/**
 * The towers stand side by side from 146. The last ends at 214, 2 past the pane, and the right
 * curtain covers the overhang.
 */
const TOWERS = [
  { x: 146, h: 26, w: 10 },
  { x: 156, h: 38, w: 9 },
  { x: 165, h: 22, w: 11 },
  { x: 176, h: 44, w: 10 },
  { x: 186, h: 30, w: 9 },
  { x: 195, h: 36, w: 10 },
  { x: 205, h: 24, w: 9 },
]

/**
 * Towers are placed by their top, 68 - h, so they all stand on the pane's lower edge. A tower of
 * height 26 gets 5 rows, the last ending at 2 + 20 + 2.4 = 24.4, above the base.
 */
function Skyline({ stone, light }: { stone: string; light: string }) {
  return each(TOWERS, ({ x, h, w }, tower) => (
    <At x={x} y={68 - h}>
      <Box w={w} h={h} fill={stone} stroke="#000" sw={0.2} />
      {times(Math.floor(h / 5), (row) =>
        times(2, (column) => {
          // Distinct within a tower, since column is 0 or 1 and rows are 3 apart: tower 1, row 2,
          // column 1 gives 18.
          const seed = 11 * tower + 3 * row + column
          // Being lit and flickering are decided by separate hashes, so a window that is dark at
          // rest may also flicker.
          return (
            <Box
              x={1.6 + column * (w / 2 - 0.4)}
              y={2 + 5 * row}
              w={2}
              h={2.4}
              fill={light}
              o={sinHash(seed) > 0.4 ? 0.95 : 0.1}
            >
              {sinHash(seed + 5) > 0.72 && <Fade v={[0.95, 0.1, 0.1, 0.95]} d={3 + 5 * sinHash(seed)} />}
            </Box>
          )
        }),
      )}
    </At>
  ))
}

export function JanelaCoberturaArt({ c: [velvet, stone, light], uid }: RoomArtProps) {
  // Resolves only while MetalSheenGradient below keeps the id ending in au.
  const gold = url(`${uid}au`)
  return (
    <g>
      <Linear
        id={`${uid}sky`}
        stops={[
          [0, '#020617'],
          [0.65, '#312e81'],
          [1, '#c2410c'],
        ]}
      />
      <Linear
        id={`${uid}cur`}
        dir="right"
        stops={[
          [0, velvet],
          [0.5, '#fff', 0.25],
          [1, velvet],
        ]}
      />
      <MetalSheenGradient id={`${uid}au`} c="#ca8a04" />
      <Box {...PANE} fill={url(`${uid}sky`)} stroke="#713f12" sw={1.4} />
      <Dot x={198} y={22} r={4.4} fill="#fef3c7" />
      <Dot x={200} y={21} r={3.8} fill="#0b1033" />
      {times(6, (star) => (
        <TwinkleDot
          x={150 + 40 * sinHash(star)}
          y={15 + 14 * sinHash(star + 7)}
          r={1.2}
          begin={3 * sinHash(star + 3)}
          dur={2 + sinHash(star)}
        />
      ))}
      <Skyline stone={stone} light={light} />
      <Shape d="M146 40H212M179 12V68" stroke="#713f12" sw={0.9} o={0.9} />
      <BothSides x={179}>
        {/* The sheen is see-through in its middle: the plain cloth under it keeps the velvet heavy. */}
        {each([velvet, url(`${uid}cur`)], (fill) => (
          <Shape d="M216 9H200Q200 30 202.6 44Q210 54 212 72H216Z" fill={fill} />
        ))}
        <Shape d="M212 10Q210 40 213 70M207 10Q205 38 210 62" stroke="#00000044" sw={0.6} />
        <Line d="M212 44Q207 47 202 44" stroke={gold} sw={1.6} />
      </BothSides>
      <Box x={140} y={7} w={78} h={2.6} r={1.2} fill={gold} />
      {each([140, 218], (x) => (
        <Dot x={x} y={8.3} r={2.2} fill={gold} />
      ))}
    </g>
  )
}
