/*
 * Draws a steel-framed window onto a row of towers, by day or by night. One flag taken from the
 * variant picks the sky's second colour, the sun or moon, the tower tint and the paint of the
 * small windows. The view is clipped to the pane, so shapes may run past its edge, and the bars,
 * glare and sill are painted over it afterwards. Gradient and clip ids start with uid, because SVG
 * ids are shared by the whole document.
 */
import {
  At,
  Box,
  Clip,
  cyclePick,
  Dot,
  each,
  Fade,
  Linear,
  Shape,
  sinHash,
  times,
  url,
} from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * The third number is the length of the fade in seconds; the differing periods keep the stars from
 * blinking in step.
 */
const STARS = [
  [152, 15, 2],
  [166, 22, 2.6],
  [178, 13, 3.2],
  [208, 30, 3.8],
]

/**
 * Each x is the previous x plus its w, so the towers stand without gaps up to 213, the right edge
 * of the clip. A smaller top means a taller tower: top 34 gives Math.floor(32 / 5) = 6 rows of
 * windows, top 52 gives 2.
 */
const BUILDINGS = [
  { x: 146, top: 48, w: 9 },
  { x: 155, top: 40, w: 8 },
  { x: 163, top: 52, w: 10 },
  { x: 173, top: 34, w: 9 },
  { x: 182, top: 46, w: 8 },
  { x: 190, top: 38, w: 10 },
  { x: 200, top: 50, w: 6 },
  { x: 206, top: 42, w: 7 },
]

export function JanelaLoftArt({ c: [steel, sky, sill], uid, variant }: RoomArtProps) {
  // Anything but 'noite', including no variant, draws the day view.
  const night = variant === 'noite'
  // The seed comes from tower, row and column alone. At night a hash above 0.45 lights the window
  // in the sill colour.
  const windowPaint = (seed: number) =>
    night ? { fill: sinHash(seed) > 0.45 ? sill : '#312e81', o: 0.9 } : { fill: '#e2e8f0', o: 0.6 }
  return (
    <g>
      <Linear id={`${uid}sky`} stops={[sky, night ? '#4c1d95' : '#e0f2fe']} />
      <Box x={143} y={7} w={72} h={64} fill={steel} />
      <Clip id={`${uid}win`} shape={<Box x={145} y={9} w={68} h={60} />}>
        <Box x={145} y={9} w={68} h={60} fill={url(`${uid}sky`)} />
        {night ? (
          <>
            <Dot x={198} y={20} r={5} fill="#fef3c7" />
            <Dot x={200} y={18.5} r={4.4} fill={sky} />
            {each(STARS, ([x, y, period]) => (
              <Dot x={x} y={y} r={0.6} fill="#fff">
                <Fade v={[0.3, 1, 0.3]} d={period} />
              </Dot>
            ))}
          </>
        ) : (
          <>
            <Dot x={158} y={20} r={5} fill="#fef9c3" />
            <Shape d="M184 22q0-3.4 3.4-3q1.6-3.6 5.4-2q1.8.8 2 2q3.2 0 3.2 3Z" fill="#fff" o={0.9} />
          </>
        )}
        {each(BUILDINGS, ({ x, top, w }, building) => (
          <At x={x} y={top}>
            <Box
              w={w}
              h={72 - top}
              fill={night ? '#1e1b4b' : '#94a3b8'}
              o={cyclePick([0.75, 0.83, 0.91], building)}
            />
            {times(Math.floor((66 - top) / 5), (row) =>
              times(2, (column) => (
                <Box
                  x={1.6 + column * (w / 2 - 0.4)}
                  y={2.5 + 5 * row}
                  w={1.6}
                  h={1.8}
                  {...windowPaint(31 * building + 7 * row + column)}
                />
              )),
            )}
          </At>
        ))}
      </Clip>
      <Shape d="M167.7 9V69M190.3 9V69M145 29H213M145 49H213" stroke={steel} sw={1.8} />
      <Shape d="M147 11L161 25" stroke="#fff" sw={1.4} o={0.18} />
      <Box x={141} y={70} w={76} h={3} r={0.6} fill={sill} />
    </g>
  )
}
