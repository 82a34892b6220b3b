import * as z from 'zod'
import { roundCents } from '#shared/numbers.ts'
import { LIMITS } from './limits.ts'

// Request schemas are built from these fields. Importing this file also gives zod its Portuguese wording.

const SIZE_UNITS: Record<string, string> = { string: 'caracteres', array: 'itens' }

const bound = (value: number | bigint, origin: string) =>
  `${String(value).replace('.', ',')} ${SIZE_UNITS[origin] ?? ''}`.trim()

z.config({
  // The page's content policy forbids compiled code, and each try would be reported as a violation.
  jitless: true,
  localeError(issue) {
    switch (issue.code) {
      case 'invalid_type':
        if (issue.input === undefined) return 'Campo obrigatório'
        if (issue.expected === 'string') return 'Precisa ser um texto'
        if (issue.expected === 'int') return 'Precisa ser um número inteiro'
        return issue.expected === 'number' ? 'Precisa ser um número' : 'Valor inválido'
      case 'too_small':
        if (issue.origin === 'string' && issue.minimum === 1) return 'Preencha este campo'
        return `Mínimo de ${bound(issue.minimum, issue.origin)}`
      case 'too_big':
        return `Máximo de ${bound(issue.maximum, issue.origin)}`
      case 'invalid_value':
        return 'Opção inválida'
      default:
        return 'Valor inválido'
    }
  },
})

// oxlint-disable-next-line no-control-regex -- removing them is the point
const HIDDEN = /[\0-\x08\x0B\x0C\x0E-\x1F\x7F\u200B\u200C\u200E\u200F\u202A-\u202E\u2066-\u2069]/g
/** Between two emojis it makes them one, and is wanted. */
const STRAY_JOINER = /(?<![\p{ExtPict}\p{EMod}\uFE0F])\u200D|\u200D(?!\p{ExtPict})/gu

/** Removes control, zero-width and bidirectional characters; tabs and line breaks stay. */
export const sanitizeText = (text: string): string =>
  text.normalize('NFC').replace(HIDDEN, '').replace(STRAY_JOINER, '')

/** Bounds a text in UTF-16 units, as the server and the text fields count. zod's `min` and `max` take an emoji for one. */
export const length = (min: number, max: number, tooShort?: string, tooLong?: string) =>
  z.check<string>(({ value: input, issues }) => {
    const issue = { origin: 'string', input, continue: true } as const
    if (input.length < min) issues.push({ ...issue, code: 'too_small', minimum: min, message: tooShort })
    if (input.length > max) issues.push({ ...issue, code: 'too_big', maximum: max, message: tooLong })
  })

/** Text of several lines, cleaned but not trimmed. */
export const text = (max: number) => z.string().overwrite(sanitizeText).check(length(0, max))

/** Text of one line, cleaned and trimmed. */
export const line = (max: number, min = 0) =>
  z
    .string()
    .overwrite((value) =>
      sanitizeText(value)
        .replace(/[\r\n\t]+/g, ' ')
        .trim(),
    )
    .check(length(min, max))

/** A message given to the schema itself would be said of a text that is too long, too. */
const required = (missing?: string) =>
  z.string({ error: ({ code }) => (code === 'invalid_type' ? missing : undefined) })

/** Text that is only trimmed. `tooShort` is said of a missing text as well. */
export const trimmed = (min: number, max: number, tooShort?: string) =>
  required(tooShort)
    .trim()
    .check(length(min, max, tooShort))

/** Text taken as it is. */
export const plain = (min: number, max: number, tooShort?: string) =>
  required(tooShort).check(length(min, max, tooShort))

export const digits = (error?: string) => z.string(error).regex(/^[0-9]{1,20}$/, error)

/** Ids are decimal strings of 64-bit integers. */
export const idSchema = digits('ID inválido')
export const ids = (max: number) => z.array(idSchema).max(max)

export const permissions = digits('Permissões inválidas')

export const integer = (min: number, max: number) => z.int().min(min).max(max)

/** An integer that comes as text, in a query. */
export const queryInteger = (min: number, max: number) =>
  z.coerce.number<number | string>().int().min(min).max(max)

/** One of the listed numbers. */
export const oneOf = <const T extends number>(values: readonly T[], error?: string) =>
  z.literal(values, error)

export const username = z
  .string()
  .trim()
  .toLowerCase()
  .min(LIMITS.USERNAME_MIN, `Mínimo de ${LIMITS.USERNAME_MIN} caracteres`)
  .max(LIMITS.USERNAME_MAX, `Máximo de ${LIMITS.USERNAME_MAX} caracteres`)
  .regex(/^[a-z0-9_.]*$/, 'Use apenas letras minúsculas, números, "_" e "."')
  .regex(/^(?!\.)(?!.*\.\.)(?!.*\.$)/s, 'Pontos não podem ser consecutivos nem nas extremidades')

export const newPassword = z
  .string()
  .check(
    length(
      LIMITS.PASSWORD_MIN,
      LIMITS.PASSWORD_MAX,
      `A senha precisa de pelo menos ${LIMITS.PASSWORD_MIN} caracteres`,
      'Senha longa demais',
    ),
  )

/** A password that is only compared with the stored one. */
export const password = plain(1, LIMITS.PASSWORD_MAX)

const EMOJI = /^(?=.*[\p{Extended_Pictographic}\p{Regional_Indicator}])[^<>&"'`\s]+$/u

export const emoji = z
  .string('Emoji inválido')
  .refine((value) => value.length <= 32 && EMOJI.test(value), 'Emoji inválido')

/** Coins or chips: the bounds hold for the number as it came, before it is rounded to cents. */
export const amount = (min: number, max: number, tooSmall?: string, tooBig?: string) =>
  z.number().min(min, tooSmall).max(max, tooBig).overwrite(roundCents)

export const videoId = z.string().regex(/^[\w-]{11}$/)

/** Names something that is sent, so that sending it again makes no second one. */
export const nonce = plain(0, 64).optional()

/** One of the ids of a table's rows. */
export const idOf = <Id extends string>(rows: readonly { id: Id }[]) => knownId(rows.map(({ id }) => id))

/** For `refine`: a server that works through a list would give or pay twice for what stands in it twice. */
export const isDistinct = (values: readonly unknown[]): boolean => new Set(values).size === values.length

/** One of the listed ids, for a sender that holds them as plain texts. */
export const knownId = <Id extends string>(known: readonly Id[]) => z.string().pipe(z.enum(known))
