/** Milliseconds since 1970, or an ISO text. */
export type Time = number | string

// Making a formatter costs far more than using it, and a chat shows hundreds of times. A kept one stays in the time zone
// that it was made in, and computers travel: all of them count in UTC, and are given what the clocks here show.
const format = (options: Intl.DateTimeFormatOptions) =>
  new Intl.DateTimeFormat('pt-BR', { ...options, timeZone: 'UTC' })
const clock = format({ hour: '2-digit', minute: '2-digit', hourCycle: 'h23' })
const numericDate = format({ day: '2-digit', month: '2-digit', year: 'numeric' })
const full = format({ dateStyle: 'full', timeStyle: 'short' })
const long = format({ dateStyle: 'long' })

/** One broken time must not take down the list that shows it. */
function write(formatter: Intl.DateTimeFormat, time: Time): string {
  const date = new Date(time)
  const shown = date.getTime() - date.getTimezoneOffset() * 60_000
  return Number.isNaN(shown) ? '' : formatter.format(shown)
}

export const formatClock = (time: Time): string => write(clock, time)
export const formatFullDateTime = (time: Time): string => write(full, time)
export const formatLongDate = (time: Time): string => write(long, time)

export function formatWhen(time: Time): string {
  const at = formatClock(time)
  if (!at) return ''
  const day = new Date(time).toDateString()
  const other = new Date()
  if (day === other.toDateString()) return `Hoje às ${at}`
  // Noon: a day that starts an hour later must not skip one.
  other.setHours(12)
  other.setDate(other.getDate() - 1)
  if (day === other.toDateString()) return `Ontem às ${at}`
  return `${write(numericDate, time)} ${at}`
}
