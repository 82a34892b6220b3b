import { useEffect, useEffectEvent, useRef } from 'react'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { focusBack, hasKeyboard } from '#core/ui/layers/keyboard.ts'
import { Tag } from '#core/ui/play/facts.tsx'
import { KeyCap, Piece } from '#core/ui/play/pieces.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { ELEMENT_NAMES } from '#shared/battle/elements.ts'
import { findBattleItem } from '#shared/battle/items.ts'
import type { BattleAction, BattleSkillSlot, BattleView } from '#shared/battle/records.ts'
import { effort, findSkill } from '#shared/battle/skills/catalog.ts'
import { localTime } from '../../state/clock.ts'
import { BattleItemIcon } from '../../widgets/battle-item-icon.tsx'
import { SKILL_CATEGORY_SHORT_LABELS } from '../../widgets/skill-badges.tsx'
import { screenTypeColor } from '../arena/looks.ts'
import { inCoins } from './coins.ts'
import { TRAINING_IS_FREE } from './outcome.ts'
import { TurnClock } from './turn-clock.tsx'
import './action-menu.css'

export type MenuTab = 'fight' | 'bag' | 'forfeit'

interface MenuProps {
  view: BattleView
  /** The user may act now. */
  ready: boolean
  onAct: (action: BattleAction) => unknown
}

interface ActionMenuProps extends MenuProps {
  /** Events are still being played. */
  busy: boolean
  tab: MenuTab
  onTab: (tab: MenuTab) => void
}

/** The keys 1 to 4 use the skills in these slots. */
function useSkillKeys({ view, ready, onAct }: MenuProps, menu: { current: Element | null }): void {
  const onKeyDown = useEffectEvent((event: KeyboardEvent) => {
    const { key, ctrlKey, metaKey, altKey, repeat } = event
    if (!ready || ctrlKey || metaKey || altKey || repeat || !hasKeyboard(menu.current)) return
    const skill = equipped(view)[Number(key) - 1]
    if (!skill?.usable) return
    event.preventDefault()
    onAct({ k: 'skill', skill: skill.id })
  })
  useEffect(() => {
    addEventListener('keydown', onKeyDown)
    return () => removeEventListener('keydown', onKeyDown)
  }, [])
}

/** What every pet can always do stands apart, and needs no word from the server. */
const ALWAYS: BattleSkillSlot = { id: effort.id, usable: true, cost: 0 }
const equipped = ({ skills }: BattleView) => skills.filter(({ id }) => id !== effort.id)

export function ActionMenu({ busy, tab, onTab, ...menu }: ActionMenuProps) {
  const { view, ready, onAct } = menu
  const root = useRef<HTMLElement>(null)
  useSkillKeys(menu, root)
  useEffect(() => {
    // The buttons are disabled between one's turns; whoever uses the keyboard goes on where they were.
    if (ready) focusBack()
  }, [ready])
  const tabButton = (id: MenuTab, icon: IconName, label: string) => (
    <button
      type="button"
      aria-pressed={tab === id}
      className={tab === id ? 'on' : undefined}
      onClick={() => onTab(id === tab && id === 'forfeit' ? 'fight' : id)}
    >
      <Icon name={icon} size={16} />
      {label}
    </button>
  )
  return (
    <section ref={root} className="battle-actions" aria-label="Ações da batalha" aria-busy={!ready}>
      <header>
        <div className="play-segments">
          {tabButton('fight', 'bolt', 'Lutar')}
          {tabButton('bag', 'box', 'Mochila')}
          {view.canFlee && (
            <button type="button" disabled={!ready} onClick={() => onAct({ k: 'flee' })}>
              <Icon name="logout" size={16} />
              Fugir
            </button>
          )}
          {tabButton('forfeit', 'x', 'Desistir')}
        </div>
        {tab === 'bag' && (
          <p className="battle-items-left">Itens restantes nesta batalha: {view.itemsLeft}</p>
        )}
        <TurnClock
          mine={view.turn === view.you}
          busy={busy}
          deadline={localTime(view.deadline)}
          name={view.sides[view.you ? 0 : 1].name}
        />
      </header>
      {tab === 'fight' && <Skills {...menu} />}
      {tab === 'bag' && <Bag {...menu} />}
      {tab === 'forfeit' && <Forfeit {...menu} onBack={() => onTab('fight')} />}
    </section>
  )
}

