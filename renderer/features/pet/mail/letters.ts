import { formatAmount } from '#core/text/amounts.ts'
import { accessoryName } from '#shared/pet/collection.ts'
import { findFurniture } from '#shared/pet/furniture/catalog.ts'
import { getLetter } from '#shared/pet/letters/catalog.ts'
import { MISSION_GAME_NAMES, type MissionGame } from '#shared/pet/letters/goals.ts'
import { fillTemplate, type Letter } from '#shared/pet/letters/letter.ts'
import {
  isLetterLive,
  type LetterState,
  type MailAnswer,
  type Mailbox,
  type MailDeal,
  type MailLetter,
  type MailPiece,
} from '#shared/pet/mail.ts'
import type { PetPiece } from '#shared/pet/records.ts'

export type MailTab = 'new' | 'old'

export const tabOf = (letter: MailLetter): MailTab => (!letter.readAt || isLetterLive(letter) ? 'new' : 'old')
export const lettersOfTab = ({ letters }: Mailbox, tab: MailTab): MailLetter[] =>
  letters.filter((letter) => tabOf(letter) === tab)

const UNKNOWN_LETTER: Letter = {
  sender: 'Correios',
  role: '',
  subject: 'Carta',
  body: ['Esta carta não pode ser lida neste aplicativo. Atualize o Bramblo.'],
  signature: '',
}

function letterVars({ deal }: MailLetter, petName?: string) {
  const nome = petName || 'seu mascote'
  if (deal?.k !== 'mission') return { nome }
  const jogo = MISSION_GAME_NAMES[deal.game as MissionGame]
  return { nome, alvo: deal.targetName, n: deal.n, horas: deal.hours, jogo }
}

/** With its placeholders filled. */
export function letterContent(letter: MailLetter, petName?: string): Letter {
  const text = letter.custom ?? getLetter(letter.kind, letter.variant) ?? UNKNOWN_LETTER
  const fill = (line: string) => fillTemplate(line, letterVars(letter, petName))
  const { subject, body, postscript } = text
  return { ...text, subject: fill(subject), body: body.map(fill), postscript: postscript && fill(postscript) }
}

export function letterBadge({ deal, state, readAt }: MailLetter): { text: string; cls: string } | undefined {
  if (deal && state === 'open') {
    if (deal.k === 'mission') return { text: 'Missão', cls: 'is-mission' }
    const isGift = ['gift', 'surprise', 'apology'].includes(deal.k)
    return isGift ? { text: 'Presente', cls: 'is-gift' } : { text: 'Oferta', cls: 'is-offer' }
  }
  if (deal && state === 'active') return { text: 'Em andamento', cls: 'is-active' }
  if (deal && state === 'done') return { text: 'Cumprida!', cls: 'is-done' }
  return readAt ? undefined : { text: 'Nova', cls: 'is-new' }
}

export const LETTER_STAMPS: Partial<Record<LetterState, string>> = {
  accepted: 'Aceito',
  declined: 'Recusado',
  expired: 'Expirou',
  failed: 'Não cumprida',
  gone: 'Esgotado',
  claimed: 'Cumprida',
  done: 'Cumprida',
}

export interface AnswerChoice {
  label: string
  answer: MailAnswer
  /** Asked before the answer is sent. */
  confirm?: string
}

interface Answers {
  primary?: AnswerChoice
  secondary?: AnswerChoice
}

const yesOrNo = (yes: string, no: string, confirm?: string): Answers => ({
  primary: { label: yes, answer: 'accept', confirm },
  secondary: { label: no, answer: 'decline' },
})
const coins = (amount: number) => `${formatAmount(amount)} moedas`

function dealAnswers(deal: MailDeal): Answers {
  switch (deal.k) {
    case 'skill':
    case 'cracked':
    case 'accessory':
    case 'furniture':
    case 'box':
    case 'kit':
      return yesOrNo(
        `Comprar por ${coins(deal.price)}`,
        'Negar',
        `Confirmar a compra por ${coins(deal.price)}?`,
      )
    case 'gift':
      return yesOrNo('Receber', 'Recusar')
    case 'surprise':
      return yesOrNo('Abrir o presente', 'Recusar')
    case 'giveBack':
      return yesOrNo(`Devolver ${coins(deal.coins)}`, 'Ficar quieto', 'Devolver as moedas ao Sr. Coruja?')
    case 'apology':
      return yesOrNo('Pedir desculpas', 'Ignorar')
    case 'sell': {
      const price = coins(deal.price)
      return yesOrNo(`Vender por ${price}`, 'Negar', `Vender ${accessoryName(deal.accessory)} por ${price}?`)
    }
    case 'trade':
      return yesOrNo(
        'Trocar',
        'Negar',
        `Entregar ${accessoryName(deal.give)} e receber ${accessoryName(deal.get)}?`,
      )
    case 'auctionTip':
      return yesOrNo(`Baixar para ${coins(deal.to)}`, 'Manter o preço')
    case 'mission':
      return yesOrNo('Aceitar missão', 'Recusar')
    default:
      return {}
  }
}

export function letterAnswers({ deal, state }: MailLetter): Answers {
  if (!deal) return {}
  if (state === 'done') return { primary: { label: 'Receber recompensa', answer: 'claim' } }
  if (state === 'active') {
    const confirm = 'Desistir? A vaga é liberada e não há punição.'
    return { secondary: { label: 'Desistir da missão', answer: 'decline', confirm } }
  }
  return state === 'open' ? dealAnswers(deal) : {}
}

function pieceOf(deal?: MailDeal): MailPiece | undefined {
  if (deal?.k === 'auctionTip') return deal.piece
  if (deal?.k === 'trade') return { accessory: deal.get }
  if (deal?.k === 'furniture') return deal
  if (deal && 'accessory' in deal && deal.accessory) return { accessory: deal.accessory }
}

/** What a letter's photo shows. */
export function dealPiece(deal?: MailDeal): { piece: PetPiece; caption: string } | undefined {
  const piece = pieceOf(deal)
  if (!piece) return
  if ('accessory' in piece)
    return {
      piece: { kind: 'accessory', accessory: piece.accessory },
      caption: accessoryName(piece.accessory),
    }
  const { item, variant } = piece
  return { piece: { kind: 'item', item, variant }, caption: findFurniture(item)?.name ?? '' }
}

export function timeLeft(until: string | undefined, now: number): string | undefined {
  const minutes = Math.ceil((Date.parse(until ?? '') - now) / 60_000)
  if (!(minutes > 0)) return
  if (minutes < 60) return `${minutes} min`
  const hours = Math.floor(minutes / 60)
  if (hours < 24) return `${hours} h`
  const days = Math.floor(hours / 24)
  return hours % 24 ? `${days} d ${hours % 24} h` : `${days} d`
}

export const mailShortDate = (time: string): string =>
  new Date(time).toLocaleDateString('pt-BR', { day: '2-digit', month: 'short' })
export const mailLongDate = (time: string): string =>
  new Date(time).toLocaleDateString('pt-BR', { day: '2-digit', month: 'long', year: 'numeric' })
