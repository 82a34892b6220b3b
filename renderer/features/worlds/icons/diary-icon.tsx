import { Box, Line, Shape } from '#art/kit/index.ts'
import { Drawing } from './drawing.tsx'

/** The farm's diary. */
export const DiaryIcon = ({ size = 30 }: { size?: number }) => (
  <Drawing box={32} size={size}>
    <Shape d="M18 2H22.6V9.4L20.3 7.6L18 9.4Z" fill="#e2452f" stroke="#8f1d10" sw={0.9} />
    <Box x={6} y={5.4} w={21.4} h={24.2} r={2.2} fill="#fff3d2" stroke="#8a7345" sw={1.1} />
    <Line d="M26 8V27.6M24.6 8V27.6" stroke="#cdb98a" sw={0.7} />
    <Box x={4.6} y={4} w={19.4} h={25.6} r={2.4} fill="#2f8f45" stroke="#14491f" sw={1.3} />
    <Shape d="M7 4.4H9V29.2H7Q5 29.2 5 27V6.6Q5 4.4 7 4.4Z" fill="#1f6a31" />
    <Shape d="M18 4.6H22.6V12L20.3 10.2L18 12Z" fill="#e2452f" stroke="#8f1d10" sw={0.9} />
    <Shape
      d="M15.4 11.4C17.8 13 18.4 17 17.2 20.4Q16.4 22 15.4 22.6Q14.4 22 13.6 20.4C12.4 17 13 13 15.4 11.4Z"
      fill="#ffd23f"
      stroke="#a8780c"
      sw={0.9}
    />
    <Line d="M15.4 13V21M13.4 15.6H17.4M13.2 18.2H17.6" stroke="#a8780c" sw={0.6} />
    <Shape
      d="M15.4 26C12.4 25.6 10.8 22.8 11.4 19.2C13.6 20.6 15.2 23 15.4 26ZM15.4 26C18.4 25.6 20 22.8 19.4 19.2C17.2 20.6 15.6 23 15.4 26Z"
      fill="#a6e07a"
      stroke="#14491f"
      sw={0.8}
    />
  </Drawing>
)
