import { wallTime } from '#core/graphics/frames.ts'

/** What a server says can only come late, never early: a record that shows it behind is believed by this share. */
const LATE_SHARE = 0.05

/** The server's clock less this computer's, by a record that has just come. `known`: by those before it. */
export function serverOffset(serverTime: number, known?: number): number {
  const sample = serverTime - wallTime()
  return known === undefined || sample > known ? sample : known + (sample - known) * LATE_SHARE
}
