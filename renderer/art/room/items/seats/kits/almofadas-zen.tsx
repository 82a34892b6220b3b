/*
 * Draws a stack of three floor cushions beside a single one, with a small round pillow on top and
 * a sprig at the side.
 */
import { Box, Dot, each, GroundShadow, Line, Oval, Shape } from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Centre x, y and width. The pile is listed from the bottom up because later boxes cover earlier
 * ones: they are 10 tall but 8 apart, so neighbours overlap by 2.
 */
const CUSHIONS = [
  [32, 146, 38],
  [32, 138, 36],
  [32, 130, 34],
  [70, 146, 36],
]

export function AlmofadasZenArt({ c: [cloth, seam, accent] }: RoomArtProps) {
  return (
    <g>
      <GroundShadow cx={50} cy={145} rx={40} />
      {each(CUSHIONS, ([x, y, w]) => (
        <>
          <Box x={x - w / 2 - 2} y={y - 6} w={w + 4} h={10} r={4} fill={cloth} />
          <Shape d={`M${x - w / 2 + 1} ${y - 1}h${w - 2}`} stroke={seam} sw={0.7} o={0.8} />
          <Oval x={x} y={y - 4} rx={0.36 * w} ry={1.2} fill="#fff" o={0.14} />
          <Dot x={x} y={y - 3} r={1.1} fill={accent} />
        </>
      ))}
      <Oval x={32} y={122} rx={11} ry={5} fill={accent} />
      <Oval x={32} y={120.6} rx={9} ry={2.4} fill="#fff" o={0.12} />
      <Shape d="M21 122Q32 127 43 122" stroke="#000" sw={0.5} o={0.25} />
      <Line d="M84 140Q87.4 129 86 118Q83 121 84 126M86 124Q90 125 91 130" stroke="#4d7c0f" sw={1} />
    </g>
  )
}
