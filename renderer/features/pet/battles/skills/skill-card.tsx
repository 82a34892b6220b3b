import type { ReactNode } from 'react'
import { typeColor } from '#art/elements.ts'
import { classes, cssVars } from '#core/ui/play/style.ts'
import { formatPercent } from '#core/text/amounts.ts'
import { masteryWinsNeeded, skillMpCost, skillMpCostPct, skillPower } from '#shared/battle/mastery.ts'
import type { KnownSkill } from '#shared/battle/records.ts'
import { BATTLE_RULES } from '#shared/battle/rules.ts'
import { findSkill } from '#shared/battle/skills/catalog.ts'
import type { SkillDef } from '#shared/battle/skills/types.ts'
import {
  SKILL_RARITY_COLORS,
  SkillCategoryBadge,
  SkillRarityBadge,
  TypeBadge,
} from '../../widgets/skill-badges.tsx'
import { TrendArrow } from '../arena/icons.tsx'
import './skill-card.css'

const { masteryPower, masteryCost, maxMastery } = BATTLE_RULES

const MASTERY_HINT = `Cada rank dá +${formatPercent(masteryPower)} de poder e -${formatPercent(masteryCost)} de custo. O rank sobe com vitórias usando a habilidade.`

export const formatOneDecimal = (n: number): string =>
  Number.isInteger(n) ? String(n) : n.toFixed(1).replace('.', ',')

interface SkillCardProps {
  def: SkillDef
  /** Its mastery, where the pet knows it. */
  known?: KnownSkill
  /** The pet's. */
  maxMp: number
  palette: string
  /** Before the name, such as its slot. */
  badge?: ReactNode
  footer?: ReactNode
  className?: string
  /** Without the texts. */
  compact?: boolean
}

export function SkillCard({ def, known, maxMp, palette, badge, footer, className, compact }: SkillCardProps) {
  const { name, type, rarity, category, power, acc, desc, counter } = def
  const rank = known?.rank ?? 1
  const costPct = skillMpCostPct(def, rank, palette)
  const older = def.replaces && findSkill(def.replaces)
  return (
    <article
      className={classes('skill-card', className)}
      style={cssVars({ tone: typeColor(type), rarity: SKILL_RARITY_COLORS[rarity] })}
      data-rarity={rarity}
    >
      <header>
        {badge && <span className="skill-card-badge">{badge}</span>}
        <b>{name}</b>
        <TypeBadge type={type} small />
      </header>
      <div className="skill-card-kinds">
        <SkillRarityBadge rarity={rarity} />
        <SkillCategoryBadge category={category} />
      </div>
      <dl>
        <Figure
          label="Poder"
          title={rank > 1 ? `Poder base ${power}, com a maestria ${rank}` : 'Poder do golpe'}
        >
          {power ? skillPower(def, rank) : '—'}
        </Figure>
        <Figure label="Custo" title="Custo de MP em porcentagem do máximo e em pontos de MP do seu mascote">
          {costPct > 0
            ? `${skillMpCost(def, rank, palette, maxMp)} MP · ${formatOneDecimal(costPct)}%`
            : 'Grátis'}
        </Figure>
        <Figure label="Precisão" title="Chance de acertar">
          {acc}%
        </Figure>
      </dl>
      {!compact && (
        <>
          <p>{desc}</p>
          <p className="skill-card-counter">
            <b>Contra-jogo:</b> {counter}
          </p>
        </>
      )}
      {older && (
        <p className="skill-card-better">
          <TrendArrow up size={13} />
          Versão melhor de {older.name}
        </p>
      )}
      {known && <Mastery {...known} />}
      {footer && <footer>{footer}</footer>}
    </article>
  )
}

const Figure = ({ label, title, children }: { label: string; title: string; children: ReactNode }) => (
  <div title={title}>
    <dt>{label}</dt>
    <dd>{children}</dd>
  </div>
)

export const MasteryPips = ({ rank }: { rank: number }) => (
  <span className="mastery-pips" aria-hidden>
    {Array.from({ length: maxMastery }, (_, at) => (
      <i key={at} data-lit={at < rank || undefined} />
    ))}
  </span>
)

function Mastery({ rank, wins }: KnownSkill) {
  const needed = masteryWinsNeeded(rank)
  return (
    <p className="skill-card-mastery" title={MASTERY_HINT}>
      <MasteryPips rank={rank} />
      <span>
        Maestria {rank}/{maxMastery}
        {needed === null
          ? ' · máxima'
          : ` · ${Math.min(wins, needed)}/${needed} vitórias para o rank ${rank + 1}`}
      </span>
    </p>
  )
}
