import { myChannelPermissions, permissionAllows } from '#core/entities/permissions.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { ApiError, errorText, isCancelled, networkError } from '#core/net/errors.ts'
import { batch } from '#core/state/store.ts'
import { useUi } from '#core/ui/store.ts'
import { channelOfView, viewedChannelId } from '#core/ui/navigation/viewed-channel.ts'
import { compareIds } from '#shared/ids.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { Message } from '#shared/protocol/records.ts'
import { recordChanges } from './changes.ts'
import { oldestNeeded, topInSight } from './needed.ts'
import { type HistoryPage, useMessages } from './store.ts'
import { removeMessages } from './targets.ts'

// The only place that asks for history. What is loaded of a channel must stay a stretch without a hole while
// answers come late, in another order or never, and while people go on writing.

const MESSAGE_PAGE_SIZE = 50
const CHECK_AGAIN_MS = 5_000

const messages = useMessages.getState
const lastMessageId = (channelId: string) => useEntities.getState().channels[channelId]?.lastMessageId ?? null
const newest = (page: readonly Message[]) =>
  page
    .map(({ id }) => id)
    .sort(compareIds)
    .at(-1)
const oldest = (page: readonly Message[]) => page.map(({ id }) => id).sort(compareIds)[0]

interface Request {
  page: HistoryPage | 'around'
}
/** Each channel's latest request. An answer counts only while its request is the latest. */
const latest = new Map<string, Request>()

/** Counts the connections: what was written between two of them nobody was told. */
let connection = 0
/** Histories that may lack such messages, with the newest one held when the line was back. */
const unchecked = new Map<string, string | undefined>()

/** Histories that lack what was written before, since the user was not allowed to read it. */
const withoutPast = new Set<string>()
const mayReadPast = (channelId: string) =>
  permissionAllows(myChannelPermissions(channelId), PERMISSIONS.READ_MESSAGE_HISTORY)

interface Answer {
  page: Message[]
  /** The page is as long as a page gets: there may be more. */
  full: boolean
  /** A page that reaches this message reaches the present; whatever is newer was or will be told. */
  present: string | null
  /** To be called with whether the page was stored: what happened while it was on its way is then repeated on it. */
  done: (stored: boolean) => void
}

/** The channel's newest messages, or those that the query means. */
export async function fetchMessages(channelId: string, query = ''): Promise<Message[]> {
  try {
    const path = `/channels/${channelId}/messages?limit=${MESSAGE_PAGE_SIZE}${query}` as const
    const page = await api.get(path)
    if (!Array.isArray(page)) throw networkError()
    return page
  } catch (error) {
    // Who may not read the past still sees what comes.
    if (error instanceof ApiError && error.status === 403 && !mayReadPast(channelId)) return []
    throw error
  }
}

/** Asks once more when others have reacted meanwhile: the page has their number, with or without them. */
async function fetchPage(channelId: string, query?: string, isSecond = false): Promise<Answer> {
  const { isWhole, end: done } = recordChanges(channelId)
  const present = lastMessageId(channelId)
  try {
    const page = await fetchMessages(channelId, query)
    if (!isWhole() && !isSecond) {
      done(false)
      return await fetchPage(channelId, query, true)
    }
    return {
      page: page.filter((message) => message?.id && message.author),
      full: page.length >= MESSAGE_PAGE_SIZE,
      present,
      done,
    }
  } catch (error) {
    done(false)
    throw error
  }
}

/** Takes the place of whatever the channel asked for before. */
async function request(
  channelId: string,
  page: Request['page'],
  query: string,
  store: (answer: Answer) => void,
): Promise<void> {
  const mine: Request = { page }
  latest.set(channelId, mine)
  const counts = () => latest.get(channelId) === mine
  try {
    let asked = connection
    let answer = await fetchPage(channelId, query)
    // Made before the line was down, a page knows nothing of what was missed since.
    while (asked !== connection && counts()) {
      answer.done(false)
      asked = connection
      answer = await fetchPage(channelId, query)
    }
    if (!counts()) return answer.done(false)
    latest.delete(channelId)
    batch(() => {
      useEntities.getState().upsertUsers(answer.page.map(({ author }) => author))
      store(answer)
      answer.done(true)
    })
  } catch (error) {
    if (!counts()) return
    latest.delete(channelId)
    throw error
  }
}

async function loadPage(
  channelId: string,
  page: HistoryPage,
  query: string,
  store: (answer: Answer) => void,
): Promise<void> {
  messages().setLoading(channelId, true, null, page)
  try {
    await request(channelId, page, query, store)
  } catch (error) {
    if (!isCancelled(error)) messages().setLoading(channelId, false, errorText(error), page)
  }
}

