import { accentFold } from '#shared/accents.ts'
import type { ChatCommand } from '../commands/command.ts'
import { availableCommands } from '../commands/index.ts'

interface CommandChoices {
  commands: ChatCommand[]
  /** The name is complete; the command's usage stays in sight while its arguments are typed. */
  inUse: boolean
}

/** The commands that a draft may be calling; null when it calls none. */
export function commandChoices(
  text: string,
  serverId: string | null,
  musicChannel: boolean,
): CommandChoices | null {
  const [, name, rest] = /^\/([\p{L}\p{N}]*)(\s[^]*)?$/u.exec(text) ?? []
  if (name === undefined) return null
  const inUse = rest !== undefined
  const typed = accentFold(name)
  const commands = availableCommands(serverId, musicChannel).filter((command) =>
    inUse ? command.name === typed : command.name.startsWith(typed),
  )
  return commands.length ? { commands, inUse } : null
}
