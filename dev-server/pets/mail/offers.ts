import { formatAmount } from '#shared/amounts.ts'
import { findAccessory } from '#shared/pet/accessories.ts'
import { accessoryName, findPiece, isEarnedAccessory } from '#shared/pet/collection.ts'
import type { MailDeal, MailItems, MailOdds, MailOutcome } from '#shared/pet/mail.ts'
import { sellPrice } from '#shared/pet/prices.ts'
import type { Rarity } from '#shared/pet/rarities.ts'
import type { PetPiece } from '#shared/pet/records.ts'
import { pickOne, weightedPick } from '#shared/random.ts'
import type { App } from '../../core/app.ts'
import { Failure } from '../../core/failure.ts'
import { spend } from '../../wallet/vault.ts'
import { pay } from '../../wallet/wallet.ts'
import { FIND_ODDS } from '../numbers.ts'
import { grantXp } from '../pet.ts'
import {
  addToBag,
  canReceive,
  drawPiece,
  drawRarity,
  givePiece,
  isUniquePiece,
  takePiece,
} from '../pieces.ts'
import type { StoredPet } from '../records.ts'
import type { Offer } from './mailbox.ts'

type OfferOf<Kind> = Offer<Extract<MailDeal, { k: Kind }>>

const worn = (accessory: string): PetPiece => ({ kind: 'accessory', accessory })

function valued(piece: PetPiece, factor: number) {
  const { rarity } = findPiece(piece)!
  return { rarity, price: Math.round(sellPrice(rarity, isUniquePiece(piece)) * factor) }
}

function drawAccessory(app: App, pet: StoredPet, rarity = drawRarity(app.random, FIND_ODDS)) {
  const piece = drawPiece(app, pet, rarity, { accessories: true })
  return piece?.kind === 'accessory' ? piece.accessory : undefined
}

/** One that the pet neither wears nor has earned. */
function spareAccessory(app: App, pet: StoredPet): string | undefined {
  const spare = pet.inventory.filter((id) => !pet.accessories.includes(id) && !isEarnedAccessory(id))
  return spare.length ? pickOne(app.random, spare) : undefined
}

function handOver(app: App, pet: StoredPet, accessory: string): void {
  const name = accessoryName(accessory)
  if (!pet.inventory.includes(accessory)) throw new Failure(409, `Você não tem mais ${name}`)
  if (pet.accessories.includes(accessory)) throw new Failure(409, `Tire ${name} do mascote primeiro`)
  takePiece(app, pet, 'accessory', accessory)
}

function buyPiece(app: App, pet: StoredPet, piece: PetPiece, price: number): MailOutcome | undefined {
  if (!canReceive(app, pet, piece)) return
  spend(app, pet.userId, price)
  givePiece(app, pet, piece)
  return { text: `Negócio fechado! Novo no seu inventário: ${findPiece(piece)!.name}.` }
}

function withItems(pet: StoredPet, text: string, items: MailItems = {}): MailOutcome {
  for (const [id, count] of Object.entries(items)) addToBag(pet, id, count)
  return { text, items }
}

const accessoryFor = (factor: number, rarity?: Rarity, wasFactor?: number): OfferOf<'accessory'> => ({
  make(app, pet) {
    const accessory = drawAccessory(app, pet, rarity)
    if (!accessory) return
    const was = wasFactor && valued(worn(accessory), wasFactor).price
    return { k: 'accessory', accessory, was, ...valued(worn(accessory), factor) }
  },
  accept: (app, pet, { accessory, price }) => buyPiece(app, pet, worn(accessory), price),
})

const odds = (coins: number, potions: number, furniture: number, accessory: number): MailOdds => [
  { label: 'Moedas', pct: coins },
  { label: 'Poções', pct: potions },
  { label: 'Um móvel', pct: furniture },
  { label: 'Um acessório', pct: accessory },
]

/** By the rows of `odds`. Where no piece is left, it holds coins. */
function unpack(app: App, pet: StoredPet, rows: MailOdds, coins: number): MailOutcome {
  const row = weightedPick(
    app.random,
    rows.map(({ pct }) => pct),
  )
  if (row === 1) return withItems(pet, 'Lá dentro havia 3 poções de vida.', { potion_l: 3 })
  const pool = row === 2 ? { furniture: () => true } : { accessories: true }
  const piece = row > 1 && drawPiece(app, pet, drawRarity(app.random, FIND_ODDS), pool)
  if (piece) givePiece(app, pet, piece)
  else pay(app, pet.userId, coins)
  const found = piece
    ? `${rows[row].label.toLowerCase()}: ${findPiece(piece)!.name}`
    : `${formatAmount(coins)} moedas`
  return { text: `Lá dentro havia ${found}!` }
}

