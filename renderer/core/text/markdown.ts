// The small markdown of chat messages. It yields tokens and never HTML, so a text can't inject anything.

import { endOfLink } from '#shared/links.ts'

export type MarkdownToken =
  | { t: 'text'; v: string }
  | { t: 'br' }
  | { t: 'code'; v: string }
  | { t: 'block'; lang: string; v: string }
  | { t: 'b' | 'i' | 'u' | 's' | 'spoiler'; c: MarkdownToken[] }
  | { t: 'link'; v: string }
  | { t: 'mention'; id: string }
  | { t: 'everyone' }

/** Closing punctuation is not part of a link. */
export const LINK_PATTERN = /https?:\/\/[^\s<>"'`]*[^\s<>"'`.,;:!?)\]]/
const LINK_HERE = new RegExp(LINK_PATTERN, 'y')
const CODE_BLOCK = /```(?:([\w+-]{0,20})\r?\n)?([^]*?)```/g
const MENTION_HERE = /<@(\d{1,20})>/y
const EVERYONE_HERE = /@(?:todos|everyone)(?![\p{L}\p{N}_])/uy
const ESCAPABLE = '*_~`|\\<@'
const DEPTH_MAX = 7
const IN_WORD = /[\p{L}\p{N}]/u

type Span = 'b' | 'i' | 'u' | 's' | 'spoiler'
const PAIRS: Record<string, Span> = { '**': 'b', __: 'u', '~~': 's', '||': 'spoiler' }

function matchAt(pattern: RegExp, text: string, at: number): RegExpExecArray | null {
  pattern.lastIndex = at
  return pattern.exec(text)
}

/** Names of files and variables hold underscores that mark nothing. */
const isInWord = (marker: string, beside: string | undefined) =>
  marker[0] === '_' && IN_WORD.test(beside ?? '')

/** The next marker that no backslash takes away; -1 without one. */
function findMarker(text: string, marker: string, from: number): number {
  for (let at = text.indexOf(marker, from); at >= 0; at = text.indexOf(marker, at + 1)) {
    let backslashes = 0
    while (text[at - backslashes - 1] === '\\') backslashes++
    if (backslashes % 2 === 0 && !isInWord(marker, text[at + marker.length])) return at
  }
  return -1
}

/** A text between two markers, whose own marks can't end the span early. */
export function enclose(text: string, marker: '_' | '||'): string {
  // A block of code would cut the span in two, and a spoiler would stand in clear.
  const inline = text.replace(/`{3,}/g, '`')
  // What is escaped already stays so; a backslash at the end would take the closing marker away.
  const escaped = inline.replace(/\\[^]|\\$|[_|]/g, (found) =>
    found === marker[0] || found === '\\' ? `\\${found}` : found,
  )
  return marker + escaped + marker
}

/** Code and links know no escapes, but for the marks of the spans around them. */
const unescapeMarks = (text: string, marks: string): string =>
  text.replace(/\\(.)/g, (escape, char: string) => (marks.includes(char) ? char : escape))

/** Where the text between a double marker and its twin ends; -1 without a twin. */
function endOfPair(text: string, marker: string, from: number): number {
  const end = findMarker(text, marker, from + 1)
  // In "***tudo***" the inner star belongs to the content.
  const three = end > 0 && text[end + 2] === marker[0] && text[end + 3] !== marker[0]
  return three ? end + 1 : end
}

/** The same for a single marker: one beside its like is half a double one. */
function endOfSingle(text: string, marker: string, from: number): number {
  let end = findMarker(text, marker, from + 1)
  while (end > 0 && text[end + 1] === marker) {
    while (text[end + 1] === marker) end++
    end = findMarker(text, marker, end + 1)
  }
  return end
}

/** The formatted span that begins here, with the place behind it. */
function spanAt(text: string, at: number): { t: Span; content: string; next: number } | null {
  if (isInWord(text[at]!, text[at - 1])) return null
  const pair = text.slice(at, at + 2)
  const double = Object.hasOwn(PAIRS, pair) ? PAIRS[pair] : undefined
  if (double) {
    const end = endOfPair(text, pair, at + 2)
    return end < 0 ? null : { t: double, content: text.slice(at + 2, end), next: end + 2 }
  }
  const marker = text[at]!
  if ((marker !== '*' && marker !== '_') || text[at + 1] === ' ' || text[at - 1] === marker) return null
  const end = endOfSingle(text, marker, at + 1)
  return end < 0 ? null : { t: 'i', content: text.slice(at + 1, end), next: end + 1 }
}

/** `around` holds the mark of each span that the text stands in. */
export function tokenizeInline(text: string, around = ''): MarkdownToken[] {
  const tokens: MarkdownToken[] = []
  let plain = ''
  let at = 0
  const emit = (token: MarkdownToken, next: number) => {
    if (plain) tokens.push({ t: 'text', v: plain })
    plain = ''
    tokens.push(token)
    at = next
  }

  while (at < text.length) {
    const char = text[at]!
    const startsWord = at === 0 || /\s/.test(text[at - 1]!)
    if (char === '\\' && at + 1 < text.length && ESCAPABLE.includes(text[at + 1]!)) {
      plain += text[at + 1]
      at += 2
      continue
    }
    if (char === '\n') {
      emit({ t: 'br' }, at + 1)
      continue
    }
    if (char === '`') {
      const end = text.indexOf('`', at + 1)
      if (end > at + 1) {
        emit({ t: 'code', v: unescapeMarks(text.slice(at + 1, end), around) }, end + 1)
        continue
      }
    }
    if (around.length < DEPTH_MAX && '*_~|'.includes(char)) {
      const span = spanAt(text, at)
      if (span) {
        emit({ t: span.t, c: tokenizeInline(span.content, around + char) }, span.next)
        continue
      }
    }
    if (char === '<') {
      const mention = matchAt(MENTION_HERE, text, at)
      if (mention) {
        emit({ t: 'mention', id: mention[1]! }, MENTION_HERE.lastIndex)
        continue
      }
    }
    if (char === '@' && startsWord && matchAt(EVERYONE_HERE, text, at)) {
      emit({ t: 'everyone' }, EVERYONE_HERE.lastIndex)
      continue
    }
    if (char === 'h' && (startsWord || text[at - 1] === '(')) {
      const link = matchAt(LINK_HERE, text, at)
      if (link) {
        const end = endOfLink(text, at, LINK_HERE.lastIndex)
        emit({ t: 'link', v: unescapeMarks(text.slice(at, end), around) }, end)
        continue
      }
    }
    plain += char
    at++
  }
  if (plain) tokens.push({ t: 'text', v: plain })
  return tokens
}

/** The tokens of a whole message. */
export function splitCodeBlocks(text: string): MarkdownToken[] {
  const tokens: MarkdownToken[] = []
  let from = 0
  for (const block of text.matchAll(CODE_BLOCK)) {
    tokens.push(...tokenizeInline(text.slice(from, block.index)))
    tokens.push({ t: 'block', lang: block[1] ?? '', v: block[2]!.replace(/\r?\n$/, '') })
    from = block.index + block[0].length
  }
  tokens.push(...tokenizeInline(text.slice(from)))
  return tokens
}

function plainToken(token: MarkdownToken, nameOf: (userId: string) => string): string {
  switch (token.t) {
    case 'br':
      return '\n'
    case 'spoiler':
      return '[spoiler]'
    case 'mention':
      return `@${nameOf(token.id)}`
    case 'everyone':
      return '@todos'
    case 'b':
    case 'i':
    case 'u':
    case 's':
      return token.c.map((child) => plainToken(child, nameOf)).join('')
    default:
      return token.v
  }
}

/** The first pieces of a message; what follows them becomes one plain text. */
export function shortened(
  tokens: readonly MarkdownToken[],
  max: number,
  nameOf: (userId: string) => string,
): MarkdownToken[] {
  let left = max
  const cut = (all: readonly MarkdownToken[]): MarkdownToken[] => {
    const kept: MarkdownToken[] = []
    for (const [at, token] of all.entries()) {
      if (left-- <= 0) {
        const rest = all.slice(at).map((other) => plainToken(other, nameOf))
        return [...kept, { t: 'text', v: rest.join('') }]
      }
      kept.push('c' in token ? { ...token, c: cut(token.c) } : token)
    }
    return kept
  }
  return cut(tokens)
}

/** A message as plain text, for quotes and notifications: what a spoiler hides stays hidden. */
export function plainText(content: string, nameOf: (userId: string) => string): string {
  return splitCodeBlocks(content)
    .map((token) => plainToken(token, nameOf))
    .join('')
}

const EMOJI_TEXT = /^[\p{Extended_Pictographic}\p{Emoji_Component}\uFE0F\u200D\s]+$/u

/** A short text of nothing but emojis, which is shown large. */
export function isEmojiOnly(text: string): boolean {
  const trimmed = text.trim()
  return trimmed.length <= 48 && EMOJI_TEXT.test(trimmed) && !/^[\d#*\s]+$/.test(trimmed)
}
