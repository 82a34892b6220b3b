import { expect, test } from 'vitest'
import type { BarnAnimal, PlantedCrop } from '#shared/world/farm/state.ts'
import { animalStatus } from './animal-status.ts'
import { cropTipLines } from './crop-tip.ts'

const hen = { sp: 'galinha', ready: 0, health: 'ok', petted: true, hungry: false, nextIn: 0 } as BarnAnimal

test.each<[Partial<BarnAnimal>, string, string]>([
  [{ ready: 3, health: 'doente' }, 'Recolher 3 ovo', 'gold'],
  [{ ready: 1 }, 'Recolher ovo', 'gold'],
  [{ health: 'fraco', petted: false }, 'Fraco: dar tônico', 'bad'],
  [{ petted: false, hungry: true }, 'Carinho', 'ok'],
  [{ hungry: true }, 'Com fome: ração no comedouro', 'bad'],
  [{ nextIn: 1000 }, 'Ovo em ~1 h', 'ok'],
  [{ nextIn: 5400 }, 'Ovo em ~2 h', 'ok'],
  [{}, 'Tudo bem hoje', 'ok'],
])('a hen with %j: %s', (more, text, tone) => {
  expect(animalStatus({ ...hen, ...more })).toEqual({ text, tone })
})

const radish: PlantedCrop = { c: 'rabanete', p: 0, ripe: false, left: 1 }

test('a plant tells when it can be harvested', () => {
  expect([
    cropTipLines({ ...radish, ripe: true, left: 4 }, false),
    cropTipLines(radish, true),
    cropTipLines({ ...radish, p: 0.5, f: 'acelerador' }, false),
    cropTipLines({ ...radish, c: 'novidade' as never }, true),
  ]).toEqual([
    ['Rabanete', 'Pronta para colher · 4 colheitas'],
    ['Rabanete', 'Pronta em 5 min conectado'],
    ['Rabanete', 'Terra seca: regue (faltam 2 min)'],
    ['novidade', 'Pronta em 1 min conectado'],
  ])
})
