const TITLE_MAX = 200
const BODY_MAX = 500

const characters = new Intl.Segmenter('pt-BR')

/** The longest beginning of a text that fits, without half a character at its end. */
export function cutText(text: string, max: number): string {
  if (text.length <= max) return text
  const cut = characters.segment(text.slice(0, max + 1)).containing(max)
  return text.slice(0, cut?.index ?? max)
}

/** A notification of the desktop. `tag` comes back when it is clicked. */
export function notify(title: string, body: string, tag: string, { silent = false } = {}): void {
  talvio
    .notify({ title: cutText(title, TITLE_MAX), body: cutText(body, BODY_MAX), tag, silent })
    .catch((error: unknown) => console.error('Notificação recusada:', error))
}
