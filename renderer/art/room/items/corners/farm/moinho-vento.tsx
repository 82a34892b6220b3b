/*
 * Draws a windmill with a tapering plaster tower, a small balcony, a turning four-armed sail and
 * two sacks at its foot. The mortar lines are worked out once at module load from the tower's
 * slope, and the component then layers tower, balcony, door, roof, sails and sacks in painting
 * order. The sails come after the roof because they sweep in front of it.
 */
import { At, Box, Dot, each, GroundShadow, Line, path, Shape, times, Turning } from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/** Half the tower's width at a height. */
const halfWidth = (y: number) => 10 + (5 * (y - 92)) / 54

/**
 * Each line must span the tower exactly at its own height. At y 104 the half width is 10 + 5 * 12
 * / 54, about 11.1, so the line starts near x 199.9 and runs 22.2 across. The formula gives 10 at
 * y 92 and 15 at y 146, matching the tower outline below, so a change to either needs the other.
 */
const COURSES = [104, 116, 128, 138]
  .map((y) => path`M${211 - halfWidth(y)} ${y}h${2 * halfWidth(y)}`)
  .join('')

export function MoinhoVentoArt({ c: [plaster, wood, roof] }: RoomArtProps) {
  // The sails are placed at the hub first and turned inside that placement, so they spin about
  // (211, 86). Ending on 360 makes the loop seamless. The sacks have their base at local y 0, so
  // scaling one to 0.89 leaves it standing on the ground line at 146.
  return (
    <g>
      <GroundShadow cx={211} cy={146} rx={22} />
      <Shape d="M196 146L201 92H221L226 146Z" fill={plaster} stroke="#a8a29e" sw={0.7} />
      <Shape d="M207 146L208.5 92H213.5L215 146Z" fill="#000" o={0.05} />
      <Shape d={COURSES} stroke="#d6d3d1" sw={0.6} />
      {times(5, (stone) => (
        <Box x={stone % 2 ? 217 : 199} y={109 + 7 * stone} w={5} h={3} r={0.6} fill="#d6d3d1" />
      ))}

      <Box x={193} y={112} w={36} h={3} fill={wood} />
      <Shape d={[196, 201, 206, 216, 221, 226].map((x) => `M${x} 112v-5`).join('')} stroke={wood} sw={0.8} />
      <Line d="M194 107H228" stroke={wood} />
      <Shape d="M205 146V133a6 6 0 0 1 12 0V146Z" fill="#5e4023" stroke="#3f2a16" sw={0.6} />
      <Dot x={214.6} y={139} r={0.7} fill="#fbbf24" />
      <Box x={207.5} y={120} w={7} h={7} r={3.5} fill="#fde68a" stroke={wood} sw={0.6} />
      <Shape d="M198 93Q204 83 211 79Q218 83 224 93Z" fill={roof} stroke="#7f1d1d" sw={0.7} />
      <Shape d="M205 93L211 79L217 93" stroke="#7f1d1d" sw={0.4} />

      <At x={211} y={86}>
        <Turning v={[0, 360]} d={8}>
          {times(4, (arm) => (
            <At turn={90 * arm}>
              <Line d="M0 0V-27" stroke={wood} sw={1.5} />
              <Box x={0.6} y={-27} w={7.4} h={20} fill="#fff" stroke={wood} sw={0.5} o={0.92} />
              <Shape d="M.6-23H8M.6-19H8M.6-15H8M.6-11H8M4.3-27V-7" stroke={wood} sw={0.3} />
            </At>
          ))}
        </Turning>
        <Dot r={2.4} fill="#57534e" stroke="#1c1917" sw={0.5} />
      </At>
      {each(
        [
          [190.5, 1],
          [234, 0.89],
        ],
        ([x, scale]) => (
          <At x={x} y={146} scale={scale}>
            <Shape
              d="M-4 0Q-6-6-1.6-9.4L-2.6-11.6H2.6L1.6-9.4Q6-6 4 0Z"
              fill="#e7dcc4"
              stroke="#a8a29e"
              sw={0.4}
            />
            <Line d="M-1.8-9.4H1.8" stroke={wood} sw={0.6} />
          </At>
        ),
      )}
    </g>
  )
}
