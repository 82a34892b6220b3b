import type { WebContents } from 'electron'
import { expect, test, vi } from 'vitest'
import { textMenu } from './text-menu.ts'

const flags = { canCut: true, canCopy: true, canPaste: true, canSelectAll: true }
const click = (params: object) => ({
  isEditable: false,
  selectionText: '',
  editFlags: flags as never,
  misspelledWord: '',
  dictionarySuggestions: [],
  ...params,
})
const EDITING = ['Recortar', 'Copiar', 'Colar', undefined, 'Selecionar tudo']

test.each([
  ['an empty place', {}, []],
  ['selected words', { selectionText: 'oi' }, ['Copiar']],
  ['a text field', { isEditable: true }, EDITING],
  [
    'a misspelt word',
    { isEditable: true, misspelledWord: 'chamda', dictionarySuggestions: ['chamada'] },
    ['chamada', 'Adicionar ao dicionário', undefined, ...EDITING],
  ],
])('a right click on %s', (_where, params, labels) => {
  const replaceMisspelling = vi.fn()
  const items = textMenu(click(params), { replaceMisspelling } as unknown as WebContents)
  expect(items.map(({ label }) => label)).toEqual(labels)
  if (!('misspelledWord' in params)) return
  items[0]!.click!(undefined as never, undefined, undefined as never)
  expect(replaceMisspelling).toHaveBeenCalledWith('chamada')
})
