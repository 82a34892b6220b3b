/*
 * Draws three corn cobs hanging from a bent rod, with two green leaves at its ends. Each cob sways
 * about a point at y = 16, near its tie, while its parts are drawn about the cob's own top at y =
 * 22.
 */
import { At, BothSides, each, Line, Oval, Shape, times } from '../../../../kit/index.ts'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Fixed for every variant: the ties and the husk outlines share it.
 */
const HUSK_EDGE = '#a58a4d'
const ROD = '#7c4a24'

/**
 * Painted in this order, so the upright middle cob comes last and lies over its neighbours. The
 * different begin values keep the three from swaying in step.
 */
const COBS = [
  { x: 103, turn: -5, begin: -1 },
  { x: 137, turn: 5, begin: -2 },
  { x: 120, turn: 0, begin: 0 },
]

export function RestiaMilhoArt({ c: [kernel, cob, husk] }: RoomArtProps) {
  return (
    <g>
      <Shape d="M120 0V8" stroke={ROD} sw={1.4} />
      <Line d="M90 12Q120 3 150 12" stroke={ROD} sw={2.6} />
      <Shape d="M96 9.6v5M120 7.6v5M144 9.6v5M90 12v5M150 12v5" stroke={HUSK_EDGE} />
      {each([90, 150], (x) => (
        <Shape d={`M${x} 17q-8 6 0 16q8-10 0-16Z`} fill="#6b8e23" stroke="#3f6212" sw={0.4} />
      ))}
      {each(COBS, ({ x, turn, begin }) => (
        <SwayGroup x={x} y={16} deg={3} dur={3.6} begin={begin}>
          <At x={x} y={22} turn={turn}>
            <BothSides>
              <Shape d="M0-1H3.4Q8-8 5-16Q3.6-9 0-5Z" fill={husk} stroke={HUSK_EDGE} sw={0.4} />
            </BothSides>
            <Shape d="M0-3Q-3.4-10 0-18Q3.4-10 0-3Z" fill="#d6c284" stroke={HUSK_EDGE} sw={0.3} />
            <Shape
              d="M-4.6-.6Q0-2.4 4.6-.6Q6.2 11 0 20Q-6.2 11-4.6-.6Z"
              fill={cob}
              stroke="#a16207"
              sw={0.5}
            />
            {times(7, (row) => {
              // Narrows both the spacing and the kernels towards the tip: 1 in row 0, 5/11 or
              // about 0.45 in row 6, where the outer kernels sit about 1.4 from the middle.
              // Dividing by 11 keeps it above zero for all seven rows.
              const taper = 1 - row / 11
              // Pale kernels fall where row + column divides by 3, which makes slanting lines:
              // columns 0 and 3 in row 0, column 2 in row 1.
              return each([-3, -1, 1, 3], (across, column) => (
                <Oval
                  x={across * taper}
                  y={1.2 + 2.4 * row}
                  rx={0.92 * taper}
                  ry={1.1}
                  fill={(row + column) % 3 ? kernel : '#fde68a'}
                />
              ))
            })}
          </At>
        </SwayGroup>
      ))}
    </g>
  )
}
