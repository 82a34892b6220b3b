/*
 * Draws each crop, either as a plain icon or inside the window of a seed packet. A crop id first
 * looks for a drawing of its own; without one, a generic plant is built from the crop's data. Both
 * routes take the main colour from that data and derive most outlines and shades from it. Round
 * fruits and roots share a body to which each crop adds its markings, and later shapes cover
 * earlier ones.
 */
import type { ReactNode } from 'react'
import { At, Dot, each, Line, Oval, path, polar, Shape, times } from '#art/kit/index.ts'
import { CROPS, type CropId } from '#shared/world/farm/goods/crops.ts'
import { BARK, Drawing, LEAF, LEAF_LINE, lineOf, shadeOf, Shine, Solid } from './drawing.tsx'

/**
 * Receives the crop's colour from CROPS; leaves, stalks and some markings keep fixed colours.
 */
type Draw = (color: string) => ReactNode

/** A stalk and two leaves that curl away from it, grown out of (16, 13). */
const CurledLeaves = () =>
  each(
    [
      { paint: LEAF_LINE, sw: 4.2 },
      { paint: LEAF, sw: 2.4 },
    ],
    ({ paint, sw }) => (
      <Line
        d="M16 13V5.4M16 13C15.4 8.4 12.4 5.2 8.2 6.2C6.6 6.8 6.8 8.6 8 8.8M16 13C16.6 8.4 19.6 5.2 23.8 6.2C25.4 6.8 25.2 8.6 24 8.8"
        stroke={paint}
        sw={sw}
      />
    ),
  )

/** Three leaves on a fruit whose top is at `y`. */
const Crown = ({ y }: { y: number }) => (
  <At x={16} y={y}>
    <Shape
      d="M0 2.4C-4 3.6 -7.2 2.2 -8.4 -1.2C-5.4 -2.8 -2.2 -1.8 0 2.4ZM0 2.4C4 3.6 7.2 2.2 8.4 -1.2C5.4 -2.8 2.2 -1.8 0 2.4Z"
      fill={LEAF}
      stroke={LEAF_LINE}
      sw={1}
    />
    <Shape d="M0 2.8C-3 .4 -3.2 -3.4 0 -6.6C3.2 -3.4 3 .4 0 2.8Z" fill={LEAF} stroke={LEAF_LINE} sw={1} />
  </At>
)

/**
 * The radii are half-sizes around the fixed centre (16, 19). Shade, shine and leaves are worked
 * out from them: an `ry` of 9 puts the crown at y 10, an `ry` of 10 at y 9. Markings passed as
 * children use absolute coordinates and don't scale, so they need adjusting when a radius changes.
 */
interface FruitProps {
  color: string
  rx: number
  ry: number
  children?: ReactNode
}

/** Its children are drawn on its skin. */
const Fruit = ({ color, rx, ry, children }: FruitProps) => (
  <>
    <Oval x={16} y={19} rx={rx} ry={ry} fill={color} stroke={lineOf(color)} sw={1.2} />
    <Shape
      d={path`M${16 - rx * 0.86} ${19 + ry * 0.36}A${rx * 0.94} ${ry * 0.94} 0 0 0 ${16 + rx * 0.86} ${19 + ry * 0.36}Q16 ${19 + ry * 0.9} ${16 - rx * 0.86} ${19 + ry * 0.36}Z`}
      fill={shadeOf(color)}
    />
    {children}
    <Shine
      d={path`M${16 - rx * 0.68} ${19 - ry * 0.1}Q${16 - rx * 0.66} ${19 - ry * 0.5} ${16 - rx * 0.34} ${19 - ry * 0.66}`}
    />
    <Crown y={19 - ry} />
  </>
)

/**
 * The leaves come first because they grow from (16, 13), and the body, whose top is at y 11.5, has
 * to cover that point. Children go between shade and shine, so the highlight stays on top of them.
 */
const Root = ({ color, children }: { color: string; children?: ReactNode }) => (
  <>
    <CurledLeaves />
    <Line d="M16 25.6Q16.2 28.6 14.6 30.8" stroke={lineOf(color)} sw={2.6} />
    <Line d="M16 25.6Q16.2 28.4 14.8 30.4" stroke={color} sw={1.2} />
    <Dot x={16} y={19} r={7.5} fill={color} stroke={lineOf(color)} sw={1.2} />
    <Shape d="M9.6 21.6A7 7 0 0 0 22.4 21.6Q16 27 9.6 21.6Z" fill={shadeOf(color)} />
    {children}
    <Shine d="M11 18.4Q11.2 15.6 13.4 14.2" />
  </>
)

/**
 * Grapes per row from the top, eleven in all. Neighbouring rows differ by one, which makes each
 * grape sit over the gap between two others.
 */
const GRAPE_ROWS = [3, 2, 3, 2, 1]

