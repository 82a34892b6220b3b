const TITLE_MAX = 200
const BODY_MAX = 500

const characters = new Intl.Segmenter('pt-BR')

/** The longest beginning of a text that fits, without half a character at its end. */
export function cutText(text: string, max: number): string {
  if (text.length <= max) return text
  const cut = characters.segment(text.slice(0, max + 1)).containing(max)
  return text.slice(0, cut?.index ?? max)
}

interface News {
  /** All that is told of it while others see the screen. */
  kind: string
  /** Else that is `kind`. */
  title?: string
  body: string
  /** Comes back when it is clicked. */
  tag: string
  silent?: boolean
}

let isScreenSeen = () => false
/** The call tells whether it shows others the whole screen, with the notifications on it. */
export const screenIsSeenWhile = (test: () => boolean): void => void (isScreenSeen = test)

/** A notification of the desktop. */
export function notify({ kind, title = kind, body, tag, silent = false }: News): void {
  const shown = isScreenSeen() ? { title: kind, body: '' } : { title, body }
  talvio
    .notify({ title: cutText(shown.title, TITLE_MAX), body: cutText(shown.body, BODY_MAX), tag, silent })
    .catch((error: unknown) => console.error('Notificação recusada:', error))
}
