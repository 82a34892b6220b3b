import { api } from '#core/net/api.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import type { MusicCommand } from '#shared/music.ts'
import { showMade } from '../delivery.ts'
import { type ChatCommand, type CommandContext, requireArgs } from './command.ts'
import { tellMusicAnswer } from './music-answers.ts'

export async function sendMusicCommand(
  { channelId, args }: CommandContext,
  cmd: MusicCommand,
  arg: string = args.trim(),
): Promise<boolean> {
  try {
    const { state, message } = await api.post(`/baladinha/${channelId}/cmd`, { cmd, arg: arg || undefined })
    if (message) showMade(message)
    tellMusicAnswer(state, cmd, channelId)
    return true
  } catch (error) {
    reportError(error)
    return false
  }
}

interface Row {
  desc: string
  usage?: string
  /** Makes the arguments needed, and tells so. */
  hint?: string
}

const ROWS: Record<MusicCommand, Row> = {
  play: {
    usage: 'link ou nome',
    desc: 'Toca na sua call (abre o Bramblo Music se ele não estiver lá). Sem nada, continua a música',
  },
  pause: { desc: 'Pausa a música' },
  continuar: { desc: 'Continua a música pausada' },
  next: { desc: 'Pula para a próxima' },
  voltar: { desc: 'Volta para a música anterior' },
  denovo: { desc: 'Toca a atual de novo, do começo' },
  furar: {
    usage: 'link ou nome',
    desc: 'Fura a fila: entra logo depois da que está tocando',
    hint: 'Diga o que tocar. Ex.: /furar link ou nome da música',
  },
  surpresa: { desc: 'Sorteia algo que já tocou aqui na Baladinha e põe na fila' },
  fila: { desc: 'Mostra as próximas músicas' },
  tocando: { desc: 'Mostra o que está tocando e quem colocou' },
  embaralhar: { desc: 'Embaralha as próximas músicas' },
  tirar: {
    usage: 'número',
    desc: 'Tira uma música da fila (o número que aparece na /fila)',
    hint: 'Diga o número da música na /fila. Ex.: /tirar 2',
  },
  esvaziar: { desc: 'Tira todas as próximas da fila (a atual continua)' },
}

export const MUSIC_CHAT_COMMANDS: ChatCommand[] = Object.entries(ROWS).map(
  ([name, { desc, usage, hint }]) => ({
    name,
    usage,
    desc,
    group: 'Bramblo Music',
    needsArgs: hint !== undefined,
    serverOnly: true,
    baladinha: true,
    run: (context) =>
      (hint === undefined || requireArgs(context, hint)) && sendMusicCommand(context, name as MusicCommand),
  }),
)
