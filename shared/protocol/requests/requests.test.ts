import { expect, test } from 'vitest'
import type { ZodType } from 'zod'
import { activitySchema, deleteAccountSchema, loginSchema, registerSchema } from './accounts.ts'
import { openCallBetSchema, voteCallBetSchema } from './call-bets.ts'
import { cityVoteSchema, wordGuessSchema, wordTypingSchema } from './call-games.ts'
import { blackjackBetSchema } from './casino.ts'
import { artConfigSchema, drawingSchema, drawSchema } from './drawing.ts'
import { createPollSchema, messageHistorySchema, sendMessageSchema } from './messages.ts'
import {
  createServerSchema,
  deleteServerSchema,
  overwriteSchema,
  roleSchema,
  updateChannelSchema,
} from './servers.ts'
import { addSoundSchema } from './sounds.ts'
import { joinVoiceSchema, streamReactionSchema } from './voice.ts'

const account = { username: 'ana', password: 'segredo' }
const callBet = { title: 'Quem ganha?', options: ['Ana', 'Bia'], stake: 5, minutes: 5 }
const stroke = { id: 'a1', c: '#FF0000', w: 100, p: [-300, 12.5] }
const points = (length: number) => ({ ...stroke, p: Array(length).fill(1) })
const accepted: [string, ZodType, unknown, unknown][] = [
  [
    'user names lose capitals and outer spaces',
    registerSchema,
    { ...account, username: ' Ana.B ' },
    { ...account, username: 'ana.b' },
  ],
  [
    'one line',
    registerSchema,
    { ...account, displayName: ' Ana\r\n\tB\u200B ' },
    { ...account, displayName: 'Ana B' },
  ],
  [
    'lines stay, hidden characters go',
    createServerSchema,
    { name: 'Turma', description: 'um\u202E\n dois\u200B ' },
    { name: 'Turma', description: 'um\n dois ' },
  ],
  ['an emoji counts as two', createServerSchema, { name: '🍇' }, { name: '🍇' }],
  ['unknown fields are dropped', updateChannelSchema, { topic: null, type: 'voice' }, { topic: null }],
  ['a server by name', deleteServerSchema, { name: 'Turma' }, { name: 'Turma' }],
  ['no colour', roleSchema, { color: null }, { color: null }],
  [
    'a file alone, text untrimmed',
    sendMessageSchema,
    { content: ' ', attachmentIds: ['1'] },
    { content: ' ', attachmentIds: ['1'] },
  ],
  ['defaults', sendMessageSchema, { content: 'oi' }, { content: 'oi', attachmentIds: [] }],
  [
    'a joined emoji in a message',
    sendMessageSchema,
    { content: '❤️‍🔥👩🏽‍💻\u200D a\u200Db' },
    { content: '❤️‍🔥👩🏽‍💻 ab', attachmentIds: [] },
  ],
  [
    'a sticker alone',
    sendMessageSchema,
    { stickerId: '7' },
    { content: '', attachmentIds: [], stickerId: '7' },
  ],
  ['numbers of a query', messageHistorySchema, { limit: '20' }, { limit: 20 }],
  ['a query without numbers', messageHistorySchema, {}, { limit: 50 }],
  ['a call without camera', joinVoiceSchema, { channelId: '1' }, { channelId: '1', video: false }],
  ['a keycap beside a pictograph', streamReactionSchema, { emoji: '🔥1️⃣' }, { emoji: '🔥1️⃣' }],
  ['a joined emoji', streamReactionSchema, { text: ' oi\u2028👩‍💻\u200B!' }, { text: 'oi 👩‍💻 !' }],
  ['a bet to the cent', blackjackBetSchema, { amount: 12.345 }, { amount: 12.35 }],
  ['a stake to the cent', openCallBetSchema, { ...callBet, stake: 10.555 }, { ...callBet, stake: 10.56 }],
  ['a vote to undo a bet', voteCallBetSchema, { choice: -1 }, { choice: -1 }],
  ['a stroke within bounds', drawSchema, stroke, { ...stroke, w: 64, p: [-40, 13] }],
  ['a long piece of a stroke', drawSchema, points(800), { ...points(800), w: 64 }],
  ['a drawing with an odd number', drawingSchema, [points(3)], [{ ...points(2), w: 64 }]],
  ['a half-typed word', wordTypingSchema, { d: 'ab  ', c: 2 }, { d: 'ab  ', c: 2 }],
  ['a vote for nobody', cityVoteSchema, { target: 'ninguem' }, { target: 'ninguem' }],
  ['no game', activitySchema, { activity: null }, { activity: null }],
]
test.each(accepted)('%s', (_, schema, body, parsed) => expect(schema.parse(body)).toEqual(parsed))

