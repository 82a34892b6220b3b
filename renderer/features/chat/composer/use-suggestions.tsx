import { type KeyboardEvent, type RefObject, useState } from 'react'
import { useEntities } from '#core/entities/store.ts'
import { mentionLabel } from '#core/text/mentions.ts'
import { accentFold } from '#shared/accents.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import type { ChatCommand } from '../commands/command.ts'
import { draftOf, setDraft } from '../drafts.ts'
import { nameOfUser } from '../names.ts'
import { commandChoices } from './command-choices.ts'
import { insertText } from './insert-text.ts'
import { EVERYBODY, mentionQuery, useMentionChoices } from './mention-choices.ts'
import type { Suggestion } from './suggestions.tsx'

interface Writing {
  channelId: string
  serverId: string | null
  musicChannel: boolean
  canMentionEveryone: boolean
  text: string
  field: RefObject<HTMLTextAreaElement | null>
  run: (command: ChatCommand, args: string) => void
}

/** The people or the commands that what is being typed may mean; people go first. */
export function useSuggestions(writing: Writing) {
  const { channelId, serverId, musicChannel, canMentionEveryone, text, field, run } = writing
  const [mention, setMention] = useState<{ query: string; caret: number } | null>(null)
  const [dismissed, setDismissed] = useState<string | null>(null)
  const [chosen, setChosen] = useState(0)
  const people = useMentionChoices(channelId, mention?.query, canMentionEveryone)
  const choices = people.length || text === dismissed ? null : commandChoices(text, serverId, musicChannel)

  const pickPerson = (id: string) => {
    const input = field.current
    if (!input || !mention) return
    const { query, caret } = mention
    const from = caret - query.length - 1
    setMention(null)
    if (id === EVERYBODY) return insertText(input, '@todos ', from, caret)
    const user = useEntities.getState().users[id]
    const { labels } = draftOf(channelId)
    const others = `${text.slice(0, from)} ${text.slice(caret)}`
    const label = user && mentionLabel(labels, others, user, nameOfUser(id, serverId))
    if (label) setDraft(channelId, text, new Map(labels).set(label, id))
    insertText(input, label ? `@${label} ` : `<@${id}> `, from, caret)
  }
  const pickCommand = (command: ChatCommand) => {
    if (!command.needsArgs && !command.usage) run(command, '')
    else if (field.current) insertText(field.current, `/${command.name} `, 0, text.length)
  }

  const items: Suggestion[] = people.length
    ? people.map((id) => ({ id, view: <Person id={id} serverId={serverId} /> }))
    : (choices?.commands ?? []).map((command) => ({ id: command.name, view: <Command {...command} /> }))
  const canChoose = items.length > 0 && !choices?.inUse
  const active = canChoose ? Math.min(chosen, items.length - 1) : -1
  const pick = (at: number) => {
    if (people.length) pickPerson(people[at]!)
    else if (canChoose) pickCommand(choices!.commands[at]!)
  }

  return {
    title: people.length ? 'Mencionar' : choices?.inUse ? 'Usando' : 'Comandos',
    items,
    active,
    pick,

    close: () => {
      setMention(null)
      if (!people.length) setDismissed(text)
    },

    /** The text was changed. */
    follow: (beforeCaret: string) => {
      const query = mentionQuery(beforeCaret)
      setMention(query === null ? null : { query, caret: beforeCaret.length })
      setChosen(0)
      setDismissed(null)
    },

    /** Who moves the caret away from a name means no one. */
    followCaret: (caret: number) => setMention((now) => (now?.caret === caret ? now : null)),

    /** True when the key was meant for the list. */
    takeKey: (event: KeyboardEvent): boolean => {
      if (!canChoose || event.shiftKey) return false
      const step = { ArrowDown: 1, ArrowUp: -1 }[event.key]
      if (step) setChosen((active + step + items.length) % items.length)
      else if (event.key === 'Enter' || event.key === 'Tab') {
        const command = choices?.commands[active]
        const isComplete = command && accentFold(text.slice(1).trim()) === command.name
        if (event.key === 'Enter' && isComplete && !command.needsArgs) run(command, '')
        else pick(active)
      } else return false
      event.preventDefault()
      return true
    },
  }
}

function Person({ id, serverId }: { id: string; serverId: string | null }) {
  const user = useEntities((s) => s.users[id])
  if (id === EVERYBODY)
    return (
      <>
        <b>@todos</b>
        <span className="muted cut">avisa todo mundo que vê o canal</span>
      </>
    )
  return (
    <>
      <UserAvatar user={user} size={22} />
      <b className="cut">{nameOfUser(id, serverId)}</b>
      <span className="muted cut">@{user?.username}</span>
    </>
  )
}

function Command({ name, usage, desc }: ChatCommand) {
  return (
    <>
      <b>/{name}</b>
      {usage && <code>{usage}</code>}
      <span className="muted cut">{desc}</span>
    </>
  )
}
