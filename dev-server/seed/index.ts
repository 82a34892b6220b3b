import {
  ADMINISTRATOR_PERMISSIONS,
  MEMBER_PERMISSIONS,
  MODERATOR_PERMISSIONS,
  PERMISSIONS,
} from '#shared/protocol/permissions.ts'
import type { NotificationRecord, Overwrite, RelationshipType, Role } from '#shared/protocol/records.ts'
import { emptyData, entry, type Data } from '../core/data.ts'
import { idAt } from '../core/ids.ts'
import type { StoredChannel } from '../servers/records.ts'
import { newAccount, newChannel, newRole, newServer } from '../core/make.ts'
import { musicChannel } from '../servers/servers.ts'
import { demoToken } from '../people/sessions.ts'
import { FOUNDING, idsInOrder, iso, moment } from './clock.ts'
import { paint } from './painter.ts'
import { PEOPLE } from './people.ts'
import { PORTRAITS, SKETCH_SIZE, SKETCHES, STICKERS } from './pictures.ts'
import * as talk from './talk.ts'
import { write } from './write.ts'

const PORTRAIT_SIZE = 128
const VIEW = String(PERMISSIONS.VIEW_CHANNEL)

/** The state that the server starts with: a group of friends in the middle of their conversation. */
export function seed(): Data {
  const data = emptyData()
  const nextId = idsInOrder()
  for (const [name, drawing] of Object.entries(PORTRAITS))
    data.pictures.set(name, paint(PORTRAIT_SIZE, PORTRAIT_SIZE, drawing))
  for (const [name, drawing] of Object.entries(SKETCHES)) {
    data.pictures.set(name, paint(SKETCH_SIZE.width, SKETCH_SIZE.height, drawing))
  }
  const people = addPeople(data, nextId)
  for (const name of STICKERS) {
    const id = nextId()
    data.stickers.set(id, { ...data.pictures.get(name)!, id, width: PORTRAIT_SIZE, height: PORTRAIT_SIZE })
    entry(data.stickerBooks, people.ana, () => []).push(id)
  }
  const { geral, jogos, varanda } = addTurma(data, people, nextId)
  const beach = openServer(data, people, nextId, {
    name: 'Praianos',
    icon: 'onda',
    description: 'Areia até no teclado.',
    members: ['duda', 'ana', 'bianog', 'marina.s', 'caio'],
  })
  const tides = beach.addChannel('text', 'maré', { topic: 'Vento, onda e convite de última hora.' })
  beach.addChannel('voice', 'Quiosque')
  const books = openServer(data, people, nextId, {
    name: 'Clube do Livro',
    icon: 'livros',
    description: 'Um livro por mês, em tese.',
    members: ['bianog', 'ana', 'teodoro', 'bruno'],
  })
  const reading = books.addChannel('text', 'conversa')
  books.addChannel('voice', 'Leitura em voz alta')
  write(data, people, tides, talk.PRAIA)
  write(data, people, reading, talk.LIVROS)

  for (const [one, other, scenes] of talk.PRIVATE) {
    const both = [people[one], people[other]]
    const channel = newChannel({ id: nextId(), type: 'dm', name: '', people: both, openFor: new Set(both) })
    data.channels.set(channel.id, channel)
    write(data, people, channel, scenes)
  }

  befriend(data, people)
  // Everybody has read all but what came last, so that there is something new to find.
  readUpTo(
    data,
    new Map([
      [geral, 7],
      [jogos, 2],
      [tides, 2],
    ]),
  )
  callNow(data, people, varanda)
  addHistory(data, people, varanda)
  return data
}

function addPeople(data: Data, nextId: () => string): Record<string, string> {
  const password = process.env.DEV_PASSWORD || 'bramblo'
  const ids: Record<string, string> = {}
  for (const person of PEOPLE) {
    const createdAt = iso(FOUNDING.shown)
    const account = newAccount({ ...person, id: nextId(), password, createdAt })
    data.accounts.set(account.id, account)
    ids[person.username] = account.id
    const token = demoToken(person.username)
    data.sessions.set(token, {
      id: nextId(),
      token,
      userId: account.id,
      deviceName: 'Conta de demonstração',
      createdAt,
      lastUsedAt: createdAt,
      demo: true,
      listed: false,
    })
  }
  return ids
}

interface Opening {
  name: string
  icon: string
  description: string
  /** The first one owns it. */
  members: string[]
}

function openServer(data: Data, people: Record<string, string>, nextId: () => string, opening: Opening) {
  const { members, ...fields } = opening
  const server = newServer({ ...fields, id: nextId(), ownerId: people[members[0]] })
  data.servers.set(server.id, server)
  for (const member of members) {
    const userId = people[member]
    server.members.set(userId, { userId, nickname: null, roleIds: [], joinedAt: iso(FOUNDING.shown) })
  }
  let parentId: string | null = null
  let position = 0

  function addRole(name: string, permissions: bigint, holders: string[], look: Partial<Role> = {}): Role {
    const role = newRole(server, name, permissions, { id: nextId(), ...look })
    server.roles.push(role)
    for (const holder of holders) server.members.get(people[holder])!.roleIds.push(role.id)
    return role
  }

  /** A channel belongs to the category added last. */
  function addChannel(
    type: StoredChannel['type'],
    name: string,
    fields: Partial<StoredChannel> = {},
  ): StoredChannel {
    if (type === 'category') parentId = null
    const place = { id: nextId(), serverId: server.id, parentId, position: position++ }
    const channel = newChannel({ type, name, ...place, ...fields })
    if (type === 'category') parentId = channel.id
    data.channels.set(channel.id, channel)
    return channel
  }

  addRole('@todos', MEMBER_PERMISSIONS, [])
  return { server, addRole, addChannel }
}

