import { describe, expect, test } from 'vitest'
import { GAMES_SITE_GAMES, GAMES_SITE_ORIGIN, gameIdFromUrl } from './games-site.ts'
import { gamesOrigin } from './host/addresses.ts'
import { extractLinks, splitPlaylistUrl } from './links.ts'

const gif = 'https://media1.giphy.com/media/abc-1/giphy.gif?cid=1&rid=giphy.gif'
const long = `https://a.com/${'x'.repeat(2035)}`

test.each([
  ['a GIF alone', ` ${gif} `, []],
  ['a GIF with a word', `${gif} olha`, [gif]],
  [
    'code and spoilers',
    '`https://a.com` ```\nhttps://b.com\n``` ||https://c.com|| https://d.com',
    ['https://d.com'],
  ],
  ['punctuation after a link', '(https://a.com/b). HTTP://c.com/?d!', ['https://a.com/b', 'HTTP://c.com/?d']],
  ['angle brackets', '<https://a.com> <https://b.com', ['https://b.com']],
  ['brackets in a link', '<https://a.com/b_(c)> (https://b.com/c_(d)).', ['https://b.com/c_(d)']],
  [
    'three links, each once',
    'http://a.com http://a.com http://b.com http://c.com http://d.com',
    ['http://a.com', 'http://b.com', 'http://c.com'],
  ],
  ['links too long or broken', `${long} http://[x http://b.com`, ['http://b.com']],
])('previews for %s', (_, text, links) => expect(extractLinks(text)).toEqual(links))

describe('a link with a video and a playlist', () => {
  const list = 'PL_123456-'
  const watch = `youtube.com/watch?v=a%20b&list=${list}`
  const both = {
    one: 'https://www.youtube.com/watch?v=a%20b',
    all: `https://www.youtube.com/playlist?list=${list}`,
  }
  test.each([
    [` https://music.${watch} `, both],
    [`https://${watch}`, both],
    ['https://www.youtube.com/watch?v=a', null],
    ['https://www.youtube.com/watch?v=a&list=RD12345678', null],
    ['https://www.youtube.com/watch?v=a&list=PL1234567', null],
    [`https://not${watch}`, null],
    ['uma música', null],
  ])('%s', (text, parts) => expect(splitPlaylistUrl(text)).toEqual(parts))
})

test('addresses of the games site name their game', () => {
  for (const { id, path } of GAMES_SITE_GAMES) expect(gameIdFromUrl(GAMES_SITE_ORIGIN + path)).toBe(id)
  const [, search, race] = GAMES_SITE_GAMES
  expect(gameIdFromUrl(`${GAMES_SITE_ORIGIN}${search!.path}sala/7`)).toBe(search!.id)
  const { hash } = new URL(race!.path, GAMES_SITE_ORIGIN)
  expect(gameIdFromUrl(`${GAMES_SITE_ORIGIN}/outro/${hash}`)).toBe('lobby')
  expect(gameIdFromUrl('https://example.com/')).toBeNull()
  expect(gameIdFromUrl('/')).toBeNull()
})

test.each([
  ['http://127.0.0.1:4000', 'http://localhost:4000'],
  ['http://localhost:4000/', 'http://127.0.0.1:4000'],
  ['https://localhost.mal.test', GAMES_SITE_ORIGIN],
])('with the server at %s the games are at %s', (apiUrl, origin) => expect(gamesOrigin(apiUrl)).toBe(origin))
