/*
 * Draws the small things that stand about the fair: a lamp post, planters, a crate, a sack and a
 * barrel. x and y name the spot on the ground where a prop stands, and its shapes rise from there
 * into negative y. Each begins with its soft shadow, so the prop covers it. FairProps places the
 * group by the gate, and some of the props are exported for use elsewhere.
 */
import { At, Box, Line, Oval, Shape, url } from '#art/kit/index.ts'
import { Bush2D, type Painted, SoftShadow } from '../../world/scenery/index.ts'

/**
 * Shared by all the props; p goes on to the shadow, and in Barrel it also picks the wood gradient.
 */
interface PropPlace extends Painted {
  x: number
  y: number
  scale?: number
}

/**
 * The arm carries the lantern's centre to 8 right and 40 up from the foot. The night glow repeats
 * that spot as a fixed number, so the two must move together.
 */
export const FairLampPost = ({ p, x, y }: PropPlace) => (
  <At x={x} y={y}>
    <SoftShadow p={p} x={0} y={0} w={10} h={2} />
    <Shape d="M-3.4 0.6L-2.4-3H2.4L3.4 0.6Q0 1.6-3.4 0.6Z" fill="#2d2a26" />
    <Box x={-1} y={-44} w={2} h={42} fill="#3a3632" />
    <Line d="M-0.6-43V-3" stroke="#7a746c" sw={0.4} />
    <Line d="M0-43Q0-50 4.6-50Q8-50 8-46.6" stroke="#3a3632" sw={1.4} />
    <Shape d="M4.5-44.5H11.5L10.6-35.5H5.4Z" fill="#ffe7a3" stroke="#2d2a26" sw={0.8} />
    <Line d="M8-44V-36" stroke="#2d2a26" sw={0.5} o={0.6} />
    <Shape d="M3.4-44L6.6-47.4H9.4L12.6-44Z" fill="#2d2a26" />
  </At>
)

/** What stands by the gate. */
export const FairProps = ({ p }: Painted) => (
  <>
    <Barrel p={p} x={170} y={112} scale={0.7} />
    <Crate p={p} x={184} y={114} scale={0.8} />
    <Planter p={p} x={282} y={112} seed={62} flowers="#fde68a" />
    <Planter p={p} x={198} y={116} seed={61} flowers="#f472b6" />
    <Sack p={p} x={176} y={118} />
  </>
)

/**
 * Drawn in map coordinates, not around its own foot like the others. Props other than p, x and y
 * pass on to the bush, which is painted first so that the tub and its rim hide its lower edge.
 */
const Planter = ({ p, x, y, ...bush }: PropPlace & { seed: number; flowers: string }) => (
  <>
    <SoftShadow p={p} x={x} y={y} w={18} h={2.4} />
    <Bush2D p={p} x={x} y={y - 6} w={18} {...bush} />
    <Shape d={`M${x - 8.6} ${y - 7}H${x + 8.6}L${x + 7.6} ${y}H${x - 7.6}Z`} fill="#a65a3a" />
    <Box x={x - 9} y={y - 7.4} w={18} h={2} r={0.6} fill="#c97a54" />
  </>
)

/**
 * The outline is painted a second time as an empty box at the end, because the lid covers the top
 * of the first one.
 */
export const Crate = ({ p, x, y, scale }: PropPlace) => (
  <At x={x} y={y} scale={scale}>
    <SoftShadow p={p} x={0} y={0} w={16} h={2.4} />
    <Box x={-8} y={-12} w={16} h={12} r={0.8} fill="#b9874e" />
    <Line d="M-8-6H8M-8-3H8M-5.4-9V0M5.4-9V0" stroke="#7d5428" sw={0.8} strokeLinecap="butt" />
    <Box x={-8.4} y={-12.4} w={16.8} h={3} r={0.6} fill="#d4a46a" />
    <Box x={-8} y={-12} w={16} h={12} r={0.8} stroke="#7d5428" sw={0.7} />
  </At>
)

/**
 * The tie at y -9 sits on the neck, where the outline narrows to 1.6 each side.
 */
export const Sack = ({ p, x, y, scale }: PropPlace) => (
  <At x={x} y={y} scale={scale}>
    <SoftShadow p={p} x={0} y={0} w={10} h={1.8} />
    <Shape
      d="M-1.6-9Q-3.4-11-2.4-12Q0-11.2 2.4-12Q3.4-11 1.6-9Q5.4-6.4 5-1.6Q4.6 0.4 0 0.4Q-4.6 0.4-5-1.6Q-5.4-6.4-1.6-9Z"
      fill="#d9c49a"
    />
    <Line d="M-1.8-9H1.8" stroke="#8a6a3e" sw={1} />
    <Line d="M-2-6.4Q-3-4-2.6-1.6M1.4-7Q2.6-4 2-1.2" stroke="#b89e6c" sw={0.5} />
  </At>
)

/**
 * The hoops reach 6.7 to each side, past the 6 of the rim, to follow the bulge of the staves. The
 * lid comes last and closes the open top at y -15.
 */
export const Barrel = ({ p, x, y, scale }: PropPlace) => (
  <At x={x} y={y} scale={scale}>
    <SoftShadow p={p} x={0} y={0} w={14} h={2.4} />
    <Shape d="M-6-15Q-8-8-6 0Q0 1.6 6 0Q8-8 6-15Z" fill={url(`${p}beamV`)} />
    <Line d="M-6.7-11.4Q0-9.8 6.7-11.4M-6.7-3.6Q0-2 6.7-3.6" stroke="#3b2f24" sw={1.2} strokeLinecap="butt" />
    <Oval y={-15} rx={6} ry={1.6} fill="#c08d54" stroke="#5e3d1e" sw={0.6} />
  </At>
)
