/*
 * Shows the terms of a deal that comes with a letter: a heading and a body chosen by the deal's
 * kind, k. DealPanel picks the heading and passes its props to DealTerms, whose switch narrows the
 * deal to one kind. Skills and missions have components of their own, since they also need the
 * pet's level or the letter's state and the time. The other kinds are put together from small
 * pieces for rows, prices, items and odds. Nothing here keeps state or acts on the deal.
 */
import type { ReactNode } from 'react'
import { formatAmount } from '#core/text/amounts.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Amount, Tag } from '#core/ui/play/facts.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { findBattleItem } from '#shared/battle/items.ts'
import { findSkill } from '#shared/battle/skills/catalog.ts'
import { ACCESSORY_SLOTS, accessorySlot } from '#shared/pet/accessories.ts'
import { accessoryName } from '#shared/pet/collection.ts'
import { findFurniture, findFurnitureVariant } from '#shared/pet/furniture/catalog.ts'
import { missionGoalText } from '#shared/pet/letters/goals.ts'
import type { LetterState, MailDeal, MailItems, MailOdds, MissionDeal } from '#shared/pet/mail.ts'
import { isUniqueRarity, type Rarity } from '#shared/pet/rarities.ts'
import { BattleItemIcon } from '../widgets/battle-item-icon.tsx'
import { RarityTag } from '../widgets/rarity-tag.tsx'
import { SkillBadges } from '../widgets/skill-badges.tsx'
import { timeLeft } from './letters.ts'

const HEADINGS: Record<MailDeal['k'], string> = {
  skill: 'Pergaminho',
  cracked: 'Pedra rachada',
  accessory: 'Acessório',
  furniture: 'Móvel',
  box: 'Caixa surpresa',
  surprise: 'Presente surpresa',
  gift: 'Presente',
  giveBack: 'Devolução (opcional)',
  apology: 'Pedido de desculpas',
  kit: 'Kit de treinamento',
  sell: 'Proposta de compra',
  trade: 'Troca',
  auctionTip: 'Sugestão de preço',
  mission: 'Missão',
}

/**
 * The type parameter lets a component for one kind of deal take the same props with the deal
 * narrowed.
 */
interface DealProps<Deal = MailDeal> {
  deal: Deal
  /**
   * Read only for missions, where it decides the deadline text and whether progress is shown.
   */
  state?: LetterState
  /** The pet's. */
  level: number
  /**
   * Passed in rather than read from a clock, so the time left changes only when the parent redraws
   * with a newer value.
   */
  now: number
}

export function DealPanel(props: DealProps) {
  const { deal } = props
  // A skill is the one kind with two headings, chosen by via. A kind that HEADINGS lacks at run
  // time gets 'Proposta' below, and DealTerms then matches no case and draws nothing under it.
  const heading = deal.k === 'skill' && deal.via === 'pedra' ? 'Pedra de habilidade' : HEADINGS[deal.k]
  return (
    <section className={`mail-deal is-${deal.k}`}>
      <h4>{heading ?? 'Proposta'}</h4>
      <DealTerms {...props} />
    </section>
  )
}

const DealRow = ({ label, children }: { label: string; children: ReactNode }) => (
  <p className="mail-deal-row">
    <small>{label}</small>
    <span>{children}</span>
  </p>
)

/**
 * The old price is struck out only if it is a number and differs: was 120 with price 90 shows
 * both, was 90 with price 90 shows one. The label can change because the row also serves for coins
 * the user receives.
 */
const MailPrice = ({ price, was, label = 'Preço' }: { price: number; was?: number; label?: string }) => (
  <DealRow label={label}>
    {typeof was === 'number' && was !== price && <s>{formatAmount(was)}</s>} <Amount value={price} />
  </DealRow>
)

/**
 * Items with a count of 0 are left out, and a missing list gives no entries. An id the catalog
 * doesn't know is shown as it is.
 */
const ItemList = ({ items = {} }: { items?: MailItems }) =>
  Object.entries(items)
    .filter(([, count]) => count !== 0)
    .map(([id, count]) => (
      <span key={id} className="mail-fact">
        <BattleItemIcon id={id} size={14} />
        {count}× {findBattleItem(id)?.name ?? id}
      </span>
    ))

