import { accentFold } from '#shared/accents.ts'
import type { LinkPreview } from '#shared/protocol/answers.ts'
import type { App } from '../core/app.ts'
import { pictureUrl } from '../people/people.ts'

const PAGE = 12

/** The server asks no service outside: it draws a few moving pictures itself. */
const GIFS = [
  ['😂', 'Risada kkk', 'shake'],
  ['👋', 'Tchau oi', 'swing'],
  ['👌', 'Ok beleza', 'grow'],
  ['🎉', 'Parabéns festa aniversário', 'swing'],
  ['😭', 'Chorando triste', 'shake'],
  ['💃', 'Dançando festa', 'swing'],
  ['😱', 'Susto medo', 'grow'],
  ['🤦', 'Facepalm vergonha', 'shake'],
  ['🐱', 'Gato', 'swing'],
  ['🐶', 'Cachorro', 'shake'],
  ['❤️', 'Amor coração', 'grow'],
  ['🔥', 'Fogo', 'grow'],
  ['😴', 'Sono boa noite', 'swing'],
  ['☕', 'Café bom dia', 'shake'],
  ['🍕', 'Pizza fome', 'swing'],
  ['👏', 'Palmas parabéns', 'grow'],
  ['🚀', 'Bora foguete', 'shake'],
  ['🐢', 'Devagar espera', 'swing'],
  ['⚽', 'Gol futebol', 'grow'],
] as const

const MOVES = {
  shake:
    '<animateTransform attributeName="transform" type="translate" values="-6;6;-6" dur=".2s" repeatCount="indefinite"/>',
  swing:
    '<animateTransform attributeName="transform" type="rotate" values="-18;18;-18" dur="1s" repeatCount="indefinite"/>',
  grow: '<animateTransform attributeName="transform" type="scale" values=".8;1.15;.8" dur=".8s" repeatCount="indefinite"/>',
}

const items = GIFS.map(([emoji, words, move], at) => {
  const [width, height] = [200, [130, 200, 260][at % 3]!]
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${-width / 2} ${-height / 2} ${width} ${height}"><rect x="-50%" y="-50%" width="100%" height="100%" fill="hsl(${at * 67} 45% 42%)"/><g>${MOVES[move]}<text font-size="90" font-family="emoji" text-anchor="middle" dominant-baseline="central">${emoji}</text></g></svg>`
  return { id: `gif-${at}`, words, title: words.split(' ')[0], width, height, picture }
})

export function gifs(app: App): void {
  for (const { id, picture } of items)
    app.data.pictures.set(id, { type: 'image/svg+xml', bytes: Buffer.from(picture) })

  app.routes.get('/gifs', ({ query }) => {
    const wanted = accentFold(query.q ?? '')
    const offset = Number(query.offset) || 0
    return {
      page: PAGE,
      items: items
        .filter(({ words }) => accentFold(words).includes(wanted))
        .slice(offset, offset + PAGE)
        .map(({ id, title, width, height }) => {
          const address = pictureUrl(app, id)!
          return { id, title, width, height, url: address, preview: address }
        }),
    }
  })
}

/** Their links show them in the chat. */
export function gifPreview(path: string): Omit<LinkPreview, 'url'> | undefined {
  const gif = items.find(({ id }) => path === `/pictures/${id}`)
  const image = gif && { src: `/embeds${path}`, w: gif.width, h: gif.height, large: true }
  return image && { kind: 'image', image, youtube: false }
}