/** Those with a drawing of their own. */
const DRAWN_CROPS: Partial<Record<CropId, Draw>> = {
  rabanete: (color) => <Root color={color} />,
  // The white cap is slightly transparent and lets some of the crop's colour through.
  nabo: (color) => (
    <Root color={color}>
      <Shape d="M9.3 16.4A7 7 0 0 1 22.7 16.4Q16 19.4 9.3 16.4Z" fill="#fff" o={0.8} />
    </Root>
  ),
  // The leaves are first so that the root hides where they start. The rings have a fixed orange
  // and don't follow `color`.
  cenoura: (color) => (
    <>
      <Shape
        d="M15.6 10C10.4 9 7.4 4 10.6 1.8C14 .4 15.8 5 15.6 10ZM16.4 10C21.6 9 24.6 4 21.4 1.8C18 .4 16.2 5 16.4 10Z"
        fill={LEAF}
        stroke={LEAF_LINE}
        sw={1.1}
      />
      <Solid
        d="M10 10.4C10.4 8.4 21.6 8.4 22 10.4C22.6 15 19.4 24.6 17 29.2Q16 30.8 15 29.2C12.6 24.6 9.4 15 10 10.4Z"
        fill={color}
      />
      <Shape d="M20.6 10.4C20.4 17 18 24.4 16 28.8C19 23.4 21.8 15.4 21.2 11Z" fill={shadeOf(color)} />
      <Line d="M10.6 14.4H14.4M21 17.4H17.8M12.8 21.4H15.6" stroke="#c45d00" sw={1.2} />
      <Shine d="M12.4 11.4Q15 10.4 17.6 11" />
    </>
  ),
  // Dashes of 0.1 with gaps of 2.3 put a kernel mark every 2.4 units. The outer columns start at y
  // 8.2 instead of 6 because the cob is narrower there: 3 units off the axis its edge is at about
  // y 6.2, so a start at 6 would fall outside. The husk is drawn last and covers the lower ends.
  milho: (color) => (
    <>
      <Oval x={16} y={15} rx={5} ry={11} fill={color} stroke="#c99512" sw={1.2} />
      {each([-3, -1, 1, 3], (x) => (
        <Line
          d={path`M${16 + x} ${Math.abs(x) > 2 ? 8.2 : 6}V22`}
          stroke="#c99512"
          sw={1}
          strokeDasharray="0.1 2.3"
          o={0.9}
        />
      ))}
      <Shine d="M12.9 15Q12.6 10 14.4 7" />
      <Shape
        d="M16 30.4C9 29.4 5.4 22.6 7 14.2C12 17 15.4 22.6 16 30.4ZM16 30.4C23 29.4 26.6 22.6 25 14.2C20 17 16.6 22.6 16 30.4Z"
        fill={LEAF}
        stroke={LEAF_LINE}
        sw={1.2}
      />
      <Line
        d="M15 28C13.6 23.6 11.6 20.4 9.2 18M17 28C18.4 23.6 20.4 20.4 22.8 18"
        stroke={LEAF_LINE}
        sw={0.8}
      />
    </>
  ),
  tomate: (color) => <Fruit color={color} rx={11} ry={9} />,
  morango: (color) => (
    <Fruit color={color} rx={7} ry={9}>
      {each(
        [
          [16, 16.4],
          [12.8, 19],
          [19.2, 19],
          [14.6, 22.8],
          [17.6, 24.4],
        ],
        ([x, y]) => (
          <Oval x={x} y={y} rx={0.7} ry={1.1} fill="#ffe27a" />
        ),
      )}
    </Fruit>
  ),
  abobora: (color) => (
    <Fruit color={color} rx={11} ry={9}>
      <Line d="M16 11.4V27.4M12 11.8Q8 19 12 26.4M20 11.8Q24 19 20 26.4" stroke="#c45d00" sw={1.2} />
    </Fruit>
  ),
  melancia: (color) => (
    <Fruit color={color} rx={11} ry={9}>
      <Line d="M12.4 11.6Q9 19 12.4 26.4M19.6 11.6Q23 19 19.6 26.4" stroke="#1d6e2c" sw={2.4} />
    </Fruit>
  ),
  cacau: (color) => (
    <Fruit color={color} rx={7} ry={10}>
      <Line d="M14 10.6Q11 19 14 27.4M18 10.6Q21 19 18 27.4" stroke="#5a3a1a" sw={1.2} />
    </Fruit>
  ),
  // Twelve petals, 30 degrees apart, centred 8 units from (16, 15). The ovals are upright before
  // turning, hence the 90 added to each petal's angle. The brown disc then covers their inner
  // ends.
  girassol: (color) => (
    <>
      {times(12, (petal) => {
        const [x, y] = polar(8, 30 * petal, 16, 15)
        return (
          <Oval x={x} y={y} rx={2.6} ry={5} turn={30 * petal + 90} fill={color} stroke="#c98a12" sw={0.9} />
        )
      })}
      <Dot x={16} y={15} r={5} fill="#6b3d1c" stroke="#3f2210" sw={1} />
      {times(6, (seed) => {
        const [x, y] = polar(2.6, 60 * seed, 16, 15)
        return <Dot x={x} y={y} r={0.6} fill="#b87a3c" />
      })}
      <Dot x={16} y={15} r={0.7} fill="#b87a3c" />
    </>
  ),
  uva: (color) => (
    <>
      <Line d="M16 9V3.4Q16.2 2.2 17.8 2" stroke={BARK} sw={1.8} />
      <Shape
        d="M16.6 6.6C18.6 2.6 22.6 1.8 26.4 4C25.2 7.6 21 9.4 16.6 6.6Z"
        fill={LEAF}
        stroke={LEAF_LINE}
        sw={1}
      />
      {each(GRAPE_ROWS, (count, row) =>
        times(count, (nth) => {
          // Centres the row on x 16. Three grapes land on 11.1, 16 and 20.9, two on 13.55 and
          // 18.45. The step of 4.9 is less than a grape's width of 5.2, so neighbours overlap a
          // little and leave no holes.
          const x = 16 + (nth - (count - 1) / 2) * 4.9
          // Rows lie at y 10, 14.2, 18.4, 22.6 and 26.8; the last grape ends near 29.4, so a sixth
          // row would leave the box.
          const y = 10 + 4.2 * row
          return (
            <>
              <Dot x={x} y={y} r={2.6} fill={color} stroke={lineOf(color)} sw={0.9} />
              <Dot x={x - 0.8} y={y - 0.9} r={0.7} fill="#fff" o={0.6} />
            </>
          )
        }),
      )}
    </>
  ),
}

