/*
 * Draws an icon for each kind of building or ornament on the farm, on a square of 32 units with y
 * growing downwards. The kind picks a function from a table, and that function returns the shapes
 * from back to front, so what comes later hides what came before. Small pieces that recur, such as
 * plants and petals, are drawn around their own origin and moved into place. Many lines are drawn
 * twice, a wide dark one under a narrow light one, which gives them an outline.
 */
import type { ReactNode } from 'react'
import { At, Box, Dot, each, Line, Oval, path, Shape, times } from '#art/kit/index.ts'
import type { BuildingKind } from '#shared/world/farm/land/buildings.ts'
import { BARK, Drawing, LEAF, LEAF_LINE, lineOf, shadeOf, Shine, Solid } from './drawing.tsx'

/**
 * These three are shared by several drawings below, so a change recolours all of them. Most of the
 * matching outlines are written out at each use and don't follow.
 */
const WOOD = '#b47a43'
const STONE = '#b9bcc4'
const SOIL = '#7a4e2c'

const Lit = ({ d }: { d: string }) => <Shape d={d} fill="#ffd23f" stroke="#7a5200" sw={0.9} />

/**
 * The origin is the point where the two leaves meet the ground, and the leaves rise 5 units from
 * it. Callers pass the height of the soil: y 26 in the greenhouse is the top edge of its bed.
 */
const Sprout = ({ x, y }: { x: number; y: number }) => (
  <At x={x} y={y}>
    <Shape
      d="M0 0C-4 .2 -5.2 -2.4 -4.8 -5C-2 -5 -.2 -3 0 0ZM0 0C4 .2 5.2 -2.4 4.8 -5C2 -5 .2 -3 0 0Z"
      fill={LEAF}
      stroke={LEAF_LINE}
      sw={0.9}
    />
  </At>
)

/**
 * The origin is near the foot of the trunk, which reaches from 4 above it to 1 below. The crown
 * spans 12 to 2 above, covering the trunk's upper end. A tree at y 19 thus has its top at y 7.
 */
const FruitTree = ({ x, y }: { x: number; y: number }) => (
  <At x={x} y={y}>
    <Box x={-1} y={-4} w={2} h={5} fill={BARK} />
    <Dot y={-7} r={5} fill={LEAF} stroke={LEAF_LINE} sw={1} />
    {each(
      [
        [-2, -8.4],
        [2, -7],
        [-0.6, -4.8],
      ],
      ([dx, dy]) => (
        <Dot x={dx} y={dy} r={1.1} fill="#e2352f" />
      ),
    )}
  </At>
)

/**
 * Five petals at 0, 72, 144, 216 and 288 degrees. Each oval is centred 1.7 above the origin with a
 * half-height of 1.7, so its lower tip touches the origin and the turn swings it around that tip.
 * The whole ring reaches 3.4 from its centre, and the pale dot comes last to hide where the petals
 * meet.
 */
const PetalRing = ({ x, y, color }: { x: number; y: number; color: string }) => (
  <At x={x} y={y}>
    {times(5, (petal) => (
      <Oval
        x={0}
        y={-1.7}
        rx={1.3}
        ry={1.7}
        turn={[72 * petal, 0, 0]}
        fill={color}
        stroke={lineOf(color)}
        sw={0.4}
      />
    ))}
    <Dot r={1} fill="#fff3c4" />
  </At>
)

/**
 * One figure for both scarecrows, which differ by these four colours alone; face and hat band are
 * fixed. Pole and crossbar come first so that the shirt and head cover them. The straw at the
 * hands repeats one path at widths 2 and 1, leaving a dark rim of 0.5 on either side, so both
 * copies must be edited together.
 */
const Scarecrow = ({ skin, shirt, hat, pole }: Record<'skin' | 'shirt' | 'hat' | 'pole', string>) => (
  <>
    <Box x={14.7} y={14} w={2.6} h={16.4} fill={pole} stroke={lineOf(pole)} sw={1} />
    <Box x={3} y={14.2} w={26} h={2.6} r={0.8} fill={pole} stroke={lineOf(pole)} sw={1} />
    <Line d="M4.4 17L3 20.4M5.8 17V20.8M27.6 17L29 20.4M26.2 17V20.8" stroke={lineOf(skin)} sw={2} />
    <Line d="M4.4 17L3 20.4M5.8 17V20.8M27.6 17L29 20.4M26.2 17V20.8" stroke={skin} sw={1} />
    <Solid d="M7 12.8H25V17.6L21 18.4L21.8 25.4H10.2L11 18.4L7 17.6Z" fill={shirt} />
    <Line d="M12 25.6L11.4 28M16 25.6V28.4M20 25.6L20.6 28" stroke={skin} sw={1.4} />
    <Dot x={16} y={9.4} r={4.4} fill={skin} stroke={lineOf(skin)} sw={1.1} />
    <Dot x={14.4} y={9.6} r={0.7} fill="#32140a" />
    <Dot x={17.6} y={9.6} r={0.7} fill="#32140a" />
    <Line d="M14.4 11.6Q16 12.8 17.6 11.6" stroke="#32140a" sw={0.7} />
    <Solid d="M8.6 7.4Q11 6.8 12 6.4L13 2.4Q16 1 19 2.4L20 6.4Q21 6.8 23.4 7.4Q16 9.6 8.6 7.4Z" fill={hat} />
    <Line d="M12.2 6.2Q16 7.4 19.8 6.2" stroke="#c0392b" sw={1.2} />
  </>
)

