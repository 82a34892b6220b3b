import { withoutAccents } from '#shared/accents.ts'

/** A file's name without what could make it read like another: "foto" + U+202E + "gpj.exe" looks like a picture. */
export const safeFileName = (name: string): string => name.replace(/[\p{Cc}\p{Cf}]/gu, '')

/** A name for use in a file's name: plain letters, digits, "_" and "-". */
export const fileSlug = (name: string): string => withoutAccents(name).replace(/[^\w-]+/g, '-')

/** "2027-03-07_09-05", in local time. */
export function clipTime(date: Date): string {
  const two = (value: number) => String(value).padStart(2, '0')
  const day = [date.getFullYear(), two(date.getMonth() + 1), two(date.getDate())].join('-')
  return `${day}_${two(date.getHours())}-${two(date.getMinutes())}`
}