function addTurma(data: Data, people: Record<string, string>, nextId: () => string) {
  const { server, addRole, addChannel } = openServer(data, people, nextId, {
    name: 'Turma',
    icon: 'arvore',
    description: 'O quintal de sempre, agora com Wi-Fi.',
    members: PEOPLE.map(({ username }) => username),
  })
  addRole('Jogatina', 0n, ['caio', 'rafa_r', 'bruno'], { color: 0x6ecb7c, mentionable: true })
  const kitchen = ['marina.s', 'seulucio', 'duda']
  addRole('Mestres da cozinha', 0n, kitchen, { color: 0xf2a65a, hoist: true, mentionable: true })
  const moderators = addRole('Moderador', MODERATOR_PERMISSIONS, ['bruno'], { color: 0x5aa9f2 })
  addRole('Administrador', ADMINISTRATOR_PERMISSIONS, ['ana'], { color: 0xff6f9f, hoist: true })
  server.members.get(people.seulucio)!.nickname = 'Seu Lúcio 🥭'

  const secret: Overwrite[] = [
    { targetType: 'role', targetId: server.roles[0].id, allow: '0', deny: VIEW },
    { targetType: 'role', targetId: moderators.id, allow: VIEW, deny: '0' },
  ]
  addChannel('category', 'Conversa')
  const geral = addChannel('text', 'geral', { topic: 'Conversa solta. Spoiler de novela só com aviso.' })
  const jogos = addChannel('text', 'jogos', { topic: 'Marque, jogue, reclame.' })
  const receitas = addChannel('text', 'receitas')
  const festa = addChannel('text', 'festa-surpresa', { overwrites: secret })
  addChannel('category', 'Voz')
  addChannel('voice', 'Sala')
  const varanda = addChannel('voice', 'Varanda', { userLimit: 12 })
  addChannel('text', 'baladinha', musicChannel(server))

  write(data, people, geral, talk.GERAL)
  write(data, people, jogos, talk.JOGOS)
  write(data, people, receitas, talk.RECEITAS)
  write(data, people, festa, talk.FESTA)
  return { geral, jogos, varanda }
}

function befriend(data: Data, people: Record<string, string>): void {
  const relate = (one: string, other: string, type: RelationshipType, back = type) => {
    entry(data.relations, people[one], () => new Map()).set(people[other], type)
    entry(data.relations, people[other], () => new Map()).set(people[one], back)
  }
  for (const other of ['bruno', 'caio', 'duda', 'bianog', 'teodoro', 'marina.s'])
    relate('ana', other, 'friend')
  for (const other of ['caio', 'seulucio', 'rafa_r', 'joaopedro']) relate('bruno', other, 'friend')
  relate('caio', 'rafa_r', 'friend')
  relate('rafa_r', 'ana', 'outgoing', 'incoming')

  const notice = (
    fields: Pick<NotificationRecord, 'type' | 'data'>,
    daysAgo: number,
    time: string,
    read = false,
  ) => {
    const at = moment(daysAgo, time)
    const record = {
      id: idAt(at.fixed, 999),
      createdAt: iso(at.shown),
      readAt: read ? iso(at.shown + 60_000) : null,
    }
    entry(data.notifications, people.ana, () => []).push({ ...record, ...fields })
  }
  notice({ type: 'friend_accept', data: { userId: people.teodoro } }, 20, '10:30', true)
  notice({ type: 'friend_request', data: { userId: people.rafa_r } }, 1, '18:05')
}

/** `unread` says how many messages of a channel are still new to everybody. */
function readUpTo(data: Data, unread: Map<StoredChannel, number>): void {
  for (const channel of data.channels.values()) {
    const last = channel.messages.at(-1 - (unread.get(channel) ?? 0))?.id
    if (!last) continue
    for (const userId of channel.people ?? data.servers.get(channel.serverId!)!.members.keys()) {
      entry(data.reads, userId, () => new Map()).set(channel.id, last)
    }
  }
}

/** Some people are always talking. Nobody shares a screen: there would be nothing to watch. */
function callNow(
  data: Data,
  people: Record<string, string>,
  { id: channelId, serverId }: StoredChannel,
): void {
  for (const [at, name] of ['rafa_r', 'teodoro', 'duda'].entries()) {
    const userId = people[name]
    data.voice.set(userId, {
      userId,
      channelId,
      serverId: serverId!,
      selfMute: name === 'teodoro',
      selfDeaf: false,
      selfVideo: false,
      selfStream: false,
      serverMute: false,
      watching: null,
      joinedAt: moment(0, '00:00').shown + at * 60_000,
    })
  }
}

/** Calls of the past, which the year's recap and the memories tell of. */
function addHistory(data: Data, people: Record<string, string>, { id: channelId }: StoredChannel): void {
  for (const [daysAgo, time, minutes, ...names] of [
    [365, '21:00', 95, 'ana', 'bruno', 'duda'],
    [7, '21:00', 132, 'ana', 'bianog', 'marina.s', 'duda', 'bruno'],
    [3, '22:10', 48, 'ana', 'caio', 'rafa_r'],
    [2, '20:30', 61, 'ana', 'bruno', 'caio'],
  ] as [number, string, number, ...string[]][]) {
    const from = moment(daysAgo, time).shown
    for (const name of names)
      data.callLog.push({ channelId, userId: people[name], from, to: from + minutes * 60_000 })
  }
  for (let daysAgo = 1; daysAgo <= 23; daysAgo++) {
    const kg = daysAgo === 3 ? 6.4 : 2.5
    data.catches.push({ userId: people.ana, species: 'dourado', kg, at: moment(daysAgo, '18:00').shown })
  }
}