const refused: [ZodType, unknown, string, string][] = [
  [registerSchema, { ...account, username: 'ab' }, 'username', 'Mínimo de 3 caracteres'],
  [
    registerSchema,
    { ...account, username: 'a-na' },
    'username',
    'Use apenas letras minúsculas, números, "_" e "."',
  ],
  ...['a..na', '.ana', 'ana.'].map((username): [ZodType, unknown, string, string] => [
    registerSchema,
    { ...account, username },
    'username',
    'Pontos não podem ser consecutivos nem nas extremidades',
  ]),
  [
    registerSchema,
    { ...account, password: '12345' },
    'password',
    'A senha precisa de pelo menos 6 caracteres',
  ],
  [registerSchema, { ...account, deviceName: 'x'.repeat(65) }, 'deviceName', 'Máximo de 64 caracteres'],
  [loginSchema, { login: ' ', password: 'x' }, 'login', 'Informe o usuário'],
  [loginSchema, { login: '🍇'.repeat(33), password: 'x' }, 'login', 'Máximo de 64 caracteres'],
  [loginSchema, { login: 'ana', password: '' }, 'password', 'Informe a senha'],
  [deleteAccountSchema, { password: 'x', confirm: 'excluir' }, 'confirm', 'Digite EXCLUIR para confirmar'],
  [createServerSchema, {}, 'name', 'Campo obrigatório'],
  [overwriteSchema, { allow: '-1', deny: '0' }, 'allow', 'Permissões inválidas'],
  [roleSchema, { color: 0x1000000 }, 'color', 'Máximo de 16777215'],
  [sendMessageSchema, { content: ' \n' }, 'content', 'A mensagem não pode ser vazia'],
  [sendMessageSchema, { content: '🍇'.repeat(2001) }, 'content', 'Máximo de 4000 caracteres'],
  [sendMessageSchema, { content: 'oi', replyToId: 'x' }, 'replyToId', 'ID inválido'],
  [createPollSchema, { question: 'Sim?', options: ['Sim'] }, 'options', 'Pelo menos 2 opções'],
  [messageHistorySchema, { limit: '101' }, 'limit', 'Máximo de 100'],
  [streamReactionSchema, {}, '', 'Mande um emoji ou um texto'],
  [streamReactionSchema, { emoji: '🔥', text: 'oi' }, '', 'Mande um emoji ou um texto'],
  [streamReactionSchema, { emoji: '🔥a' }, 'emoji', 'Emoji inválido'],
  [streamReactionSchema, { text: 'a'.repeat(61) }, 'text', 'No máximo 60 caracteres'],
  [addSoundSchema, { name: ' ', emoji: '🔥', volume: '50' }, 'name', 'Dê um nome ao efeito'],
  [blackjackBetSchema, { amount: 0.05 }, 'amount', 'Mínimo de 0,1'],
  [blackjackBetSchema, { amount: 200.004 }, 'amount', 'Máximo de 200'],
  [
    openCallBetSchema,
    { ...callBet, options: ['Ana', 'ANA '] },
    'options',
    'As respostas precisam ser diferentes',
  ],
  [openCallBetSchema, { ...callBet, options: ['Ana', ' '] }, 'options.1', 'Preencha as respostas'],
  [openCallBetSchema, { ...callBet, stake: 0.5 }, 'stake', 'O valor mínimo é 1 moeda'],
  [openCallBetSchema, { ...callBet, minutes: 20 }, 'minutes', 'Tempo inválido'],
  [voteCallBetSchema, { choice: 5 }, 'choice', 'Máximo de 4'],
  [drawSchema, points(3), 'p', 'pontos em pares'],
  [drawSchema, points(802), 'p', 'Máximo de 800 itens'],
  [drawSchema, { ...stroke, c: '#f00' }, 'c', 'Valor inválido'],
  [drawingSchema, [stroke, points(0)], '1.p', 'Mínimo de 2 itens'],
  [artConfigSchema, { mode: 'fone', category: 0, seconds: 50, target: 50 }, 'seconds', 'Opção inválida'],
  [wordGuessSchema, { w: 'maçã' }, 'w', 'Valor inválido'],
  [cityVoteSchema, { target: 'ninguém' }, 'target', 'ID inválido'],
  [
    activitySchema,
    { activity: { type: 'vortil', game: 'x', channelId: null } },
    'activity.game',
    'Opção inválida',
  ],
]
test.each(refused.map(([schema, body, path, message]) => ({ schema, body, path, message })))(
  '$path $body is refused: $message',
  ({ schema, body, path, message }) => {
    const issues = schema.safeParse(body).error?.issues.map((issue) => [issue.path.join('.'), issue.message])
    expect(issues).toEqual([[path, message]])
  },
)
