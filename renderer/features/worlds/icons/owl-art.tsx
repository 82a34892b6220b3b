/*
 * Paints the owl as one still picture, from back to front: shadow, feet, body, wings, strap and
 * bag, then the head with its face, and the cap on top. That order is the only depth there is, so
 * a part that is moved in the list also moves behind or before its neighbours. Parts inside
 * BothSides are written for the right half only and mirrored at x = 50. The eyes are placed one by
 * one instead, because the glints must fall on the same side in both.
 */
import { BothSides, Box, Dot, each, GroundShadow, Line, Oval, path, Shape, times } from '#art/kit/index.ts'

const LINE = '#3f2410'
/**
 * Names and colours are paired by position, so both lists must keep the same order.
 */
const [BODY, HEAD, DISC, BELLY] = ['#8a5a32', '#9a6a3c', '#f4e3c2', '#eed9b2']
/**
 * GOLD is shared by the badge on the cap and the clasp of the bag.
 */
const [CAP, BAND, GOLD] = ['#2f5fb3', '#1f4284', '#ffd23f']

/** How many scallops lie in each row of the belly, and where. */
const FEATHER_ROWS = [
  [4, 74],
  [5, 81],
  [4, 88],
] as const

/** Sr. Coruja, who brings the farm's letters. */
export const OwlArt = ({ size = 96 }: { size?: number }) => (
  <svg viewBox="0 0 100 110" width={size} height={1.1 * size} aria-hidden="true">
    <GroundShadow cx={50} cy={105} rx={27} ry={4} />
    <BothSides x={50}>
      {each([56, 60.5, 65], (x) => (
        <Oval x={x} y={102} rx={2.7} ry={4.2} fill="#f59a23" stroke="#9a5408" sw={1.1} />
      ))}
    </BothSides>
    <Oval x={50} y={76} rx={27} ry={26} fill={BODY} stroke={LINE} sw={2} />
    <Oval x={50} y={81} rx={17.5} ry={19} fill={BELLY} />
    {each(FEATHER_ROWS, ([count, y]) =>
      times(count, (nth) => {
        // Centres the row on 50, whatever its count: four scallops lie at 40.1, 46.7, 53.3 and
        // 59.9, five at 36.8 to 63.2. Rows of four and five therefore interlock, each scallop
        // hanging below a gap in the row above.
        const x = 50 + (nth - (count - 1) / 2) * 6.6
        // The curve starts 2.6 to the left and is 5.2 wide, so it is centred on x and leaves 1.4
        // to the next one at a step of 6.6.
        return <Line d={path`M${x - 2.6} ${y}q2.6 4.4 5.2 0`} stroke="#b98d57" sw={1.4} />
      }),
    )}
    <BothSides x={50}>
      <Oval x={76} y={76} rx={8} ry={20} turn={-12} fill="#74481f" stroke={LINE} sw={1.8} />
      <Line d="M74 86Q76.6 89 80 86.6M74.6 79.6Q77.6 82.6 81 80" stroke="#a8763f" sw={1.4} />
    </BothSides>
    <Line d="M29 62Q46 72 73 86" stroke={LINE} sw={5.4} />
    <Line d="M29 62Q46 72 73 86" stroke="#8f4f24" sw={3.2} />
    <g transform="rotate(7 75 90)">
      <Box x={67} y={79} w={15} h={10} r={1} fill="#fffdf4" stroke="#8a7a5c" sw={1} />
      <Line d="M68 80L74.5 85L81 80" stroke="#8a7a5c" sw={1} />
      <Box x={63} y={84} w={23} h={16} r={3} fill="#a5622e" stroke={LINE} sw={1.8} />
      <Shape
        d="M63.6 87Q63.6 84.6 66 84.6H83Q85.4 84.6 85.4 87V90Q74.5 96.6 63.6 90Z"
        fill="#bd7a3f"
        stroke={LINE}
        sw={1.2}
      />
      <Dot x={74.5} y={93} r={1.8} fill={GOLD} stroke="#8a5a00" sw={0.8} />
    </g>
    <BothSides x={50}>
      <Shape d="M60 27Q70 15 79 14Q80.6 25 75 36Z" fill={HEAD} stroke={LINE} sw={2} />
      <Shape d="M65 27Q71 20.6 76 18.6Q76.4 25 73.4 31Z" fill="#c79761" />
    </BothSides>
    <Oval x={50} y={43} rx={29} ry={23.5} fill={HEAD} stroke={LINE} sw={2} />
    <BothSides x={50}>
      <Dot x={62} y={45} r={14} fill={DISC} />
    </BothSides>
    {each([38, 62], (x) => (
      <>
        <Dot x={x} y={45} r={9} fill="#fff" />
        <Dot x={x + (x < 50 ? 1 : -1)} y={45.4} r={5.6} fill="#2a1708" />
        <Dot x={x + (x < 50 ? -0.6 : -2.6)} y={43} r={2.1} fill="#fff" />
        <Dot x={x + (x < 50 ? 3 : 1)} y={47.6} r={1} fill="#fff" />
        <Dot x={x} y={45} r={10.6} stroke="#2b2f3a" sw={2.4} />
      </>
    ))}
    <Line d="M48.4 43Q50 41.2 51.6 43" stroke="#2b2f3a" sw={2.4} />
    <Shape
      d="M45.4 50.4Q50 46.6 54.6 50.4Q53.6 57 50 60.4Q46.4 57 45.4 50.4Z"
      fill="#f59a23"
      stroke="#9a5408"
      sw={1.3}
    />
    <Line d="M48.4 51.6Q49.4 50.6 50.6 50.8" stroke="#ffd08a" sw={1.2} />
    <Shape d="M27 25.4Q27 6 50 6T73 25.4Q50 18.6 27 25.4Z" fill={CAP} stroke="#142c5a" sw={2} />
    <Line d="M34 16.6Q38 11.4 44.6 10.2" stroke="#7fa6e8" sw={2} />
    <Shape d="M26.4 24.4Q50 16.4 73.6 24.4L73 30.6Q50 22.6 27 30.6Z" fill={BAND} stroke="#142c5a" sw={1.6} />
    <Shape d="M30 29.6Q50 21.4 70 29.6Q61 34.4 50 34.4T30 29.6Z" fill="#16326a" stroke="#142c5a" sw={1.4} />
    <Dot x={50} y={20.4} r={3.5} fill={GOLD} stroke="#8a5a00" sw={1.2} />
  </svg>
)
