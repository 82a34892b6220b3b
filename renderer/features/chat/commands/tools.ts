import { useChatClear } from '#core/alerts/chat-clear.ts'
import { toggleMuted } from '#core/alerts/mutes.ts'
import { addReminder } from '#core/alerts/reminders.ts'
import { useEntities } from '#core/entities/store.ts'
import { enclose } from '#core/text/markdown.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { openModal, showToast } from '#core/ui/store.ts'
import { parseDuration } from '#shared/durations.ts'
import { POLL_LIMITS } from '#shared/protocol/limits.ts'
import { createPoll } from '../actions.ts'
import { withNames } from '../names.ts'
import { useMessages } from '../store.ts'
import { type ChatCommand, type CommandContext, refuse, sendCommandText } from './command.ts'

const group = 'Utilidades'

export function reminderDelayText(ms: number): string {
  if (ms < 60_000) return `em ${Math.round(ms / 1000)} s`
  const minutes = Math.round(ms / 60_000)
  if (minutes < 60) return `em ${minutes} min`
  const hours = Math.floor(minutes / 60)
  if (hours >= 48) return `em ${Math.round(hours / 24)} dias`
  return minutes % 60 ? `em ${hours} h ${minutes % 60} min` : `em ${hours} h`
}

function remind({ channelId, serverId, args }: CommandContext): boolean {
  const [when = '', ...words] = args.trim().split(/\s+/)
  const delay = parseDuration(when)
  if (!delay) return refuse('Diga quando: /lembrete 20m tirar a pizza do forno (s, m, h ou d)')
  const text = withNames(words.join(' '), serverId)
  if (!addReminder(delay, text || 'Você pediu para eu te lembrar.', channelId))
    return refuse('O lembrete pode ser de até 30 dias.')
  showToast(`Combinado! Te aviso ${reminderDelayText(delay)}.`, 'success')
  return true
}

async function poll({ channelId, serverId, args }: CommandContext): Promise<boolean> {
  const [question, ...rest] = args.split(/[|;]/).map((piece) => withNames(piece.trim(), serverId))
  const options = rest.filter(Boolean)
  if (!question || options.length < POLL_LIMITS.OPTIONS_MIN)
    return refuse('Use: /enquete Onde vamos? | Praia | Serra')
  try {
    await createPoll(channelId, question, options.slice(0, POLL_LIMITS.OPTIONS_MAX), false)
    return true
  } catch (error) {
    reportError(error)
    return false
  }
}

async function mute({ channelId }: CommandContext): Promise<boolean> {
  const muted = await toggleMuted('mutedChannelIds', channelId)
  if (muted === null) return false
  showToast(muted ? 'Canal silenciado' : 'Canal com notificações de volta', 'success')
  return true
}

function clearScreen({ channelId }: CommandContext): void {
  const mark =
    useEntities.getState().channels[channelId]?.lastMessageId ??
    useMessages.getState().ensure(channelId).ids.at(-1)
  if (!mark) {
    showToast('Não tem nada para limpar aqui.')
    return
  }
  openModal({
    kind: 'confirm',
    title: 'Limpar o chat na sua tela?',
    body: 'As mensagens que estão aqui somem só da sua tela, neste aparelho. Ninguém mais é afetado e nada é apagado: dá para desfazer.',
    confirmLabel: 'Limpar',
    onConfirm: () => useChatClear.getState().clear(channelId, mark),
  })
}

export const TOOL_COMMANDS: ChatCommand[] = [
  {
    name: 'giphy',
    usage: 'texto',
    desc: 'Busca um GIF',
    group,
    run: ({ openGif, args }) => openGif(args.trim()),
  },
  {
    name: 'lembrete',
    usage: '20m texto',
    desc: 'Te avisa daqui a um tempo (s, m, h ou d). Só você vê',
    group,
    needsArgs: true,
    run: remind,
  },
  {
    name: 'enquete',
    usage: 'pergunta | opção | opção',
    desc: 'Cria uma enquete rapidinho',
    group,
    needsArgs: true,
    run: poll,
  },
  {
    name: 'silenciar',
    desc: 'Silencia (ou volta a ouvir) este canal',
    group,
    serverOnly: true,
    run: mute,
  },
  {
    name: 'limpar',
    desc: 'Limpa o chat só na sua tela (ninguém mais é afetado)',
    group,
    run: clearScreen,
  },
  {
    name: 'ajuda',
    desc: 'Mostra todos os comandos',
    group,
    run: () => void openModal({ kind: 'chatHelp' }),
  },
  {
    name: 'me',
    usage: 'ação',
    desc: 'Manda uma ação em itálico (ex.: /me dança)',
    group: 'Texto',
    needsArgs: true,
    run: (context) => sendCommandText(context, enclose(context.args.trim(), '_')),
  },
  {
    name: 'spoiler',
    usage: 'texto',
    desc: 'Manda um texto escondido até clicarem',
    group: 'Texto',
    needsArgs: true,
    run: (context) => sendCommandText(context, enclose(context.args.trim(), '||')),
  },
]
