import { idsOf, isIdOf } from '#shared/tables.ts'

export interface FarmToolDef {
  name: string
  /** Spent on each use. Hoe and can cost more from tier to tier. */
  energy: number
  hint: string
}

const TOOLS = {
  enxada: { name: 'Enxada', energy: 2, hint: 'Ara a terra do campo' },
  regador: { name: 'Regador', energy: 1, hint: 'Rega a terra arada (enche no lago)' },
  foice: { name: 'Foice', energy: 2, hint: 'Corta mato e colhe em área (a área cresce com o nível)' },
  machado: { name: 'Machado', energy: 3, hint: 'Galhos, arbustos, tocos e troncos' },
  picareta: { name: 'Picareta', energy: 3, hint: 'Pedras (e desfaz a terra arada vazia)' },
} satisfies Record<string, FarmToolDef>

export type FarmToolId = keyof typeof TOOLS

export const FARM_TOOLS: Record<FarmToolId, FarmToolDef> = TOOLS
export const FARM_TOOL_IDS = idsOf(TOOLS)
export const isFarmTool = isIdOf(TOOLS)

/** The tools that break debris. */
export const HIT_TOOL_IDS = ['foice', 'machado', 'picareta'] as const satisfies readonly FarmToolId[]
export type HitToolId = (typeof HIT_TOOL_IDS)[number]

export const TOOL_TIERS: readonly string[] = ['Madeira', 'Cobre', 'Aço', 'Ouro', 'Irídio']
export const MAX_TOOL_TIER = TOOL_TIERS.length - 1

/** By tier: they cost more as their work area grows. */
export const HOE_ENERGY: readonly number[] = [2, 3, 4, 5, 6]
export const CAN_ENERGY: readonly number[] = [1, 1, 2, 2, 3]

export function toolEnergy(tool: FarmToolId, tier: number): number {
  if (tool === 'enxada') return HOE_ENERGY[tier]
  return tool === 'regador' ? CAN_ENERGY[tier] : FARM_TOOLS[tool].energy
}

/** "Enxada de cobre". */
export const toolName = (tool: FarmToolId, tier: number): string =>
  `${FARM_TOOLS[tool].name} de ${TOOL_TIERS[tier].toLowerCase()}`
