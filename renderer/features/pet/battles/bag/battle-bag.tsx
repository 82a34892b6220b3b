/*
 * Lays out the owned items, stones and scrolls as tiles and shows BagDetail for the selected one.
 * The selection is just a kind and an id, which BagDetail looks up again in the profile, so both
 * sides follow a profile that changes while the dialog is open. BagDetail is keyed by kind and id:
 * choosing another tile mounts a new panel, which drops a half-confirmed discard, whereas a new
 * quantity of the same thing keeps the panel and its state.
 */
import { type MouseEventHandler, type ReactNode, useState } from 'react'
import { BagArt } from '#art/bag/bag.tsx'
import { BagItemArt } from '#art/bag/items.tsx'
import { SkillScrollArt } from '#art/bag/scroll.tsx'
import { typeColor } from '#art/elements.ts'
import { MailArt } from '#art/mail/mail-art.tsx'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { BATTLE_ITEMS } from '#shared/battle/items.ts'
import type { BattleProfile } from '#shared/battle/records.ts'
import { SCROLLS_MAX } from '#shared/battle/rules.ts'
import { findSkill } from '#shared/battle/skills/catalog.ts'
import { stoneItemId } from '#shared/pet/found-items.ts'
import { useCalmMode } from '../../state/store.ts'
import { scrollUnits, skillName } from '../skills/deck.ts'
import { BagDetail } from './bag-detail.tsx'
import './battle-bag.css'

const ART_SIZE = 46
/**
 * Item tiles share one colour, whereas stones and scrolls are coloured by their type.
 */
const ITEM_COLOR = '#94a3b8'

/**
 * Kind and id together name a thing. Ids are compared only within a kind, so equal ids of
 * different kinds do not clash.
 */
export interface BagEntry {
  kind: 'item' | 'stone' | 'scroll'
  /** Of a scroll: its skill's. */
  id: string
}

interface BattleBagProps {
  profile: BattleProfile
  onClose: () => void
}

/** An open bag, and beside it what the chosen thing in it is for. */
export function BattleBag({ profile, onClose }: BattleBagProps) {
  const [selected, setSelected] = useState<BagEntry | null>(null)
  // Goes through the catalogue, not the profile, so the tiles keep the catalogue's order and an
  // item with a count of 0 or none gets no tile.
  const items = BATTLE_ITEMS.filter(({ id }) => profile.items[id])
  // Missing lists are read as empty. scrollUnlocked keeps the scroll section visible with nothing
  // in it, so that the counter and the hint on how to get a scroll still show.
  const { stones = [], scrolls = [], scrollUnlocked } = profile
  // The number of tiles would not do for the counter, since one record can stand for several
  // units: records with a qty of 3 and 1 make just two tiles.
  const units = scrollUnits(profile)

  // Clicking the tile that is on clears the selection, and another tile replaces it. With stone 7
  // chosen, tileOf('stone', '7') gives on as true and a click that sets null, while tileOf('item',
  // '7') gives on as false.
  const tileOf = (kind: BagEntry['kind'], id: string) => {
    const on = selected?.kind === kind && selected.id === id
    return { on, onClick: () => setSelected(on ? null : { kind, id }) }
  }

  return (
    <GameDialog
      mood="battle"
      calm={useCalmMode()}
      size="lg"
      className="battle-bag"
      title="Mochila de batalha"
      onClose={onClose}
    >
      <div className="bag-open">
        <BagArt />
        <div className="bag-mouth">
          {!items.length && !stones.length && !scrolls.length && (
            <p>
              A mochila está vazia. Poções, elixires e escudos vêm da Loja de Batalha; pedras e pergaminhos
              aparecem pelos Correios e pelas habilidades novas.
            </p>
          )}
          {items.length > 0 && (
            <BagSection title="Itens">
              {items.map(({ id, name }) => (
                <BagTile
                  key={id}
                  color={ITEM_COLOR}
                  qty={profile.items[id]}
                  label={name}
                  {...tileOf('item', id)}
                >
                  <BagItemArt id={id} size={ART_SIZE} />
                </BagTile>
              ))}
            </BagSection>
          )}
          {stones.length > 0 && (
            <BagSection title="Pedras de habilidade" label="Pedras">
              {stones.map(({ id, skill, type }) => (
                <BagTile key={id} color={typeColor(type)} label={skillName(skill)} {...tileOf('stone', id)}>
                  <MailArt id={stoneItemId(type)} size={ART_SIZE} />
                </BagTile>
              ))}
            </BagSection>
          )}
          {(scrolls.length > 0 || scrollUnlocked) && (
            <BagSection
              title="Pergaminhos"
              note={
                <small data-full={units >= SCROLLS_MAX || undefined}>
                  {units}/{SCROLLS_MAX}
                </small>
              }
            >
              {scrolls.map(({ skill, qty }) => {
                // Undefined for a skill that is not in the catalogue; the tile is still drawn, so
                // its units stay visible and can be selected.
                const type = findSkill(skill)?.type
                return (
                  <BagTile
                    key={skill}
                    color={typeColor(type)}
                    qty={qty}
                    label={skillName(skill)}
                    {...tileOf('scroll', skill)}
                  >
                    <SkillScrollArt type={type} size={ART_SIZE} />
                  </BagTile>
                )
              })}
              {!scrolls.length && (
                <p>
                  Nenhum pergaminho ainda. Quando o mascote aprender uma habilidade nova, você poderá
                  transformá-la em pergaminho.
                </p>
              )}
            </BagSection>
          )}
        </div>
      </div>
      <div className="bag-detail" aria-live="polite">
        <BagDetail key={selected && `${selected.kind} ${selected.id}`} profile={profile} entry={selected} />
        {selected && (
          <small className="bag-note">
            Todo item da mochila pode ser vendido na Casa de Leilões, no banco.
          </small>
        )}
      </div>
    </GameDialog>
  )
}

interface BagSectionProps {
  title: string
  /** Where it is told shorter. */
  label?: string
  /**
   * Sits inside the heading next to the title; the scroll counter uses it.
   */
  note?: ReactNode
  children: ReactNode
}

/**
 * label falls back to title in the parameter list, so a section without a shorter name is
 * announced by its full title.
 */
const BagSection = ({ title, label = title, note, children }: BagSectionProps) => (
  <section aria-label={label}>
    <h3>
      {title} {note}
    </h3>
    <div className="bag-tiles">{children}</div>
  </section>
)

interface BagTileProps {
  /**
   * Also given to aria-pressed, so the tile is announced as a toggle button and not as a plain
   * one.
   */
  on: boolean
  color: string
  /**
   * Left out for stones, which have a record each. The check is against undefined, so a 0 would be
   * shown as ×0.
   */
  qty?: number
  label: string
  onClick: MouseEventHandler
  /** Its picture. */
  children: ReactNode
}

const BagTile = ({ on, color, qty, label, onClick, children }: BagTileProps) => (
  <button
    type="button"
    className="bag-tile"
    style={cssVars({ tone: color })}
    aria-pressed={on}
    title={label}
    onClick={onClick}
  >
    <span className="item-art">{children}</span>
    <span>{label}</span>
    {qty !== undefined && <b>×{qty}</b>}
  </button>
)
