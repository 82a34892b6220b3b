// What the village sells for field, cave and machines.
import type { ReactNode } from 'react'
import { Box, Dot, each, Line, Oval, path, Shape } from '#art/kit/index.ts'
import type { AutomationId, FieldSupplyId, GearId } from '#shared/world/farm/goods/supplies.ts'
import { Drawing, lineOf, shadeOf, Shine, Solid } from './drawing.tsx'

/** In a box of 20. */
const Fertiliser = ({ color }: { color: string }) => (
  <>
    <Solid
      d="M5.4 6.4H14.6C17 9.6 17.6 13.4 16.6 17.2Q16.2 18.6 14.8 18.6H5.2Q3.8 18.6 3.4 17.2C2.4 13.4 3 9.6 5.4 6.4Z"
      fill={color}
      sw={1}
    />
    <Shape
      d="M14.6 6.4C16.6 9.6 17.2 13.4 16.2 17Q15.8 18.1 14.8 18.1H12.8C14.8 15 14.8 10 13 6.4Z"
      fill={shadeOf(color)}
    />
    <Solid d="M6.4 5.8L4.8 2.2L8.2 3.2L10 1.4L11.8 3.2L15.2 2.2L13.6 5.8Z" fill={color} sw={0.9} />
    <Line d="M5.4 6.2H14.6" stroke="#f1dca8" sw={1.4} />
    <Dot x={10} y={12.6} r={3.5} fill="#fff6dc" stroke={lineOf(color)} sw={0.7} />
    <Line d="M10 10.8V14.4M8.2 12.6H11.8" stroke={color} sw={1.3} />
  </>
)

/**
 * Only post and head take the metal's colour; water and foot stay the same. The water is painted
 * first, so the rim of the head covers where it begins, and the post runs from 7.4 to 16.4 so that
 * head and foot hide both its ends.
 */
const Sprinkler = ({ metal }: { metal: string }) => (
  <>
    <Line
      d="M6.4 7.4Q3.6 7 1.8 10.4M13.6 7.4Q16.4 7 18.2 10.4"
      stroke="#2d8fe0"
      sw={1.5}
      strokeDasharray="1.6 1.9"
    />
    <Box x={8.6} y={7.4} w={2.8} h={9} fill={metal} stroke={lineOf(metal)} sw={0.9} />
    <Dot x={10} y={6.2} r={3.7} fill={metal} stroke={lineOf(metal)} sw={1} />
    <Shine d="M7.9 6Q8 4.6 9.2 4" sw={1} o={0.9} />
    <Line d="M8.4 7.6H11.6" stroke={lineOf(metal)} sw={0.8} />
    <Box x={4.6} y={15.6} w={10.8} h={3} r={1.2} fill="#8a5a32" stroke={lineOf('#8a5a32')} sw={0.9} />
  </>
)

/**
 * All of these are drawn for a square of 20, the box that FieldSupplyIcon sets up. A drawing made
 * for the 32 of the gear and machines would be cut off at the right and bottom.
 */
const FIELD_DRAWINGS: Record<FieldSupplyId, () => ReactNode> = {
  // The two fertilisers are the same sack and can be told apart by colour alone.
  adubo: () => <Fertiliser color="#9a6a3c" />,
  adubo_bom: () => <Fertiliser color="#5aa83c" />,
  // The liquid keeps about half a unit inside the glass, so the outline stays whole. The stopper
  // comes last and reaches to 4.6, over the mouth of the flask at 4.4.
  acelerador: () => (
    <>
      <Shape
        d="M8 4.4H12V8L16.8 15.6Q18 18.6 15 18.6H5Q2 18.6 3.2 15.6L8 8Z"
        fill="#e4f5ff"
        stroke="#1f6f9c"
        sw={1.1}
      />
      <Shape
        d="M6.2 11.6Q8.4 10.6 10.4 11.6T13.8 11.6L16 15.6Q16.8 18 15 18H5Q3.2 18 4 15.6Z"
        fill="#4fc3ff"
      />
      <Line d="M10.8 11.4L8.6 14.4H11.2L9.4 17" stroke="#fff" sw={1.3} />
      <Box x={7.4} y={1.2} w={5.2} h={3.4} r={0.9} fill="#b9824a" stroke="#6b4320" sw={0.9} />
    </>
  ),
  aspersor: () => <Sprinkler metal="#c9d6e3" />,
  aspersor_bom: () => <Sprinkler metal="#ffd23f" />,
}

