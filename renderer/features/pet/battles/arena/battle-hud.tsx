/*
 * Draws the card of one side in a battle: name, level, types, life, mana and the conditions on it.
 * The caller gives the current life and mana apart from the side's record, and the card keeps no
 * state of its own. The role decides how much is told: one's own side shows exact points and mana,
 * the other only a percentage of life.
 */
import { Icon } from '#core/ui/controls/icon.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { ELEMENT_NAMES } from '#shared/battle/elements.ts'
import type { BattleSide } from '#shared/battle/records.ts'
import { STATUS_NAMES } from '#shared/battle/rules.ts'
import { clamp } from '#shared/numbers.ts'
import { StatusIcon, TrendArrow } from './icons.tsx'
import { BATTLE_STAT_LABELS, hpTier, screenTypeColor } from './looks.ts'
import './battle-hud.css'

interface BattleHudProps {
  role: 'me' | 'foe'
  side: BattleSide
  /**
   * Used instead of `side.hp`. It may be a fraction or below 0, as both are evened out before
   * display.
   */
  hp: number
  /** Null where the reader doesn't know it. */
  mp?: number | null
  /**
   * The mana row needs a maximum above nothing: null, undefined and 0 all hide it.
   */
  maxMp?: number | null
  /** It is this side's turn. */
  active?: boolean
  /**
   * Only sets `data-down` for the style sheet; the contents stay the same.
   */
  down?: boolean
}

export function BattleHud({ role, side, hp, mp = null, maxMp, active, down }: BattleHudProps) {
  const { name, level, types, maxHp } = side
  // Without the check a maximum of 0 would divide to NaN or Infinity. The share stays unrounded
  // for the tier, and only the text rounds it: 40.4 of 80 is 50.5 here and 51% on the card.
  const percent = maxHp > 0 ? clamp((hp / maxHp) * 100, 0, 100) : 0
  // Rounded once for both the meter and the text, so that the two agree.
  const points = Math.max(0, Math.round(hp))
  return (
    <section
      className="hud-card battle-hud"
      aria-label={`${name}, nível ${level}`}
      data-active={active || undefined}
      data-down={down || undefined}
    >
      <header>
        <b>{name}</b>
        <small>Nv {level}</small>
        {types.map(
          (type) =>
            type && (
              <Tag key={type} tone={screenTypeColor(type)}>
                {ELEMENT_NAMES[type]}
              </Tag>
            ),
        )}
      </header>
      {active && (
        <Tag className="battle-hud-turn" tone="var(--spark-fill)">
          Na vez
        </Tag>
      )}
      <div className="meter-row" data-tier={hpTier(percent)}>
        <Icon name="heart" size={14} />
        <Meter label="Vida" value={points} max={maxHp} trail />
        <span>{role === 'me' ? `${points}/${maxHp}` : `${Math.round(percent)}%`}</span>
      </div>
      {role === 'me' && mp !== null && !!maxMp && (
        <div className="meter-row">
          <Icon name="bolt" size={14} />
          <Meter label="Mana" value={Math.max(0, Math.round(mp))} max={maxMp} tone="var(--toy-blue)" />
          <span>
            {Math.max(0, Math.round(mp))}/{maxMp}
          </span>
        </div>
      )}
      <Conditions {...side} />
    </section>
  )
}

/**
 * Gets the whole side spread into its props and picks out three fields.
 */
function Conditions({ status, buffs, shield }: BattleSide) {
  // Nothing at all is better than an empty list, which would still take part in the layout and be
  // announced as a list.
  if (!status.length && !buffs.length && shield <= 0) return null
  return (
    <ul className="battle-hud-conditions">
      {shield > 0 && (
        <li>
          <Tag icon="shield" tone="var(--toy-blue)" title="Escudo: absorve dano">
            {Math.round(shield)}
          </Tag>
        </li>
      )}
      {status.map(({ id, turns }) => (
        <li key={id}>
          <Tag
            tone="var(--toy-violet)"
            title={`${STATUS_NAMES[id]} (${turns} ${turns === 1 ? 'turno' : 'turnos'})`}
          >
            <StatusIcon id={id} size={13} />
            {STATUS_NAMES[id]}
          </Tag>
        </li>
      ))}
      {buffs.map(({ stat, pct }, at) => {
        // Zero counts as up. A negative number brings its own minus, so only the plus has to be
        // written: -15 gives "-15%", 0 gives "+0%".
        const up = pct >= 0
        const label = BATTLE_STAT_LABELS[stat]
        return (
          // The same stat may be raised by two skills.
          <li key={at}>
            <Tag
              tone={up ? 'var(--toy-yellow)' : 'var(--toy-grey)'}
              title={`${label} ${up ? '+' : ''}${Math.round(pct)}%`}
            >
              <TrendArrow up={up} />
              {label}
            </Tag>
          </li>
        )
      })}
    </ul>
  )
}
