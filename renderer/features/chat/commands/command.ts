import { showToast } from '#core/ui/store.ts'
import { sendMessage } from '../delivery.ts'

export interface CommandContext {
  channelId: string
  /** Null in a direct message. */
  serverId: string | null
  /** What was typed after the name, perhaps nothing. */
  args: string
  /** Opens the composer's GIF search. */
  openGif: (query: string) => void
}

export type CommandGroup = 'Sorte e brincadeiras' | 'Utilidades' | 'Texto' | 'Bramblo Music'

export interface ChatCommand {
  /** Typed after "/". */
  name: string
  usage?: string
  desc: string
  group: CommandGroup
  /** Choosing it from the list waits for its arguments. */
  needsArgs?: boolean
  serverOnly?: boolean
  /** Offered in music channels alone. */
  baladinha?: boolean
  /** False when it was refused: what was typed then stays. */
  run: (context: CommandContext) => unknown
}

/** Refuses a command, with an example that helps. */
export function refuse(hint: string): false {
  showToast(hint)
  return false
}

export const requireArgs = ({ args }: CommandContext, hint: string): boolean =>
  args.trim() !== '' || refuse(hint)

export const sendCommandText = (context: CommandContext, text: string): boolean =>
  requireArgs(context, 'Escreva o texto depois do comando.') && sendMessage(context.channelId, text)
