import type { FoundItemId } from '../found-items.ts'

export interface LetterSender {
  sender: string
  /** The line under the name. */
  role: string
}

/** Subject, body and postscript may hold `{nome}`, `{alvo}`, `{n}`, `{horas}` and `{jogo}`. */
export interface Letter extends LetterSender {
  subject: string
  /** The paragraphs. */
  body: readonly string[]
  /** The closing line above the sender's name. */
  signature: string
  postscript?: string
}

export interface LetterTemplate {
  /** A `chain` letter only ever follows an earlier one of its story. */
  type: 'offer' | 'mission' | 'chain'
  /** Its relative chance when a new letter is drawn. */
  weight: number
  /** What is pinned to it; `foto` is a photo of the piece that the deal is about. */
  art: readonly FoundItemId[]
  /** Letters already delivered name their variant by its place here: keep the order. */
  variants: readonly Letter[]
}

export function makeLetter(
  { sender, role }: LetterSender,
  subject: string,
  body: readonly string[],
  signature: string,
  postscript?: string,
): Letter {
  return { sender, role, subject, body, signature, ...(postscript ? { postscript } : {}) }
}

/** A placeholder without a value stays as it is written. */
export function fillTemplate(
  text: string,
  values: Readonly<Record<string, string | number | null | undefined>>,
): string {
  return text.replace(/\{(\w+)\}/g, (placeholder, key: string) =>
    Object.hasOwn(values, key) ? String(values[key] ?? placeholder) : placeholder,
  )
}
