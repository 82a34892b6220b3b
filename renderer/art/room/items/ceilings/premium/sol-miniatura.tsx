/*
 * Draws a small smiling sun on a cord, with a halo, a beam of light below and two crowns turning
 * in opposite directions. The crowns are built by repeating one ray or flame around the origin of
 * a group placed at (120, 26). The disc and face are painted later and outside those groups, so
 * they cover the flames' roots and stay upright.
 */
import {
  At,
  Dot,
  each,
  Fade,
  glowStops,
  Line,
  Linear,
  Oval,
  Radial,
  Scaling,
  Shape,
  times,
  Turning,
  url,
} from '../../../../kit/index.ts'
import { DecorTwinkleStar } from '../../../blocks/decor-twinkle-star.tsx'
import { trapezoidPath } from '../../../blocks/outlines.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Used for the eyes and the mouth, whatever the palette.
 */
const FACE = '#9a3412'

/**
 * The gradient ids start with `uid`, since SVG ids must be unique in the page and several suns may
 * be shown at once.
 */
export function SolMiniaturaArt({ c: [gold, orange, pale], uid }: RoomArtProps) {
  // Twelve orange rays stand 30 degrees apart and the gold ones fill the gaps at 15, 45 and so on.
  // The ten flames are scaled to 0.86, so the middle of a flame's base lies 9.46 from the centre,
  // or 10.41 when swollen by 1.1. That stays under the disc's radius of 10.5; a smaller disc would
  // bare it.
  return (
    <g>
      <Radial
        id={`${uid}-halo`}
        stops={[
          [0, pale, 0.7],
          [0.45, gold, 0.3],
          [1, orange, 0],
        ]}
      />
      <Radial
        id={`${uid}-disc`}
        cx={0.4}
        cy={0.35}
        r={0.75}
        stops={[
          [0, pale],
          [0.6, gold],
          [1, orange],
        ]}
      />
      <Linear id={`${uid}-beam`} stops={glowStops(pale, 0.45, gold)} />
      <Oval x={120} y={26} rx={38} ry={30} fill={url(`${uid}-halo`)}>
        <Fade v={[0.65, 1, 0.65]} d={3} />
      </Oval>
      <Shape d={trapezoidPath([30, 108, 132], [48, 92, 148])} fill={url(`${uid}-beam`)}>
        <Fade v={[0.6, 1, 0.6]} d={3} />
      </Shape>
      <At x={120} y={26}>
        <Turning v={[0, 360]} d={22}>
          {times(12, (ray) => (
            <Shape d="M-2.6-12L0-22L2.6-12Z" turn={30 * ray} fill={orange} />
          ))}
          {times(12, (ray) => (
            <Shape d="M-1.6-11.5L0-18L1.6-11.5Z" turn={30 * ray + 15} fill={gold} />
          ))}
        </Turning>
        <Turning v={[360, 0]} d={30}>
          <Scaling v={[1, 1.1, 1]} d={1.8}>
            {times(10, (tongue) => (
              <At turn={36 * tongue} scale={0.86}>
                <Shape d="M-3.6-11C-6-15-2-18 0-22.5C2-18 6-15 3.6-11Z" fill={gold} />
                <Shape d="M-1.8-11Q-2.4-14-.8-16.5L0-14.6L1-16Q2.4-13.6 1.8-11Z" fill={pale} o={0.85} />
              </At>
            ))}
          </Scaling>
        </Turning>
      </At>
      <Shape d="M120 0V6" stroke={orange} sw={1.2} />
      <Dot x={120} y={6} r={1.6} stroke={orange} sw={0.9} />
      <Dot x={120} y={26} r={10.5} fill={url(`${uid}-disc`)} />
      <Oval x={116} y={21.5} rx={4} ry={2.4} turn={-25} fill="#fff" o={0.4} />
      {each([116.2, 123.8], (x) => (
        <Oval x={x} y={25.5} rx={1.1} ry={1.5} fill={FACE} />
      ))}
      <Line d="M116.5 29.4q3.5 3 7 0" stroke={FACE} sw={1.1} />
      {each([113.4, 126.6], (x) => (
        <Dot x={x} y={28.4} r={1.8} fill={orange} o={0.45} />
      ))}
      <DecorTwinkleStar x={96} y={30} s={3.2} fill={pale} dur={2.7} />
      <DecorTwinkleStar x={146} y={18} s={3} dur={3.2} begin={1} />
      <DecorTwinkleStar x={134} y={44} s={2.6} fill={pale} dur={2.9} begin={1.9} />
    </g>
  )
}
