import { extractLinks, parseUrl } from '#shared/links.ts'
import type { LinkPreview } from '#shared/protocol/answers.ts'
import type { App } from '../core/app.ts'
import type { StoredChannel } from '../servers/records.ts'
import type { StoredMessage } from './records.ts'
import { Failure, found } from '../core/failure.ts'
import { Download } from '../core/routes.ts'
import { gifPreview } from './gifs.ts'
import { messageChanged, messageIn } from './posting.ts'
import { channelFor } from '../servers/rights.ts'

/** Previews come after the message, as they would from pages that have to be fetched. */
const PREVIEW_MS = 300

/** This server fetches nothing from outside: it knows the previews of a few addresses. */
const PAGES: Record<string, Omit<LinkPreview, 'url'>> = {
  'example.com/pao-de-queijo': {
    kind: 'page',
    site: 'Caderno da Vó',
    title: 'Pão de queijo de verdade',
    description: 'Polvilho azedo, queijo meia cura e forno bem quente. Rende 30, somem 30.',
    color: '#f2a65a',
    image: { src: '/embeds/pictures/mangas', w: 480, h: 300, large: false },
    youtube: false,
  },
  'example.com/': {
    kind: 'page',
    site: 'Example',
    title: 'Uma página de exemplo',
    description: 'Este endereço serve para exemplos em textos.',
    youtube: false,
  },
  'example.com/praia.png': {
    kind: 'image',
    image: { src: '/embeds/pictures/praia', w: 480, h: 300, large: true },
    youtube: false,
  },
}

export function embeds(app: App): void {
  const { routes } = app

  routes.get('/embeds/preview', ({ query }) => ({ embed: previewOf(query.url ?? '') ?? null }))

  routes.get('/embeds/pictures/:name', ({ params }) => {
    return new Download(found(app.data.pictures.get(params.name), 'Essa imagem não existe'))
  })

  routes.delete('/channels/:channel/messages/:message/embeds', ({ me, params }) => {
    const channel = channelFor(app, params.channel, me.id)
    const message = messageIn(channel, params.message)
    if (message.authorId !== me.id) throw new Failure(403, 'Só quem escreveu pode tirar a prévia')
    message.embeds = undefined
    message.noEmbeds = true
    messageChanged(app, channel, message)
  })
}

export function previewOf(url: string): LinkPreview | undefined {
  const address = parseUrl(url)
  const page = address && (PAGES[`${address.host}${address.pathname}`] ?? gifPreview(address.pathname))
  return page ? { url, ...page } : undefined
}

/** Makes the previews of a new or edited message. */
export function previewLinks(app: App, channel: StoredChannel, message: StoredMessage): void {
  const found = extractLinks(message.content).flatMap((link) => previewOf(link) ?? [])
  if (message.noEmbeds || (found.length === 0 && !message.embeds)) return
  const { content } = message
  setTimeout(() => {
    if (!channel.messages.includes(message) || message.content !== content || message.noEmbeds) return
    message.embeds = found.length > 0 ? found : undefined
    messageChanged(app, channel, message)
  }, PREVIEW_MS).unref()
}
