/*
 * Answers two questions about a person's past from the stored messages and calls: what happened on
 * earlier days like today, and how one year looks in numbers. Both routes start from the messages
 * the person may read at present and from their own entries in the call log, then filter by local
 * day or year. Counting follows one path: `tally` makes a map of counts and `ranked` sorts it,
 * largest first. Nothing is cached or changed, so each request goes through all the data again.
 */
import { compareIds } from '#shared/ids.ts'
import { isGifLink } from '#shared/links.ts'
import { roundCents } from '#shared/numbers.ts'
import { bookOf } from '../casino/ledger.ts'
import type { App } from '../core/app.ts'
import type { PastCall } from '../calls/records.ts'
import type { StoredChannel } from '../servers/records.ts'
import type { StoredMessage } from '../chat/records.ts'
import { publicUser } from './people.ts'
import { may, rightsInChannel } from '../servers/rights.ts'
import { messageView } from '../servers/views.ts'

const MINUTE = 60_000
const MESSAGES_MAX = 8

/**
 * A message travels with its channel, because the view, the server and the partner are found
 * through the channel.
 */
interface Written {
  channel: StoredChannel
  message: StoredMessage
}

/** What happened on a day like today, and a person's year in numbers. */
export function memories(app: App): void {
  const { routes, data } = app

  // Rights are checked as they are now, so messages in a channel the person can no longer read
  // drop out of their past as well.
  const readable = (userId: string): Written[] =>
    [...data.channels.values()]
      .filter((channel) => may(rightsInChannel(app, channel, userId), 'VIEW_CHANNEL', 'READ_MESSAGE_HISTORY'))
      .flatMap((channel) => channel.messages.map((message) => ({ channel, message })))
      .filter(({ message }) => message.type === 'default')

  // Sums the milliseconds before rounding: two calls of 20 seconds give 40 seconds and so 1
  // minute, where rounding each would give 0.
  const minutesOf = (calls: PastCall[]) =>
    Math.round(calls.reduce((sum, { from, to }) => sum + to - from, 0) / MINUTE)

  /** How long the person was in a call with each other one, longest first. */
  function company(calls: PastCall[]): [userId: string, minutes: number][] {
    const together = new Map<string, number>()
    for (const mine of calls) {
      for (const theirs of data.callLog) {
        if (theirs.channelId !== mine.channelId || theirs.userId === mine.userId) continue
        // The overlap runs from the later start to the earlier end. For 10:00 to 10:30 against
        // 10:20 to 10:50 that is 10:20 to 10:30, 10 minutes. Calls that don't meet give zero or
        // less and are skipped.
        const shared = Math.min(mine.to, theirs.to) - Math.max(mine.from, theirs.from)
        if (shared > 0) together.set(theirs.userId, (together.get(theirs.userId) ?? 0) + shared)
      }
    }
    // Ranked by exact time and rounded afterwards. A meeting of 20 seconds counts as 1 minute
    // rather than 0.
    return ranked(together).map(([id, time]) => [id, Math.max(1, Math.round(time / MINUTE))])
  }

  routes.get('/me/memories', ({ me }) => {
    const written = readable(me.id)
    const periods = daysLikeToday().flatMap(({ key, label, date }) => {
      const day = isoDay(date)
      // A call belongs to the day it began, even if it went on past midnight.
      const calls = data.callLog.filter(
        ({ userId, from }) => userId === me.id && isoDay(new Date(from)) === day,
      )
      // Sorted twice: first to pick the eight messages with the most entries in `reactions`, then
      // to put those back in order of ID. `filter` has made a new array, so `written` keeps its
      // order for the next period.
      const messages = written
        .filter(({ message }) => isoDay(new Date(message.createdAt)) === day)
        .sort((a, b) => b.message.reactions.length - a.message.reactions.length)
        .slice(0, MESSAGES_MAX)
        .sort((a, b) => compareIds(a.message.id, b.message.id))
        .map(({ channel, message }) => messageView(app, channel, message, me.id))
      // An empty array makes `flatMap` drop the period, so the client gets no empty days.
      if (calls.length === 0 && messages.length === 0) return []
      const people = company(calls).map(([id]) => publicUser(app, id))
      const call = calls.length > 0 ? { minutes: minutesOf(calls), with: people } : null
      return [{ key, label, date: day, call, messages }]
    })
    return { today: isoDay(new Date()), periods }
  })

  routes.get('/me/recap', ({ me, query }) => {
    // A year that is absent, zero or not a number means the current one.
    const year = Number(query.year) || new Date().getFullYear()
    const inYear = (time: string | number) => new Date(time).getFullYear() === year
    // Holds everybody's messages, not just the person's own: reactions given and the count for
    // direct messages need the others' too.
    const written = readable(me.id).filter(({ message }) => inYear(message.createdAt))
    const mine = written.filter(({ message }) => message.authorId === me.id)
    const calls = data.callLog.filter(({ userId, from }) => userId === me.id && inYear(from))
    const catches = data.catches.filter(({ userId, at }) => userId === me.id && inYear(at))
    const rounds = bookOf(app, me.id).played.filter(({ at }) => inYear(at))
    const given = written.flatMap(({ message }) =>
      message.reactions.filter(({ userIds }) => userIds.includes(me.id)),
    )
    // Reactions to one's own message don't count: with the person and two others under an emoji,
    // it adds 2.
    const reactionsTo = ({ message }: Written) =>
      message.reactions.reduce((sum, { userIds }) => sum + userIds.filter((id) => id !== me.id).length, 0)

    // Undefined for an empty list, which the cast makes visible to the type checker. On a tie the
    // item met first wins, since the map keeps insertion order and the sort is stable.
    const top = <T>(items: T[]) => ranked(tally(items))[0] as [T, number] | undefined
    // Counts by channel object, not by name, so two channels with the same name stay apart. Direct
    // messages have no server and are left out.
    const channel = top(mine.filter((entry) => entry.channel.serverId).map((entry) => entry.channel))
    const day = top(mine.map(({ message }) => isoDay(new Date(message.createdAt))))
    // Hour 0 is midnight and a valid answer, so the result below falls back with `??` and not with
    // `||`.
    const hour = top(mine.map(({ message }) => new Date(message.createdAt).getHours()))
    // Counts the messages of both sides in a conversation.
    const buddy = top(written.flatMap((entry) => entry.channel.people?.filter((id) => id !== me.id) ?? []))
    const best = mine.toSorted((a, b) => reactionsTo(b) - reactionsTo(a))[0]

    // ISO times sort as text, so the first is the earliest. The 0 in `Math.max` covers a year
    // without calls, which would otherwise give -Infinity. The casino's net is payouts less
    // stakes: 10 staked for 25 and 10 staked for nothing make 15 - 10 = 5.
    return {
      year,
      since: mine.map(({ message }) => message.createdAt).sort()[0],
      messages: {
        total: mine.length,
        voiceNotes: mine.filter(({ message }) => message.fileIds.some((id) => data.files.get(id)?.voice))
          .length,
        gifs: mine.filter(({ message }) => isGifLink(message.content)).length,
        topChannel: channel
          ? {
              name: channel[0].name,
              server: data.servers.get(channel[0].serverId!)?.name ?? '',
              count: channel[1],
            }
          : null,
        busiestDay: day ? { date: day[0], count: day[1] } : null,
        favoriteHour: hour?.[0] ?? null,
        dmBuddy: buddy ? { user: publicUser(app, buddy[0]), count: buddy[1] } : null,
      },
      calls: {
        minutes: minutesOf(calls),
        longestMinutes: Math.max(0, ...calls.map((call) => minutesOf([call]))),
        buddies: company(calls)
          .slice(0, 5)
          .map(([id, minutes]) => ({ user: publicUser(app, id), minutes })),
      },
      reactions: {
        received: mine.reduce((sum, entry) => sum + reactionsTo(entry), 0),
        given: given.length,
        topEmojis: ranked(tally(given.map(({ emoji }) => emoji)))
          .slice(0, 5)
          .map(([emoji, count]) => ({ emoji, count })),
        mostReacted:
          best && reactionsTo(best) > 0
            ? { count: reactionsTo(best), message: messageView(app, best.channel, best.message, me.id) }
            : null,
      },
      fun: {
        fish: catches.length,
        bestFish: catches.toSorted((a, b) => b.kg - a.kg)[0] ?? null,
        casinoNet: roundCents(rounds.reduce((sum, { payout, amount }) => sum + payout - amount, 0)),
        casinoRounds: rounds.length,
      },
    }
  })
}

