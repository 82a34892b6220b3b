import type { Pose } from '#shared/party/poses.ts'
import type { PartyMove, PartyMoveBody } from '#shared/party/requests.ts'
import { mulberry32 } from '#shared/random.ts'
import type { GameRules } from './games/rules.ts'
import { RunningMatch } from './match.ts'

interface Options {
  /** Ids are digits, as the moves demand. */
  people?: string[]
  guests?: string[]
  rounds?: number
  seed?: number
}

const PATIENCE_MS = 30 * 60_000

/** For tests: a game's rules by themselves, with no server, on a made-up clock and with seeded chance. */
export function testMatch<State>(
  rules: GameRules<State>,
  { people = ['1', '2'], guests = [], rounds = 1, seed = 1 }: Options = {},
) {
  let now = 1_000_000
  const fx: object[] = []
  /** Each guest's last. */
  const poses: Record<string, Pose> = {}
  const venue = {
    now: () => now,
    random: mulberry32(seed),
    isGuest: (id: string) => guests.includes(id),
    fx: (effect: object) => void fx.push(structuredClone(effect)),
    pose: (id: string, pose: Pose) => void (poses[id] = { ...pose }),
  }
  const match = new RunningMatch(rules, venue, [...people, ...guests], rounds)

  function advance(ms: number): void {
    const end = now + ms
    while (!match.isOver && match.nextTickAt <= end) {
      now = match.nextTickAt
      match.tick()
    }
    now = end
  }

  return {
    /** With `results`, `wins`, `placing()`, `isOver` and `drop(id)`. */
    match,
    /** Set its `random` for a chance of your own. */
    venue,
    fx,
    poses,
    advance,
    state: () => match.state as State,
    /** As it would arrive. */
    view: (readerId = people[0]): ReturnType<RunningMatch['viewFor']> =>
      JSON.parse(JSON.stringify(match.viewFor(readerId))),
    /** Throws the refusal. */
    move: <Move extends PartyMove>(userId: string, move: Move, body: PartyMoveBody<Move>) =>
      match.move(userId, move, body),
    /** Ticks until it is so; without a condition, to the game's end. Gives the milliseconds that it took. */
    until(isSo: () => unknown = () => match.isOver): number {
      const from = now
      while (!isSo()) {
        if (match.isOver || now - from > PATIENCE_MS) throw new Error(`Still not so after ${now - from} ms`)
        advance(match.nextTickAt - now)
      }
      return now - from
    },
  }
}
