import { expect, test } from 'vitest'
import type { ZodType } from 'zod'
import { deleteAccountSchema, loginSchema, registerSchema } from './accounts.ts'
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
  [loginSchema, { login: 'ana', password: '' }, 'password', 'Informe a senha'],
  [deleteAccountSchema, { password: 'x', confirm: 'excluir' }, 'confirm', 'Digite EXCLUIR para confirmar'],
  [createServerSchema, {}, 'name', 'Campo obrigatório'],
  [overwriteSchema, { allow: '-1', deny: '0' }, 'allow', 'Permissões inválidas'],
  [roleSchema, { color: 0x1000000 }, 'color', 'Máximo de 16777215'],
  [sendMessageSchema, { content: ' \n' }, 'content', 'A mensagem não pode ser vazia'],
  [sendMessageSchema, { content: 'oi', replyToId: 'x' }, 'replyToId', 'ID inválido'],
  [createPollSchema, { question: 'Sim?', options: ['Sim'] }, 'options', 'Pelo menos 2 opções'],
  [messageHistorySchema, { limit: '101' }, 'limit', 'Máximo de 100'],
  [streamReactionSchema, {}, '', 'Mande um emoji ou um texto'],
  [streamReactionSchema, { emoji: '🔥', text: 'oi' }, '', 'Mande um emoji ou um texto'],
  [streamReactionSchema, { emoji: '🔥a' }, 'emoji', 'Emoji inválido'],
  [streamReactionSchema, { text: 'a'.repeat(61) }, 'text', 'No máximo 60 caracteres'],
  [addSoundSchema, { name: ' ', emoji: '🔥', volume: '50' }, 'name', 'Dê um nome ao efeito'],
]
test.each(refused)('%# %o is refused', (schema, body, path, message) => {
  const issues = schema.safeParse(body).error?.issues.map((issue) => [issue.path.join('.'), issue.message])
  expect(issues).toEqual([[path, message]])
})
