/*
 * Draws a plank crate heaped with radishes and a lettered label. Paint order does the packing: the
 * radishes come first, then the planks, corner posts and label cover their lower ends.
 */
import { At, Box, Dot, each, GroundShadow, Line, Shape, times } from '../../../../kit/index.ts'
import { FarmPlank } from '../../../blocks/farm.tsx'
import { Lettering } from '../../../blocks/lettering.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Rows hold x, y and turn in degrees; a negative turn tips the leaves to the left. The last two
 * rows sit lowest and paint over their neighbours.
 */
const RADISHES = [
  [100, 116, -18],
  [109, 113, -6],
  [118, 115, 4],
  [127, 112, 12],
  [136, 116, 22],
  [113, 118, -10],
  [131, 119, 8],
]
/**
 * The three leaves meet at 0,-5, just inside the body's top at -6, so the body painted afterwards
 * hides the join.
 */
const LEAVES = 'M0-5Q-6.6-6-7-12Q-1-11 0-5ZM0-5Q6.6-6 7-12Q1-11 0-5ZM0-5Q-3.8-10.6 0-15Q3.8-10.6 0-5Z'

export function CaixoteRabaneteArt({ c: [wood, radish, leaves] }: RoomArtProps) {
  // Boards start at 121, 128 and 135; being 6 high, they leave gaps of 1.
  return (
    <g>
      <GroundShadow cx={120} cy={143} rx={27} />
      {each(RADISHES, ([x, y, turn]) => (
        <At x={x} y={y} turn={turn}>
          <Shape d={LEAVES} fill={leaves} stroke="#3f6212" sw={0.4} />
          <Shape d="M0-6C8-6 8 3 0 8C-8 3-8-6 0-6Z" fill={radish} />
          <Line d="M-3-3Q-4.4-1-3 1" stroke="#fff" sw={0.8} o={0.5} />
          <Line d="M0 8V11" stroke="#f8fafc" sw={0.6} />
        </At>
      ))}
      {times(3, (board) => (
        <FarmPlank
          x={94}
          y={121 + 7 * board}
          w={52}
          h={6}
          fill={board === 1 ? '#a87c49' : wood}
          line="#6d4826"
          seed={board}
        />
      ))}
      {each([94, 142], (x) => (
        <>
          <Box x={x} y={120} w={4} h={22} fill="#8a6238" stroke="#5e4023" sw={0.5} />
          {each([123, 131, 138], (y) => (
            <Dot x={x + 2} y={y} r={0.5} fill="#44403c" />
          ))}
        </>
      ))}
      <At x={120} y={131.5} turn={-2}>
        <Box x={-13} y={-4} w={26} h={8} r={1} fill="#f5e6c8" stroke="#7d5a35" sw={0.5} />
        <Lettering y={1.8} size={5} weight={800} fill="#7f1d1d">
          ROÇA
        </Lettering>
      </At>
    </g>
  )
}