/**
 * Centres of the three pods, two above and one below between them.
 */
const PODS = [
  [11, 17],
  [21, 17],
  [16, 24],
] as const

/**
 * Stands in for crops without their own drawing. A `tall` of 1 or more gives three pods, but only
 * if the crop isn't a tree; a tree gets one round fruit whatever its height, with a translucent
 * canopy behind it.
 */
function PlainCrop({ c }: { c: CropId }) {
  const { color, tall, tree } = CROPS[c]
  return (
    <>
      {tree && <Dot x={16} y={11} r={9} fill="#3f8f3a" o={0.55} />}
      {each(
        [
          { paint: LEAF_LINE, sw: 3.8 },
          { paint: LEAF, sw: 2.1 },
        ],
        ({ paint, sw }) => (
          <Line d="M16 13V3.6M16 13Q15 7.4 10.2 5.4M16 13Q17 7.4 21.8 5.4" stroke={paint} sw={sw} />
        ),
      )}
      {tall >= 1 && !tree ? (
        each(PODS, ([x, y]) => (
          <>
            <Oval x={x} y={y} rx={4} ry={5.5} fill={color} stroke={lineOf(color)} sw={1.2} />
            <Shine d={path`M${x - 2} ${y}Q${x - 2} ${y - 2.4} ${x - 0.4} ${y - 3.4}`} sw={1.3} />
          </>
        ))
      ) : (
        <>
          <Dot x={16} y={20} r={9} fill={color} stroke={lineOf(color)} sw={1.2} />
          <Shape d="M8.3 23.2A8.4 8.4 0 0 0 23.7 23.2Q16 29.4 8.3 23.2Z" fill={shadeOf(color)} />
          <Shine d="M10 19.4Q10.2 15.8 13.4 14" sw={1.9} />
        </>
      )}
    </>
  )
}

/**
 * A missing entry yields undefined, which `??` turns into the generic plant, so a new crop has an
 * icon without any change here. The seed packet reuses this at a scale of 0.41, where 32 units
 * become 13.12, about the width of its window. Drawings must therefore stay inside the 32-unit
 * box.
 */
const Crop = ({ c }: { c: CropId }) => DRAWN_CROPS[c]?.(CROPS[c].color) ?? <PlainCrop c={c} />

interface CropIconProps {
  c: CropId
  size?: number
}

export const CropIcon = ({ c, size = 30 }: CropIconProps) => (
  <Drawing box={32} size={size}>
    <Crop c={c} />
  </Drawing>
)

/** A paper packet with a window on what grows from it. */
export const SeedIcon = ({ c, size = 30 }: CropIconProps) => (
  <Drawing box={32} size={size}>
    <Shape d="M6 6H26V28.4Q26 30 24.4 30H7.6Q6 30 6 28.4Z" fill="#e8cf9e" stroke="#9a6a3c" sw={1.4} />
    <Shape d="M5 2.4Q5 2 5.4 2H26.6Q27 2 27 2.4L26 7.6H6Z" fill="#f3e0b8" stroke="#9a6a3c" sw={1.4} />
    <Line d="M8.4 4.8H23.6" stroke="#9a6a3c" sw={0.9} strokeDasharray="1.6 1.8" />
    <rect x={9.5} y={10} width={13} height={13} rx={2.4} fill="#fffaea" stroke="#9a6a3c" strokeWidth={0.9} />
    <At x={9.44} y={9.9} scale={0.41}>
      <Crop c={c} />
    </At>
    <Line d="M10 26.6H22" stroke="#9a6a3c" sw={1.3} />
  </Drawing>
)
