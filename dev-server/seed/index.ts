import {
  ADMINISTRATOR_PERMISSIONS,
  MEMBER_PERMISSIONS,
  MODERATOR_PERMISSIONS,
  PERMISSIONS,
} from '#shared/protocol/permissions.ts'
import type { RelationshipType, Role } from '#shared/protocol/records.ts'
import { newAccount } from '../accounts.ts'
import {
  emptyData,
  entry,
  idAt,
  type Data,
  type StoredChannel,
  type StoredMessage,
  type StoredServer,
} from '../data.ts'
import { readImage } from '../images.ts'
import { demoToken } from '../sessions.ts'
import { paint } from './painter.ts'
import { PEOPLE } from './people.ts'
import { PORTRAITS, SKETCHES } from './pictures.ts'
import * as talk from './talk.ts'
import { whistle } from './whistle.ts'

// Ids come from this fixed day, so they are the same at every start. The dates that people see are counted back
// from today: yesterday evening's conversation stays yesterday evening's.
const DAY = 24 * 60 * 60_000
const FIXED_TODAY = Date.UTC(2025, 11, 1)

function clock(daysAgo: number, time: string) {
  const [hours, minutes] = time.split(':').map(Number)
  const now = new Date()
  const shown = new Date(now.getFullYear(), now.getMonth(), now.getDate() - daysAgo, hours, minutes).getTime()
  return { fixed: FIXED_TODAY - daysAgo * DAY + (hours * 60 + minutes) * 60_000, shown }
}

const iso = (time: number) => new Date(time).toISOString()

