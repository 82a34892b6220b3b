/*
 * Draws a hanging scroll for the wall: a cloth backing, a paper panel with an ink landscape, and a
 * rod along the top and bottom edges. Everything is placed around the origin of one anchored group
 * and painted back to front, so moving an element changes what it covers. The third item colour is
 * shared by the cord, the sun disc and the small stamp, while cloth and rods keep fixed colours.
 */
import { At, Box, Dot, Line, Linear, Shape, url } from '../../../../kit/index.ts'
import { inked, Rod } from '../../../blocks/finish.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

export function PergaminhoZenArt({ c: [paper, ink, seal], uid }: RoomArtProps) {
  // The wash runs from ink at 0.9 opacity to 0.05, so the paper shows through the hills towards
  // their faint end. Its id carries uid because ids are shared by the whole page. The gold caps
  // come last to cover the ends of the lower rod.
  return (
    <At {...SLOT_ANCHOR.parede}>
      <Linear
        id={`${uid}-wash`}
        stops={[
          [0, ink, 0.9],
          [1, ink, 0.05],
        ]}
      />
      <Line d="M-11-25L0-31L11-25" stroke={seal} sw={0.6} />
      <Dot y={-31} r={0.9} fill={ink} />
      <Box x={-16.6} y={-24} w={36} h={54} fill="#000" o={0.18} />
      <Box x={-18} y={-25} w={36} h={53} {...inked('#7d8f69', 0.4)} />
      <Shape d="M-15-22H15M-15 24.6H15" stroke="#d4a24c" sw={1} />
      <Box x={-15} y={-21} w={30} h={45} fill={paper} />
      <Dot x={5.6} y={-10} r={5.4} fill={seal} />
      <Shape d="M2 10L10-2L15 3V12Z" fill={url(`${uid}-wash`)} o={0.5} />
      <Shape d="M-15 10Q-7 4-3-7H1Q5 4 15 11V15H-15Z" fill={url(`${uid}-wash`)} />
      <Shape
        d="M-3-7H1L3.4-1.6L1.2-3L0-.6L-1.6-3L-3.4-1L-4-2.8L-5.4-1.6Z"
        fill="#fff"
        stroke={ink}
        sw={0.3}
      />
      <Line d="M-13 6H-7M5 4.6H13M-4 9.4H7" stroke={paper} sw={1.4} o={0.85} />
      {/* A pine on the shore, a boat, birds and the painter's seal */}
      <Shape d="M-15 24V19Q-8 18-4 24Z" fill={ink} />
      <Line d="M-12 20q-1-4 2-6t1-4M-10 14.4l4 .6" stroke={ink} sw={0.9} />
      <Line d="M-12 10h6M-7 14h4.4M-14 13.4h2.4" stroke={ink} sw={1.8} />
      <Shape d="M1 17.4q4 2.6 8 0ZM5 16.8V12l3 4.8Z" fill={ink} />
      <Line
        d="M-1 20h5M6 20.4h2M-5-15q1-1.2 2 0q1-1.2 2 0M-1-18q.8-1 1.6 0q.8-1 1.6 0"
        stroke={ink}
        sw={0.4}
      />
      <Line
        d="M-11-18.6v4.4M-13-16.6v2.4h4v-2.4M-12.8-11.4v2q0 1.4-.5 2M-11-11.2v3.4M-9.2-11.6v4.4"
        stroke={ink}
        sw={0.65}
      />
      <Box x={10.4} y={19.4} w={3.2} h={3.2} r={0.4} fill={seal} />
      <Shape d="M11.2 20.4h1.6v1.4h-1.6" stroke={paper} sw={0.35} />
      <Rod d="M-19-25H19" color="#5c4033" sw={1.4} />
      <Rod d="M-20.6 28H20.6" color="#5c4033" sw={2.4} />
      <Line d="M-21 28h1M20 28h1" stroke="#d4a24c" sw={2.8} />
    </At>
  )
}
