import type { IconName } from '#core/ui/controls/icon.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { CITY_ROLES, type CityRole } from '#shared/call-games/city.ts'

export const ROLE_ICON: Record<CityRole, IconName> = {
  assassino: 'swords',
  medico: 'heartPulse',
  detetive: 'search',
  cidadao: 'home',
}

export const ROLE_TONE: Record<CityRole, string> = {
  assassino: 'var(--toy-red)',
  medico: 'var(--toy-green)',
  detetive: 'var(--toy-blue)',
  cidadao: 'var(--gold)',
}

export function RoleChip({ role }: { role: CityRole }) {
  return (
    <Tag icon={ROLE_ICON[role]} tone={ROLE_TONE[role]}>
      {CITY_ROLES[role].name}
    </Tag>
  )
}
