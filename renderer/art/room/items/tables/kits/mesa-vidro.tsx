/*
 * Draws a glass table whose lower shelf stays visible through the top. That works by order and
 * opacity: shelf, books and frame are painted first, then the translucent pane, its moving shine,
 * and the plant and lemons above it.
 */
import { At, Box, Clip, each, GroundShadow, Line, Oval, Shape } from '../../../../kit/index.ts'
import { inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { Leaf } from '../../../blocks/garden.tsx'
import { ShineBar } from '../../../blocks/shine-bar.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Shared by the pane's fill, the clip for its reflections and its bright outline, so these cannot
 * drift apart. The front edge, x -33 to 33 at y -14, is repeated by hand in the box that gives the
 * glass its thickness.
 */
const PANE = 'M-25-23H25L33-14H-33Z'

/**
 * Clay is the one palette colour passed to lit, hence the single entry in Lighting. Glass is used
 * flat, at opacities of 0.35 and 0.68.
 */
export function MesaVidroArt({ c: [steel, glass, clay], uid }: RoomArtProps) {
  // The shine starts at x -48, beyond the pane, and relies on the clip to stay off the rest of the
  // room. Leaves go from the outermost to the upright one, growing by 0.7 each: leaf 0 is 7.4 long
  // and leaf 6 is 11.6, painted last and so in front. Leaves 0, 1, 4 and 5 get the darker green.
  // Pot and bowl follow their contents to hide the leaf bases and the lemons' undersides.
  return (
    <At {...SLOT_ANCHOR.mesa}>
      <Lighting uid={uid} colors={[clay]} />
      <GroundShadow cx={0} cy={-1} rx={33} ry={4} o={0.15} />
      <Rod d="M-23-22V-6H23V-22M-23-6L-30 1M23-6L30 1" color={steel} sw={1} />
      {/* Books on the lower shelf */}
      <Shape d="M-23-8H23L29-3H-29Z" fill={glass} o={0.35} />
      <Box x={-20} y={-6.8} w={17} h={2.6} r={0.4} {...inked('#264653', 0.3)} />
      <Box x={-18} y={-9} w={14} h={2.2} r={0.4} {...inked('#e9c46a', 0.3)} />
      <Shape d="M-18.4-5.5h15.2M-16.6-7.9h12.4" stroke="#f8fafc" sw={1} />
      <Rod d="M-30-13V1M30-13V1M-30-3H30" color={steel} sw={1.5} />
      <Shape d={PANE} fill={glass} o={0.68} />
      <Clip id={`${uid}-pane`} shape={PANE}>
        <Shape d="M-14-23h7l-9 9h-7ZM-4-23h2l-9 9h-2Z" fill="#fff" o={0.5} />
        <ShineBar from={-48} to={46} y={-30} w={4} h={24} o={0.6} turn={[40, 0, -18]} dur={7} sweep={0.25} />
      </Clip>
      <Box x={-33} y={-14} w={66} h={1.8} r={0.5} {...inked(glass, 0.3)} />
      <Shape d={PANE} stroke={lighter(glass, 0.6)} sw={0.5} />
      {/* A succulent, and a bowl of lemons */}
      <Oval x={14} y={-17} rx={5.4} ry={1.2} fill={clay} o={0.35} />
      {each([-160, -20, -135, -45, -112, -68, -90], (turn, leaf) => (
        <Leaf
          x={14}
          y={-25}
          length={7.4 + 0.7 * leaf}
          turn={turn}
          girth={0.3}
          color={leaf % 4 < 2 ? '#4d7c5a' : '#6ba07a'}
        />
      ))}
      <Shape d="M8.4-25.6H19.6Q20-17.6 16.6-17.6H11.4Q8-17.6 8.4-25.6Z" {...lit(uid, clay)} />
      <Line d="M9.6-21l1.5-2l1.4 2l1.5-2l1.5 2l1.4-2l1.5 2" stroke="#fff7ed" sw={0.5} />
      {each(
        [
          [-14.6, -23],
          [-9.6, -23],
          [-12, -25.4],
        ],
        ([x, y]) => (
          <Oval x={x} y={y} rx={2.7} ry={2.1} {...inked('#fde047', 0.3)} />
        ),
      )}
      <Shape d="M-19.6-22.4H-4.4Q-6-17.6-12-17.6T-19.6-22.4Z" {...lit(uid, clay)} />
    </At>
  )
}
