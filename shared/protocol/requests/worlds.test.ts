import { expect, test } from 'vitest'
import type { ZodType } from 'zod'
import { battleActionSchema, battleShopBuySchema, equipSkillsSchema, learnSkillSchema } from './battle.ts'
import {
  buildSchema,
  cashEspigasSchema,
  cookSchema,
  farmSaleSchema,
  plantSchema,
  tendBarnSchema,
} from './farm.ts'
import { castSchema, finishCastSchema, fishingBuySchema, sellFishSchema } from './fishing.ts'
import { worldChatSchema, worldMoveSchema } from './world.ts'

const emptySlots = { slots: [null, 'cat_scratch', null, null] }

test.each<[string, ZodType, unknown, unknown]>([
  ['several empty slots', equipSkillsSchema, emptySlots, emptySlots],
  ['fleeing without smoke', battleActionSchema, { k: 'flee' }, { k: 'flee' }],
  ['tending the barn without a body', tendBarnSchema, undefined, {}],
  [
    'a finish without quality',
    finishCastSchema,
    { castId: 'a', result: 'missed' },
    { castId: 'a', result: 'missed', quality: 0 },
  ],
])('%s is accepted', (_, schema, body, parsed) => {
  expect(schema.parse(body)).toEqual(parsed)
})

test.each<[string, string, ZodType, unknown]>([
  ['skill', 'Opção inválida', battleActionSchema, { k: 'skill', skill: 'constructor' }],
  ['slots', 'Mínimo de 4 itens', equipSkillsSchema, { slots: [null, null, null] }],
  [
    'slots',
    'A mesma habilidade aparece duas vezes',
    equipSkillsSchema,
    { slots: ['effort', 'effort', null, null] },
  ],
  ['replace', 'Campo obrigatório', learnSkillSchema, {}],
  ['qty', 'Precisa ser um número inteiro', battleShopBuySchema, { item: 'herb', qty: 2.5 }],
  ['from.x', 'Máximo de 100000', worldMoveSchema, { x: 0, y: 0, from: { x: 1e300, y: 0 } }],
  ['text', 'Preencha este campo', worldChatSchema, { text: '  ' }],
  ['seed', 'Opção inválida', plantSchema, { tile: 0, seed: 'milho' }],
  ['recipe', 'Opção inválida', cookSchema, { recipe: 'toString' }],
  [
    'items',
    'O mesmo espaço da bolsa aparece duas vezes',
    farmSaleSchema,
    {
      items: [
        { i: 6, n: 1 },
        { i: 6, n: 2 },
      ],
    },
  ],
  ['espigas', 'Mínimo de 1', cashEspigasSchema, { espigas: -5 }],
  ['r', 'Opção inválida', buildSchema, { k: 'horta', x: 87, y: 68, r: '1' }],
  ['qty', 'Campo obrigatório', fishingBuySchema, { item: 'bait', bait: 'lula' }],
  ['power', 'Precisa ser um número', castSchema, { bait: 'lula', power: NaN }],
  ['fishIds', 'O mesmo peixe aparece duas vezes', sellFishSchema, { fishIds: ['7', '7'] }],
])('%s is refused: %s', (path, message, schema, body) => {
  const issues = schema.safeParse(body).error?.issues.map((issue) => [issue.path.join('.'), issue.message])
  expect(issues).toEqual([[path, message]])
})
