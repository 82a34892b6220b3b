/*
 * Draws a tilted globe on a wooden stand, with continents that scroll sideways to suggest
 * rotation. The land slides beneath a fixed circular clip, so the sphere stays still while its
 * surface moves.
 */
import { At, Box, Clip, Dot, GroundShadow, Line, Oval, Shape, Sliding, times } from '../../../../kit/index.ts'
import { trapezoidPath } from '../../../blocks/outlines.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Four closed outlines joined into one path, so a single shape draws and moves them together.
 */
const LAND =
  'M193 84Q195 79 200 80Q207 80 206 85Q203 87 202 92Q197 92 197 88Q193 88 193 84Z' +
  'M207 98Q211 93.5 216 96Q221 97 220 102Q216 105 214 111Q210 110 210 104Q206 102 207 98Z' +
  'M222 81Q225 77 229 78Q234 79 233 83Q230 88 226 87Q221 85 222 81Z' +
  'M194 102Q196 99 198.5 101Q200 104 197 107Q194 106 194 102Z'
/** The land is drawn twice this far apart, and scrolls by as much: so it has no seam. */
const LAND_PERIOD = 40

export function GloboArt({ c: [sea, land, wood], uid }: RoomArtProps) {
  // Reused for the sea, the clip and the rim shade, which keeps the three circles matched.
  const sphere = { x: 211, y: 94, r: 20 }
  // The 18 degree tilt turns about the sphere's centre and leaves the stand upright. The axis is
  // drawn before the sea, so it shows only beyond the poles. The rim's stroke is 6 wide, but the
  // clip removes its outer half, leaving a shade of 3 inside the edge.
  return (
    <g>
      <GroundShadow cx={211} cy={142} rx={17} ry={3.2} o={0.2} />
      <Shape d={trapezoidPath([132, 205, 217], [140, 200, 222])} fill={wood} />
      <Box x={209} y={116} w={4} h={17} fill={wood} />
      <At turn={[18, 211, 94]}>
        <Line d="M211 68A26 26 0 0 1 211 120" stroke={wood} sw={2.6} />
        <Line d="M211 68V120" stroke={wood} sw={1.4} />
        <Dot {...sphere} fill={sea} />
        <Clip id={`${uid}-sphere`} shape={<Dot {...sphere} />}>
          <Sliding
            v={[
              [0, 0],
              [-LAND_PERIOD, 0],
            ]}
            d={14}
          >
            {times(2, (copy) => (
              <At x={copy * LAND_PERIOD}>
                <Shape d={LAND} fill={land} />
              </At>
            ))}
          </Sliding>
          <Oval x={204} y={86} rx={9} ry={6} fill="#fff" o={0.18} />
          <Dot {...sphere} stroke="#000" sw={6} o={0.1} />
        </Clip>
        <Dot x={211} y={68} r={2} fill={wood} />
      </At>
    </g>
  )
}
