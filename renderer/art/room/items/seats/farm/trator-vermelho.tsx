/*
 * Draws a tractor in side view as SVG, painted from back to front, so the bonnet hides the foot of
 * the exhaust pipe and the wheels cover the lower edge of the body. The three palette entries in c
 * colour the body, the trim and the tyres, while uid prefixes the gradient id so that two tractors
 * on one page don't share a paint. Both wheels come from one helper that is scaled by its radius.
 */
import {
  AnimTransform,
  At,
  Box,
  Dot,
  each,
  Fade,
  GroundShadow,
  Line,
  Linear,
  Oval,
  Shape,
  times,
  url,
} from '../../../../kit/index.ts'
import { WheatEar } from '../../../../kit/wheat-ear.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

interface WheelProps {
  x: number
  y: number
  r: number
  tyre: string
  hub: string
}

/**
 * Fourteen treads stand about 25.7 degrees apart. Each starts 0.8 outside the tyre and is 2.4
 * tall, so 1.6 of it stays sunk in the disc and no gap shows.
 */
function Wheel({ x, y, r, tyre, hub }: WheelProps) {
  return (
    <At x={x} y={y}>
      <Dot r={r} fill={tyre} />
      {times(14, (tread) => (
        <Box x={-1.1} y={-r - 0.8} w={2.2} h={2.4} r={0.4} fill={tyre} turn={[(360 * tread) / 14, 0, 0]} />
      ))}
      <Dot r={0.62 * r} fill="#374151" />
      <Dot r={0.5 * r} fill={hub} stroke="#92400e" sw={0.4} />
      {times(6, (bolt) => (
        <Dot x={0.33 * r} r={0.6} fill="#78350f" turn={[60 * bolt, 0, 0]} />
      ))}
      <Dot r={0.15 * r} fill="#fff7d6" />
    </At>
  )
}

/**
 * Both wheels must reach the same floor: 126 + 19 and 136 + 9 each give 145, so a new radius needs
 * a new y.
 */
export function RedTractorArt({ c: [red, trim, tyre], uid }: RoomArtProps) {
  // Shared by the bonnet and the rear body, so they stay one colour; the id must match the Linear
  // below.
  const painted = { fill: url(`${uid}-tr`), stroke: '#7f1d1d', sw: 0.7 }
  return (
    <g>
      <Linear id={`${uid}-tr`} stops={['#ef4444', red]} />
      <GroundShadow cx={50} cy={146} rx={46} ry={3.8} />
      <Shape d="M79 113V88" stroke="#1f2937" sw={2.4} />
      <Shape d="M77 87.3h4" stroke="#1f2937" sw={1.4} />
      {each([1.6, 2, 2.4], (r, puff) => (
        <Dot x={79} y={84} r={r} fill="#9ca3af" o={0}>
          <AnimTransform type="translate" v="0 0;5 -16" d={2.1} b={0.7 * puff} />
          <Fade v={[0, 0.55, 0]} d={2.1} b={0.7 * puff} />
        </Dot>
      ))}

      <Shape d="M46 113H90Q95.6 113 96 118L97 130H46Z" {...painted} />
      <Shape d="M50 117H89M50 121H89" stroke="#7f1d1d" sw={0.4} />
      <Box x={92} y={117} w={5} h={13} r={1} fill="#1f2937" />
      <Shape d="M92.6 119h3.8M92.6 122h3.8M92.6 125h3.8M92.6 128h3.8" stroke="#9ca3af" sw={0.5} />
      <Dot x={94.5} y={113.5} r={2.2} fill="#fde047" stroke="#92400e" sw={0.4} />
      <Box x={50} y={124} w={16} h={4} r={1} fill={trim} />

      <Shape d="M22 86H48L51 113H16Z" stroke={red} sw={2.2} />
      <Line d="M18 84H52" stroke={trim} sw={3.4} />
      <Shape d="M26 88L25 112" stroke="#fff" sw={0.8} o={0.25} />
      <Box x={14} y={113} w={34} h={17} {...painted} />
      <Shape d="M26 112V99Q26 96 30 96T34 99V101H30V112Z" fill="#292524" />
      <Shape d="M44 112L50 102" stroke="#1f2937" sw={1.2} />
      <Oval x={50} y={101} rx={4.4} ry={1.5} stroke="#1f2937" sw={1.1} turn={-24} />

      <Wheel x={26} y={126} r={19} tyre={tyre} hub={trim} />
      <Wheel x={84} y={136} r={9} tyre={tyre} hub={trim} />
      <Shape d="M4 113L7 122H14V113Z" fill="#8a6238" stroke="#5e4023" sw={0.4} />
      <WheatEar x={7} y={113} h={14} r={-10} />
      <WheatEar x={10} y={113} h={16} r={4} />
    </g>
  )
}
