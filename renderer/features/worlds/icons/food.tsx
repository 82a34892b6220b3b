// What the stove and the factory make.
import type { ReactNode } from 'react'
import { Box, Dot, each, Line, Oval, Shape } from '#art/kit/index.ts'
import { ARTISAN_GOODS, type ArtisanId } from '#shared/world/farm/goods/factory.ts'
import { findRecipe, type DishId } from '#shared/world/farm/goods/recipes.ts'
import { Drawing, LEAF, LEAF_LINE, lineOf, shadeOf, Shine, Solid } from './drawing.tsx'

/** White on its own would be lost on the light ground of the bag. */
const Steam = () => (
  <g opacity={0.75}>
    {each(
      [
        ['#8a7a6a', 2.8],
        ['#fff', 1.7],
      ],
      ([stroke, sw]) => (
        <Line
          d="M12.4 8.8Q10.4 6.8 12.4 5T12.4 1.6M19.6 8.8Q17.6 6.8 19.6 5T19.6 1.6"
          stroke={stroke}
          sw={sw}
        />
      ),
    )}
  </g>
)

/**
 * Bowl mixes its outline, shade and rim from this one colour, so a change here recolours them
 * together.
 */
const BOWL = '#d77a3c'

/**
 * The rim is as wide as the top of the body (16 ± 12.4 is 3.6 to 28.4), so the two must be changed
 * together. Children are painted last, over food and rim, which lets a filling rise above the
 * edge.
 */
const Bowl = ({ food, children }: { food: string; children?: ReactNode }) => (
  <>
    <Solid
      d="M3.6 15.4H28.4C28.2 22.4 24.6 26.4 20.4 27.6V29.4H11.6V27.6C7.4 26.4 3.8 22.4 3.6 15.4Z"
      fill={BOWL}
    />
    <Shape d="M6.4 21.4Q16 26 25.6 21.4Q23.4 25.6 20 27H12Q8.6 25.6 6.4 21.4Z" fill={shadeOf(BOWL)} />
    <Oval x={16} y={15.4} rx={12.4} ry={4.2} fill={shadeOf(BOWL)} stroke={lineOf(BOWL)} sw={1.2} />
    <Oval x={16} y={15.6} rx={10.4} ry={3} fill={food} />
    {children}
  </>
)

/**
 * The steam goes first, so that whatever stands tall on the plate is painted over it.
 */
const Plate = ({ children }: { children: ReactNode }) => (
  <>
    <Steam />
    <Oval x={16} y={23} rx={14} ry={6} fill="#f4f1ea" stroke="#8d8475" sw={1.2} />
    <Oval x={16} y={22.4} rx={10} ry={3.8} fill="#e2dccf" />
    {children}
  </>
)

/**
 * Each entry is a function because the colour comes from the recipe and is known only when
 * DishIcon calls it. The Record type makes the compiler ask for a drawing for each DishId.
 */
