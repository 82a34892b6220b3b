import { defaultRobotLook } from '#shared/party/robots.ts'
import type { PartyLook, PartyView } from '#shared/party/views.ts'

/** `color` is the player's colour; the robot only seeds its cracks with it. */
export type PartyRobotLook = PartyLook & { color?: number }

type ViewOfLooks = Pick<PartyView, 'players' | 'looks'> | null | undefined

export const PLAYER_COLORS = [
  { name: 'Morango', body: 0xff4f6d, accent: 0xffe066, css: '#ff4f6d' },
  { name: 'Mirtilo', body: 0x3d8bff, accent: 0x7cf7ff, css: '#3d8bff' },
  { name: 'Limão', body: 0x2fd27a, accent: 0xfff27a, css: '#2fd27a' },
  { name: 'Manga', body: 0xffa62b, accent: 0xff5d8f, css: '#ffa62b' },
  { name: 'Uva', body: 0x9b6bff, accent: 0x6effc8, css: '#9b6bff' },
  { name: 'Turquesa', body: 0x18c6d6, accent: 0xffb3f0, css: '#18c6d6' },
  { name: 'Chiclete', body: 0xff7ac0, accent: 0x8ef0ff, css: '#ff7ac0' },
  { name: 'Baunilha', body: 0xf3efe6, accent: 0xff6b3d, css: '#e9e2d3' },
]

export const hexCss = (color: number): string => `#${color.toString(16).padStart(6, '0')}`

export const robotColorIndex = (view: ViewOfLooks, userId: string): number =>
  view?.players.find((player) => player.id === userId)?.color ?? 0

/** The player's entry of `PLAYER_COLORS`. */
export const playerColor = (view: ViewOfLooks, userId: string) =>
  PLAYER_COLORS[robotColorIndex(view, userId) % PLAYER_COLORS.length]

export function partyRobotLook(userId: string, colorIndex: number, saved?: PartyLook): PartyRobotLook {
  const color = colorIndex % PLAYER_COLORS.length
  if (saved) return { ...saved, color }
  const { draw: _draw, drawOn: _drawOn, ...look } = defaultRobotLook(userId, color)
  return { ...look, color }
}

export const robotLookFor = (view: ViewOfLooks, userId: string): PartyRobotLook =>
  partyRobotLook(userId, robotColorIndex(view, userId), view?.looks?.[userId])

/** Differs between two looks that need different robots. */
export const robotLookKey = ({
  body,
  led,
  fin,
  hat,
  eyes,
  chest,
  back,
  feet,
  hands,
  d = 0,
}: PartyRobotLook): string => [body, led, fin, hat, eyes, chest, back, feet, hands, d].join('.')
