/** What stands behind the "@" of each mention in a text that is being written, with the id of the user it means. */
export type MentionLabels = Map<string, string>

interface Named {
  id: string
  username: string
}

// Letters, digits and "_" go on with a name.
const NAME_ENDS = '(?![\\p{L}\\p{N}_])'
const escaped = (text: string) => text.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&')

function mentionPattern(labels: Iterable<string>): RegExp {
  const longestFirst = [...labels, 'todos'].sort((a, b) => b.length - a.length)
  return new RegExp(`@(${longestFirst.map(escaped).join('|')})${NAME_ENDS}`, 'gu')
}

/**
 * A label for a mention that stands for this user alone: the name, or the user name where somebody else goes by it
 * or where it stands in the text already, typed by hand. Null when neither can be told apart.
 */
export function mentionLabel(labels: MentionLabels, text: string, user: Named, name: string): string | null {
  const free = (label: string) => {
    const owner = labels.get(label)
    if (owner !== undefined) return owner === user.id
    return label !== '' && label !== 'todos' && label !== 'everyone' && !text.includes(`@${label}`)
  }
  return [name, user.username].find(free) ?? null
}

/** Turns the mentions of a written text into the form in which they are sent. */
export function mentionsToIds(text: string, labels: MentionLabels): string {
  if (!labels.size) return text
  return text.replace(mentionPattern(labels.keys()), (typed, label: string) => {
    const id = labels.get(label)
    return id === undefined ? typed : `<@${id}>`
  })
}

/** The way back, for a text that is edited again. Who is unknown keeps the form with the id. */
export function idsToMentions(
  text: string,
  find: (userId: string) => { user: Named; name: string } | null,
): { text: string; labels: MentionLabels } {
  const labels: MentionLabels = new Map()
  const written = text.replace(/<@(\d{1,20})>/g, (typed, id: string) => {
    const found = find(id)
    const label = found && mentionLabel(labels, text, found.user, found.name)
    if (!label) return typed
    labels.set(label, id)
    return `@${label}`
  })
  // "@Ana" right before " Lu" reads as Ana Lu, should she be mentioned, too.
  if (mentionsToIds(written, labels) !== text) return { text, labels: new Map() }
  return { text: written, labels }
}

/** The text in pieces, those that are mentions marked. */
export function splitMentionRuns(text: string, labels: MentionLabels): { text: string; mention: boolean }[] {
  const runs: { text: string; mention: boolean }[] = []
  let from = 0
  for (const match of text.matchAll(mentionPattern(labels.keys()))) {
    if (match.index > from) runs.push({ text: text.slice(from, match.index), mention: false })
    runs.push({ text: match[0], mention: true })
    from = match.index + match[0].length
  }
  if (from < text.length) runs.push({ text: text.slice(from), mention: false })
  return runs
}

/** The users whom a text in its sent form mentions, in order. */
export const mentionIdsIn = (text: string): string[] =>
  [...text.matchAll(/<@(\d{1,20})>/g)].map((match) => match[1]!)
