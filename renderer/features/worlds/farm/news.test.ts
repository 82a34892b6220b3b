/*
 * Checks the toasts that announce a world first, read back from the real UI store in the order
 * they were shown.
 */
import { expect, test } from 'vitest'
import { useUi } from '#core/ui/store.ts'
import { onFarmFirst } from './news.ts'

test("a world's first is announced with its prize's name, an unknown one not at all", async () => {
  // Plain objects inherit a property called 'constructor', so this id would expose a prize lookup
  // that doesn't stop at the catalogue's own keys.
  for (const trophy of ['trono-colheita', 'constructor', 'asas-trigo'])
    await onFarmFirst({ name: 'Ana', trophy })
  expect(useUi.getState().toasts.map(({ text }) => text)).toEqual([
    'Ana chegou primeiro e levou Trono da Colheita, peça única no mundo!',
    'Ana chegou primeiro e levou Asas de trigo dourado, peça única no mundo!',
  ])
})