/**
 * pct is already out of 100, not a fraction. Labels double as keys, so they must differ within one
 * deal.
 */
const OddsList = ({ odds }: { odds: MailOdds }) =>
  odds.map(({ label, pct }) => (
    <div key={label} className="mail-meter">
      <small>{label}</small>
      <Meter thin label={label} value={pct} max={100} />
      <b>{pct}%</b>
    </div>
  ))

/**
 * Draws no tag when the accessory's slot isn't among ACCESSORY_SLOTS.
 */
function SlotChip({ accessory }: { accessory: string }) {
  const name = ACCESSORY_SLOTS.find(({ id }) => id === accessorySlot(accessory))?.name
  return name && <Tag>{name}</Tag>
}

const Goods = ({ name, children }: { name: string; children: ReactNode }) => (
  <p className="mail-goods">
    <b>{name}</b>
    {children}
  </p>
)

/**
 * For other rarities this is false, which React draws as nothing.
 */
const UniqueNote = ({ rarity }: { rarity: Rarity }) =>
  isUniqueRarity(rarity) && <small>Peça única: só existe uma no mundo inteiro.</small>

/**
 * A new kind of deal needs a case here besides its heading, or its panel will have no terms.
 */
function DealTerms({ deal, ...rest }: DealProps) {
  switch (deal.k) {
    case 'skill':
      return <SkillTerms deal={deal} {...rest} />
    case 'mission':
      return <MissionTerms deal={deal} {...rest} />
    case 'cracked':
      return (
        <>
          <DealRow label="Chance">
            <b>{deal.chance}%</b> de guardar uma habilidade rara que combina com o mascote
          </DealRow>
          <DealRow label="Senão">
            Vira cascalho: o Bento paga {formatAmount(deal.dust)} moedas por ela
          </DealRow>
          <MailPrice price={deal.price} />
        </>
      )
    case 'accessory':
      return (
        <>
          <Goods name={accessoryName(deal.accessory)}>
            <RarityTag rarity={deal.rarity} />
            <SlotChip accessory={deal.accessory} />
          </Goods>
          <UniqueNote rarity={deal.rarity} />
          <MailPrice price={deal.price} was={deal.was} />
        </>
      )
    case 'furniture': {
      const { item, variant } = deal
      // Item and variant fall back to their ids separately, so a known item with an unknown
      // variant still shows its proper name, with the raw variant in brackets.
      const name = `${findFurniture(item)?.name ?? item} (${findFurnitureVariant(item, variant)?.name ?? variant})`
      return (
        <>
          <Goods name={name}>
            <RarityTag rarity={deal.rarity} />
          </Goods>
          <UniqueNote rarity={deal.rarity} />
          <MailPrice price={deal.price} was={deal.was} />
        </>
      )
    }
    case 'box':
      return (
        <>
          <OddsList odds={deal.odds} />
          <MailPrice price={deal.price} />
        </>
      )
    case 'surprise':
      return <OddsList odds={deal.odds} />
    // Coins and XP of 0 get no row: 50 coins with 0 XP shows just the coins, and the items if the
    // deal has them.
    case 'gift':
      return (
        <>
          {deal.coins > 0 && <MailPrice label="Moedas" price={deal.coins} />}
          {deal.xp > 0 && <DealRow label="XP">+{deal.xp}</DealRow>}
          {deal.items && (
            <DealRow label="Itens">
              <ItemList items={deal.items} />
            </DealRow>
          )}
        </>
      )
    case 'giveBack':
      return (
        <>
          <DealRow label="Devolver">{formatAmount(deal.coins)} moedas</DealRow>
          <DealRow label="Lembrança">
            {deal.accessory ? accessoryName(deal.accessory) : 'Um agradecimento'}
          </DealRow>
          <small>Recusar não tem punição nenhuma.</small>
        </>
      )
    case 'apology':
      return <DealRow label="Gentileza">+{deal.xp} de XP</DealRow>
    case 'kit':
      return (
        <>
          <DealRow label="XP">+{deal.xp}</DealRow>
          <DealRow label="Itens">
            <ItemList items={deal.items} />
          </DealRow>
          <MailPrice price={deal.price} />
        </>
      )
    // Here the price goes to the user, who gives up the accessory, hence the changed label.
    case 'sell':
      return (
        <>
          <Goods name={accessoryName(deal.accessory)}>
            <RarityTag rarity={deal.rarity} />
          </Goods>
          <MailPrice label="Ele paga" price={deal.price} />
          <small>A peça sai do seu inventário. Tire-a do mascote antes, se estiver vestida.</small>
        </>
      )
    case 'trade':
      return (
        <>
          <DealRow label="Você entrega">{accessoryName(deal.give)}</DealRow>
          <DealRow label="Você recebe">
            {accessoryName(deal.get)} <SlotChip accessory={deal.get} />
          </DealRow>
          <DealRow label="De brinde">
            <ItemList items={deal.items} />
          </DealRow>
        </>
      )
    // The struck-out amount is the listing's present price and the bold one the suggestion.
    case 'auctionTip':
      return (
        <DealRow label="Anúncio">
          <s>{formatAmount(deal.from)}</s> para <b>{formatAmount(deal.to)}</b> moedas
        </DealRow>
      )
  }
}

