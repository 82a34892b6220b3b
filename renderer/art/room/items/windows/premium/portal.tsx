/*
 * Draws a swirling portal in a stone ring. The group at (179, 39) makes the portal's centre the
 * origin, so spiral arms, glowing stones and orbiting dots can all turn about (0, 0); the outer
 * sparkles stay outside it and use room coordinates. Several rotations with different speeds and
 * directions overlap, and the spiral is clipped to the disc so that its thick lines end at the
 * ring.
 */
import {
  AnimAttr,
  At,
  Blur,
  Box,
  Clip,
  Dot,
  each,
  Fade,
  Line,
  Oval,
  polylinePath,
  Radial,
  times,
  Turning,
  TwinkleSparkle,
  url,
} from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

const VOID = '#050212'
/**
 * Positive angles turn clockwise in SVG because y points down. 0 and 360 are the same position, so
 * a repeated turn has no jump.
 */
const CLOCKWISE = [0, 360]
const BACKWARDS = [360, 0]

/** One arm, winding outwards from the origin; `phase` is in radians. */
const portalSpiralPath = (phase: number) =>
  polylinePath(
    Array.from({ length: 17 }, (_, step) => {
      // Runs from 0 to 0.96 over the 17 points.
      const along = 0.06 * step
      // Radius and angle grow together, which makes the spiral: the last point has radius 2 +
      // 18.24 = 20.24, still inside the disc of 21, after a turn of 4.8 radians, about 275
      // degrees.
      const [radius, angle] = [2 + 19 * along, phase + 5 * along]
      return [radius * Math.cos(angle), radius * Math.sin(angle)]
    }),
  )

export function PortalArt({ c: [violet, cyan, pink], uid }: RoomArtProps) {
  // The arms' phases 0, 2.094 and 4.189 are thirds of a full turn. The dark dot is painted after
  // them and covers their starts near the centre. The aura's radius and opacity share a period of
  // 2.8 seconds so that it swells and brightens as one. Each of the 8 stones begins 0.25 seconds
  // after its neighbour; 8 steps fill the 2-second fade, so the light seems to run round the ring
  // without a break.
  return (
    <g>
      <Radial
        id={`${uid}-aura`}
        stops={[
          [0.6, pink, 0],
          [0.82, pink, 0.5],
          [1, violet, 0],
        ]}
      />
      <Radial
        id={`${uid}-core`}
        stops={[
          [0, VOID],
          [0.5, violet],
          [1, cyan, 0.85],
        ]}
      />
      <Blur id={`${uid}-blur`} by={1.6} />
      <At x={179} y={39}>
        <Dot r={30} fill={url(`${uid}-aura`)}>
          <AnimAttr a="r" v={[30, 33, 30]} d={2.8} />
          <Fade v={[0.7, 1, 0.7]} d={2.8} />
        </Dot>
        <Oval y={27} rx={19} ry={3} fill={cyan} o={0.35} filter={url(`${uid}-blur`)} />
        <Dot r={21} fill={url(`${uid}-core`)} />
        <Clip id={`${uid}-disc`} shape={<Dot r={21} />}>
          <Turning v={CLOCKWISE} d={5}>
            <Line d={portalSpiralPath(0)} stroke={cyan} sw={2.4} o={0.9} />
            <Line d={portalSpiralPath(2.094)} stroke={pink} sw={2} o={0.85} />
            <Line d={portalSpiralPath(4.189)} stroke="#fff" sw={1.2} o={0.7} />
          </Turning>
          <Dot r={4} fill={VOID} />
          <Dot r={2} fill="#fff" o={0.8}>
            <Fade v={[0.4, 0.9, 0.4]} d={1.4} />
          </Dot>
        </Clip>
        <Dot r={23.5} stroke="#57534e" sw={5} />
        <Dot r={26} stroke="#000" sw={0.8} o={0.25} />
        {times(8, (stone) => (
          <Box x={-1.4} y={-25.8} w={2.8} h={3.6} r={0.8} turn={[45 * stone, 0, 0]} fill={cyan}>
            <Fade v={[1, 0.25, 1]} d={2} begin={0.25 * stone} />
          </Box>
        ))}
        <Turning v={BACKWARDS} d={9}>
          <Dot r={28} stroke={pink} sw={0.8} strokeDasharray="2 4" o={0.8} />
        </Turning>
        <Turning v={CLOCKWISE} d={3.2}>
          <Dot y={-29.5} r={1.5} fill="#fff" />
          <Dot y={-29.5} r={3} fill={pink} o={0.4} />
        </Turning>
        <Turning v={BACKWARDS} d={2.2}>
          <Dot y={-23} r={1.1} fill={cyan} />
        </Turning>
      </At>
      {each(
        [
          [148, 22, 0],
          [210, 30, 0.8],
          [152, 58, 1.4],
          [208, 56, 2],
        ],
        ([x, y, begin], at) => (
          <TwinkleSparkle x={x} y={y} r={2.8} fill={at % 2 ? pink : cyan} dur={2.4} begin={begin} />
        ),
      )}
    </g>
  )
}
