/*
 * Draws an oval portrait that sways on the wall, with a floating ghost inside the frame. Motions
 * are nested: the whole picture sways, the ghost bobs within it, and the pupils slide within the
 * ghost, so each movement adds to the one outside it. The canvas clip keeps the bobbing figure
 * inside the oval, and the gilt ring painted afterwards covers the cut edge. The cobweb belongs to
 * the swaying group and so moves with the frame.
 */
import { At, BothSides, Box, Clip, each, Fade, Line, Oval, Shape, Sliding } from '../../../../kit/index.ts'
import { Cobweb } from '../../../blocks/cobweb.tsx'
import { darker, Halo, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { Lettering } from '../../../blocks/lettering.tsx'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/** A ghost of good family, whose eyes follow the room. */
export function RetratoAssombradoArt({ c: [frame, ghost, night], uid }: RoomArtProps) {
  // Derived from the frame colour so that scrolls, beading, inner ring and name plate stay in tune
  // with it in every colourway.
  const gilt = lighter(frame, 0.35)
  // The fade applies to the ghost's whole group: at a duration of 9 it stays solid until 6.75,
  // drops to 0.3 at 7.83 and is back at 9. Repeated values in the pupils' slide make the gaze rest
  // at each side before crossing. A pupil reaches 0.85 from its centre and slides by 1, or 1.85 in
  // all, which keeps it inside the socket's half width of 2.3. The bow tie and moustache are drawn
  // as right halves only.
  return (
    <At {...SLOT_ANCHOR.parede}>
      <Lighting uid={uid} colors={[frame, ghost]} />
      <SwayGroup x={0} y={-29} deg={2} dur={7}>
        <Oval x={1.2} y={2.4} rx={22} ry={26.4} fill="#000" o={0.2} />
        <BothSides>
          <Rod
            d="M0-26C3-32 10-30 8-26M12-22C20-27 25-19 21-17M12 23C20 28 25 20 21 18M0 27C3 32 10 30 8 26.6"
            color={gilt}
            sw={1.3}
          />
        </BothSides>
        <Oval y={1} rx={21.6} ry={26} {...lit(uid, frame)} />
        <Oval
          y={1}
          rx={19.4}
          ry={23.8}
          stroke={gilt}
          sw={1.3}
          strokeDasharray="0 2.6"
          strokeLinecap="round"
        />
        <Clip id={`${uid}-canvas`} shape={<Oval y={1} rx={17} ry={21.4} />}>
          <Box x={-18} y={-22} w={36} h={46} fill={night} />
          <Halo id={`${uid}-aura`} y={0} r={21} color={ghost} pulse={4} />
          <Sliding v="0 .6;0 -.8;0 .6" d={4} ease>
            <Fade v={[1, 1, 0.3, 1]} k={[0, 0.75, 0.87, 1]} d={9} />
            <Shape d="M-14 25Q-14 13-9 9V-2C-9-14 9-14 9-2V9Q14 13 14 25Z" {...lit(uid, ghost)} />
            <At y={-9.4} turn={-9}>
              <Shape d="M-5.4 0L-6.4-9H6.4L5.4 0Z" {...inked('#0c0a14', 0.4)} />
              <Shape d="M-5.6-2H5.6" stroke="#9f1239" sw={2} />
              <Oval rx={9.6} ry={1.3} {...inked('#0c0a14', 0.4)} />
            </At>
            {each([-3.8, 3.8], (x) => (
              <Oval x={x} y={-2.4} rx={2.3} ry={2.8} fill="#0c0a14" />
            ))}
            <Sliding v="-1 0;-1 0;1 0;1 0;-1 0" d={6} ease>
              <Line d="M-3.8-2.2h0M3.8-2.2h0" stroke="#fde047" sw={1.7} />
            </Sliding>
            <Shape d="M7.2-2.4a3.4 3.4 0 1 0-6.8 0a3.4 3.4 0 1 0 6.8 0q3 7 1 13" stroke="#d4af37" sw={0.55} />
            <Oval y={6.4} rx={1.3} ry={1.7} fill="#0c0a14" />
            <BothSides>
              <Shape
                d="M0 2.4Q2 1 4 3Q6 4 7 2Q7 6 3 5Q1 4.6 0 3.6Z"
                fill="#f8fafc"
                stroke={darker(ghost, 0.45)}
                sw={0.3}
              />
              <Shape d="M0 12.4L5 10V15Z" {...inked('#9f1239', 0.3)} />
            </BothSides>
            <Line d="M0 12.4h0M0 17h0M0 20h0" stroke={night} sw={1.4} />
          </Sliding>
        </Clip>
        <Oval y={1} rx={17} ry={21.4} stroke={gilt} sw={0.8} />
        <Shape d="M0-30.4L2.6-26L0-22.6L-2.6-26Z" {...inked('#9f1239', 0.4)} />
        <Box x={-6.6} y={23} w={13.2} h={4.6} r={1} {...inked(gilt)} />
        <Lettering y={26.5} size={3.4} weight={800} fill={darker(frame, 0.5)}>
          1813
        </Lettering>
        <At x={-19} y={-18}>
          <Cobweb reach={13} rings={[4, 7.5, 11]} o={0.6} />
        </At>
      </SwayGroup>
    </At>
  )
}
