import { expect, test } from 'vitest'
import { findFurniture } from '#shared/pet/furniture/catalog.ts'
import { buttons, click, render, settle, type } from '../../../../test/dom.tsx'
import { testPet } from '../../../../test/pets.ts'
import { answer } from '../../../../test/signed-in.ts'
import { putPet, useActivePet } from '../state/store.ts'
import { catalogEntries, kitProgress } from './collection.ts'
import { Profile } from './profile.tsx'
import { Wardrobe } from './wardrobe.tsx'

function Page({ of: Section }: { of: typeof Profile }) {
  return <Section pet={useActivePet()!} />
}

test('quick clicks in the wardrobe add up, with one accessory in each place', async () => {
  const inventory = ['laco', 'bone', 'bigode']
  const sent: string[][] = []
  let release = () => {}
  const slow = new Promise<void>((resolve) => (release = resolve))
  answer({
    'PUT /pets/@me/accessories': async ({ accessories }) => {
      sent.push(accessories)
      await slow
      return testPet({ inventory, accessories })
    },
  })
  putPet(testPet({ inventory }))
  await render(<Page of={Wardrobe} />)
  for (const name of ['Laço', 'Bigode de cavalheiro', 'Boné']) await click(name)
  release()
  await settle()
  expect(sent).toEqual([['laco'], ['bigode', 'bone']])
  expect(buttons('[aria-pressed=true]')).toHaveLength(2)
})

test('a name is sent only when it is new, valid and confirmed', async () => {
  const asked = answer({ 'PUT /pets/@me/name': ({ name }) => testPet({ name, canRename: false }) })
  putPet(testPet())
  await render(<Page of={Profile} />)
  for (const name of [' Pipoca ', '   ', '🐱']) {
    await type('.input', name)
    expect(buttons('button:disabled')).toEqual(['Trocar nome'])
  }
  await type('.input', ' Mel ')
  await click('Trocar nome')
  expect(asked).toEqual([])
  await click('Confirmar')
  await settle()
  expect(document.querySelector('.input')).toMatchObject({ value: 'Mel', disabled: true })
})

test('the collection counts copies by colour, a set by item, and skips what it does not know', () => {
  const [gold, other] = findFurniture('trono-luxo')!.variants.map(({ id }) => id)
  const owned = [
    ['pufe', 'x'],
    ['trono-luxo', gold],
    ['trono-luxo', other],
    ['trono-luxo', gold],
    ['novidade', 'x'],
  ]
  const furniture = owned.map(([item, variant], at) => ({ id: `${at}`, item, variant }))
  const entries = catalogEntries({ furniture, inventory: ['laco', 'novidade'] })
  expect(entries.map(({ id, count }) => `${count} ${id}`)).toEqual([
    '2 trono-luxo',
    '1 trono-luxo',
    '1 laco',
    '1 pufe',
  ])
  expect(kitProgress(entries, 'luxo').have).toBe(1)
})
