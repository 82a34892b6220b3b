/**
 * Habits in which another server may differ from this one. What both sides agreed on leaves them open, so the client
 * must bear each:
 *
 *     DEV_HABITS=least,newer npm run dev
 *     DEV_HABITS=all npx vitest run --project browser test/e2e/pet.test.ts
 *
 * They may change while a server runs: `server.app.habits = new Set(['twice'])`.
 */
export const HABITS = [
  /** Leaves out what may be absent wherever it is null, empty or zero. */
  'least',
  /** Has fields that aren't known here, and in each list one thing. */
  'newer',
  /** Tells everything twice. */
  'twice',
  /** Tells everybody what concerns a place, a call or a table. */
  'everybody',
  /** Refuses everything with the same status. */
  'blunt',
] as const
export type Habit = (typeof HABITS)[number]
export type Habits = ReadonlySet<Habit>

export const habitsFrom = (text = ''): Habits =>
  new Set(HABITS.filter((habit) => text === 'all' || text.split(',').includes(habit)))

/** What may be absent, by the events and requests that bring it. */
const MAY_BE_ABSENT: readonly (readonly [source: RegExp, fields: string])[] = [
  [
    /message|pins|search|memor|recap|poll|roll/i,
    `serverId nonce editedAt replyTo poll embeds sticker roll music width height viewOnce voice site author title
    description color image`,
  ],
  [/^READY|SETTINGS/, 'everyoneMutedServerIds mailSound mailVolume allMessages everyone parentId serverId'],
  [
    /^READY|PRESENCE|VOICE|MEMBER|USER|users|members/,
    'customStatus emoji text gambling game watching userAgent ip',
  ],
  [/music/i, 'out videoId duration backBy'],
  [/CALL_ACTS|call-acts/, 'board art music word city party karaoke fone started'],
  [/^ART$|\/art\/|^BOARD$|\/board\//, 'task mine album u e k'],
  [/^WORD$|\/word\//, 'mine word board'],
  [/^CITY$|\/city\//, 'role night dawn verdict kind'],
  [/karaoke/i, 'pick song assign results'],
  [/party/i, 'looks me bt ev tiles seq wind pause lag held swaps seed'],
  [/sport/i, 'home away color pens cards corners plays who flash pay'],
  [/\/bets|^BET_/, 'payout crash startAt bettingEndsAt deadline activeHand coins board label'],
  [/bank|world/i, 'crisis vault via run trail'],
  [
    /\/pets|^PET_/,
    `chips cooldowns expedition boost found returned refused storeys tint s relation opponentXp at rarity nextPrice
    totalCoinsInPots bankHealth slotIndex level`,
  ],
  [
    /mail/i,
    `variant custom deal readAt expiresAt outcome gift damage was items accessory progress deadline targetName game open
    subject sender done`,
  ],
  [/battle/i, 'active encounter scrolls stones boss appearance stage farmXp scroll side type seq'],
  [
    /farm|PET_FX|cave/i,
    `safra q f enxada regador foice machado picareta seeder charge forge torch ever ordersDone cooked hearts xp battle
    fainted room boss ladder coins`,
  ],
  [
    /fishing/i,
    `level bucket specials bankMultiplier bankStatus rod baits hasBucket soldToday taxPct overCapPct discovered`,
  ],
]

/** Lists of things from a catalogue, each with the field that names them; none where they are names alone. */
const KINDS: Readonly<Record<string, string>> = {
  ...{ accessories: '', inventory: '', furniture: 'item', stalls: 'stallType', letters: 'kind' },
  ...{ types: '', skills: 'id', stones: 'skill', scrolls: 'skill', status: 'id', buffs: 'stat' },
  ...{ builds: 'k', kits: '', animals: 'sp', pasture: 'sp', factory: 'r', orders: 'item', museum: '' },
  ...{
    claimed: '',
    trophies: '',
    rods: 'id',
    bucket: 'species',
    feed: 'game',
    moves: 'kind',
    byGame: 'game',
  },
  ...{ channels: 'type', embeds: 'kind' },
}
const NEW_KIND = 'novidade'

/** Events about a place, a call or a table: it is open who gets them. */
export const PUBLIC_EVENTS: ReadonlySet<string> = new Set(
  (
    'WORLD_ROOM WORLD_CHAT BANK_ROOM BANK_AUCTION MUSIC_STATE CALL_POOL SOUND_PLAY SCREEN_REACT PET_ROOM PET_SOCIAL ' +
    'PET_VISIT_MOVE PET_VISIT_END BET_FEED BET_AVIATOR BET_TABLE BET_REACTION BET_ROULETTE BET_HORSES BET_SPORT'
  ).split(' '),
)

type Json = Record<string, unknown>
const isRecord = (value: unknown): value is Json =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

const isNothing = (value: unknown) =>
  !value ? value !== '' : typeof value === 'object' && Object.keys(value).length === 0

/** The list with one more thing, of a kind that nobody here knows. */
function withNewKind(list: unknown[], name: string): unknown[] {
  const last = list.at(-1)
  const field = KINDS[name]
  if (field === undefined) return list
  if (!field) return [...list, NEW_KIND]
  return isRecord(last)
    ? [...list, { ...last, ...('id' in last && { id: `${String(last.id)}0` }), [field]: NEW_KIND }]
    : list
}

/** An event or answer as a server with these habits says it. `source` is an event's name or a request. */
export function say(habits: Habits, source: string, value: unknown): unknown {
  const [isLeast, isNewer] = [habits.has('least'), habits.has('newer')]
  if ((!isLeast && !isNewer) || value === undefined) return value
  const optional = new Set(
    MAY_BE_ABSENT.flatMap(([from, fields]) => (from.test(source) ? fields.split(/\s+/) : [])),
  )
  /** Only what runs out has a time. */
  const isTimeless = ({ phase, strokes }: Json) => phase === 'lobby' || strokes !== undefined
  const isSaid = (record: Json, name: string) =>
    name === 'serverTime' ? !isTimeless(record) : !optional.has(name) || !isNothing(record[name])
  const visit = (part: unknown, name = ''): unknown => {
    if (Array.isArray(part)) {
      const list = part.map((entry) => visit(entry))
      return isNewer ? withNewKind(list, name) : list
    }
    if (!isRecord(part)) return part
    const names = Object.keys(part).filter((key) => !isLeast || isSaid(part, key))
    return Object.fromEntries(names.map((key) => [key, visit(part[key], key)]))
  }
  // As it will be sent: only then are a date a text and an undefined field absent.
  const said = visit(JSON.parse(JSON.stringify(value)))
  return isNewer && isRecord(said) ? { ...said, fieldOfLater: { since: 2 } } : said
}
