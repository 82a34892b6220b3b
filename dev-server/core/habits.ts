/**
 * Habits in which another server may differ from this one. What both sides agreed on leaves them open, so the client must bear each:
 *
 *     const server = await startServer({ habits: { omit: ['null', 'empty', 'zero'], answerDelay: 300 } })
 *
 * They may change while it runs: `server.app.habits = {…}`. Every test of the whole program can be run with others:
 *
 *     DEV_HABITS='{"omit":["null","empty","zero"]}' npx vitest run --project browser test/e2e/pet.test.ts
 */
export interface Habits {
  /** Leaves out the fields that hold this, where they may be absent. */
  omit?: readonly ('null' | 'empty' | 'zero')[]
  /** Adds an unknown field to every record. */
  extra?: boolean
  /** Changes the rest. `source` is an event's name or a request such as `GET /pets/@me`. */
  change?: (source: string, value: unknown) => unknown
  /** What is told to those inside a place, a call or a game goes to everybody. */
  everybody?: boolean
  /** Each event comes twice. */
  twice?: boolean
  /** Of two events the second comes first. */
  swap?: boolean
  /** Milliseconds until each event, each answer leaves. */
  eventDelay?: number
  answerDelay?: number
  /** The status of every refusal but 401, which ends the session. */
  refusal?: number
  /** Told of the fields of a request that nobody has read: another server may refuse them. */
  unread?: (source: string, fields: readonly string[]) => void
}

export const habitsFrom = (text: string | undefined): Habits => (text ? (JSON.parse(text) as Habits) : {})

