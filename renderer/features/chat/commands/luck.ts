import { myId } from '#core/session/store.ts'
import { ungrouped } from '#core/text/amounts.ts'
import { mentionIdsIn } from '#core/text/mentions.ts'
import { ROLL_LIMITS } from '#shared/rolls.ts'
import { sendRoll } from '../actions.ts'
import { withNames } from '../names.ts'
import { type ChatCommand, refuse, requireArgs } from './command.ts'

const group = 'Sorte e brincadeiras'
const { DICE_MIN, DICE_MAX, CHOICES_MIN, CHOICES_MAX, NUMBER_ABS } = ROLL_LIMITS

/** The server draws, so that everybody sees the same result. */
export const LUCK_COMMANDS: ChatCommand[] = [
  {
    name: 'dado',
    usage: '[lados]',
    desc: 'Rola um dado (de 6 lados, ou quantos você quiser, até 1000)',
    group,
    run(context) {
      const typed = ungrouped(context.args).trim().toLowerCase().replace(/^d/, '')
      const sides = typed === '' ? 6 : Number(typed)
      if (!Number.isInteger(sides) || sides < DICE_MIN || sides > DICE_MAX)
        return refuse('O dado precisa ter de 2 a 1000 lados. Ex.: /dado 20')
      return sendRoll(context, { k: 'dado', sides })
    },
  },
  {
    name: 'moeda',
    desc: 'Cara ou coroa, com a moeda girando',
    group,
    run: (context) => sendRoll(context, { k: 'moeda' }),
  },
  {
    name: 'escolher',
    usage: 'pizza, hambúrguer, sushi',
    desc: 'Escolhe uma das opções por você',
    group,
    needsArgs: true,
    run(context) {
      const options = context.args
        .split(/[,;]|\sou\s/i)
        .map((option) => withNames(option.trim(), context.serverId))
        .filter(Boolean)
      if (options.length < CHOICES_MIN)
        return refuse('Escreva pelo menos duas opções separadas por vírgula. Ex.: /escolher pizza, sushi')
      return sendRoll(context, { k: 'escolher', options: options.slice(0, CHOICES_MAX) })
    },
  },
  {
    name: '8ball',
    usage: 'pergunta',
    desc: 'A bola 8 mágica responde sua pergunta de sim ou não',
    group,
    needsArgs: true,
    run: (context) =>
      requireArgs(context, 'Faça uma pergunta. Ex.: /8ball vou ganhar na roleta hoje?') &&
      sendRoll(context, { k: '8ball', question: withNames(context.args.trim(), context.serverId) }),
  },
  {
    name: 'jokenpo',
    desc: 'Pedra, papel e tesoura: desafia o canal e as duas primeiras pessoas que escolherem jogam',
    group,
    run: (context) => sendRoll(context, { k: 'jokenpo' }),
  },
  {
    name: 'numero',
    usage: '[mín] [máx]',
    desc: 'Sorteia um número (de 1 a 100, ou na faixa que você der)',
    group,
    run(context) {
      // In "1-10" the minus is a dash.
      const numbers = (ungrouped(context.args).match(/(?<!\d)-?\d+/g) ?? []).map(Number)
      const [min, max] = numbers.length > 1 ? numbers : [1, numbers[0] ?? 100]
      if (Math.max(Math.abs(min), Math.abs(max)) > NUMBER_ABS)
        return refuse('Os números precisam ficar entre -1 bilhão e 1 bilhão. Ex.: /numero 1 10')
      if (min === max) return refuse('Escolha dois números diferentes. Ex.: /numero 1 10')
      return sendRoll(context, { k: 'numero', min, max })
    },
  },
  {
    name: 'sortear',
    desc: 'Sorteia alguém do canal (quem paga a pizza?)',
    group,
    run: (context) => sendRoll(context, { k: 'sortear' }),
  },
  {
    name: 'ship',
    usage: '@pessoa [@outra]',
    desc: 'Mede a compatibilidade de duas pessoas',
    group,
    needsArgs: true,
    run(context) {
      const ids = mentionIdsIn(context.args)
      const [a, b] = ids.length > 1 ? ids : [myId(), ids[0]]
      if (!a || !b) return refuse('Marque uma ou duas pessoas com @. Ex.: /ship @fulano @ciclano')
      return sendRoll(context, { k: 'ship', a, b })
    },
  },
]
