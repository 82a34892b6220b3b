/*
 * Draws a ship's wheel with eight spokes, a layered rim and a skull emblem on the hub. The wheel
 * is built at the origin inside SwayGroup and rocks as one, while the shadow and the glint stay
 * outside it and keep still, as light on a moving object would.
 */
import { At, Dot, Line, Shape, times } from '../../../../kit/index.ts'
import { Glint, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { JollyRoger } from '../../../blocks/pirate.tsx'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

export function LemeArt({ c: [oak, brass, dark], uid }: RoomArtProps) {
  // Computed once because Lighting and lit must be given the same colour.
  const worn = lighter(oak, 0.22)
  // Three strokes on radius 19 make the rim: the wood is 5.2 wide over a dark 6.4, which leaves an
  // edge of 0.6 on each side. Rivets sit on the spokes, and the seams are turned a further 22.5,
  // halfway between them. The seams run from 16.4 to 21.6, the full width of the wood. The rope's
  // four turns, from 105 to 118.8, fit between the spokes at 90 and 135.
  return (
    <At {...SLOT_ANCHOR.parede}>
      <Lighting uid={uid} colors={[worn, brass]} />
      <Dot x={1} y={1.4} r={19} stroke="#000" sw={6} o={0.18} />
      <SwayGroup x={0} y={0} deg={9} dur={8}>
        {times(8, (spoke) => (
          <At turn={45 * spoke}>
            <Shape
              d="M-1.2-6V-9Q-3-11.6-1.1-14V-23.6C-4.4-29-1.6-31 0-31S4.4-29 1.1-23.6V-14Q3-11.6 1.2-9V-6Z"
              {...lit(uid, worn)}
            />
            <Line d="M-1.5-23.4h3" stroke={brass} sw={1.1} />
          </At>
        ))}
        <Dot r={19} stroke={dark} sw={6.4} />
        <Dot r={19} stroke={worn} sw={5.2} />
        <Dot r={19} stroke={brass} sw={1} />
        {times(8, (joint) => (
          <At turn={45 * joint}>
            <Dot y={-19} r={1.4} {...lit(uid, brass)} />
            <Shape d="M0-16.4v-5.2" turn={22.5} stroke={dark} sw={0.4} />
          </At>
        ))}
        {times(4, (coil) => (
          <At turn={105 + 4.6 * coil}>
            <Rod d="M0-16.2l.5-5.8" color="#e7d3a8" sw={0.9} />
          </At>
        ))}
        <Dot r={8} {...lit(uid, brass)} />
        <Dot r={6.4} fill={dark} />
        <At y={-0.3} scale={0.72}>
          <JollyRoger color="#fef3c7" hollow={dark} />
        </At>
      </SwayGroup>
      <Glint d="M-20-6A21 21 0 0 1-6-20" sw={0.7} o={0.35} />
    </At>
  )
}
