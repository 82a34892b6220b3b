/*
 * Draws a snowman with a waving mitten, a scarf and a top hat in the room corner. The single
 * component paints from back to front, relying on later shapes to cover the joints of earlier
 * ones. The snow parts share one gradient, and colours that don't come from the three props are
 * fixed.
 */
import { At, Box, Dot, each, GroundShadow, Line, Oval, Radial, Shape, url } from '../../../../kit/index.ts'
import { darker, inked, Rod } from '../../../blocks/finish.tsx'
import { Leaf } from '../../../blocks/garden.tsx'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

export function BonecoNeveArt({ c: [snow, scarf, coal], uid }: RoomArtProps) {
  // Shared by the three balls, the drift at the foot and the snow on the hat, so they match. The
  // fill points to the gradient defined below and needs the same id.
  const ball = { fill: url(`${uid}-snow`), stroke: '#8fa8c8', sw: 0.5 }
  // Both arms start inside the middle ball, at x 10 and -10, and come before it so that it hides
  // their inner ends. The waving arm turns about (-10, -39), its shoulder, and the mitten sits at
  // the stick's tip, (-20, -47), so neither comes loose. The head reaches down to -44 and the
  // middle ball up to -48; the scarf is wrapped over that overlap, after its hanging end. Inside
  // the hat group y 0 is the brim, painted after the crown and band to cover their lower edge.
  return (
    <At {...SLOT_ANCHOR.canto}>
      <Radial
        id={`${uid}-snow`}
        cx={0.38}
        cy={0.32}
        r={0.75}
        stops={[
          [0.5, snow],
          [1, '#bcd2ee'],
        ]}
      />
      <GroundShadow cx={0} cy={-0.5} rx={25} />
      <Rod d="M10-39L22-33m-4-2l5-3m-4 3.6l1 4.4" color="#78350f" sw={1.1} />
      <SwayGroup x={-10} y={-39} deg={8} dur={2.2}>
        <Rod d="M-10-39L-20-47" color="#78350f" sw={1.1} />
        <At x={-20} y={-47} turn={-42}>
          <Shape d="M-2 0C-5-8 3-9 2.4-3.6Q5.4-5 4.4-2L2 0Z" {...inked(scarf, 0.4)} />
          <Box x={-2.6} y={-0.6} w={5.2} h={2} r={1} {...inked(snow, 0.3)} />
        </At>
      </SwayGroup>
      <Oval y={-15} rx={18} ry={15.4} {...ball} />
      <Shape d="M-23 0q2-4.6 7-3q5-2.6 10 0q6-1.6 11 0q6-3 11 0q5-1 7 3Q0 3-23 0Z" {...ball} />
      <Oval y={-36} rx={13.4} ry={12} {...ball} />
      <Line d="M-1-37h0M-1.4-31h0M-1.4-19h0" stroke={coal} sw={2.7} />
      <Dot y={-55} r={11} {...ball} />
      <Shape d="M3-45h6l2.4 15l-6 1Z" {...inked(darker(scarf, 0.1))} />
      <Shape d="M4.2-38.6l5.8-.8M4.8-33.6l6-.8" stroke={snow} sw={1.4} />
      <Shape d="M5.8-28l5.8-1" stroke={scarf} sw={2.4} strokeDasharray=".7 .6" />
      <Shape d="M-10-49Q0-44 10-49Q12.6-46.6 11-44Q0-38.6-11-44Q-12.6-46.6-10-49Z" {...inked(scarf)} />
      <Shape d="M-7-47.4l-1 4.6M-1.4-46.2l-.2 4.6M4.6-46.8l.6 4.6" stroke={snow} sw={1.3} />
      <Line d="M-7-53.4h.6M6.4-53.4h.6" stroke="#fda4af" sw={3} o={0.75} />
      <Line d="M-4-57.8v.4M4-57.8v.4" stroke={coal} sw={2.5} />
      <Line d="M-4.4-58.2h0M3.6-58.2h0" stroke="#fff" sw={0.8} />
      <Line d="M-4-51Q0-47.6 4.2-51.2" stroke={coal} sw={1.1} strokeDasharray="0 2.25" />
      <Shape d="M0-56.2Q2.6-54.6 0-52.8L-9-54.6Z" {...inked('#f97316', 0.3)} />
      <At x={1} y={-63.6} turn={9}>
        <Shape d="M-7 0L-8-14Q0-16 8-14L7 0Z" {...inked(coal)} />
        <Shape d="M-7.2-3H7.2" stroke={scarf} sw={3.4} />
        <Oval rx={12} ry={1.9} {...inked(coal)} />
        <Shape d="M-8.4-14Q0-18.6 8.4-14q-2 2.6-4 .8q-3 2.6-6 0q-4 2.4-6.4-.8Z" {...ball} />
        {each([-130, -30], (turn) => (
          <Leaf x={4} y={-3.6} length={5} turn={turn} color="#16a34a" />
        ))}
        <Line d="M3.2-3.2h0M5-3h0" stroke="#fecaca" sw={1.7} />
      </At>
    </At>
  )
}
