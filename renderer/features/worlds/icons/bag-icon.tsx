import { Box, Line, Shape } from '#art/kit/index.ts'
import { Drawing } from './drawing.tsx'

/** The backpack that the farmer carries. */
export const BagIcon = ({ size = 30 }: { size?: number }) => (
  <Drawing box={32} size={size}>
    <Line d="M11.6 7.4C11.6 2.2 20.4 2.2 20.4 7.4" stroke="#6b2f14" sw={2.2} />
    <Box x={2.8} y={15.4} w={6} h={11} r={2.6} fill="#b4582a" stroke="#5a260e" sw={1.2} />
    <Box x={23.2} y={15.4} w={6} h={11} r={2.6} fill="#b4582a" stroke="#5a260e" sw={1.2} />
    <Shape
      d="M5.8 14.4C5.8 8.6 10 5.8 16 5.8C22 5.8 26.2 8.6 26.2 14.4V26.4Q26.2 29.6 23 29.6H9Q5.8 29.6 5.8 26.4Z"
      fill="#dc7a38"
      stroke="#5a260e"
      sw={1.4}
    />
    <Line d="M9 13.4C9.2 10.4 11 8.8 13.6 8.2" stroke="#ffc38f" sw={1.6} />
    <Box x={9.6} y={18.8} w={12.8} h={8} r={2.4} fill="#f0a05c" stroke="#5a260e" sw={1.2} />
    <Shape d="M6 14.6H26V17.4Q16 21.6 6 17.4Z" fill="#b4582a" stroke="#5a260e" sw={1.2} />
    <Box x={14} y={16.2} w={4} h={5} r={1.2} fill="#ffd23f" stroke="#7a5200" sw={1} />
  </Drawing>
)