function SkillTerms({ deal, level }: DealProps<Extract<MailDeal, { k: 'skill' }>>) {
  const skill = findSkill(deal.skill)
  // With no such skill in the catalog, only the panel's heading remains.
  if (!skill) return null
  // The damage range comes ready with the deal; level is only printed beside it and changes no
  // number here. Min 12 and max 18 at level 5 reads "12 a 18 no nível 5". Without damage the row
  // says that the skill causes none.
  const { damage, fits } = deal
  return (
    <>
      <Goods name={skill.name}>
        <SkillBadges {...skill} />
      </Goods>
      <small>{skill.desc}</small>
      <DealRow label="Dano">
        {damage
          ? `${damage.min} a ${damage.max} no nível ${level} (contra um mascote do mesmo nível)`
          : 'Não causa dano'}
      </DealRow>
      <DealRow label="Custo">
        {skill.mpPct}% da mana · precisão {skill.acc}%
      </DealRow>
      <DealRow label="Combina?">
        <b className={fits ? 'is-ok' : 'is-warning'}>
          {fits ? 'Sim, o mascote aprende na hora' : 'Não: a pedra vai para a Mochila de Batalha'}
        </b>
      </DealRow>
      <MailPrice price={deal.price} was={deal.was} />
    </>
  )
}

/**
 * Only an active mission counts down, and when timeLeft has nothing to give the text becomes
 * "termina em instantes". Done and claimed read the same.
 */
function deadlineText({ deal, state, now }: DealProps<MissionDeal>): string {
  if (state === 'active') return `termina em ${timeLeft(deal.deadline, now) ?? 'instantes'}`
  if (state === 'done' || state === 'claimed') return 'Cumprida a tempo'
  // Any state not handled so far, or none at all, shows the time allowed rather than a deadline:
  // 48 hours reads "48 horas depois de aceitar".
  return state === 'failed' ? 'O prazo acabou' : `${deal.hours} horas depois de aceitar`
}

/**
 * The progress meter appears only in the four states listed below; in another state, or without
 * one, the terms end with the reward.
 */
function MissionTerms(props: DealProps<MissionDeal>) {
  const { deal, state } = props
  const { n, reward } = deal
  // Missing progress counts as 0, and anything beyond the goal is cut off: 7 towards a goal of 5
  // shows 5/5, so the meter never passes its maximum.
  const progress = Math.min(deal.progress ?? 0, n)
  return (
    <>
      <DealRow label="Objetivo">{missionGoalText(deal)}</DealRow>
      <DealRow label="Prazo">{deadlineText(props)}</DealRow>
      <DealRow label="Recompensa">
        <span className="mail-fact">
          <Amount value={reward.coins} />
        </span>
        <span className="mail-fact">
          <Icon name="sparkle" size={15} />
          {reward.xp} XP
        </span>
        <span className="mail-fact" title="Quanto mais rara a peça, menor a chance">
          <Icon name="gift" size={15} />
          {reward.accChance}% de acessório
        </span>
      </DealRow>
      {state && ['active', 'done', 'failed', 'claimed'].includes(state) && (
        <div className="mail-meter">
          <small>Progresso</small>
          <Meter thin label="Progresso" value={progress} max={n} />
          <b>
            {progress}/{n}
          </b>
        </div>
      )}
    </>
  )
}