const box = (price: number, rows: MailOdds): OfferOf<'box'> => ({
  make: () => ({ k: 'box', odds: rows, price }),
  accept(app, pet) {
    spend(app, pet.userId, price)
    return unpack(app, pet, rows, Math.round(price * 0.8))
  },
})

const gift = (coins: number, xp: number, items?: MailItems): OfferOf<'gift'> => ({
  make: () => ({ k: 'gift', coins, xp, items }),
  accept(app, pet) {
    pay(app, pet.userId, coins)
    grantXp(pet, xp)
    return withItems(
      pet,
      `Você recebeu ${formatAmount(coins)} moedas${items ? ' e uns mimos para a mochila' : ''}.`,
      items,
    )
  },
})

export const OFFERS: Record<string, Offer> = {
  'tobias-acessorio': accessoryFor(1.3),
  'celeste-heranca': accessoryFor(1.1, 'raro'),
  'gelido-estoque': accessoryFor(0.9, undefined, 1.5),
  'lumi-decoracao': {
    make(app, pet) {
      const piece = drawPiece(app, pet, drawRarity(app.random, FIND_ODDS), { furniture: () => true })
      if (piece?.kind === 'item')
        return { k: 'furniture', item: piece.item, variant: piece.variant, ...valued(piece, 1.3) }
    },
    accept: (app, pet, { item, variant, price }) =>
      buyPiece(app, pet, { kind: 'item', item, variant }, price),
  } satisfies OfferOf<'furniture'>,
  'bau-explorador': box(60, odds(30, 15, 30, 25)),
  'lino-encomenda': box(25, odds(45, 30, 15, 10)),
  'lino-atraso': gift(15, 10, { potion_s: 2 }),
  'coruja-cortesia': { ...gift(30, 0), followedBy: 'coruja-engano' },
  'coruja-engano': {
    make: (app, pet) => ({ k: 'giveBack', coins: 10, accessory: drawAccessory(app, pet, 'comum') }),
    accept(app, pet, { coins, accessory }) {
      spend(app, pet.userId, coins)
      if (!accessory || !canReceive(app, pet, worn(accessory)))
        return { text: 'O Sr. Coruja agradece a honestidade.' }
      givePiece(app, pet, worn(accessory))
      return { text: `O Sr. Coruja agradece a honestidade com uma lembrança: ${accessoryName(accessory)}.` }
    },
  } satisfies OfferOf<'giveBack'>,
  'amora-presente': {
    make: () => ({ k: 'surprise', odds: odds(40, 30, 15, 15) }),
    accept: (app, pet, deal) => unpack(app, pet, deal.odds, 20),
    followedBy: 'bartolomeu-procura',
  } satisfies OfferOf<'surprise'>,
  'bartolomeu-procura': {
    make: () => ({ k: 'apology', xp: 15 }),
    accept(_app, pet, { xp }) {
      grantXp(pet, xp)
      return { text: `Desculpas aceitas! A gentileza rendeu ${xp} XP.` }
    },
  } satisfies OfferOf<'apology'>,
  'bambu-kit': {
    make: () => ({ k: 'kit', xp: 60, items: { potion_s: 2, elixir: 1 }, price: 35 }),
    accept(app, pet, { xp, items, price }) {
      spend(app, pet.userId, price)
      grantXp(pet, xp)
      return withItems(pet, `Treino feito: ${xp} XP, e os itens foram para a mochila.`, items)
    },
  } satisfies OfferOf<'kit'>,
  'barao-colecionador': {
    make(app, pet) {
      const accessory = spareAccessory(app, pet)
      if (accessory) return { k: 'sell', accessory, ...valued(worn(accessory), 1.2) }
    },
    accept(app, pet, { accessory, price }) {
      handOver(app, pet, accessory)
      pay(app, pet.userId, price)
      return { text: `O Barão levou ${accessoryName(accessory)} e deixou ${formatAmount(price)} moedas.` }
    },
  } satisfies OfferOf<'sell'>,
  'zeca-troca': {
    make(app, pet) {
      const give = spareAccessory(app, pet)
      const get = give && drawAccessory(app, pet, findAccessory(give)!.rarity)
      if (get) return { k: 'trade', give, get, items: { herb: 1, smoke: 2 } }
    },
    accept(app, pet, { give, get, items }) {
      if (!canReceive(app, pet, worn(get))) return
      handOver(app, pet, give)
      givePiece(app, pet, worn(get))
      return withItems(pet, `Troca feita! Novo no seu inventário: ${accessoryName(get)}.`, items)
    },
  } satisfies OfferOf<'trade'>,
}
