import { memo, type ReactNode, useState } from 'react'
import { Tabs } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Chip } from '#core/ui/play/facts.tsx'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { PanelTitle } from '#core/ui/play/stage.tsx'
import { classes } from '#core/ui/play/style.ts'
import { isEarnedAccessory, isEarnedItem } from '#shared/pet/collection.ts'
import { findFurnitureVariant } from '#shared/pet/furniture/catalog.ts'
import { rarityClass } from '#shared/pet/rarities.ts'
import type { Pet } from '#shared/pet/records.ts'
import { TRADE_SLOTS } from '#shared/pet/social.ts'
import type { TradeOffer } from '#shared/protocol/requests/pets.ts'
import { useCalmMode } from '../state/store.ts'
import { TimeLeft } from '../widgets/nudge.tsx'
import { pieceName, PiecePicture, pieceRarity } from '../widgets/pieces.tsx'
import { Resting } from '../widgets/resting.tsx'
import { isOffered, type TradeThing } from './offer.ts'
import './trade-window.css'

/** A click in the picker must not draw a hundred pictures again. */
const ThingPicture = memo(function ThingPicture(thing: TradeThing) {
  return <PiecePicture piece={thing} size={thing.kind === 'accessory' ? 50 : 46} fill late />
})

function TradeSlot({
  thing,
  onClick,
  selected,
}: {
  thing: TradeThing
  onClick?: () => void
  selected?: boolean
}) {
  const name = pieceName(thing)
  const variant = thing.kind === 'item' && findFurnitureVariant(thing.item, thing.variant)?.name
  const Box = onClick ? 'button' : 'div'
  return (
    <Box
      className={classes(
        'trade-slot',
        rarityClass(pieceRarity(thing)),
        onClick && 'play-piece',
        selected && 'on',
      )}
      title={variant ? `${name} · ${variant}` : name}
      aria-pressed={selected}
      onClick={onClick}
    >
      <span className="item-art" aria-hidden>
        <ThingPicture {...thing} />
      </span>
      <small>{name}</small>
    </Box>
  )
}

interface TradePanelProps {
  title: string
  things: TradeThing[]
  onRemove?: (thing: TradeThing) => void
  /** Stands in the first empty slot. */
  hint?: string
}

function TradePanel({ title, things, onRemove, hint }: TradePanelProps) {
  return (
    <section className="trade-panel" aria-label={title}>
      <PanelTitle note={`${things.length}/${TRADE_SLOTS}`}>{title}</PanelTitle>
      <div className="trade-slots">
        {things.map((thing) => (
          <TradeSlot key={thing.id} thing={thing} onClick={onRemove && (() => onRemove(thing))} />
        ))}
        {Array.from({ length: TRADE_SLOTS - things.length }, (_, at) => (
          <div key={at} className={classes('trade-slot is-empty', at === 0 && hint && 'hint')}>
            {at === 0 && hint}
          </div>
        ))}
      </div>
    </section>
  )
}

/** The user's side, while they are choosing it. */
export interface TradeChoice {
  pet: Pet
  offer: TradeOffer
  toggle: (thing: TradeThing) => void
}

function TradeInventory({ pet, offer, toggle }: TradeChoice) {
  const [tab, setTab] = useState<keyof TradeOffer>('items')
  const shelves: Record<keyof TradeOffer, TradeThing[]> = {
    items: pet.furniture
      .filter(({ item }) => !isEarnedItem(item))
      .map((piece) => ({ ...piece, kind: 'item' })),
    accessories: pet.inventory
      .filter((id) => !isEarnedAccessory(id))
      .map((id) => ({ kind: 'accessory', id, accessory: id })),
  }
  const things = shelves[tab]
  return (
    <section className="trade-inventory">
      <header>
        <PanelTitle>Seu inventário</PanelTitle>
        <Tabs
          label="Seu inventário"
          value={tab}
          onChange={setTab}
          tabs={[
            { id: 'items', label: `Móveis ${shelves.items.length}` },
            { id: 'accessories', label: `Acessórios ${shelves.accessories.length}` },
          ]}
        />
      </header>
      <div key={tab} className="trade-shelf">
        {things.map((thing) => (
          <TradeSlot
            key={thing.id}
            thing={thing}
            selected={isOffered(offer, thing)}
            onClick={() => toggle(thing)}
          />
        ))}
        {!things.length && <p>Nada aqui ainda.</p>}
      </div>
    </section>
  )
}

interface TradeWindowProps {
  title: string
  expiresAt?: string
  give: TradeThing[]
  receive: TradeThing[]
  receiveHint?: string
  choice?: TradeChoice
  status: string
  onClose: () => void
  /** The buttons. */
  children: ReactNode
}

export function TradeWindow(props: TradeWindowProps) {
  const { title, expiresAt, choice } = props
  return (
    <GameDialog
      mood="pet"
      calm={useCalmMode()}
      className={classes('trade-window', choice && 'is-choosing')}
      onClose={props.onClose}
      title={
        <>
          <Icon name="swap" size={22} />
          {title}
        </>
      }
      headEnd={
        expiresAt && (
          <Chip icon="clock">
            <TimeLeft until={expiresAt} />
          </Chip>
        )
      }
      footer={
        <>
          <p role="status">{props.status}</p>
          {props.children}
        </>
      }
    >
      <Resting when>
        <div className="trade-sides">
          <TradePanel title="Você dá" things={props.give} onRemove={choice?.toggle} />
          <Icon name="swap" size={24} />
          <TradePanel title="Você recebe" things={props.receive} hint={props.receiveHint} />
        </div>
        {choice && <TradeInventory {...choice} />}
      </Resting>
    </GameDialog>
  )
}