/**
 * Functions rather than ready elements, so that only the drawing asked for is built. The Record
 * type demands an entry for each building kind.
 */
const DRAWINGS: Record<BuildingKind, () => ReactNode> = {
  // The sprouts stand on the first and last furrow, y 18 and 26; the one at 22 stays bare because
  // leaves 5 units tall would crowd it.
  horta: () => (
    <>
      <Solid d="M3 14H29V27.6Q29 29 27.6 29H4.4Q3 29 3 27.6Z" fill={SOIL} line="#43260f" />
      <Line d="M5.4 18H26.6M5.4 22H26.6M5.4 26H26.6" stroke="#5d3819" sw={1.6} />
      {each(
        [
          [9.6, 18],
          [22.4, 18],
          [9.6, 26],
          [22.4, 26],
        ],
        ([x, y]) => (
          <Sprout x={x} y={y} />
        ),
      )}
    </>
  ),
  // The roof comes after the walls to cover their upper edge. Its two strokes, 3.4 and 1.6 wide,
  // leave a dark rim of 0.9 on each side.
  celeiro: () => (
    <>
      <Solid d="M4.6 14L16 4.6L27.4 14V29H4.6Z" fill="#d0402f" line="#6f1a10" />
      <Line d="M2.8 14.6L16 3.6L29.2 14.6" stroke="#54201a" sw={3.4} />
      <Line d="M2.8 14.6L16 3.6L29.2 14.6" stroke="#7a4138" sw={1.6} />
      <Dot x={16} y={11.6} r={2.1} fill="#fff3dc" stroke="#6f1a10" sw={0.8} />
      <Box x={10} y={17} w={12} h={12} fill="#b12f20" stroke="#fff3dc" sw={1.6} />
      <Line d="M10.4 17.4L21.6 28.6M21.6 17.4L10.4 28.6" stroke="#fff3dc" sw={1.6} />
    </>
  ),
  // The same glass path appears twice: filled behind the sprouts, then stroked in front of them. A
  // single filled shape drawn last would veil the plants, and one drawn first would put the frame
  // behind them. Both copies need the same path.
  estufa: () => (
    <>
      <Box x={4} y={26} w={24} h={3.4} r={0.8} fill={SOIL} stroke="#43260f" sw={1} />
      <Shape d="M4.6 26V13.4Q4.6 4 16 4T27.4 13.4V26Z" fill="#d6f3ee" o={0.9} />
      <Sprout x={10.6} y={26} />
      <Sprout x={21.4} y={26} />
      <Shape d="M4.6 26V13.4Q4.6 4 16 4T27.4 13.4V26Z" stroke="#4e8f8a" sw={1.5} />
      <Line d="M16 4V26M4.8 14.6H27.2M10 5.6V14.6M22 5.6V14.6" stroke="#4e8f8a" sw={1} />
      <Shine d="M7.2 20L11 16.8M18.2 12.4L21 8.6" o={0.95} />
    </>
  ),
  // The tree at the back comes first, since the crowns of the two nearer ones overlap it.
  pomar: () => (
    <>
      <Solid d="M2.6 22L16 15.6L29.4 22L16 29.6Z" fill="#8fbe5a" line="#4f7a2a" />
      <FruitTree x={16} y={19} />
      <FruitTree x={8.6} y={23.6} />
      <FruitTree x={23.4} y={23.6} />
    </>
  ),
  // The chimney runs down to y 15.4, past the top of the wall at 14. Wall and roof are drawn over
  // its foot, so no gap shows where it meets the slope.
  fabrica: () => (
    <>
      <Dot x={23.6} y={3.6} r={1.9} fill="#fff" stroke="#8d98a3" sw={0.7} />
      <Dot x={26.4} y={2.4} r={1.3} fill="#fff" stroke="#8d98a3" sw={0.7} />
      <Box x={20.4} y={5.4} w={4.8} h={10} fill="#a8503a" stroke="#54201a" sw={1.1} />
      <Box x={4} y={14} w={24} h={15} fill="#c4644a" stroke="#54201a" sw={1.2} />
      <Line
        d="M6 19H10M21.6 18.4H26M6 25.4H9.4M22.6 24.6H26.4M5.6 22.2H7.4M24 21.4H26.6"
        stroke="#8f3d29"
        sw={1}
      />
      <Solid d="M2.6 14.8L8 8.4H24L29.4 14.8Z" fill="#8d98a3" line="#3f4954" />
      <Line d="M11 9L9 14.2M16 9V14.2M21 9L23 14.2" stroke="#68737e" sw={0.9} />
      <Box x={12} y={19} w={8} h={10} fill="#5d3819" stroke="#32140a" sw={1} />
      <Dot x={18} y={24.4} r={0.7} fill="#ffd23f" />
    </>
  ),
  // The order matters from the bands on: they cross both lid and body, the dark seam at y 14.6
  // then cuts across them, and the lock sits over the seam.
  bau: () => (
    <>
      <Solid d="M4 15V11Q4 5.4 9.6 5.4H22.4Q28 5.4 28 11V15Z" fill="#a3662f" line="#43260f" />
      <Box x={4} y={14.6} w={24} h={13.4} r={1.4} fill={WOOD} stroke="#43260f" sw={1.2} />
      <Line d="M5 21.4H27" stroke="#8a5628" sw={1} />
      <Box x={7} y={5.8} w={3.4} h={22} fill="#ffd23f" stroke="#8a5a00" sw={0.8} />
      <Box x={21.6} y={5.8} w={3.4} h={22} fill="#ffd23f" stroke="#8a5a00" sw={0.8} />
      <Line d="M4 14.6H28" stroke="#43260f" sw={1.4} />
      <Box x={13} y={12} w={6} h={7} r={1.3} fill="#ffd23f" stroke="#8a5a00" sw={1} />
      <Dot x={16} y={14.8} r={1} fill="#43260f" />
      <Line d="M16 15V17" stroke="#43260f" sw={0.9} />
    </>
  ),
  // Each x is shifted by 1.6, which centres the 2.8-wide terminals on 8, 16 and 24. They reach y
  // 9.4 while the case starts at 8.6, so the case hides their lower ends.
  bateria: () => (
    <>
      {each([5, 13, 21], (x) => (
        <Box x={x + 1.6} y={6} w={2.8} h={3.4} r={0.7} fill="#c9d6e3" stroke="#1b242d" sw={0.9} />
      ))}
      <Box x={3} y={8.6} w={26} h={19} r={2.2} fill="#3c4a58" stroke="#1b242d" sw={1.3} />
      <Line d="M11.6 9.4V27M20.4 9.4V27" stroke="#1b242d" sw={1} />
      <Box x={2} y={26.6} w={28} h={3} r={1} fill="#8d98a3" stroke="#1b242d" sw={1} />
      <Line d="M5.4 12H9M23 12H26.6" stroke="#7ed957" sw={1.5} />
      <Lit d="M17.6 11.4L11.4 19H15.4L14.2 25.2L20.6 17H16.6Z" />
    </>
  ),
  // The shed's roof ends at x 31.2, so there is less than one unit left on the right of the box.
  botao: () => (
    <>
      <Solid d="M20.4 12H29.6V27.6H20.4Z" fill={WOOD} />
      <Line d="M23.4 13V27M26.6 13V27" stroke="#8a5628" sw={0.9} />
      <Solid d="M18.8 12.6L25 5.4L31.2 12.6Z" fill="#8d98a3" line="#3f4954" />
      <Line d="M21 28V30M29 28V30" stroke="#5d3819" sw={2} />
      <Solid d="M5 19.4H14.6L16.6 30H3Z" fill="#a7b0ba" line="#48525c" />
      <Box x={2.8} y={16.4} w={14} h={4} r={1.4} fill="#c9d0d8" stroke="#48525c" sw={1.1} />
      <Solid d="M5 16.4V14Q5 10.4 9.8 10.4T14.6 14V16.4Z" fill="#e2352f" line="#7a120e" />
      <Shine d="M7 13.6Q7.4 12.2 9.2 12" />
    </>
  ),
  espantalho_palha: () => <Scarecrow skin="#ecd28a" shirt="#d0402f" hat="#e3bb5a" pole="#8a5a32" />,
  // The back slats cover y 7.6 to 11 and 12 to 15.4, and the posts behind them show through the
  // gap of one unit.
  banco: () => (
    <>
      <Line d="M6.6 10V29M25.4 10V29" stroke="#43260f" sw={3.4} />
      <Line d="M6.6 10V29M25.4 10V29" stroke="#6d7883" sw={1.6} />
      {each([7.6, 12], (y) => (
        <Box x={3.4} y={y} w={25.2} h={3.4} r={1} fill={WOOD} stroke="#5d3819" sw={1} />
      ))}
      <Solid d="M4.6 18.4H27.4L29.4 23H2.6Z" fill="#c98d54" line="#5d3819" />
      <Line d="M4 20.8H28" stroke="#8a5628" sw={0.9} />
    </>
  ),
  // The twelve strokes are the joints between the stones, one per 30 degrees. Each runs outwards
  // from an ellipse of 11.6 by 6.6 to one of 13.6 by 8, which keeps it between the lawn (11.4 by
  // 6.2) and the outer edge (14 by 8.4). The first goes from (27.6, 20.6) to (29.6, 20.6). The
  // vertical radii are smaller because the round bed is seen at a slant. Changing either oval
  // means changing these radii too.
  canteiro: () => (
    <>
      <Oval x={16} y={20.6} rx={14} ry={8.4} fill={STONE} stroke="#6c6f78" sw={1.2} />
      {times(12, (nth) => (
        <Line
          d={path`M${16 + 11.6 * Math.cos((nth * Math.PI) / 6)} ${20.6 + 6.6 * Math.sin((nth * Math.PI) / 6)}L${16 + 13.6 * Math.cos((nth * Math.PI) / 6)} ${20.6 + 8 * Math.sin((nth * Math.PI) / 6)}`}
          stroke="#6c6f78"
          sw={0.9}
        />
      ))}
      <Oval x={16} y={20.4} rx={11.4} ry={6.2} fill="#5aa83c" stroke={LEAF_LINE} sw={0.9} />
      {each(
        [
          [9.4, 16, '#e2352f'],
          [16, 13.6, '#ffd23f'],
          [22.6, 16, '#ff8ac0'],
          [12, 21, '#9b6bf0'],
          [20, 21, '#4b9dff'],
        ],
        ([x, y, color]) => (
          <>
            <Line d={path`M${x} ${y}V${y + 4.4}`} stroke={LEAF_LINE} sw={1.1} />
            <PetalRing x={x} y={y} color={color} />
          </>
        ),
      )}
    </>
  ),
  // The glow is first and translucent, so the post and lantern stand out in front of it.
  poste: () => (
    <>
      <Dot x={16} y={9.4} r={8.4} fill="#ffe680" o={0.45} />
      <Box x={14.8} y={14} w={2.4} h={14} fill="#4b5661" stroke="#1f262d" sw={1} />
      <Box x={10.6} y={27} w={10.8} h={3} r={1} fill="#4b5661" stroke="#1f262d" sw={1} />
      <Solid d="M11.6 5.8H20.4L19 14H13Z" fill="#ffd23f" line="#7a5200" />
      <Line d="M16 6.4V13.6" stroke="#7a5200" sw={0.8} />
      <Solid d="M9.8 6.2L16 1.4L22.2 6.2Z" fill="#4b5661" line="#1f262d" />
    </>
  ),
  // Each blade is drawn pointing up from the origin and turned by a multiple of 60 degrees around
  // (16, 12). The hub comes last to hide the point where all six meet and the top of the tower.
  catavento: () => (
    <>
      <Solid d="M14.6 13H17.4L19.6 30H12.4Z" fill={WOOD} line="#5d3819" />
      <Line d="M13.6 24H18.6" stroke="#5d3819" sw={1} />
      {times(6, (blade) => {
        // Alternation works because the number of blades is even; with an odd number the first and
        // last would be neighbours of one colour.
        const color = blade % 2 ? '#fff3dc' : '#e2452f'
        return (
          <At x={16} y={12} turn={60 * blade}>
            <Shape d="M0 0L-1.2 -10.4Q3.6 -10.6 5.4 -7.4Z" fill={color} stroke="#7a2318" sw={0.9} />
          </At>
        )
      })}
      <Dot x={16} y={12} r={1.9} fill="#ffd23f" stroke="#7a5200" sw={0.9} />
    </>
  ),
  // The side jets end at x 7.4 and 24.6, just outside the upper bowl, which spans 8.4 to 23.6, so
  // the water seems to fall past its rim. In the basin the blue oval is smaller than the pale one
  // under it, and the difference is the visible edge.
  fonte: () => (
    <>
      <Line d="M16 9.4Q10 5 7.4 14M16 9.4Q22 5 24.6 14M16 9.6V4" stroke="#2d8fe0" sw={2.6} />
      <Line d="M16 9.4Q10 5 7.4 14M16 9.4Q22 5 24.6 14M16 9.6V4" stroke="#8fd6ff" sw={1.2} />
      <Box x={13.8} y={13} w={4.4} h={10} fill={STONE} stroke="#6c6f78" sw={1.1} />
      <Solid d="M8.4 11.4H23.6Q22.8 15.6 16 15.6T8.4 11.4Z" fill={STONE} line="#6c6f78" />
      <Solid
        d="M2.6 20.6H29.4L27 28.4Q26.6 29.4 25.4 29.4H6.6Q5.4 29.4 5 28.4Z"
        fill={STONE}
        line="#6c6f78"
      />
      <Oval x={16} y={20.8} rx={13.4} ry={3.2} fill="#dfe2e8" stroke="#6c6f78" sw={1.1} />
      <Oval x={16} y={21} rx={11.2} ry={2.1} fill="#4fb8f0" />
      <Line d="M9 21H12.6M18 21.6H22" stroke="#d8f3ff" sw={0.8} />
    </>
  ),
  // The listed x values are left edges of the posts, which are 1.9 wide, giving a near mirror
  // image around x 16. Floor and roof come after the posts and hide their ends; the railing
  // crosses in front of them.
  coreto: () => (
    <>
      <Box x={6.4} y={13} w={19.2} h={12} fill="#fff6e6" o={0.55} />
      {each([6, 12.4, 17.8, 24.2], (x) => (
        <Box x={x} y={12.6} w={1.9} h={12.6} fill="#fff" stroke="#8d8475" sw={0.8} />
      ))}
      <Line d="M7 21H25" stroke="#8d8475" sw={2} />
      <Line d="M7 21H25" stroke="#fff" sw={0.9} />
      <Box x={3.4} y={24.8} w={25.2} h={4.4} r={0.8} fill="#e8dcc4" stroke="#8d8475" sw={1.1} />
      <Solid d="M2.6 13.4L16 3.6L29.4 13.4Q16 15.6 2.6 13.4Z" fill="#d0402f" line="#6f1a10" />
      <Line d="M16 4.4L10.8 14M16 4.4L21.2 14" stroke="#8f2418" sw={0.9} />
      <Dot x={16} y={2.8} r={1.4} fill="#ffd23f" stroke="#7a5200" sw={0.7} />
    </>
  ),
  // The shade follows the right contour of the body with the same coordinates, so reshaping one
  // means reshaping the other. The eyes lie 3.4 to either side of the axis at x 16, and the body
  // sinks 0.2 into the block to leave no gap.
  estatua: () => (
    <>
      <Box x={6.6} y={25.4} w={18.8} h={4.4} r={0.9} fill="#a9adb6" stroke="#5c606a" sw={1.1} />
      <Box x={9} y={20.6} w={14} h={5.4} fill={STONE} stroke="#5c606a" sw={1.1} />
      <Solid
        d="M8.8 2.6Q12.4 3.4 13.4 5H18.6Q19.6 3.4 23.2 2.6L22.6 8.4Q24.4 12 23.2 15.4Q23 19 24 20.8H8Q9 19 8.8 15.4Q7.6 12 9.4 8.4Z"
        fill="#b97a3a"
        line="#5a3512"
      />
      <Shape
        d="M22.6 8.4Q24.4 12 23.2 15.4Q23 19 23.6 20.4H18.6Q21.6 15 20.6 8.4Z"
        fill={shadeOf('#b97a3a')}
      />
      {each([12.6, 19.4], (x) => (
        <>
          <Dot x={x} y={9.8} r={2.9} fill="#dca561" stroke="#5a3512" sw={0.8} />
          <Dot x={x} y={9.8} r={1.1} fill="#5a3512" />
        </>
      ))}
      <Shape d="M16 11.2L14.6 13.4L16 15.4L17.4 13.4Z" fill="#e8c07e" stroke="#5a3512" sw={0.7} />
      <Line d="M12.6 17.4Q14 18.8 15.6 17.4Q17.2 18.8 19 17.4" stroke="#5a3512" sw={0.8} />
    </>
  ),
  espantalho: () => <Scarecrow skin="#ffe48a" shirt="#f0ae1c" hat="#ffd23f" pole="#c98a12" />,
}

/** A building of the farm, from the battery store to the fountain. */
export const DecorationIcon = ({ k, size = 30 }: { k: BuildingKind; size?: number }) => (
  <Drawing box={32} size={size}>
    {DRAWINGS[k]?.()}
  </Drawing>
)
