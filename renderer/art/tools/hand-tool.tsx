import { At, Box, Dot, each, Fade, Line, Oval, path, Shape, SparkleStar } from '../kit/index.ts'
import { jitterPoints, TOOL_HEAD_SHAPES, type HandToolId } from './heads.ts'
import {
  COPPER,
  Crystal,
  GOLD,
  IRIDIUM,
  Ruby,
  STEEL,
  STICK,
  TOOL_TIER_COLORS,
  VERDIGRIS,
  WOOD,
} from './tiers.tsx'

interface HandToolProps {
  tool: HandToolId
  tier: number
}

export function HandTool({ tool, tier }: HandToolProps) {
  const { base, light, dark, line } = TOOL_TIER_COLORS[tier]
  const head = TOOL_HEAD_SHAPES[tool]
  const wooden = tier === 0
  const hew = (points: string) => (wooden ? jitterPoints(points) : points)
  return (
    <>
      {tier === 4 && <Dot x={21} y={11} r={10} fill="#a855f7" o={0.22} />}
      {tier === 3 && <Dot x={21} y={11} r={9} fill="#fde047" o={0.14} />}
      <At x={16} y={16} turn={45} scale={0.82}>
        {wooden ? <Stick /> : <Shaft tier={tier} />}
        <At turn={wooden ? [-6, 0, -10] : 0}>
          <polygon
            points={hew(head.base)}
            fill={base}
            stroke={line}
            strokeWidth={1.3}
            strokeLinejoin="round"
          />
          <polygon points={hew(head.dark)} fill={dark} />
          <polygon points={hew(head.light)} fill={light} opacity={wooden ? 0.55 : 1} />
        </At>
        <ToolHead tool={tool} tier={tier} />
      </At>
      {tier >= 3 && <SparkleStar x={26} y={5} r={2.6} />}
      {tier === 4 && (
        <>
          <SparkleStar x={7} y={23} r={2} fill="#e9d5ff" begin={-0.7} />
          <SparkleStar x={29} y={15} r={1.7} fill="#a5f3fc" begin={-1.2} />
        </>
      )}
    </>
  )
}

function Stick() {
  return (
    <>
      <Shape
        d="M-1.8 -11L-2.4 -2L-1.2 6L-2.4 13L-1.6 20H2L1.4 13L2.6 6L1.4 -2L1.9 -11Z"
        fill={STICK}
        stroke={WOOD.line}
        sw={1.1}
      />
      <Line d="M-0.6 -8L-1 -2L0 6L-1 13L-0.5 18" stroke={WOOD.light} sw={0.7} />
      <Oval x={0.9} y={5} rx={0.8} ry={1.2} fill={WOOD.line} />
      <Line d="M0.5 -2.6l0.2 2.6M0.5 13.4l0.3 2.8" stroke={WOOD.dark} sw={0.6} />
    </>
  )
}

/** From copper up. */
const SHAFTS = [
  { wood: '#a9743f', shine: '#cb9560' },
  { wood: '#7a4e2a', shine: '#9c6a3e' },
  { wood: '#5a2d18', shine: '#7f4526' },
  { wood: '#241538', shine: '#43296b' },
]

function Shaft({ tier }: { tier: number }) {
  const { wood, shine } = SHAFTS[tier - 1]
  const outline = tier === 4 ? '#0f0620' : WOOD.line
  const buttCap = (fill: string) => (
    <Box x={-2.4} y={18.4} w={4.8} h={2.8} r={1} fill={fill} stroke={outline} sw={0.7} />
  )
  return (
    <>
      <Box x={-1.9} y={-12} w={3.8} h={32} r={1.2} fill={wood} stroke={outline} sw={1.1} />
      <Box x={-1.1} y={-10} w={1} h={28} r={0.5} fill={shine} />
      {tier === 2 && (
        <>
          {each([9, 11.6, 14.2, 16.8], (y) => (
            <Line d={path`M-2 ${y + 0.4}l4 -0.8`} stroke="#3a2617" sw={1.3} />
          ))}
          {buttCap('#9aa8b6')}
        </>
      )}
      {tier === 3 && (
        <>
          {each([-3, 6, 15], (y) => (
            <Box x={-2.2} y={y} w={4.4} h={1.6} r={0.5} fill={GOLD.base} />
          ))}
          {buttCap(GOLD.base)}
        </>
      )}
      {tier === 4 && (
        <>
          {each([-3, 3, 9, 15], (y) => (
            <Box x={-2} y={y} w={4} h={1.3} r={0.4} fill="#c084fc">
              <Fade v={[0.55, 1, 0.55]} d={2.4} begin={y / 10} />
            </Box>
          ))}
          <Shape d="M0 17.6l2.5 2.8l-2.5 2.8l-2.5 -2.8z" fill="#22d3ee" stroke={outline} sw={0.7} />
        </>
      )}
    </>
  )
}

/** The ornament where head and handle meet. */
function ToolHead({ tool, tier }: HandToolProps) {
  const collar = (fill: string, line: string) => (
    <Box x={-3} y={-15.2} w={6} h={7.4} r={1.2} fill={fill} stroke={line} sw={0.8} />
  )
  switch (tier) {
    case 0:
      return (
        <>
          <Line d={TOOL_HEAD_SHAPES[tool].crack} stroke={WOOD.line} sw={0.6} />
          <Line
            d="M-2.8 -14.4L2.8 -10.6M2.8 -14.4L-2.8 -10.6M-2.6 -11.2L2.6 -7.6M2.6 -11.2L-2.6 -7.6"
            stroke="#d6c08c"
            sw={1}
          />
        </>
      )
    case 1: {
      const [upper, lower] = tool === 'enxada' ? [-13, -7] : [-11.5, -9.6]
      return (
        <>
          <Box x={-2.5} y={-14.4} w={5} h={5} r={1} fill={COPPER.dark} stroke={COPPER.line} sw={0.7} />
          <Dot y={-11.9} r={1} fill={COPPER.light} />
          {each(tool === 'picareta' ? [-9, 9] : [6], (x) => (
            <>
              <Dot x={x} y={upper} r={1.1} fill={VERDIGRIS} />
              <Dot x={x + 1.7} y={lower} r={0.7} fill={VERDIGRIS} />
            </>
          ))}
        </>
      )
    }
    case 2:
      return (
        <>
          {collar(STEEL.dark, STEEL.line)}
          {each([-13.1, -9.9], (y) => (
            <Dot y={y} r={0.85} fill={STEEL.light} />
          ))}
        </>
      )
    case 3:
      return (
        <>
          {collar(GOLD.dark, GOLD.line)}
          <Ruby x={0} y={-11.5} />
        </>
      )
    default:
      return (
        <>
          {collar('#3b1a78', IRIDIUM.line)}
          <Crystal x={0} y={-11.5} />
        </>
      )
  }
}
