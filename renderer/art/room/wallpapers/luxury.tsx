/*
 * Paints a palace wall: tiled velvet, gilded mouldings, three framed panels and two flickering
 * candles. The pattern and both gradients are defined first and then used by id, and each id
 * starts with uid so that several drawings on one page keep their own colours.
 */
import {
  AnimAttr,
  At,
  Box,
  Dot,
  each,
  Fade,
  glowStops,
  Linear,
  Oval,
  Radial,
  Shape,
  url,
} from '../../kit/index.ts'
import { WallBand } from '../blocks/bands.tsx'
import type { RoomArtProps } from '../drawer.ts'

/** One whole flame, and two halves that join those of the neighbouring tiles. */
const DAMASK = 'M8 2Q12.4 6.4 8 9Q3.6 6.4 8 2ZM0 10Q4.5 13.8 0 16ZM16 10Q11.5 13.8 16 16Z'

/**
 * Tiles of 16 are measured in wall units, so 15 fit the width exactly. Inner frames are inset by 3
 * on each side, hence 58 by 59 inside 64 by 65. The candles at 80 and 160 stand in the middle of
 * the 16-unit gaps between panels. Their glows start at 0.8 and 1.6, so they don't pulse in
 * unison.
 */
export function ParedePalacioArt({ c: [velvet, darkVelvet, gold], uid }: RoomArtProps) {
  // The suffix must match the id of the Linear below, or the gilding loses its paint.
  const gilded = url(`${uid}au`)
  return (
    <g>
      <pattern id={`${uid}dm`} width={16} height={16} patternUnits="userSpaceOnUse">
        <Box w={16} h={16} fill={velvet} />
        <Shape d={DAMASK} fill={darkVelvet} o={0.65} />
      </pattern>
      <Linear id={`${uid}au`} stops={['#fff3b0', gold, '#854d0e']} />
      <Radial id={`${uid}l`} stops={glowStops('#fde68a', 0.5)} />
      <WallBand fill={url(`${uid}dm`)} />
      <Box w={240} h={6} fill={gilded} />
      <Box y={6} w={240} h={1.4} fill={darkVelvet} />
      <Box y={84} w={240} h={20} fill={darkVelvet} />
      <Box y={83} w={240} h={1.8} fill={gilded} />
      <Box y={101} w={240} h={3} fill={gilded} />
      {each([8, 88, 168], (x) => (
        <At x={x}>
          <Box y={13} w={64} h={65} stroke={gilded} sw={1.1} />
          <Box x={3} y={16} w={58} h={59} stroke={gold} sw={0.35} o={0.8} />
          <Box y={88} w={64} h={10} stroke={gold} sw={0.5} o={0.7} />
        </At>
      ))}
      {each([80, 160], (x) => (
        <At x={x}>
          <Dot y={36} r={17} fill={url(`${uid}l`)}>
            <Fade v={[0.7, 1, 0.8, 1, 0.7]} d={3.2} begin={x / 100} />
          </Dot>
          <Shape d="M-3 46H3L2 50H-2Z" fill={gilded} />
          <Box x={-1} y={38} w={2} h={8} fill="#fff7ed" />
          <Oval y={35.5} rx={1.6} ry={3} fill="#fde047">
            <AnimAttr a="ry" v={[3, 2.2, 3.2, 2.5, 3]} d={1.2} />
          </Oval>
        </At>
      ))}
    </g>
  )
}