const DISHES: Record<DishId, (color: string) => ReactNode> = {
  // This one takes no colour, so the recipe's colour has no effect on it.
  p_pao: () => (
    <>
      <Solid
        d="M3.4 19.4C3.4 12.6 9 9 16 9S28.6 12.6 28.6 19.4Q28.6 25 24 25H8Q3.4 25 3.4 19.4Z"
        fill="#c98a3e"
        sw={1.4}
      />
      <Shape
        d="M4.4 20.6Q16 24.4 27.6 20.6Q27.2 24.2 24 24.2H8Q4.8 24.2 4.4 20.6Z"
        fill={shadeOf('#c98a3e')}
      />
      <Line d="M9.4 17.6L12 12M15 17.6L17.6 11.6M20.6 17.6L23 12.6" stroke="#f6dcae" sw={2.2} />
    </>
  ),
  // The leaves follow the recipe's colour, while the red ball keeps its own and comes after them,
  // so that it lies in front.
  p_salada: (color) => (
    <Bowl food={color}>
      {each(
        [
          [9.6, 13.4, 4],
          [15.4, 11, 4.4],
          [21.6, 13.6, 3.8],
        ],
        ([x, y, r]) => (
          <Dot x={x} y={y} r={r} fill={color} stroke={LEAF_LINE} sw={1} />
        ),
      )}
      <Line d="M9.4 15.4V12M15.4 13.4V9.2M21.8 15.4V12" stroke={LEAF_LINE} sw={0.8} />
      <Dot x={18.6} y={14.8} r={2.7} fill="#e2352f" stroke="#8f1712" sw={0.9} />
      <Dot x={17.8} y={14} r={0.7} fill="#fff" o={0.8} />
    </Bowl>
  ),
  // Bowl has no steam of its own, unlike Plate, so it is added here, behind the bowl.
  p_sopa: (color) => (
    <>
      <Steam />
      <Bowl food={color}>
        <Line d="M9.6 15.4H13M18.8 16.2H21.6" stroke="#fff" sw={1.1} o={0.8} />
      </Bowl>
    </>
  ),
  // The green strokes are 0.1 long but 1.6 wide, so they read as specks and not as lines.
  p_omelete: (color) => (
    <Plate>
      <Solid d="M6.4 21C7.6 15.4 12 13 17 13.4C22.4 13.8 25.4 17 25.8 21Q16 24.6 6.4 21Z" fill={color} />
      <Line d="M8.6 19.6Q16 22.4 23.8 19.6" stroke={lineOf(color)} sw={0.9} o={0.6} />
      <Line d="M13 16.6H13.1M17.6 15.8H17.7M20.4 18H20.5M15.4 18.6H15.5" stroke="#3f9a2c" sw={1.6} />
    </Plate>
  ),
  p_pure: (color) => (
    <Plate>
      <Solid
        d="M6.8 21.4C6.6 17.6 10 17.4 11 15C12 12.4 19 12 20.6 14.6C22 17.2 25.6 17.8 25.2 21.4Q16 24.8 6.8 21.4Z"
        fill={color}
      />
      <Line d="M9.4 19.8Q15 21.6 21.8 19.4" stroke={lineOf(color)} sw={0.9} o={0.5} />
      <Solid d="M13.4 13.8L17.4 12.4L19 14.6L15 16.2Z" fill="#f7cf52" sw={0.9} />
    </Plate>
  ),
  // The stem is one path painted twice: 2.8 wide in the dark tone, then 1.4 wide in green, which
  // leaves an outline of 0.7 on either side. The other order would hide the green.
  p_banquete: (color) => (
    <Plate>
      <Solid d="M22 21.6L28.2 16.2L29 21Z" fill="#ffd23f" sw={1} />
      <Box x={3.4} y={17} w={5.6} h={4.6} r={0.8} fill="#f7cf52" stroke={lineOf('#f7cf52')} sw={1} />
      <Dot x={15.6} y={16.4} r={6.4} fill={color} stroke={lineOf(color)} sw={1.2} />
      <Shape d="M10.4 18.8Q15.6 22.4 20.8 18.8Q19.4 22.2 15.6 22.2T10.4 18.8Z" fill={shadeOf(color)} />
      <Line d="M15.6 10.4V8.2Q15.8 7 17.4 7" stroke={LEAF_LINE} sw={2.8} />
      <Line d="M15.6 10.4V8.2Q15.8 7 17.4 7" stroke={LEAF} sw={1.4} />
      <Shine d="M11.6 16Q11.8 13.4 13.8 12.4" />
    </Plate>
  ),
}

/**
 * A dish without a recipe is painted in the yellow fallback, and an id that has no drawing at run
 * time leaves an empty picture instead of throwing.
 */
export const DishIcon = ({ id, size = 30 }: { id: DishId; size?: number }) => (
  <Drawing box={32} size={size}>
    {DISHES[id]?.(findRecipe(id)?.color ?? '#ffd23f')}
  </Drawing>
)

const LABEL = '#fffdf6'

/**
 * One shape of props for all three vessels, so that GoodsIcon can swap them freely. Only Block
 * reads the id.
 */
interface VesselProps {
  id: ArtisanId
  color: string
}

/**
 * The label runs from 9.4 to 22.6, just the width of the body, and the cork reaches down to 6.8,
 * over the neck that begins at 6, so no gap shows.
 */
