/*
 * Draws a birdhouse on a post, with a chick that ducks out of sight in the doorway and a larger
 * bird on a side perch. Lighting is given the wall and roof colours that lit later asks for under
 * the same uid. Vines, flowers and the fence are painted last, over the finished house.
 */
import {
  At,
  BothSides,
  Box,
  Clip,
  Dot,
  each,
  heartPath,
  Line,
  path,
  seriesPath,
  Shape,
  Sliding,
  times,
} from '../../../../kit/index.ts'
import { darker, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { Flower, Leaf } from '../../../blocks/garden.tsx'
import { Songbird } from '../../../blocks/songbird.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Shared by the shadow and the wall, so the two outlines cannot drift apart; the shadow is this
 * shape moved by (1.4, 1.8).
 */
const FRONT = 'M-13 17L-16-7L0-22L16-7L13 17Z'

/**
 * The roof edge tiles step down the slope: tile 0 is at (2.6, -18.6) and tile 4 at (17, -5), with
 * BothSides adding the other slope. The seven pickets run from x -11.4 to 11.4, so the fence is
 * centred.
 */
export function CasinhaPassaroArt({ c: [paint, roof, feathers], uid }: RoomArtProps) {
  // The chick slides inside the door's clip. Its round head has its top at 1.2 - 4 = -2.8; moved
  // down by 7 it reaches 4.2, the bottom of the opening at -1 + 5.2, so the head is gone. A
  // shorter slide would leave part of it showing. The values in v pair one to one with those in k,
  // and repeated values are the pauses. The perched bird has a negative horizontal scale, which
  // turns it to face the other way.
  return (
    <At {...SLOT_ANCHOR.parede}>
      <Lighting uid={uid} colors={[paint, roof]} />
      <At x={1.4} y={1.8}>
        <Shape d={FRONT} fill="#000" o={0.2} />
      </At>
      <Box x={-3} y={-31} w={6} h={61} r={2.6} {...inked(lighter(roof, 0.25))} />
      <Line d="M0-28.4h0M0 27h0" stroke="#44403c" sw={1.3} />
      <Shape d={FRONT} {...lit(uid, paint)} />
      <Shape d="M-9-13V17M-3-19V17M3-19V17M9-13V17" stroke={darker(paint, 0.2)} sw={0.4} />
      <BothSides>
        {times(5, (tile) => (
          <Dot x={2.6 + 3.6 * tile} y={-18.6 + 3.4 * tile} r={2.2} {...inked('#fff7ed', 0.3)} />
        ))}
      </BothSides>
      <Shape d="M0-26.4L22-6L19.4-3.2L0-21L-19.4-3.2L-22-6Z" {...lit(uid, roof)} />
      <Shape d={heartPath(0, -12, 2.3)} fill="#fff7ed" />
      <Dot y={-1} r={6.6} {...inked('#fff7ed', 0.35)} />
      {/* The chick looks out for its dinner */}
      <Clip id={`${uid}-door`} shape={<Dot y={-1} r={5.2} />}>
        <Dot y={-1} r={5.2} fill="#2a1a10" />
        <Sliding v="0 0;0 0;0 7;0 7;0 0" k={[0, 0.7, 0.78, 0.92, 1]} d={7}>
          <Dot y={1.2} r={4} fill={feathers} />
          <Line d="M0-2.6l-.8-1.4M0-2.6l.8-1.4" stroke={feathers} sw={0.6} />
          <Line d="M-1.6 0h0M1.6 0h0" stroke="#1c1917" sw={1.1} />
          <Shape d="M-1.1 1.2L0 .4L1.1 1.2L0 2.6Z" fill="#f97316" />
        </Sliding>
      </Clip>
      <Dot y={8.4} r={1.3} {...inked(roof, 0.3)} />
      <Line
        d={`M-12 14H12${seriesPath(7, (picket) => path`M${-11.4 + 3.8 * picket} 17v-5`)}`}
        stroke="#fff7ed"
        sw={1.2}
      />
      <Rod d="M14 18.6H28" color={roof} sw={1} />
      <Box x={-17} y={16.6} w={34} h={3.4} r={1} {...lit(uid, roof)} />
      <At x={22} y={17.8} scale={[-1.15, 1.15]}>
        <Songbird color={feathers} />
      </At>
      <Line d="M-14 27C-22 24-15 19-20 13S-18 5-21 1" stroke="#3f6212" sw={0.7} />
      {each(
        [
          [-15, 26, -10],
          [-18, 22, 170],
          [-19, 14, -170],
          [-21, 8, -40],
          [-20, 3, -140],
        ],
        ([x, y, turn]) => (
          <Leaf x={x} y={y} length={6.4} turn={turn} color="#4d9a3a" />
        ),
      )}
      <Flower x={-18} y={18} r={3} color="#f9a8d4" />
      <Flower x={-21.6} y={8} r={2.4} color="#fff7ed" />
    </At>
  )
}