const Skills = ({ view, ready, onAct }: MenuProps) => (
  <div className="battle-skills" role="group" aria-label="Habilidades">
    {[...equipped(view), ALWAYS].map((slot, at) => (
      <SkillButton
        key={slot.id}
        slot={slot}
        number={slot === ALWAYS ? null : at + 1}
        ready={ready}
        onUse={() => onAct({ k: 'skill', skill: slot.id })}
      />
    ))}
  </div>
)

interface SkillButtonProps {
  slot: BattleSkillSlot
  number: number | null
  ready: boolean
  onUse: () => unknown
}

function SkillButton({ slot, number, ready, onUse }: SkillButtonProps) {
  const { id, usable, reason, cost } = slot
  const skill = findSkill(id)
  const tone = screenTypeColor(skill?.type)
  return (
    <Piece
      className="battle-skill"
      style={cssVars({ tone })}
      disabled={!ready || !usable}
      data-usable={usable}
      title={usable ? skill?.desc : reason}
      onClick={onUse}
    >
      <span className="battle-skill-name">
        {number && <KeyCap>{number}</KeyCap>}
        <b>{skill?.name ?? id}</b>
      </span>
      <span className="battle-skill-facts">
        <Tag tone={tone}>{skill?.type ? ELEMENT_NAMES[skill.type] : 'Normal'}</Tag>
        <b>{cost > 0 ? `${cost} MP` : 'Grátis'}</b>
      </span>
      {skill && (
        <small>
          {skill.power > 0 ? `Poder ${skill.power}` : SKILL_CATEGORY_SHORT_LABELS[skill.category]} · Precisão{' '}
          {skill.acc}%
        </small>
      )}
      {!usable && reason && <small className="battle-skill-reason">{reason}</small>}
    </Piece>
  )
}

function Bag({ view, ready, onAct }: MenuProps) {
  const { items, itemsLeft, canFlee } = view
  const shown = Object.entries(items)
    .map(([id, count]) => ({ id, count, item: findBattleItem(id) }))
    .filter(({ count, item }) => count > 0 && (canFlee || !item?.fleeOnly))
  if (!shown.length) {
    return <p className="battle-bag-empty">Sua mochila de batalha está vazia. Itens são comprados na loja.</p>
  }
  return (
    <div className="battle-skills">
      {shown.map(({ id, count, item }) => (
        <Piece
          key={id}
          className="battle-item"
          disabled={!ready || itemsLeft <= 0}
          onClick={() => onAct(item?.fleeOnly ? { k: 'flee', smoke: true } : { k: 'item', item: id })}
        >
          <BattleItemIcon id={id} size={22} />
          <b>{item?.name ?? id}</b>
          <Tag>x{count}</Tag>
          <small>{item?.desc}</small>
        </Piece>
      ))}
    </div>
  )
}

const FORFEIT_COSTS: Partial<Record<BattleView['mode'], string>> = {
  training: TRAINING_IS_FREE,
  duel: 'Conta como derrota',
  cave: 'Conta como derrota: você acorda em casa',
  boss: 'Conta como derrota: você acorda em casa',
}

function Forfeit({ view, onAct, onBack }: MenuProps & { onBack: () => void }) {
  const { mode, stake } = view
  return (
    <div className="battle-forfeit" role="alertdialog" aria-label="Confirmar desistência">
      <p>
        <b>Desistir da batalha?</b> {FORFEIT_COSTS[mode] ?? 'Seu mascote volta machucado'}
        {stake.agreed > 0 ? ` e você perde a aposta de ${inCoins(stake.agreed)}.` : '.'}
      </p>
      <button type="button" className="btn danger" onClick={() => onAct({ k: 'forfeit' })}>
        Sim, desistir
      </button>
      <button type="button" className="btn secondary" autoFocus onClick={onBack}>
        Voltar
      </button>
    </div>
  )
}
