import { expect, test } from 'vitest'
import type { ZodType } from 'zod'
import { auctionSaleSchema, bankMoveSchema, luxuryBuySchema } from './bank.ts'
import { tableBetsSchema } from './casino.ts'
import {
  buyBoxSchema,
  counterTradeSchema,
  duelMoveSchema,
  petNameSchema,
  roomLayoutSchema,
  storeySchema,
  tintSchema,
  wornAccessoriesSchema,
} from './pets.ts'
import { sportsBetSchema } from './sports.ts'
import { witchBuySchema } from './witch-stall.ts'

const piece = (id: number) => ({ itemId: String(id), x: 50, y: 120, z: 0 })
const pieces = (length: number) => Array.from({ length }, (_, id) => piece(id))
const layout = (placed: object[], floor: string | null = null) => ({ placed, floor, wall: null })
const trade = (items: string[], accessories: string[]) => ({ want: { items, accessories } })
const ticket = (a: number) => ({ k: 'ticket-1', items: [{ m: '1'.repeat(24), o: 'casa', a }] })
const potion = { kind: 'battle', battle: 'potion_s', price: 5 }

test.each<[ZodType, unknown, unknown]>([
  [petNameSchema, { name: ' Pa\u0303o \n de  Mel 2 ' }, { name: 'Pão de Mel 2' }],
  [roomLayoutSchema, layout(pieces(26)), layout(pieces(26))],
  [auctionSaleSchema, { ...potion, itemId: '7' }, { ...potion, qty: 1 }],
  [sportsBetSchema, ticket(1.004), ticket(1)],
  [duelMoveSchema, { move: 'h99' }, { move: 'h99' }],
])('request %# is accepted', (schema, body, parsed) => expect(schema.parse(body)).toEqual(parsed))

const TWICE = 'A mesma peça aparece duas vezes'

test.each<[string, string, ZodType, unknown]>([
  ['name', 'Escolha um nome', petNameSchema, { name: '  ' }],
  ['name', 'Use só letras, números e espaços', petNameSchema, { name: '<b>' }],
  [
    'accessories',
    'Só cabe um acessório em cada lugar',
    wornAccessoriesSchema,
    { accessories: ['laco', 'bone'] },
  ],
  ['placed', 'Máximo de 26 itens', roomLayoutSchema, layout(pieces(27))],
  ['placed', TWICE, roomLayoutSchema, layout([piece(1), piece(1)])],
  ['placed', TWICE, roomLayoutSchema, layout([piece(1)], '1')],
  ['want.items', TWICE, counterTradeSchema, trade(['1', '1'], [])],
  ['want.accessories', TWICE, counterTradeSchema, trade([], ['laco', 'laco'])],
  ['want.accessories.0', 'Opção inválida', counterTradeSchema, trade([], ['constructor'])],
  ['box', 'Opção inválida', buyBoxSchema, { box: 'constructor' }],
  ['at', 'Máximo de 2', storeySchema, { at: 3 }],
  ['color', 'Valor inválido', tintSchema, { itemId: '1', color: '#38BDF8' }],
  ['id', 'A bruxa não vende isso', witchBuySchema, { kind: 'item', id: 'sofa' }],
  ['id', 'Opção inválida', luxuryBuySchema, { id: 'constructor' }],
  ['itemId', 'ID inválido', auctionSaleSchema, { kind: 'item', price: 5 }],
  ['battle', 'Opção inválida', auctionSaleSchema, { ...potion, battle: 'constructor' }],
  ['skill', 'Opção inválida', auctionSaleSchema, { kind: 'scroll', skill: 'constructor', price: 5 }],
  ['price', 'Precisa ser um número inteiro', auctionSaleSchema, { ...potion, price: 1.5 }],
  ['x', 'Precisa ser um número', bankMoveSchema, { x: Number.NaN, y: 200 }],
  ['items.0.a', 'Mínimo de 1', sportsBetSchema, ticket(0.999)],
  ['bets.0.amount', 'Precisa ser maior que zero', tableBetsSchema, { bets: [{ spot: 'par', amount: 0 }] }],
])('%s is refused: %s', (path, message, schema, body) => {
  const issues = schema.safeParse(body).error?.issues.map((issue) => [issue.path.join('.'), issue.message])
  expect(issues).toEqual([[path, message]])
})
