/*
 * Draws a potted plant with five leaves made from one shared leaf shape. The leaves sway together
 * around the point where the stems meet, while the stems and the pot stay still.
 */
import { At, Box, each, GroundShadow, Line, Oval, Shape, Turning } from '../../../../kit/index.ts'
import { scaleAbout, trapezoidPath } from '../../../blocks/outlines.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Drawn upwards from its joint at the origin, so the caller can place, turn and scale it there.
 * Slits and holes are painted in the dark colour, not cut out.
 */
function Leaf({ fill, dark }: { fill: string; dark: string }) {
  return (
    <>
      <Shape d="M0 0C-15-1-18-19-2-31C14-21 14-2 0 0Z" fill={fill} />
      <Line d="M0 0V-27M0-8L-8-13M0-8L8-13M0-16L-7-21M0-16L7-21" stroke={dark} sw={1} o={0.7} />
      <Shape
        d="M-13-12L-7-9L-12-7ZM11-12L5-8.6L10.6-7ZM-11-21L-5-17L-12-17.6ZM8.4-21L3-17L10-17.6Z"
        fill={dark}
        o={0.55}
      />
      <Oval x={-5} y={-10} rx={1.4} ry={2.2} fill={dark} o={0.5} />
      <Oval x={5} y={-19} rx={1.2} ry={2} fill={dark} o={0.5} />
    </>
  )
}

export function MonsteraArt({ c: [green, lightGreen, pot] }: RoomArtProps) {
  // Every position repeats the end of a stem in the path below, so move both together. Later
  // leaves lie over earlier ones, which puts the large middle leaf in front.
  const leaves = [
    { x: 196, y: 114, turn: -50, scale: 0.8, fill: green },
    { x: 226, y: 114, turn: 50, scale: 0.8, fill: green },
    { x: 199, y: 98, turn: -32, scale: 0.95, fill: lightGreen },
    { x: 224, y: 96, turn: 30, scale: 1, fill: lightGreen },
    { x: 211, y: 88, turn: 2, scale: 1.15, fill: lightGreen },
  ]
  // The sway is just 1.5 degrees each way about (211, 124): the highest joint, 36 above, shifts by
  // less than 1 and stays close to its still stem. The pot follows the plant to hide the stem
  // bases.
  return (
    <g transform={scaleAbout([211, 146], 0.85)}>
      <GroundShadow cx={211} cy={142} rx={17} ry={3.2} o={0.2} />
      <Line
        d="M211 124Q207 108 199 98M211 124Q216 108 224 96M211 124V88M211 124Q203 120 196 114M211 124Q219 120 226 114"
        stroke={green}
        sw={2}
      />
      <Turning v={[-1.5, 1.5, -1.5]} about={[211, 124]} d={5}>
        {each(leaves, ({ fill, ...place }) => (
          <At {...place}>
            <Leaf fill={fill} dark={green} />
          </At>
        ))}
      </Turning>
      <Shape d={trapezoidPath([122, 198, 224], [140, 201, 221])} fill={pot} />
      <Box x={196} y={120} w={30} h={5} r={2} fill={pot} />
      <Box x={196} y={120} w={30} h={2} r={1} fill="#fff" o={0.18} />
      <Shape d="M201 131H221" stroke="#000" sw={1} o={0.15} />
    </g>
  )
}
