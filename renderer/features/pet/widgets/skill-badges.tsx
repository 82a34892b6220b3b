import { TYPE_ICON_PATHS, typeColor, typeLabel } from '#art/elements.ts'
import { Tag } from '#core/ui/play/facts.tsx'
import type { ElementId } from '#shared/battle/elements.ts'
import type { SkillCategory, SkillDef, SkillRarity } from '#shared/battle/skills/types.ts'

export const SKILL_RARITY_COLORS: Record<SkillRarity, string> = {
  comum: '#9ca3af',
  rara: '#3b82f6',
  epica: '#a855f7',
  lendaria: '#f5b301',
}

export const SKILL_RARITY_LABELS: Record<SkillRarity, string> = {
  comum: 'Comum',
  rara: 'Rara',
  epica: 'Épica',
  lendaria: 'Lendária',
}

export const SKILL_CATEGORY_LABELS: Record<SkillCategory, string> = {
  attack: 'Ataque',
  status: 'Condição',
  heal: 'Cura',
  buff: 'Reforço',
  debuff: 'Enfraquecimento',
  utility: 'Utilidade',
}

/** Where there is little room. */
export const SKILL_CATEGORY_SHORT_LABELS: Record<SkillCategory, string> = {
  ...SKILL_CATEGORY_LABELS,
  status: 'Status',
  debuff: 'Enfraquecer',
}

export const SKILL_CATEGORY_ICON_PATHS: Record<SkillCategory, string> = {
  attack: 'M8 13L17 4h3v3l-9 9M5 11l8 8M8 16l-4 4',
  status: 'M3 12a9 9 0 1 0 18 0 9 9 0 1 0-18 0M7.5 12a4.5 4.5 0 1 0 9 0 4.5 4.5 0 1 0-9 0M12 12h.01',
  heal: 'M12 21C6 17 2.5 13 2.5 9A5 5 0 0 1 12 6.5 5 5 0 0 1 21.5 9c0 4-3.5 8-9.5 12zM12 10v6M9 13h6',
  buff: 'M12 20V4M5 11l7-7 7 7',
  debuff: 'M12 4v16M5 13l7 7 7-7',
  utility: 'M12 3l8 3v6c0 4.5-3.5 7.5-8 9-4.5-1.5-8-4.5-8-9V6z',
}

function Glyph({ d, size, filled }: { d: string; size: number; filled?: boolean }) {
  return (
    <svg aria-hidden width={size} height={size} viewBox="0 0 24 24">
      <path
        d={d}
        fill={filled ? 'currentColor' : 'none'}
        stroke="currentColor"
        strokeWidth={2.4}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </svg>
  )
}

export function TypeBadge({ type, small }: { type?: ElementId | null; small?: boolean }) {
  return (
    <Tag tone={typeColor(type)} title={`Tipo ${typeLabel(type)}`}>
      <Glyph d={TYPE_ICON_PATHS[type ?? 'normal']} size={small ? 12 : 14} />
      {typeLabel(type)}
    </Tag>
  )
}

export function SkillRarityBadge({ rarity }: { rarity: SkillRarity }) {
  const label = SKILL_RARITY_LABELS[rarity]
  return (
    <Tag tone={SKILL_RARITY_COLORS[rarity]} title={`Raridade ${label.toLowerCase()}`}>
      <Glyph d={TYPE_ICON_PATHS.arcano} size={11} filled />
      {label}
    </Tag>
  )
}

export function SkillCategoryBadge({ category }: { category: SkillCategory }) {
  const label = SKILL_CATEGORY_LABELS[category]
  return (
    <Tag title={`Categoria: ${label}`}>
      <Glyph d={SKILL_CATEGORY_ICON_PATHS[category]} size={12} />
      {label}
    </Tag>
  )
}

export const SkillBadges = ({ type, rarity, category }: Pick<SkillDef, 'type' | 'rarity' | 'category'>) => (
  <>
    <TypeBadge type={type} small />
    <SkillRarityBadge rarity={rarity} />
    <SkillCategoryBadge category={category} />
  </>
)
