import type { Message } from '#shared/protocol/records.ts'

/** By how much the server's clock is ahead of this computer's, as the last message told that just arrived. */
let ahead = 0

export function noteTime({ createdAt }: Message): void {
  ahead = Date.parse(createdAt) - Date.now() || 0
}

/** To compare messages' times with: this computer's clock may be wrong. */
export const messageTime = (): number => Date.now() + ahead
