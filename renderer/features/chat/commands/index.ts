import { accentFold } from '#shared/accents.ts'
import { copyText } from '#core/ui/controls/copy-text.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import { clearDraft, draftOf, setDraft } from '../drafts.ts'
import type { ChatCommand, CommandContext } from './command.ts'
import { LUCK_COMMANDS } from './luck.ts'
import { MUSIC_CHAT_COMMANDS } from './music.ts'
import { TOOL_COMMANDS } from './tools.ts'

/** In the order in which they are offered. */
export const COMMANDS: readonly ChatCommand[] = [...LUCK_COMMANDS, ...TOOL_COMMANDS, ...MUSIC_CHAT_COMMANDS]

/** Offered in music channels, too. */
const ALWAYS_AVAILABLE_COMMANDS = ['ajuda', 'limpar', 'lembrete']

export function availableCommands(serverId: string | null, musicChannel = false): ChatCommand[] {
  return COMMANDS.filter(({ name, baladinha, serverOnly }) =>
    musicChannel
      ? baladinha || ALWAYS_AVAILABLE_COMMANDS.includes(name)
      : !baladinha && (serverId !== null || !serverOnly),
  )
}

/** The command that a text calls; a text that begins with "/" and names none is an ordinary message. */
export function parseCommand(
  text: string,
  serverId: string | null,
  musicChannel = false,
): { command: ChatCommand; args: string } | null {
  const [, name, args = ''] = /^\/([\p{L}\p{N}]+)(?:\s+([^]*))?$/u.exec(text.trim()) ?? []
  const command = availableCommands(serverId, musicChannel).find(
    (known) => known.name === accentFold(name ?? ''),
  )
  return command ? { command, args } : null
}

/**
 * Runs a command. One that asks the server leaves the field at once, or what is typed next would be written into it;
 * refused, it comes back.
 */
export async function runCommand(command: ChatCommand, context: CommandContext): Promise<void> {
  const { channelId } = context
  const { text, labels } = draftOf(channelId)
  const putBack = () => {
    // What was begun meanwhile must not be written into it.
    if (!draftOf(channelId).text) return setDraft(channelId, text, labels)
    const copy = () => void copyText(text, 'Comando copiado')
    showToast('O comando não foi executado', 'info', { label: 'Copiar', run: copy })
  }
  let asked = false
  try {
    const answer = command.run(context)
    asked = answer instanceof Promise
    if (asked) clearDraft(channelId)
    const done = await answer
    if (done === false && asked) putBack()
    if (done !== false && !asked && draftOf(channelId).text === text) clearDraft(channelId)
  } catch (error) {
    if (asked) putBack()
    reportError(error)
  }
}
