/*
 * Draws a riveted porthole with a night or a day view inside. The variant selects NightView or
 * DayView, and the second colour serves as the moon in one and the clouds in the other. The chosen
 * view is clipped to the glass, then crossbars, ring, rivets and ledge cover its edge.
 */
import { Box, Clip, Dot, each, Fade, Line, Oval, Shape, times } from '../../../../kit/index.ts'
import { Crescent } from '../../../blocks/crescent.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * The crossbars and the rivets' pivot repeat 179 and 39 as plain numbers, so moving the centre
 * means changing them as well.
 */
const CENTRE = { x: 179, y: 39 }
const STARS = [
  [165, 28],
  [171, 46],
  [186, 48],
  [162, 40],
  [182, 24],
]

/**
 * Each star's fade lasts 0.4 seconds longer than the one before, from 1.8 to 3.4, so they drift
 * out of step.
 */
function NightView({ moon }: { moon: string }) {
  return (
    <>
      <Crescent disc={[188.6, 34.9, 8]} bite={[195.7, 31, 7]} fill={moon} />
      {each(STARS, ([x, y], at) => (
        <Dot x={x} y={y} r={0.9} fill="#fff">
          <Fade v={[1, 0.2, 1]} d={1.8 + 0.4 * at} />
        </Dot>
      ))}
    </>
  )
}

function DayView({ cloud }: { cloud: string }) {
  return (
    <>
      <Dot x={192} y={27} r={5} fill="#fde68a" />
      <Oval x={170} y={34} rx={8} ry={3.4} fill={cloud} o={0.95} />
      <Oval x={186} y={50} rx={7} ry={3} fill={cloud} o={0.85} />
      <Shape d="M157 52Q167 44 179 50Q191 56 203 46V60H157Z" fill="#4ade80" o={0.75} />
    </>
  )
}

/**
 * Every variant other than 'noite' shows the day.
 */
export function JanelaRedondaArt({ c: [sky, light, frame], variant, uid }: RoomArtProps) {
  // The ring of radius 24 and width 5 spans 21.5 to 26.5, overlapping the glass by half a unit, so
  // no gap shows. The rivets sit 24.6 from the centre, within that band, at steps of 45 degrees.
  return (
    <g>
      <Dot {...CENTRE} r={22} fill={sky} />
      {/* Unclipped, the corners of the hills would stick out under the ring. */}
      <Clip id={`${uid}-view`} shape={<Dot {...CENTRE} r={22} />}>
        {variant === 'noite' ? <NightView moon={light} /> : <DayView cloud={light} />}
      </Clip>
      <Shape d="M179 17V61M157 39H201" stroke={frame} sw={2.4} />
      <Line d="M163 26Q167 20 175 18" stroke="#fff" sw={1.8} o={0.6} />
      <Dot {...CENTRE} r={24} stroke={frame} sw={5} />
      {each([26.6, 21.5], (r) => (
        <Dot {...CENTRE} r={r} stroke="#000" sw={0.8} o={0.2} />
      ))}
      {times(8, (rivet) => (
        <Dot x={179} y={14.4} r={1.2} turn={[45 * rivet, 179, 39]} fill="#e5e7eb" stroke="#475569" sw={0.4} />
      ))}
      <Box x={150} y={64} w={58} h={5} r={2} fill={frame} />
      <Box x={150} y={64} w={58} h={1.4} r={0.7} fill="#fff" o={0.3} />
    </g>
  )
}
