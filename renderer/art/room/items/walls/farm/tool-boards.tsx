/*
 * Draws two wall boards that carry the tool icons used elsewhere in the renderer. One shows five
 * tools at the same tier over a single board with drawn seams; the other hangs one large pickaxe
 * on three separate planks. In both, the board goes down first, then the icons, then the fittings
 * or lettering that must lie over them.
 */
import { At, Box, Dot, each, seriesPath, Shape, times } from '../../../../kit/index.ts'
import { ToolIcon } from '../../../../tools/tool-icon.tsx'
import { FarmPlank } from '../../../blocks/farm.tsx'
import { Lettering } from '../../../blocks/lettering.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * The watering can stands last so that it paints over the four tools around it. The const
 * assertion keeps the tool names as literal types instead of widening them to string.
 */
const IRIDIUM_TOOLS = [
  { tool: 'picareta', x: 30, y: 11 },
  { tool: 'machado', x: 60, y: 11 },
  { tool: 'enxada', x: 30, y: 35 },
  { tool: 'foice', x: 60, y: 35 },
  { tool: 'regador', x: 46, y: 24 },
] as const

/**
 * The seams fall at y 20, 30, 40, 50 and 60 and are joined into one path. The caption is fixed
 * text, so its count does not follow IRIDIUM_TOOLS.
 */
export function FerramentasIridioArt({ c: [border, iridium, letters] }: RoomArtProps) {
  return (
    <g>
      <Box x={30} y={12} w={62} h={58} r={1.5} fill="#000" o={0.22} />
      <Box x={28} y={10} w={62} h={58} r={1.5} fill="#8a6238" stroke={border} sw={1.6} />
      <Shape d={seriesPath(5, (seam) => `M28 ${20 + 10 * seam}h62`)} stroke={border} sw={0.45} o={0.65} />
      {each(IRIDIUM_TOOLS, ({ tool, x, y }) => (
        <At x={x} y={y}>
          <ToolIcon tool={tool} tier={4} size={26} />
        </At>
      ))}
      <Box x={38} y={61} w={42} h={6} r={0.8} fill="#27272a" stroke={iridium} sw={0.5} />
      <Lettering x={59} y={65.6} size={4} weight={800} fill={letters}>
        IRÍDIO · 5 DE 5
      </Lettering>
    </g>
  )
}

/**
 * Takes no props, so its colours are fixed. Planks start at y 14, 28 and 42, and the nail rows at
 * 20, 34 and 48 sit 6 below each top edge. The two pegs come after the pickaxe so that they appear
 * in front of it.
 */
export function PicaretaPenduradaArt() {
  return (
    <g>
      <Box x={30} y={17} w={60} h={46} r={2} fill="#000" o={0.18} />
      {times(3, (board) => (
        <FarmPlank
          x={28}
          y={14 + 14 * board}
          w={60}
          h={14}
          fill={board === 1 ? '#8a6238' : '#9a6f42'}
          line="#5c3a1c"
          seed={4 + board}
        />
      ))}
      {each([20, 34, 48], (y) => each([31, 85], (x) => <Dot x={x} y={y} r={0.8} fill="#3f3f46" />))}
      <At x={29} y={9}>
        <ToolIcon tool="picareta" tier={2} size={58} />
      </At>
      {each(
        [
          [47, 33],
          [68, 46],
        ],
        ([x, y]) => (
          <Dot x={x} y={y} r={1.5} fill="#27272a" stroke="#a8a29e" sw={0.4} />
        ),
      )}
      <At x={73} y={54.6} turn={-5} o={0.8}>
        <Lettering size={7} weight={700} fill="#f5f5f4">
          4º
        </Lettering>
      </At>
    </g>
  )
}
