import { expect, test } from 'vitest'
import { splitCodeBlocks } from '#core/text/markdown.ts'
import { cutTokens } from './pins-panel.tsx'
import { typingText } from './typing-indicator.tsx'

test.each([
  ['curto', 'curto'],
  ['0123456789abc', '0123456789…'],
  ['012345678👍🏽 sim', '012345678…'],
  ['0123 ||o mordomo|| sim', '0123 [spoiler]'],
  ['**01234**56789', '0123456789'],
])('%s cut to ten characters', (text, shown) => {
  expect(plainTokens(text)).toBe(shown)
})
const plainTokens = (text: string) => {
  const cut = cutTokens(splitCodeBlocks(text), 10)
  expect(JSON.stringify(cut)).not.toContain('||')
  return cut
    .map((token) =>
      'c' in token
        ? token.t === 'spoiler'
          ? '[spoiler]'
          : token.c.map((c) => 'v' in c && c.v).join('')
        : 'v' in token
          ? token.v
          : '',
    )
    .join('')
}

test.each([
  [['Ana'], 'Ana está digitando…'],
  [['Ana', 'Bia', 'Caio'], 'Ana, Bia, Caio estão digitando…'],
  [['Ana', 'Bia', 'Caio', 'Duda'], 'Várias pessoas estão digitando…'],
])('%s writing', (names, text) => {
  expect(typingText(names)).toBe(text)
})
