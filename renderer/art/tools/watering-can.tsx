import { Box, Dot, each, Fade, Line, Oval, path, Shape, SparkleStar } from '../kit/index.ts'
import { COPPER, Crystal, GOLD, Ruby, STEEL, STICK, TOOL_TIER_COLORS, VERDIGRIS, WOOD } from './tiers.tsx'

const HANDLE = 'M7 13V9Q7 6 10 6H14Q17 6 17 9V13'
const BODY = 'M4.5 12.5H21.5L22.5 28H3.5Z'

const Drop = ({ x, y }: { x: number; y: number }) => (
  <Shape d={path`M${x} ${y}l1 1.9a1.1 1.1 0 1 1 -2 0z`} fill="#4fc3ff" />
)

export function WateringCan({ tier }: { tier: number }) {
  const { base, light, dark, line } = TOOL_TIER_COLORS[tier]
  return (
    <>
      {tier === 4 && <Dot x={14} y={18} r={13} fill="#a855f7" o={0.2} />}
      {tier === 3 && <Dot x={14} y={18} r={12} fill="#fde047" o={0.14} />}
      <Line d={HANDLE} stroke={line} sw={3.4} />
      <Line d={HANDLE} stroke={tier ? base : STICK} sw={1.6} />
      <Shape d="M20.5 19.5L26.6 11.4L28.5 12.4L21.5 25Z" fill={base} stroke={line} sw={1} />
      <Line d="M22.4 18.8L26.6 13" stroke={light} sw={0.7} />
      <Oval x={28} y={11.4} rx={3} ry={1.5} turn={35} fill={dark} stroke={line} sw={0.9} />
      {tier === 0 ? (
        <Bucket />
      ) : (
        <>
          <Shape d={BODY} fill={base} />
          <Shape d="M17.5 12.5H21.5L22.5 28H18Z" fill={dark} />
          <Shape d="M6 15H8L7.4 26.4H5.3Z" fill={light} />
          <Shape d={BODY} stroke={line} sw={1.1} />
        </>
      )}
      <Box x={3.6} y={11.2} w={18.8} h={2.8} r={1} turn={tier ? 0 : -2} fill={dark} stroke={line} sw={0.9} />
      <TierMarks tier={tier} />
      {tier >= 1 && <Drop x={30.2} y={14.2} />}
    </>
  )
}

function Bucket() {
  return (
    <>
      <Shape
        d="M4.2 12.9L21.6 12.3L22.4 20L21.6 27.6L4.6 28L3.6 21Z"
        fill={WOOD.base}
        stroke={WOOD.line}
        sw={1.1}
      />
      <Line d="M8.6 14L8.4 27.4M13 14L13.2 27.4M17.4 14L17.6 27.2" stroke={WOOD.dark} sw={0.7} />
      <Shape d="M4 17L22.1 16.5M4.1 25L22 24.6" stroke="#4c4238" sw={1.5} />
      <Line d="M10.8 18l-0.8 1.8l1.2 1.2l-0.7 2" stroke={WOOD.line} sw={0.6} />
      <Box x={15} y={18.8} w={4.2} h={3.6} r={0.4} turn={8} fill={WOOD.light} stroke={WOOD.line} sw={0.5} />
      <Drop x={10.6} y={28.6} />
    </>
  )
}

function TierMarks({ tier }: { tier: number }) {
  const band = (fill: string) => <Box x={4.4} y={19} w={17.2} h={3.2} fill={fill} />
  switch (tier) {
    case 1:
      return (
        <>
          <Line d="M13 14.8V27.2" stroke={COPPER.dark} sw={0.7} />
          {each(
            [
              [10, 23.6, 1.3],
              [16, 17.6, 1],
              [19.4, 25, 0.8],
            ],
            ([x, y, r]) => (
              <Dot x={x} y={y} r={r} fill={VERDIGRIS} />
            ),
          )}
        </>
      )
    case 2:
      return (
        <>
          {band(STEEL.dark)}
          {each([6.7, 10.9, 15.1, 19.3], (x) => (
            <Dot x={x} y={20.6} r={0.75} fill={STEEL.light} />
          ))}
        </>
      )
    case 3:
      return (
        <>
          {band(GOLD.dark)}
          <Ruby x={13} y={20.6} />
          <SparkleStar x={24} y={23} r={2.2} />
        </>
      )
    case 4:
      return (
        <>
          <Box x={4.8} y={12.1} w={16.4} h={1} r={0.5} fill="#67e8f9">
            <Fade v={[0.6, 1, 0.6]} d={2} />
          </Box>
          <Crystal x={13} y={20.6} />
          <SparkleStar x={5.5} y={8} r={2} fill="#e9d5ff" />
          <SparkleStar x={27} y={21} r={1.8} fill="#a5f3fc" begin={-0.9} />
        </>
      )
    default:
      return null
  }
}