/**
 * The types promise a drawing for each id, but one that has none at run time gives an empty
 * picture instead of an error.
 */
export const FieldSupplyIcon = ({ id, size = 30 }: { id: FieldSupplyId; size?: number }) => (
  <Drawing box={20} size={size}>
    {FIELD_DRAWINGS[id]?.()}
  </Drawing>
)

/**
 * The collar is painted last and covers 15 to 19, which hides the seam at 17 where flame and
 * handle meet. GearIcon comes here for whatever is neither boots nor the strong torch, so an
 * unexpected id looks like a plain torch.
 */
const Torch = ({ flame, core, collar }: { flame: string; core: string; collar: string }) => (
  <>
    <Solid d="M13.4 17H18.6L17.4 30H14.6Z" fill="#9a6a3c" />
    <Line d="M15.2 20V27" stroke="#c99862" sw={1} />
    <Solid
      d="M16 1.4C17 5 22.4 7.4 22.4 12Q22.4 17 16 17T9.6 12C9.6 9.4 11.4 8.4 12 6C13.4 6.8 13.8 7.8 14 8.8C15.4 6.8 16 4.4 16 1.4Z"
      fill={flame}
    />
    <Shape
      d="M16.2 7.6C16.8 9.8 19.4 10.8 19.4 13.4Q19.4 16.2 16 16.2T12.6 13.4C12.6 11.4 15.8 10.4 16.2 7.6Z"
      fill={core}
    />
    <Box x={11.4} y={15} w={9.2} h={4} r={1.4} fill={collar} stroke={lineOf(collar)} sw={1.1} />
  </>
)

/**
 * Handle and collar repeat the measures of Torch, so a change to one has to be made in the other
 * if they are to stay a pair. The crystal ends at 16.4, behind the collar. Its outline is given by
 * hand, which replaces the darker tone that Solid would mix from the fill.
 */
const CrystalTorch = () => (
  <>
    <Solid d="M13.4 17H18.6L17.4 30H14.6Z" fill="#9a6a3c" />
    <Line d="M15.2 20V27" stroke="#c99862" sw={1} />
    <Solid d="M16 1.2L22 8.8L19.6 16.4H12.4L10 8.8Z" fill="#7cc8ff" line="#2a6f9e" />
    <Shape d="M16 5L19 9.4L17.8 15H14.2L13 9.4Z" fill="#e6f6ff" />
    <Box x={11.4} y={15} w={9.2} h={4} r={1.4} fill="#8ec5ff" stroke="#3a6c99" sw={1.1} />
  </>
)

/** Boots and torches. */
export const GearIcon = ({ id, size = 30 }: { id: GearId; size?: number }) => (
  <Drawing box={32} size={size}>
    {id === 'botas' ? (
      <>
        <Line d="M2.4 12H7.4M1.4 18H6" stroke="#e0a400" sw={2} />
        <Solid d="M10 4H20V15C20 17.6 29.4 17 29.4 24V25.6H10Z" fill="#8a5a2b" line="#3f230c" sw={1.4} />
        <Shape
          d="M17.4 4.8H19.4V15.4C19.6 18.4 28.4 18 28.6 23.6H22C20 18.6 17.4 19 17.4 15Z"
          fill="#a06f3c"
        />
        <Box x={9} y={2.6} w={12} h={4} r={1.6} fill="#b98650" stroke="#3f230c" sw={1.2} />
        <Line d="M15.4 10H19.4M15.4 13.2H19.4M17.4 16.8L20.8 15.6" stroke="#f3d9a8" sw={1.3} />
        <Box x={8.8} y={24.4} w={21.4} h={4.4} r={1.8} fill="#3f2a18" stroke="#241308" sw={1} />
      </>
    ) : id === 'tocha_forte' ? (
      <CrystalTorch />
    ) : (
      <Torch flame="#ff9a3c" core="#ffe680" collar="#5b6b7d" />
    )}
  </Drawing>
)

