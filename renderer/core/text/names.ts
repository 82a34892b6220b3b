import type { PresenceStatus, User } from '#shared/protocol/records.ts'

type Named = Pick<User, 'username' | 'displayName'>

export function displayName(user: Named | null | undefined, nickname?: string | null): string {
  if (!user) return 'Desconhecido'
  return nickname || user.displayName || user.username || 'Desconhecido'
}

const characters = new Intl.Segmenter('pt-BR')

/** An emoji counts as one. Segmenting takes long for a list of people, and a letter before a letter needs none. */
const firstCharacter = (word: string): string =>
  /^[!-\u02ff]([!-\u02ff]|$)/.test(word) ? word[0]! : (characters.segment(word).containing(0)?.segment ?? '')

/** The first characters of the first two words. */
export function initials(name: string): string {
  const words = name.trim().split(/\s+/).slice(0, 2)
  return words.map(firstCharacter).join('').toUpperCase() || '?'
}

/** The same colour for the same id on every device. */
export function colorFromId(id: string): string {
  let hash = 0
  for (let at = 0; at < id.length; at++) hash = (Math.imul(hash, 31) + id.charCodeAt(at)) >>> 0
  return `hsl(${hash % 360} 55% 45%)`
}

/** A role's colour for style sheets; none for 0, which stands for "no colour". */
export function colorToHex(color: number | null | undefined): string | undefined {
  return color ? `#${color.toString(16).padStart(6, '0')}` : undefined
}

export const STATUS_LABELS: Record<PresenceStatus, string> = {
  online: 'Online',
  idle: 'Ausente',
  dnd: 'Não perturbe',
  offline: 'Offline',
}

export const statusLabel = (status: PresenceStatus): string => STATUS_LABELS[status]
