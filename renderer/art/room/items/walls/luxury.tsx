/*
 * Draws a square gilded frame around a portrait of the owner's pet, with corner studs, curtains, a
 * name plate and twinkles. Unlike art placed through a slot anchor, it uses direct coordinates
 * centred on (60, 40). The pet figure is clipped to the canvas, then the reflection and plate are
 * laid over it.
 */
import { At, Box, Clip, Dot, each, Radial, Shape, TwinkleDot, url } from '../../../kit/index.ts'
import { MetalSheenGradient } from '../../blocks/luxury.tsx'
import { OwnerPetFigure } from '../../blocks/owner-pet-figure.tsx'
import type { RoomArtProps } from '../../drawer.ts'

/**
 * Shared by the painted background and the clip, so the two cannot drift apart. It leaves a border
 * of 7 on each side of the 60 by 60 frame.
 */
const CANVAS = { x: 37, y: 17, w: 46, h: 46 }
const ENGRAVING = '#854d0e'

export function RetratoRealArt({ c: [gold, paleGold, ground], uid }: RoomArtProps) {
  // The frame is painted twice, flat gold first and the sheen gradient over it, so gold lies
  // beneath any translucent part of the sheen. The studs sit 3 in from the frame's edges, which
  // gives x 33 and 87, y 13 and 67.
  return (
    <g>
      <MetalSheenGradient id={`${uid}m`} c={gold} />
      <Radial
        id={`${uid}bg`}
        cy={0.4}
        r={0.75}
        stops={[
          [0, '#7c2d12'],
          [0.65, ground],
          [1, '#1c0a02'],
        ]}
      />
      <Box x={31.5} y={13} w={60} h={60} r={3} fill="#00000033" />
      {each([gold, url(`${uid}m`)], (fill) => (
        <Box x={30} y={10} w={60} h={60} r={3} fill={fill} stroke="#713f12" sw={0.6} />
      ))}
      {each([13, 67], (y) =>
        each([33, 87], (x) => (
          <At x={x} y={y}>
            <Dot r={3.4} fill={paleGold} stroke={ENGRAVING} sw={0.4} />
            <Dot r={1.3} fill="#b91c1c" />
          </At>
        )),
      )}
      <Shape
        d="M42 12.5H78M42 67.5H78M32.5 25V55M87.5 25V55"
        stroke={ENGRAVING}
        sw={0.5}
        strokeDasharray="1.4 1.2"
      />
      <Box {...CANVAS} fill={url(`${uid}bg`)} stroke="#713f12" sw={0.8} />
      <Shape d="M37 17H46Q44 29 37 35ZM83 17H74Q76 29 83 35Z" fill="#7f1d1d" o={0.8} />
      {/* Long ears and tall hats would reach over the frame. */}
      <Clip id={`${uid}canvas`} shape={<Box {...CANVAS} />}>
        <OwnerPetFigure x={38} y={18} size={44} />
      </Clip>
      <Shape d="M38 18H58L38 40Z" fill="#fff" o={0.07} />
      <Box x={50} y={61} w={20} h={6} r={1} fill={paleGold} stroke={ENGRAVING} sw={0.4} />
      <Shape d="M53 64H67" stroke={ENGRAVING} sw={0.7} />
      <TwinkleDot x={34} y={40} r={2.4} />
      <TwinkleDot x={86} y={26} r={2.2} begin={1.3} />
    </g>
  )
}