const Bottle = ({ color }: VesselProps) => (
  <>
    <Solid
      d="M13.4 6H18.6V11.4C18.6 13.4 22.6 14.4 22.6 18.4V27.4Q22.6 30 20 30H12Q9.4 30 9.4 27.4V18.4C9.4 14.4 13.4 13.4 13.4 11.4Z"
      fill={color}
    />
    <Shape
      d="M18 12Q18.4 13.8 20.4 15.2Q22 16.6 22 18.4V27.4Q22 29.4 20 29.4H17.6Q19.6 28.6 19.6 26V18Q19.6 15 18 12Z"
      fill={shadeOf(color)}
    />
    <Box x={13.2} y={1.8} w={5.6} h={5} r={1} fill="#6b4a2a" stroke="#3a2512" sw={1.1} />
    <Box x={9.4} y={19} w={13.2} h={6.4} fill={LABEL} stroke={lineOf(color)} sw={0.8} />
    <Line d="M12.2 22.2H19.8" stroke={color} sw={1.4} />
    <Shine d="M11.6 17.4Q11.8 15.8 13.4 14.6" />
  </>
)

/**
 * Centre and radius of each hole, two on the left face and two on the right. Block stretches the
 * height by 1.3, so a radius of 1.6 becomes 2.08 high.
 */
const CHEESE_HOLES = [
  [8.4, 16.4, 1.3],
  [12, 21, 1.6],
  [20.6, 20.6, 1.2],
  [24, 15.8, 1.5],
] as const

/** Seen from its upper corner. */
const Block = ({ id, color }: VesselProps) => (
  <>
    <Solid d="M16 4.6L27.6 10.6V21.4L16 27.6L4.4 21.4V10.6Z" fill={color} sw={1.4} />
    <Shape d="M16 16.8L27 11V21L16 27Z" fill={shadeOf(color)} />
    <Shape d="M16 5.4L26.6 10.8L16 16.4L5.4 10.8Z" fill="#fff" o={0.32} />
    <Line d="M4.8 10.8L16 16.8L27.2 10.8M16 16.8V27" stroke={lineOf(color)} sw={1.1} />
    {id.startsWith('queijo') &&
      each(CHEESE_HOLES, ([x, y, r]) => (
        <Oval x={x} y={y} rx={r} ry={1.3 * r} fill={lineOf(color)} o={0.6} />
      ))}
  </>
)

/**
 * The lid ends at 9.8 and so covers the top edge of the glass at 9.4.
 */
const Jar = ({ color }: VesselProps) => (
  <>
    <Solid d="M9 9.4H23Q26 11.4 26 15V26Q26 30 22 30H10Q6 30 6 26V15Q6 11.4 9 9.4Z" fill={color} />
    <Shape d="M23 10.4Q25.4 12 25.4 15V26Q25.4 29.4 22 29.4H19.4Q23 28.4 23 24.6Z" fill={shadeOf(color)} />
    <Box x={7.4} y={4} w={17.2} h={5.8} r={1.8} fill="#e8dcc0" stroke="#857450" sw={1.2} />
    <Box x={9.4} y={15.6} w={13.2} h={8.4} r={1.4} fill={LABEL} stroke={lineOf(color)} sw={0.8} />
    <Dot x={16} y={19.8} r={2.3} fill={color} stroke={lineOf(color)} sw={0.6} />
    <Shine d="M8.4 15.4Q8.4 13.4 9.8 12" />
  </>
)

/**
 * An id that is neither here nor in CUT is shown in a jar, so a new good needs an entry only if it
 * is bottled or cut.
 */
const BOTTLED: readonly ArtisanId[] = ['vinho', 'hidromel', 'perfume']
const CUT: readonly ArtisanId[] = ['tecido', 'tecido_nobre', 'queijo', 'queijo_cabra', 'chocolate']

/** What the factory makes. */
export function GoodsIcon({ id, size = 30 }: { id: ArtisanId; size?: number }) {
  // The name needs its capital: JSX would take a lower-case one for an HTML tag. 'vinho' gives
  // Bottle and 'queijo' gives Block. The id must be a key of ARTISAN_GOODS, as its colour is read
  // without a fallback.
  const Vessel = BOTTLED.includes(id) ? Bottle : CUT.includes(id) ? Block : Jar
  return (
    <Drawing box={32} size={size}>
      <Vessel id={id} color={ARTISAN_GOODS[id].color} />
    </Drawing>
  )
}