/**
 * Day 0 of a month is the last day of the one before, which gives the limit for the day. On 31
 * March, one month ago is 28 or 29 February; without the limit, `Date` would roll over into March.
 * Negative months count back into earlier years by themselves.
 */
function daysLikeToday() {
  const now = new Date()
  const [year, month, day] = [now.getFullYear(), now.getMonth(), now.getDate()]
  /** In a month without that day, its last one. */
  const monthsAgo = (months: number) =>
    new Date(year, month - months, Math.min(day, new Date(year, month - months + 1, 0).getDate()))
  return [
    { key: '1w', label: 'Há 1 semana', date: new Date(year, month, day - 7) },
    { key: '1m', label: 'Há 1 mês', date: monthsAgo(1) },
    { key: '6m', label: 'Há 6 meses', date: monthsAgo(6) },
    ...[1, 2, 3, 4, 5].map((years) => ({
      key: `${years}y`,
      label: years === 1 ? 'Há 1 ano' : `Há ${years} anos`,
      date: monthsAgo(12 * years),
    })),
  ]
}

/** The calendar day where the server runs. */
function isoDay(date: Date): string {
  // Built from the local parts, since `toISOString` would give the day in UTC, which can be
  // another one. Months count from 0, hence the 1 added.
  const two = (value: number) => String(value).padStart(2, '0')
  return `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`
}

function tally<T>(items: T[]): Map<T, number> {
  const counts = new Map<T, number>()
  for (const item of items) counts.set(item, (counts.get(item) ?? 0) + 1)
  return counts
}

/**
 * Spreads the map into a new array of pairs, so sorting leaves the map alone.
 */
const ranked = <T>(counts: Map<T, number>) => [...counts].sort((a, b) => b[1] - a[1])