/** How many of a battery's three cells are lit, and how. */
const LIT_CELLS = {
  bat_curta: [1, '#4fc3ff'],
  bat_media: [2, '#7ed957'],
  bat_forte: [3, '#ffd23f'],
} as const

/**
 * Takes the pair from LIT_CELLS apart into how many cells are lit and in which colour. MachineIcon
 * passes the pair of 'bat_curta' for an id that has none, so there is something to take apart even
 * then.
 */
const Battery = ({ lit: [count, color] }: { lit: readonly [number, string] }) => (
  <>
    <Box x={12} y={1.8} w={8} h={4.4} r={1.4} fill="#9aa8b6" stroke="#1b242d" sw={1.1} />
    <Box x={7} y={5.2} w={18} h={25} r={3.6} fill="#2f3a46" stroke="#1b242d" sw={1.3} />
    {each([0, 1, 2], (cell) => {
      // Cells are counted from the bottom, since y shrinks by 7 with each: their tops lie at 22.2,
      // 15.2 and 8.2. With a count of 2, cells 0 and 1 are lit and the top one stays grey. At a
      // height of 5.2 this leaves 1.8 between them, and all three fit the case, which spans 5.2 to
      // 30.2.
      const isLit = cell < count
      return (
        <>
          <Box x={10} y={22.2 - 7 * cell} w={12} h={5.2} r={1.5} fill={isLit ? color : '#46525e'} />
          {isLit && <Line d={path`M12 ${23.7 - 7 * cell}H16`} stroke="#fff" sw={1.1} o={0.8} />}
        </>
      )
    })}
  </>
)

/** The seeder, and the batteries. */
export const MachineIcon = ({ id, size = 30 }: { id: AutomationId; size?: number }) => (
  <Drawing box={32} size={size}>
    {id === 'semeador' ? (
      <>
        <Line
          d="M11.4 17.6Q7 19.4 5.4 26M20.6 17.6Q25 19.4 26.6 26"
          stroke="#e07a1c"
          sw={2}
          strokeDasharray=".1 3.6"
        />
        <Box x={14} y={15} w={4} h={14.6} r={0.8} fill="#8d98a3" stroke="#48525c" sw={1.1} />
        <Solid d="M6.4 3.6H25.6L20.8 15.4Q20.4 17 18.8 17H13.2Q11.6 17 11.2 15.4Z" fill="#8bc34a" />
        <Shape d="M22 4.2H24.6L20 15.2Q19.6 16.4 18.4 16.4H16.4Q20 12 22 4.2Z" fill={shadeOf('#8bc34a')} />
        {each(
          [
            [12, 8.4],
            [16, 10.8],
            [19.6, 8],
          ],
          ([x, y]) => (
            <Oval x={x} y={y} rx={1.1} ry={1.7} fill="#fff3c4" stroke="#55752b" sw={0.6} />
          ),
        )}
        <Line d="M6 3.6H26" stroke="#55752b" sw={2} />
        <Box x={10.6} y={28} w={10.8} h={2.8} r={1.2} fill="#6d7883" stroke="#48525c" sw={1} />
      </>
    ) : (
      <Battery lit={LIT_CELLS[id] ?? LIT_CELLS.bat_curta} />
    )}
  </Drawing>
)
