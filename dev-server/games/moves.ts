import type { Room } from '../activities/room.ts'
import type { App } from '../core/app.ts'
import { Failure } from '../core/failure.ts'
import { publicUser } from '../people/people.ts'

export function mustHostIn<State extends { phase: string }>(
  phase: 'lobby' | 'end',
  room: Room<State>,
  userId: string,
): void {
  room.mustHost(userId)
  if (room.state.phase === phase) return
  throw new Failure(409, phase === 'lobby' ? 'A partida já começou' : 'A partida ainda não acabou')
}

export function playerName(app: App, userId: string): string {
  const { displayName, username } = publicUser(app, userId)
  return displayName || username
}