/** The state that the server starts with. */
export function seed(): Data {
  const data = emptyData()
  const begin = clock(400, '12:00')
  let made = 0
  const id = () => idAt(begin.fixed, ++made)

  const password = process.env.DEV_PASSWORD || 'bramblo'
  const people: Record<string, string> = {}
  for (const person of PEOPLE) {
    const account = newAccount({ ...person, id: id(), password, createdAt: iso(begin.shown) })
    data.accounts.set(account.id, account)
    people[person.username] = account.id
    const token = demoToken(person.username)
    const now = iso(Date.now())
    data.sessions.set(token, {
      id: id(),
      token,
      userId: account.id,
      deviceName: 'Conta de demonstração',
      createdAt: now,
      lastUsedAt: now,
      demo: true,
      listed: false,
    })
  }
  for (const [name, drawing] of Object.entries(PORTRAITS)) data.pictures.set(name, paint(128, 128, drawing))

  function addServer(
    name: string,
    icon: string | null,
    owner: string,
    members: string[],
    description: string,
  ) {
    const serverId = id()
    const server: StoredServer = {
      id: serverId,
      name,
      description,
      icon,
      ownerId: people[owner],
      roles: [],
      members: new Map(),
      bans: new Map(),
      invites: [],
      audit: [],
    }
    const addRole = (role: string, permissions: bigint, look: Partial<Role> = {}) => {
      const roleId = id()
      server.roles.push({
        id: roleId,
        serverId,
        name: role,
        color: null,
        permissions: String(permissions),
        position: server.roles.length,
        isDefault: server.roles.length === 0,
        hoist: false,
        mentionable: false,
        ...look,
      })
      return roleId
    }
    addRole('@todos', MEMBER_PERMISSIONS)
    for (const member of members) {
      server.members.set(people[member], {
        userId: people[member],
        nickname: null,
        roleIds: [],
        joinedAt: iso(begin.shown),
      })
    }
    data.servers.set(serverId, server)
    let parentId: string | null = null
    let position = 0
    const addChannel = (type: StoredChannel['type'], channel: string, more: Partial<StoredChannel> = {}) => {
      const made: StoredChannel = {
        id: id(),
        serverId,
        type,
        name: channel,
        topic: null,
        parentId: type === 'category' ? null : parentId,
        position: position++,
        userLimit: null,
        overwrites: [],
        messages: [],
        ...more,
      }
      if (type === 'category') parentId = made.id
      data.channels.set(made.id, made)
      return made
    }
    const give = (roleId: string, ...names: string[]) => {
      for (const member of names) server.members.get(people[member])!.roleIds.push(roleId)
    }
    return { server, addRole, addChannel, give }
  }

  function write(channel: StoredChannel, scenes: talk.Scene[]): void {
    const known = new Map<string, string>()
    for (const [daysAgo, time, lines] of scenes) {
      const at = clock(daysAgo, time)
      let passed = 0
      for (const [who, text, extra = {}] of lines) {
        const messageId = idAt(at.fixed + passed, channel.position)
        const message: StoredMessage = {
          id: messageId,
          authorId: people[who],
          type: extra.system ? 'system' : 'default',
          content: text.replace(/@\{([\w.]+)\}/g, (_, name: string) => `<@${people[name]}>`),
          createdAt: iso(at.shown + passed),
          editedAt: extra.edited && iso(at.shown + passed + 90_000),
          pinned: extra.pinned ?? false,
          mentions: [...text.matchAll(/@\{([\w.]+)\}/g)].map(([, name]) => people[name]),
          mentionEveryone: extra.everyone ?? false,
          replyToId: extra.to && known.get(extra.to),
          fileIds: addFiles(extra, people[who], channel.id, messageId),
          reactions: Object.entries(extra.react ?? {}).map(([emoji, names]) => ({
            emoji,
            userIds: names.split(' ').map((name) => people[name]),
          })),
          poll: extra.poll && {
            question: extra.poll.question,
            options: Object.keys(extra.poll.options),
            multiple: extra.poll.multiple ?? false,
            votes: new Map(
              Object.values(extra.poll.options).flatMap((names, option) =>
                names.split(' ').map((name): [string, number[]] => [people[name], [option]]),
              ),
            ),
          },
          roll: extra.roll,
        }
        channel.messages.push(message)
        if (extra.as) known.set(extra.as, messageId)
        passed += 12_000 + text.length * 450
      }
    }
  }

  function addFiles(
    { picture, file, voice }: talk.Extra,
    ownerId: string,
    channelId: string,
    messageId: string,
  ) {
    const common = { id: id(), ownerId, channelId, messageId, isImage: false, spoiler: false }
    if (picture) {
      const painted = paint(640, 400, SKETCHES[picture.sketch])
      const { width, height } = readImage(painted.bytes)!
      const spoiler = picture.spoiler ?? false
      data.files.set(common.id, {
        ...common,
        ...painted,
        filename: picture.name,
        isImage: true,
        width,
        height,
        spoiler,
      })
    } else if (file) {
      data.files.set(common.id, {
        ...common,
        type: 'text/csv',
        bytes: Buffer.from(file.text),
        filename: file.name,
      })
    } else if (voice) {
      data.files.set(common.id, { ...common, ...whistle(voice), filename: 'mensagem-de-voz.wav' })
    } else {
      return []
    }
    return [common.id]
  }

  const everybody = PEOPLE.map(({ username }) => username)
  const hide = (roleId: string) => ({
    targetType: 'role' as const,
    targetId: roleId,
    allow: '0',
    deny: String(PERMISSIONS.VIEW_CHANNEL),
  })

  const turma = addServer('Turma', 'arvore', 'ana', everybody, 'O quintal de sempre, agora com Wi-Fi.')
  const cooks = turma.addRole('Mestres da cozinha', 0n, { color: 0xf2a65a, hoist: true, mentionable: true })
  const players = turma.addRole('Jogatina', 0n, { color: 0x6ecb7c, mentionable: true })
  const moderators = turma.addRole('Moderador', MODERATOR_PERMISSIONS, { color: 0x5aa9f2 })
  const admins = turma.addRole('Administrador', ADMINISTRATOR_PERMISSIONS, { color: 0xff6f9f, hoist: true })
  turma.give(admins, 'ana')
  turma.give(moderators, 'bruno')
  turma.give(cooks, 'marina.s', 'seulucio')
  turma.give(players, 'caio', 'rafa_r', 'bruno')
  turma.server.members.get(people.seulucio)!.nickname = 'Seu Lúcio 🥭'

  turma.addChannel('category', 'Conversa')
  const geral = turma.addChannel('text', 'geral', {
    topic: 'Conversa solta. Spoiler de novela só com aviso.',
  })
  const jogos = turma.addChannel('text', 'jogos', { topic: 'Marque, jogue, reclame.' })
  const receitas = turma.addChannel('text', 'receitas')
  const planos = turma.addChannel('text', 'festa-surpresa', {
    overwrites: [
      hide(turma.server.roles[0].id),
      { targetType: 'role', targetId: moderators, allow: String(PERMISSIONS.VIEW_CHANNEL), deny: '0' },
    ],
  })
  turma.addChannel('category', 'Voz')
  turma.addChannel('voice', 'Sala')
  const varanda = turma.addChannel('voice', 'Varanda', { userLimit: 12 })
  turma.addChannel('text', 'baladinha', musicChannel(turma.server))
  write(geral, talk.GERAL)
  write(jogos, talk.JOGOS)
  write(receitas, talk.RECEITAS)
  write(planos, talk.PLANOS)

  const beach = addServer(
    'Praianos',
    'onda',
    'duda',
    ['duda', 'ana', 'bianog', 'marina.s', 'caio'],
    'Areia até no teclado.',
  )
  write(beach.addChannel('text', 'maré'), talk.PRAIA)
  beach.addChannel('voice', 'Quiosque')
  const books = addServer(
    'Clube do Livro',
    'livros',
    'bianog',
    ['bianog', 'ana', 'teodoro', 'bruno'],
    'Um livro por mês, em tese.',
  )
  write(books.addChannel('text', 'conversa'), talk.LIVROS)
  books.addChannel('voice', 'Leitura em voz alta')

  for (const [one, other, scenes] of talk.PRIVATE) {
    const both = [people[one], people[other]]
    const channel: StoredChannel = {
      id: id(),
      type: 'dm',
      name: '',
      topic: null,
      parentId: null,
      position: 0,
      userLimit: null,
      overwrites: [],
      people: both,
      openFor: new Set(both),
      messages: [],
    }
    data.channels.set(channel.id, channel)
    write(channel, scenes)
  }

  const relate = (one: string, other: string, type: RelationshipType, back = type) => {
    entry(data.relations, people[one], () => new Map()).set(people[other], type)
    entry(data.relations, people[other], () => new Map()).set(people[one], back)
  }
  for (const other of ['bruno', 'caio', 'duda', 'bianog', 'teodoro', 'marina.s'])
    relate('ana', other, 'friend')
  for (const other of ['caio', 'seulucio', 'rafa_r', 'joaopedro']) relate('bruno', other, 'friend')
  relate('caio', 'rafa_r', 'friend')
  relate('rafa_r', 'ana', 'outgoing', 'incoming')

  // Everybody has read everything but what came last, so that there is something new to find.
  for (const channel of data.channels.values()) {
    for (const userId of channel.people ?? data.servers.get(channel.serverId!)!.members.keys()) {
      const unread = channel === geral ? 7 : channel === jogos || channel.serverId === beach.server.id ? 2 : 0
      const last = channel.messages.at(-1 - unread)?.id
      if (last) entry(data.reads, userId, () => new Map()).set(channel.id, last)
    }
  }

  const talking = clock(0, '00:00').shown
  for (const [name, flags] of [
    ['rafa_r', { selfStream: true }],
    ['teodoro', { selfMute: true, watching: people.rafa_r }],
    ['duda', {}],
  ] as const) {
    data.voice.set(people[name], {
      userId: people[name],
      channelId: varanda.id,
      serverId: turma.server.id,
      selfMute: false,
      selfDeaf: false,
      selfVideo: false,
      selfStream: false,
      serverMute: false,
      watching: null,
      joinedAt: talking,
      ...flags,
    })
  }
  return data
}

/** The channel for the call's music commands: everybody reads it, nobody chats there. */
export function musicChannel({ roles }: StoredServer): Partial<StoredChannel> {
  return {
    kind: 'baladinha',
    overwrites: [
      { targetType: 'role', targetId: roles[0].id, allow: '0', deny: String(PERMISSIONS.SEND_MESSAGES) },
    ],
  }
}
