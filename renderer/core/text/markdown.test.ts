import { expect, test } from 'vitest'
import { enclose, isEmojiOnly, type MarkdownToken, plainText, splitCodeBlocks } from './markdown.ts'

/** Tokens as a short text: b(…) for bold, and so on. */
const short = (tokens: MarkdownToken[]): string =>
  tokens
    .map((token) => {
      if (token.t === 'text') return token.v
      if ('c' in token) return `${token.t}(${short(token.c)})`
      if (token.t === 'block') return `block[${token.lang}](${token.v})`
      return 'v' in token ? `${token.t}(${token.v})` : 'id' in token ? `@(${token.id})` : `<${token.t}>`
    })
    .join('')

test.each([
  ['**a** __b__ ~~c~~ ||d|| *e* _f_', 'b(a) u(b) s(c) spoiler(d) i(e) i(f)'],
  ['**', '**'],
  ['****', '****'],
  ['***tudo***', 'b(i(tudo))'],
  ['**a****b**', 'b(a)b(b)'],
  ['*a **b** c*', 'i(a b(b) c)'],
  ['2 * 3 * 4', '2 * 3 * 4'],
  [String.raw`\*a\* \x`, String.raw`*a* \x`],
  ['`**a** <@1>` ``', 'code(**a** <@1>) ``'],
  ['antes\n```ts\nlet a\n\n```depois ```', 'antes<br>block[ts](let a\n)depois ```'],
  ['```npm``` ```npm install```', 'block[](npm) block[](npm install)'],
  ['relatorio_final_v2.pdf a__b__c _a_b_ (_d_)', 'relatorio_final_v2.pdf a__b__c i(a_b) (i(d))'],
  ['(https://a.b/Lua_(b(c)))', '(link(https://a.b/Lua_(b(c))))'],
  ['veja (https://a.b/c?d=1). https://x.', 'veja (link(https://a.b/c?d=1)). link(https://x).'],
  ['javascript:alert(1) xhttps://a.b', 'javascript:alert(1) xhttps://a.b'],
  ['@todos @everyone! a@todos @todosos <@12> <@x>', '<everyone> <everyone>! a@todos @todosos @(12) <@x>'],
  ['<img src=x onerror=alert(1)>', '<img src=x onerror=alert(1)>'],
])('%j', (text, tokens) => expect(short(splitCodeBlocks(text))).toBe(tokens))

test.each([
  ['||', 'o assassino || é o mordomo', 'spoiler(o assassino || é o mordomo)'],
  ['||', '|a_b|', 'spoiler(|a_b|)'],
  ['||', 'C:\\', 'spoiler(C:\\)'],
  ['||', 'a \\|| **b** `c || d`', 'spoiler(a || b(b) code(c || d))'],
  ['||', 'a senha: ```12 34``` ok', 'spoiler(a senha: code(12 34) ok)'],
  ['_', '_abre o meu_arquivo_', 'i(_abre o meu_arquivo_)'],
  ['_', 'lê https://a.b/c_d', 'i(lê link(https://a.b/c_d))'],
] as const)('%s around %j holds all of it', (marker, text, tokens) => {
  expect(short(splitCodeBlocks(enclose(text, marker)))).toBe(tokens)
})

test('a long hostile text is read at once', () => {
  const started = process.cpuUsage()
  for (const part of ['**_', '*a **b ', '||`', '*_', '(http://', '<@1', '*a', ' _a', '```', '👩‍💻']) {
    plainText(part.repeat(4000 / part.length), () => '')
  }
  // It takes a hundredth of a second. One that is read over and over takes minutes, on any machine.
  expect(process.cpuUsage(started).user / 1_000_000).toBeLessThan(20)
})

test('plain text hides spoilers, also those with formatting and over several lines', () => {
  const text = plainText('**Oi** <@5>, ||o\n**Darth**|| é\no `pai`', (id) => `Ana${id}`)
  expect(text).toBe('Oi @Ana5, [spoiler] é\no pai')
})

test.each([
  ['👍 👩‍💻 🇧🇷', true],
  ['#1 2', false],
  ['', false],
  ['👍 ok', false],
  ['👍'.repeat(25), false],
])('only emojis: %j %s', (text, only) => expect(isEmojiOnly(text)).toBe(only))