function replaceHistory(
  channelId: string,
  page: readonly Message[],
  more: { hasMoreBefore: boolean; hasMoreAfter?: boolean },
): void {
  unchecked.delete(channelId)
  withoutPast.delete(channelId)
  messages().merge(channelId, page, { replace: true, ...more })
}

/** Shows the channel's present, whatever was loaded of it before. */
export function loadNewestMessages(channelId: string): Promise<void> {
  const isWhole = mayReadPast(channelId)
  return loadPage(channelId, 'newest', '', ({ page, full }) => {
    replaceHistory(channelId, page, { hasMoreBefore: full })
    if (!isWhole) withoutPast.add(channelId)
  })
}

/** For a channel that is opened or may now be read from its beginning, and after its first page failed. */
export async function loadChannelMessages(channelId: string): Promise<void> {
  const { loaded, loading } = messages().ensure(channelId)
  if (withoutPast.has(channelId) && mayReadPast(channelId)) await loadNewestMessages(channelId)
  else if (unchecked.has(channelId)) await checkHistory(channelId)
  else if (!loaded && !loading) await loadNewestMessages(channelId)
}

export async function loadOlderMessages(channelId: string): Promise<void> {
  const { ids, loading, loaded, hasMoreBefore } = messages().ensure(channelId)
  if (!loaded || loading || !hasMoreBefore) return
  // Everything that was loaded has been deleted since.
  if (!ids.length) return loadNewestMessages(channelId)
  const isWhole = mayReadPast(channelId)
  await loadPage(channelId, 'older', `&before=${ids[0]}`, ({ page, full }) => {
    if (!isWhole) withoutPast.add(channelId)
    messages().merge(channelId, page, { hasMoreBefore: full })
  })
}

/** Goes on towards the present after a jump into the past. */
export async function loadNewerMessages(channelId: string): Promise<void> {
  const { ids, loading, hasMoreAfter } = messages().ensure(channelId)
  if (loading || !hasMoreAfter) return
  const last = ids.at(-1)
  if (!last) return loadNewestMessages(channelId)
  await loadPage(channelId, 'newer', `&around=${last}`, ({ page, present }) => {
    const newer = page.filter(({ id }) => compareIds(id, last) > 0)
    // The channel's last message may have been deleted: where nothing follows, the present is reached as well.
    messages().merge(channelId, newer, {
      hasMoreAfter: newer.length > 0 && compareIds(newest(newer), present) < 0,
    })
  })
}

/** Asks again for the page that failed. */
export function retryPage(channelId: string): Promise<void> {
  const { page } = messages().ensure(channelId)
  if (page === 'older') return loadOlderMessages(channelId)
  return page === 'newer' ? loadNewerMessages(channelId) : loadNewestMessages(channelId)
}

/** Replaces what is loaded of the channel by the messages around one of them. Rejects when they can't be had. */
export async function loadMessagesAround(channelId: string, messageId: string): Promise<void> {
  let isMissing = false
  try {
    await request(channelId, 'around', `&around=${messageId}`, ({ page, present }) => {
      isMissing = !page.some(({ id }) => id === messageId)
      // Who may not read the past gets nothing, and would lose what they have.
      if (!page.length) return
      replaceHistory(channelId, page, {
        hasMoreBefore: true,
        hasMoreAfter: compareIds(newest(page), present) < 0,
      })
    })
    if (isMissing) throw new Error('Mensagem não encontrada. Talvez tenha sido excluída.')
  } catch (error) {
    // The jump took the place of a page that was under way; nobody else would ask for that one again.
    const { loading, page } = messages().ensure(channelId)
    if (loading && !isCancelled(error)) {
      messages().setLoading(channelId, false)
      if (page === 'newest') void loadNewestMessages(channelId)
    }
    throw error
  }
}

/** Leads whoever reads further up in the open channel to its newest messages. */
export function showPresent(channelId: string): void {
  if (messages().ensure(channelId).hasMoreAfter || topInSight.get(channelId)?.())
    void loadNewestMessages(channelId)
}

/** Compares a history with the server's, from its end as far up as the user needs it. */
async function checkHistory(channelId: string): Promise<void> {
  const { era, ids: held, hasMoreAfter } = messages().ensure(channelId)
  const asked = connection
  // A stretch of the past goes up to its last message, which may be gone by now.
  let below = hasMoreAfter && held.length ? String(BigInt(held.at(-1)!) + 1n) : null
  do {
    const answer = await fetchPage(channelId, below ? `&before=${below}` : '').catch(() => null)
    if (!answer) {
      // Others are checked when they are opened.
      if (channelId === viewedChannelId()) setTimeout(() => checkAgain(channelId), CHECK_AGAIN_MS)
      return
    }
    batch(() => {
      const current = asked === connection && messages().byChannel[channelId]?.era === era
      const counts = current && unchecked.has(channelId)
      below = counts ? reconcile(channelId, held, answer, below) : null
      answer.done(counts)
    })
  } while (below)
}

