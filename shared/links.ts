const LINKS_MAX = 3
const LINK_LENGTH_MAX = 2048

const LINK = /https?:\/\/[^\s<>"'`]+[^\s<>"'`.,;:!?)\]}]/gi
const GIF_LINK = /^https:\/\/(?:media\d?|i)\.giphy\.com\/[\w./-]+\.(?:gif|webp)(?:\?[\w=&.-]*)?$/i

export function parseUrl(address: string): URL | null {
  try {
    return new URL(address)
  } catch {
    return null
  }
}

/** Where a link ends that goes up to `end` at least: it keeps a bracket that was opened in it, as in "…/Lua_(satélite)". */
export function endOfLink(text: string, from: number, end: number): number {
  const open = { ')': '(', ']': '[' }[text[end] ?? '']
  if (!open) return end
  const link = text.slice(from, end)
  const isOpen = link.split(open).length > link.split(text[end]!).length
  return isOpen ? endOfLink(text, from, end + 1) : end
}

/** Whether the text is one GIF of GIPHY and nothing else. */
export function isGifLink(text: string): boolean {
  return GIF_LINK.test(text.trim())
}

/** The links of a message that may get a preview: none from code, spoilers or angle brackets. */
export function extractLinks(text: string): string[] {
  if (isGifLink(text)) return []
  const visible = text
    .replace(/```[^]*?```/g, ' ')
    .replace(/`[^`]*`/g, ' ')
    .replace(/\|\|[^]*?\|\|/g, ' ')

  const links = new Set<string>()
  for (const { 0: match, index } of visible.matchAll(LINK)) {
    const end = endOfLink(visible, index, index + match.length)
    if (visible[index - 1] === '<' && visible[end] === '>') continue
    const link = visible.slice(index, end)
    if (link.length <= LINK_LENGTH_MAX && parseUrl(link)) links.add(link)
    if (links.size === LINKS_MAX) break
  }
  return [...links]
}

/** The two addresses in a YouTube link that names a video and a playlist: that video alone, or all of them. */
export function splitPlaylistUrl(text: string): { one: string; all: string } | null {
  const url = parseUrl(text.trim())
  if (!url || !/^(?:www\.|m\.|music\.)?youtube\.com$/.test(url.hostname)) return null
  const video = url.searchParams.get('v')
  const list = url.searchParams.get('list')
  // Lists that begin with "RD" are the site's endless mixes.
  if (!video || !list || !/^(?!RD)[\w-]{10,64}$/.test(list)) return null
  return {
    one: `https://www.youtube.com/watch?v=${encodeURIComponent(video)}`,
    all: `https://www.youtube.com/playlist?list=${list}`,
  }
}
