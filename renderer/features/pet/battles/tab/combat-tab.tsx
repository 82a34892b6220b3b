import { useState } from 'react'
import { typeColor } from '#art/elements.ts'
import { plural } from '#core/text/amounts.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { Panel } from '#core/ui/play/stage.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import type { BattleProfile } from '#shared/battle/records.ts'
import { PET_DUEL_RULES, SCROLLS_MAX, SKILL_SLOTS } from '#shared/battle/rules.ts'
import { findSkill } from '#shared/battle/skills/catalog.ts'
import {
  SKILL_CATEGORY_ICON_PATHS,
  SKILL_CATEGORY_SHORT_LABELS,
  TypeBadge,
} from '../../widgets/skill-badges.tsx'
import { Outline } from '../arena/icons.tsx'
import { BattleBag } from '../bag/battle-bag.tsx'
import { scrollUnits } from '../skills/deck.ts'
import { openSkills, pendingSkills } from '../store.ts'

interface CombatTabProps {
  profile: BattleProfile
  onOpenShop: () => void
}

export const CombatTab = ({ profile, onOpenShop }: CombatTabProps) => (
  <div className="combat-tab">
    <div>
      <Stats {...profile} />
      <DailyLimits {...profile.today} />
      <Panel title="Duelos entre Amigos" icon="users">
        <p>
          Para desafiar um amigo para uma batalha em tempo real, vá até a aba <b>Visitar</b>, abra a casa dele
          e clique no botão <b>Desafiar para batalha</b>. Se ambos apostarem, a luta vale moedas!
        </p>
      </Panel>
    </div>
    <div>
      <Deck profile={profile} />
      <BagCard profile={profile} onOpenShop={onOpenShop} />
    </div>
  </div>
)

const STATS = [
  { kind: 'atk', label: 'ATK', hint: 'Ataque: define a potência do dano causado' },
  { kind: 'def', label: 'DEF', hint: 'Defesa: reduz o impacto dos golpes recebidos' },
  { kind: 'vel', label: 'VEL', hint: 'Velocidade: aumenta chance de crítico e esquiva' },
] as const

const STAT_ICONS = {
  atk: <Outline d={SKILL_CATEGORY_ICON_PATHS.attack} size={15} width={1.9} />,
  def: <Icon name="shield" size={15} />,
  vel: <Icon name="bolt" size={15} />,
}

const Stats = (profile: BattleProfile) => (
  <Panel title="Atributos">
    <dl className="fighter-stats">
      {STATS.map(({ kind, label, hint }) => (
        <div key={kind} title={hint}>
          <dt>
            {STAT_ICONS[kind]}
            {label}
          </dt>
          <dd>{Math.round(profile[kind])}</dd>
        </div>
      ))}
    </dl>
  </Panel>
)

const DailyLimits = ({ duels, betDuels, wild }: BattleProfile['today']) => (
  <Panel title="Atividades de Hoje" role="group" aria-label="Limites de Hoje">
    <DailyMeter
      label="Duelos c/ XP"
      value={duels}
      max={PET_DUEL_RULES.duelRewardedPerDay}
      hint="Duelos contra amigos que ainda rendem XP hoje."
    />
    <DailyMeter
      label="Duelos c/ Aposta"
      value={betDuels}
      max={PET_DUEL_RULES.betsPerDay}
      hint="Duelos com apostas em moedas permitidos hoje."
    />
    <DailyMeter
      label="Selvagens"
      value={wild}
      max={PET_DUEL_RULES.wildPerDay}
      hint="Encontros selvagens recompensados nos passeios de hoje."
    />
  </Panel>
)

interface DailyMeterProps {
  label: string
  value: number
  max: number
  hint: string
}

function DailyMeter({ label, value, max, hint }: DailyMeterProps) {
  const shown = Math.min(value, max)
  const isDone = value >= max
  return (
    <div className="meter-row daily-meter" title={hint} data-done={isDone || undefined}>
      <span>{label}</span>
      <Meter thin label={label} value={shown} max={max} tone={isDone ? 'var(--warn)' : 'var(--toy-blue)'} />
      <b>
        {shown}/{max}
      </b>
    </div>
  )
}

function Deck({ profile }: { profile: BattleProfile }) {
  const waiting = pendingSkills(profile).length
  return (
    <Panel
      title={`Deck de Habilidades (${SKILL_SLOTS} Slots)`}
      note={
        <button type="button" className="link" onClick={openSkills}>
          Ver habilidades
        </button>
      }
    >
      <div className="deck">
        {Array.from({ length: SKILL_SLOTS }, (_, slot) => (
          <DeckSlot key={slot} slot={slot} profile={profile} />
        ))}
      </div>
      {waiting > 0 && (
        <p className="deck-waiting" role="status">
          <Icon name="sparkle" size={16} />
          <span>
            Há <b>{waiting}</b> habilidade(s) nova(s) aguardando sua decisão.
          </span>
        </p>
      )}
    </Panel>
  )
}

function DeckSlot({ slot, profile }: { slot: number; profile: BattleProfile }) {
  const known = profile.skills.find((skill) => skill.state === 'equipped' && skill.slot === slot)
  const skill = known && findSkill(known.id)
  const place = <small>Slot {slot + 1}</small>
  if (!skill)
    return (
      <button type="button" className="deck-slot is-empty" onClick={openSkills}>
        {place}+ Equipar Habilidade
      </button>
    )
  const { name, type, power, category, mpPct, desc } = skill
  return (
    <Piece
      className="deck-slot"
      style={cssVars({ tone: typeColor(type) })}
      title={`${name}: ${desc}`}
      onClick={openSkills}
    >
      <span className="deck-slot-head">
        {place}
        <TypeBadge type={type} small />
      </span>
      <b>{name}</b>
      <span className="deck-slot-facts">
        <span>{power > 0 ? `Poder ${power}` : SKILL_CATEGORY_SHORT_LABELS[category]}</span>
        <span>{mpPct > 0 ? `${mpPct}% MP` : 'Grátis'}</span>
      </span>
    </Piece>
  )
}

function bagSummary(profile: BattleProfile): string {
  const items = Object.values(profile.items).filter((count) => count > 0).length
  const stones = profile.stones?.length ?? 0
  const scrolls = scrollUnits(profile)
  const parts = [
    items > 0 && plural(items, 'item', 'itens'),
    stones > 0 && plural(stones, 'pedra', 'pedras'),
    scrolls > 0 && `${scrolls}/${SCROLLS_MAX} pergaminhos`,
  ]
  return parts.filter(Boolean).join(' · ') || 'Vazia por enquanto'
}

function BagCard({ profile, onOpenShop }: CombatTabProps) {
  const [isOpen, setOpen] = useState(false)
  const usable = profile.stones?.filter((stone) => stone.usable).length ?? 0
  return (
    <Panel className="bag-card" role="group" aria-label="Mochila de Batalha">
      <Piece onClick={() => setOpen(true)}>
        <Icon name="box" size={26} />
        <span>
          <b>Abrir mochila</b>
          <small>{bagSummary(profile)}</small>
        </span>
        {usable > 0 && (
          <span className="badge" title="Pedras que seu mascote pode aprender">
            {usable}
          </span>
        )}
      </Piece>
      <button type="button" className="link" onClick={onOpenShop}>
        Comprar na Loja
      </button>
      {isOpen && <BattleBag profile={profile} onClose={() => setOpen(false)} />}
    </Panel>
  )
}