function checkAgain(channelId: string): void {
  if (unchecked.has(channelId) && channelId === viewedChannelId()) void checkHistory(channelId)
}

/** A page that goes on from messages which are dropped would leave a hole. A jump brings a stretch of its own. */
function endRequest(channelId: string): void {
  if (latest.get(channelId)?.page !== 'around') latest.delete(channelId)
}

/** The page ends before `below`, or with the newest message. Gives the message before which the check goes on. */
function reconcile(
  channelId: string,
  held: readonly string[],
  { page, full }: Answer,
  below: string | null,
): string | null {
  const first = oldest(page)
  useEntities.getState().upsertUsers(page.map(({ author }) => author))
  if (!below) {
    if (full && compareIds(first, unchecked.get(channelId)) > 0) {
      endRequest(channelId)
      replaceHistory(channelId, page, { hasMoreBefore: true })
      return null
    }
    unchecked.set(channelId, newest(page))
  }
  // A short page is the whole history, but for somebody who may not read it.
  const whole = !full && mayReadPast(channelId)
  const present = new Set(page.map(({ id }) => id))
  const wasOnPage = (id: string) =>
    (whole || (full && compareIds(id, first) > 0)) && (!below || compareIds(id, below) < 0)
  const gone = held.filter((id) => !present.has(id) && wasOnPage(id))
  if (gone.length) removeMessages(channelId, gone)

  const needed = oldestNeeded(channelId)
  const goesOn = full && first && needed && compareIds(first, needed) > 0
  if (!goesOn) unchecked.delete(channelId)
  const { ids, loading, error, page: edge } = messages().ensure(channelId)
  // Older ones would keep their old text and votes. They come anew when the reader goes up.
  const drops = full && !goesOn && compareIds(ids[0], first) < 0
  messages().merge(channelId, page, {
    from: drops ? first : undefined,
    hasMoreBefore: drops || (whole ? false : undefined),
  })
  if (drops && edge === 'older') endRequest(channelId)
  // Another page may be under way, or have failed.
  else if (!whole && (loading || error)) messages().setLoading(channelId, loading, error)
  return goesOn ? first : null
}

/** After each connection: the open channel first, the others one after the other. */
export async function refetchLoadedChannels(): Promise<void> {
  const mine = ++connection
  const { channels } = useEntities.getState()
  const open = viewedChannelId()
  for (const [channelId, { loaded, loading, error, hasMoreAfter, ids }] of Object.entries(
    messages().byChannel,
  )) {
    const withoutPresent = !loaded || latest.get(channelId)?.page === 'newest'
    if (!channels[channelId] || (withoutPresent && channelId !== open)) {
      forgetHistory(channelId)
      continue
    }
    if (loaded && (ids.length || !hasMoreAfter) && !unchecked.has(channelId))
      unchecked.set(channelId, ids.at(-1))
    // What failed while the line was down, or was asked on it and will never be answered.
    if (channelId === open && (loading || error)) {
      messages().setLoading(channelId, false)
      void retryPage(channelId)
    }
  }
  for (const channelId of [open, ...unchecked.keys()]) {
    if (mine !== connection) return
    if (channelId && unchecked.has(channelId)) await checkHistory(channelId)
  }
}

/** The user sees the channel's newest messages as soon as they look at the end of its list. */
export function showsPresent(channelId: string): boolean {
  const { loaded, hasMoreAfter } = messages().ensure(channelId)
  return loaded && !hasMoreAfter && !unchecked.has(channelId)
}

export function forgetHistory(channelId: string): void {
  latest.delete(channelId)
  unchecked.delete(channelId)
  withoutPast.delete(channelId)
  messages().clearChannel(channelId)
}

export function forgetHistories(): void {
  latest.clear()
  unchecked.clear()
  withoutPast.clear()
  messages().clearAll()
}

/** Who comes back to a channel wants to see its present, not where a jump once led. */
export function leavePast(channelId: string): void {
  const past = messages().byChannel[channelId]?.hasMoreAfter
  if (past && channelId !== viewedChannelId() && !latest.has(channelId)) forgetHistory(channelId)
}

useUi.subscribe(({ view }, before) => {
  const left = channelOfView(before.view)
  if (left && left !== channelOfView(view)) leavePast(left)
})
