import { AnimAttr, Dot, path, Shape } from '../kit/index.ts'

/** Wood, copper, steel, gold, iridium. */
export const TOOL_TIER_COLORS = [
  { base: '#94693e', light: '#b08552', dark: '#674625', line: '#35210e' },
  { base: '#d9793f', light: '#f4a970', dark: '#a4522a', line: '#552711' },
  { base: '#b3bfcb', light: '#f0f4f8', dark: '#7b8998', line: '#333e4a' },
  { base: '#f5bf2e', light: '#fff2a8', dark: '#c98a10', line: '#664005' },
  { base: '#9a5cf0', light: '#e2ccff', dark: '#6a2fc4', line: '#260c5c' },
] as const

export const [WOOD, COPPER, STEEL, GOLD, IRIDIUM] = TOOL_TIER_COLORS
export const STICK = '#8a6a44'
export const VERDIGRIS = '#4fae96'

const diamondPath = (x: number, y: number, half: number, height: number) =>
  path`M${x} ${y - height / 2}l${half} ${height / 2}l${-half} ${height / 2}l${-half} ${-height / 2}z`

/** The mark of the golden tools. */
export function Ruby({ x, y }: { x: number; y: number }) {
  return (
    <>
      <Shape d={diamondPath(x, y, 2, 4.6)} fill="#dc2626" stroke={GOLD.line} sw={0.5} />
      <Dot x={x - 0.5} y={y - 0.7} r={0.5} fill="#fff" />
    </>
  )
}

/** The mark of the iridium tools. */
export function Crystal({ x, y }: { x: number; y: number }) {
  return (
    <Shape d={diamondPath(x, y, 2.2, 6)} fill="#22d3ee" stroke={IRIDIUM.line} sw={0.5}>
      <AnimAttr a="fill" v="#22d3ee;#a5f3fc;#22d3ee" d={2} />
    </Shape>
  )
}
