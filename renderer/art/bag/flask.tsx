/*
 * Draws a flask as a fragment, for a parent that supplies the `<svg>` and a prefix for ids.
 * `SMALL` and `BIG` feed the same drawing: liquid, wave and children are clipped to the glass,
 * while outline, glint and cork go on top.
 */
import type { ReactNode } from 'react'
import { shadeColor } from '#shared/art/colors.ts'
import { Box, Clip, GroundShadow, Line, Linear, path, Shape, url } from '../kit/index.ts'

/**
 * `surface` is the y where the liquid starts and `half` is half its width around x 32. Here its
 * box spans x 16 to 48 and runs down to 64; the clip gives it the round bottom.
 */
const SMALL = {
  glass: 'M26 13H38V25Q48 29 48 42Q48 56 32 56T16 42Q16 29 26 25Z',
  surface: 34,
  half: 16,
  shadow: 17,
  cork: 14,
  glint: 'M21 41Q21 34 26 31M21.5 45.5L22 47',
}
const BIG = {
  glass: 'M25 13H39V23Q54 28 54 42Q54 59 32 59T10 42Q10 28 25 23Z',
  surface: 33,
  half: 22,
  shadow: 21,
  cork: 16,
  glint: 'M16 42Q16 33 23 29M16.5 46.5L17.5 49',
}

interface BattleItemArtProps {
  /** Goes before the gradients' ids. */
  g: string
  color: string
  big?: boolean
  /** In the liquid. */
  children?: ReactNode
}

/** A corked flask in a box of 64 by 64. */
export function BattleItemArt({ g, color, big, children }: BattleItemArtProps) {
  const { glass, surface, half, shadow, cork, glint } = big ? BIG : SMALL
  // The wave is four arcs, each twice this wide: with `half` 16 that is 4 * 8 = 32, just the
  // liquid's width.
  const wave = half / 4
  return (
    <>
      <Linear id={`${g}-liquid`} stops={[shadeColor(color, 0.35), shadeColor(color, -0.25)]} />
      <GroundShadow cx={32} cy={59} rx={shadow} o={0.25} />
      <Shape d={glass} fill="#dbeafe" o={0.28} />
      <Clip id={`${g}-glass`} shape={glass}>
        <Box x={32 - half} y={surface} w={2 * half} h={64 - surface} fill={url(`${g}-liquid`)} />
        <Line
          d={path`M${32 - half} ${surface}q${wave} -3 ${2 * wave} 0t${2 * wave} 0t${2 * wave} 0t${2 * wave} 0`}
          stroke="#fff"
          sw={1.8}
          o={0.55}
        />
        {children}
      </Clip>
      <Shape d={glass} stroke="#bfdbfe" sw={1.6} />
      <Line d={glint} stroke="#fff" sw={2.4} o={0.7} />
      <Box x={32 - cork / 2} y={8} w={cork} h={7} r={2} fill="#a16207" stroke="#713f12" sw={1} />
      <Line
        d={path`M${32 - cork / 4} 10v3M32 10.5v3M${32 + cork / 4} 10v2.5`}
        stroke="#713f12"
        sw={0.9}
        o={0.7}
      />
    </>
  )
}