/** The fields that may be absent, by the events and requests that bring them. */
const MAY_BE_ABSENT: readonly (readonly [source: RegExp, fields: string])[] = [
  [
    /message|pins|search|memor|recap|poll|roll/i,
    'serverId nonce editedAt replyTo poll embeds sticker roll music',
  ],
  [
    /message|pins|search|memor|recap/i,
    'width height viewOnce voice site author title description color image',
  ],
  [/^READY|SETTINGS/, 'everyoneMutedServerIds mailSound mailVolume allMessages everyone parentId serverId'],
  [
    /^READY|PRESENCE|VOICE|MEMBER|USER|users|members/,
    'customStatus emoji text gambling game watching userAgent ip',
  ],
  [/music/i, 'out videoId duration backBy'],
  [/CALL_ACTS|call-acts/, 'board art music word city party karaoke fone started'],
  [/^ART$|\/art\//, 'task mine album u e k'],
  [/^BOARD$|\/board\//, 'u e k'],
  [/^WORD$|\/word\//, 'mine word board'],
  [/^CITY$|\/city\//, 'role night dawn verdict kind'],
  [/karaoke/i, 'pick song assign results'],
  [/party/i, 'looks me bt ev tiles seq wind pause lag held swaps seed'],
  [/sport/i, 'home away color pens cards corners plays who flash pay'],
  [/\/bets|^BET_/, 'payout crash startAt bettingEndsAt deadline activeHand coins board label'],
  [/bank/i, 'crisis vault via run trail'],
  [/world/i, 'via run trail'],
  [
    /\/pets|^PET_/,
    'chips cooldowns expedition boost found returned refused storeys tint s relation opponentXp at rarity',
  ],
  [/stalls/, 'nextPrice totalCoinsInPots bankHealth slotIndex level'],
  [/mail/i, 'variant custom deal readAt expiresAt outcome gift damage was items accessory progress deadline'],
  [/mail/i, 'targetName game open subject sender done'],
  [/battle/i, 'scrolls stones boss appearance stage farmXp scroll side type seq'],
  [/farm|PET_FX|cave/i, 'safra q f enxada regador foice machado picareta seeder charge forge torch ever'],
  [/farm|PET_FX|cave/i, 'ordersDone cooked hearts xp battle fainted room boss ladder coins'],
  [
    /fishing/i,
    'level bucket specials bankMultiplier bankStatus rod baits hasBucket soldToday taxPct overCapPct discovered',
  ],
]

/** Events about a place, a call or a table: it is open who gets them. */
export const PUBLIC_EVENTS: ReadonlySet<string> = new Set(
  (
    'WORLD_ROOM WORLD_CHAT BANK_ROOM BANK_AUCTION MUSIC_STATE CALL_POOL SOUND_PLAY SCREEN_REACT PET_ROOM PET_SOCIAL ' +
    'PET_VISIT_MOVE PET_VISIT_END BET_FEED BET_AVIATOR BET_TABLE BET_REACTION BET_ROULETTE BET_HORSES BET_SPORT'
  ).split(' '),
)

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

function kindOf(value: unknown): 'null' | 'empty' | 'zero' | undefined {
  if (value === null) return 'null'
  if (value === 0 || value === false) return 'zero'
  return typeof value === 'object' && Object.keys(value as object).length === 0 ? 'empty' : undefined
}

/** An event or answer as a server with these habits says it. */
export function say({ omit = [], extra, change }: Habits, source: string, value: unknown): unknown {
  if ((!omit.length && !extra && !change) || value === undefined) return value
  const optional = new Set(
    MAY_BE_ABSENT.flatMap(([from, fields]) => (from.test(source) ? fields.split(' ') : [])),
  )
  const isSaid = ([name, field]: [string, unknown]) => {
    const kind = kindOf(field)
    return !kind || !omit.includes(kind) || !optional.has(name)
  }
  const visit = (part: unknown): unknown => {
    if (Array.isArray(part)) return part.map(visit)
    if (!isRecord(part)) return part
    const fields = Object.entries(part)
      .filter(isSaid)
      .map(([name, field]): [string, unknown] => [name, visit(field)])
    if (extra && !isMap(part)) fields.push(['fieldOfLater', { since: 2 }])
    return Object.fromEntries(fields)
  }
  // As it will be sent: only then are a date a text and an undefined field absent.
  const said = visit(JSON.parse(JSON.stringify(value)))
  return change ? change(source, said) : said
}

/** Where the keys are ids, one more would be one more thing. */
function isMap(record: Record<string, unknown>): boolean {
  const values = Object.values(record)
  return new Set(values.map((value) => typeof value)).size < 2 && typeof values[0] !== 'string'
}

/** Hands the events of one connection to `write`, in the order and at the time of these habits. */
export function createDelivery(habits: () => Habits, write: (frame: string) => void) {
  let held: string | undefined
  const release = () => {
    if (held !== undefined) write(held)
    held = undefined
  }
  return (frame: string): void => {
    const { twice, swap, eventDelay } = habits()
    const hand = () => {
      if (swap && held === undefined) {
        held = frame
        // Nothing may follow for a long time.
        return void setTimeout(release, 100)
      }
      write(frame)
      if (twice) write(frame)
      release()
    }
    if (eventDelay) setTimeout(hand, eventDelay)
    else hand()
  }
}

/** A request's body that remembers what is read of it. */
export function watchReading(body: unknown): { body: unknown; unread: () => string[] } {
  const all = new Set<string>()
  const read = new Set<string>()
  const watched = (part: unknown, path: string): unknown => {
    if (typeof part !== 'object' || part === null) return part
    const name = (key: string) => (Array.isArray(part) ? `${path}[]` : path ? `${path}.${key}` : key)
    if (!Array.isArray(part)) for (const key of Object.keys(part)) all.add(name(key))
    return new Proxy(part, {
      get(target, key, receiver) {
        const value: unknown = Reflect.get(target, key, receiver)
        if (typeof key !== 'string' || !Object.hasOwn(target, key)) return value
        read.add(name(key))
        return watched(value, name(key))
      },
    })
  }
  return { body: watched(body, ''), unread: () => [...all].filter((name) => !read.has(name)) }
}
