/*
 * Runs the dev server's routes for servers, roles, invites, channels, members and bans through
 * three demo people, and checks both the replies and the events pushed to each of them. The tests
 * share one running server, so each makes a server of its own and looks only at that. Where a case
 * needs particular role permissions, some tests write them straight into the stored data. Many
 * checks put several statuses in one array, whose order is the order of the calls.
 */
import { afterAll, expect, test } from 'vitest'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import { openDemo } from '../test-client.ts'

const { server, ana, bruno, caio, close } = await openDemo()
afterAll(close)

/** A new server of Ana's that Bruno has joined. */
async function newServer() {
  const made = (await ana.call('POST', '/servers', { name: 'Novo' })).body
  const { code } = (await ana.call('POST', `/servers/${made.id}/invites`, {})).body
  await bruno.call('POST', `/invites/${code}/accept`, {})
  // Clears what creating and joining caused, so that a test can later expect an empty list of
  // events.
  for (const client of [ana, bruno, caio]) await client.forget()
  // Looks in the reply to the creation, so it finds only the three roles a server starts with.
  // Roles made later are found by the id in their own reply or in the stored data.
  const roleId = (name: string) => made.roles.find((role: { name: string }) => role.name === name).id
  return { id: made.id as string, path: `/servers/${made.id}`, code, roleId, channels: made.channels }
}

test('a new server has channels and roles; who joins is announced once', async () => {
  const made = (await ana.call('POST', '/servers', { name: 'Novo' })).body
  // The creator holds no role; ownership alone carries their rights.
  expect(made).toMatchObject({ ownerId: ana.id, memberCount: 1, myRoleIds: [] })
  expect(made.roles.map(({ name }: { name: string }) => name)).toEqual([
    'Administrador',
    'Moderador',
    '@todos',
  ])
  expect(made.channels[0].type).toBe('text')

  const { code } = (await ana.call('POST', `/servers/${made.id}/invites`, { maxUses: 1 })).body
  expect(code).toMatch(/^[A-Za-z0-9]{6,32}$/)
  const joined = (await bruno.call('POST', `/invites/${code}/accept`, {})).body
  expect(joined).toMatchObject({ id: made.id, memberCount: 2 })
  expect((await ana.next('MEMBER_ADD')).user.id).toBe(bruno.id)
  expect(await ana.next('MESSAGE_CREATE')).toMatchObject({ type: 'system', content: 'member_join' })
  await bruno.catchUp()
  // An absent event proves something only once everything sent has arrived, hence the catchUp
  // before it.
  expect(bruno.events.some(({ name }) => name === 'MEMBER_ADD')).toBe(false)
  // The invite allowed one use and Bruno took it, so for Caio the code is no longer found.
  expect((await caio.call('GET', `/invites/${code}`)).status).toBe(404)
})

test('who gains or loses sight of a channel is told so', async () => {
  const { path, roleId } = await newServer()
  const moderators = roleId('Moderador')
  const body = { type: 'text', name: 'secreto', privateRoleIds: [moderators] }
  const secret = (await ana.call('POST', `${path}/channels`, body)).body
  await bruno.catchUp()
  // Bruno holds no moderator role yet, so even the creation of the private channel must not reach
  // him.
  expect(bruno.events).toEqual([])

  // Gaining the role makes an existing channel appear to Bruno as if it were newly created.
  await ana.call('PATCH', `${path}/members/${bruno.id}`, { roleIds: [moderators] })
  expect((await bruno.next('CHANNEL_CREATE')).id).toBe(secret.id)
  expect(await bruno.next('SERVER_UPDATE')).toMatchObject({ myRoleIds: [moderators] })
  // The role's overwrite was what let Bruno see the channel. Without it the channel is gone for
  // him, though it still exists, and its messages answer 404 rather than 403.
  await ana.call('DELETE', `/channels/${secret.id}/overwrites/role/${moderators}`)
  expect(await bruno.next('CHANNEL_DELETE')).toEqual({ id: secret.id })
  expect((await bruno.call('GET', `/channels/${secret.id}/messages`)).status).toBe(404)
})

test('deleting a category frees its channels', async () => {
  const { path } = await newServer()
  const category = (await ana.call('POST', `${path}/channels`, { type: 'category', name: 'Grupo' })).body
  const body = { type: 'voice', name: 'Dentro', parentId: category.id }
  const inside = (await ana.call('POST', `${path}/channels`, body)).body
  await ana.call('DELETE', `/channels/${category.id}`)
  // The channel inside outlives its category and moves to the top level, which Bruno learns
  // through an update.
  expect(await bruno.next('CHANNEL_UPDATE')).toMatchObject({ id: inside.id, parentId: null })
})

test('what is allowed in a category counts there, and nowhere else', async () => {
  const { path, channels } = await newServer()
  const add = (name: string, more: object, by = ana) =>
    by.call('POST', `${path}/channels`, { type: 'text', name, ...more })
  const category = (await add('Grupo', { type: 'category' })).body.id
  const inside = (await add('dentro', { parentId: category })).body.id
  const [outside] = channels
  const bits = PERMISSIONS.MANAGE_CHANNELS | PERMISSIONS.CREATE_INVITE
  // The path has the form /servers/id, so splitting it at the slashes leaves the id at index 2.
  const everybody = server.data.servers.get(path.split('/')[2]!)!.roles.find((role) => role.isDefault)!
  // Takes both rights from everybody, so that Bruno can have them only through the overwrite on
  // the category.
  everybody.permissions = String(BigInt(everybody.permissions) & ~bits)
  await ana.call('PUT', `/channels/${category}/overwrites/member/${bruno.id}`, {
    allow: String(bits),
    deny: '0',
  })
  const move = (id: string, more = {}) =>
    bruno.call('PATCH', `${path}/channels/positions`, [{ id, position: 7, ...more }])
  const invite = (channelId?: string) => bruno.call('POST', `${path}/invites`, { channelId })
  const answers = await Promise.all([
    add('novo', { parentId: category }, bruno),
    add('novo', {}, bruno),
    invite(inside),
    invite(outside.id),
    invite(),
    move(outside.id),
  ])
  // Bruno may create a channel in the category but not at the top level. He may invite to the
  // inner channel, but neither to the outer one nor to the server as a whole, and he may not move
  // the outer channel.
  expect(answers.map(({ status }) => status)).toEqual([200, 403, 200, 403, 403, 403])
  // Reordering inside the category is allowed. Taking the channel out of it is not, since his
  // right ends there, and the single-channel route below must refuse it just the same.
  expect([(await move(inside)).status, (await move(inside, { parentId: null })).status]).toEqual([204, 403])
  expect((await bruno.call('PATCH', `/channels/${inside}`, { parentId: null })).status).toBe(403)

  const put = (side: 'allow' | 'deny', right: keyof typeof PERMISSIONS, by = bruno) =>
    by.call('PUT', `/channels/${inside}/overwrites/member/${bruno.id}`, {
      allow: '0',
      deny: '0',
      [side]: String(PERMISSIONS[right]),
    })
  const remove = () => bruno.call('DELETE', `/channels/${inside}/overwrites/member/${bruno.id}`)
  // Managing the channel is not enough to allow a right there: Bruno lacks MUTE_MEMBERS, but holds
  // CREATE_INVITE through the category.
  expect((await put('allow', 'MUTE_MEMBERS')).status).toBe(403)
  expect([(await put('allow', 'CREATE_INVITE')).status, (await remove()).status]).toEqual([200, 200])
  await put('deny', 'SPEAK', ana)
  // Both calls would lift the denial of SPEAK that Ana set, the first by replacing the overwrite
  // and the second by deleting it. Bruno must not give himself that right back.
  expect([(await put('deny', 'CONNECT')).status, (await remove()).status]).toEqual([403, 403])
})

test('role positions have no gaps, and nobody reaches above their own', async () => {
  const { id, path, roleId } = await newServer()
  const positions = () =>
    Object.fromEntries(server.data.servers.get(id)!.roles.map(({ name, position }) => [name, position]))
  await ana.call('POST', `${path}/roles`, { name: 'Novato' })
  // A new role enters directly above the default one and pushes the others up by one.
  expect(positions()).toEqual({ '@todos': 0, Novato: 1, Moderador: 2, Administrador: 3 })
  await ana.call('DELETE', `${path}/roles/${roleId('Moderador')}`)
  expect(positions()).toEqual({ '@todos': 0, Novato: 1, Administrador: 2 })

  const manage = String(PERMISSIONS.MANAGE_ROLES)
  const chief = (await ana.call('POST', `${path}/roles`, { name: 'Chefe', permissions: manage })).body
  const novato = server.data.servers.get(id)!.roles.find(({ name }) => name === 'Novato')!
  // Chefe was created at 1 and pushed Novato to 2. The swap puts Chefe at 2 and Novato at 1, so
  // the reply lists exactly these two.
  const swap = [
    { id: chief.id, position: 2 },
    { id: novato.id, position: 1 },
  ]
  expect((await ana.call('PATCH', `${path}/roles/positions`, swap)).body).toHaveLength(2)
  await ana.call('PATCH', `${path}/members/${bruno.id}`, { roleIds: [chief.id] })

  const edit = (role: string, permissions: bigint) =>
    bruno.call('PATCH', `${path}/roles/${role}`, { permissions: String(permissions) })
  // Bruno's highest role is now Chefe at 2. Administrador at 3 is out of his reach even for taking
  // rights away.
  expect((await edit(roleId('Administrador'), 0n)).status).toBe(403)
  // Novato at 1 is within reach, so here it is the right itself that is refused: Bruno cannot ban,
  // but he does hold MANAGE_ROLES and may pass it on.
  expect((await edit(novato.id, PERMISSIONS.BAN_MEMBERS)).status).toBe(403)
  expect((await edit(novato.id, PERMISSIONS.MANAGE_ROLES)).status).toBe(204)
  const roleIds = [roleId('Administrador')]
  expect((await bruno.call('PATCH', `${path}/members/${bruno.id}`, { roleIds })).status).toBe(403)
})

test('whoever manages roles gives those below their own and takes any right away, but adds only their own', async () => {
  const { id, path, code, roleId } = await newServer()
  await caio.call('POST', `/invites/${code}/accept`, {})
  const { MANAGE_ROLES, KICK_MEMBERS, BAN_MEMBERS, CREATE_INVITE } = PERMISSIONS
  // This is the stored array, so the permissions written through it below count at once.
  const { roles } = server.data.servers.get(id)!
  const everybody = roles.find((role) => role.isDefault)!
  const helper = (
    await ana.call('POST', `${path}/roles`, { name: 'Ajuda', permissions: String(KICK_MEMBERS) })
  ).body
  const chief = roles.find((role) => role.id === roleId('Moderador'))!
  chief.permissions = String(MANAGE_ROLES)
  await ana.call('PATCH', `${path}/members/${bruno.id}`, { roleIds: [chief.id] })

  const edit = async (role: string, permissions: bigint) =>
    (await bruno.call('PATCH', `${path}/roles/${role}`, { permissions: String(permissions) })).status
  const give = async (person: string, ...roleIds: string[]) =>
    (await bruno.call('PATCH', `${path}/members/${person}`, { roleIds })).status
  // Ajuda stands at 1, below Bruno's Moderador at 2, and may be given. His own role is equal to
  // his rank and may not, and Ana as the owner is above him.
  expect([
    await give(caio.id, helper.id),
    await give(caio.id, chief.id),
    await give(ana.id, helper.id),
  ]).toEqual([200, 403, 403])
  expect([await edit(helper.id, KICK_MEMBERS | BAN_MEMBERS), await edit(helper.id, 0n)]).toEqual([403, 204])
  // Taking away cannot be undone by the same person: Bruno removed KICK_MEMBERS just before, and
  // does not hold it himself.
  expect(await edit(helper.id, KICK_MEMBERS)).toBe(403)
  const members = BigInt(everybody.permissions)
  // The default role is exempt from the rank check, but not from the rule about giving foreign
  // rights.
  expect([
    await edit(everybody.id, members | KICK_MEMBERS),
    await edit(everybody.id, members & ~CREATE_INVITE),
  ]).toEqual([403, 204])
})

test('nicknames: everybody may change their own with either right, and nobody that of a higher rank', async () => {
  const { id, path, code, roleId } = await newServer()
  await caio.call('POST', `/invites/${code}/accept`, {})
  const { roles } = server.data.servers.get(id)!
  const rename = async (by: typeof ana, whom: typeof ana) =>
    (await by.call('PATCH', `${path}/members/${whom.id}`, { nickname: 'Novo' })).status
  // The default role lets Caio change his own nickname, but not Bruno's.
  expect([await rename(caio, caio), await rename(caio, bruno)]).toEqual([200, 403])
  // With the default role emptied, a nickname right can come only from the moderator role, which
  // Bruno gets and Caio does not.
  roles.find((role) => role.isDefault)!.permissions = '0'
  roles.find((role) => role.id === roleId('Moderador'))!.permissions = String(PERMISSIONS.MANAGE_NICKNAMES)
  await ana.call('PATCH', `${path}/members/${bruno.id}`, { roleIds: [roleId('Moderador')] })
  // MANAGE_NICKNAMES covers Bruno's own name as well as Caio's, who ranks lower. Ana owns the
  // server, so hers stays out of reach.
  expect([await rename(bruno, bruno), await rename(bruno, caio), await rename(bruno, ana)]).toEqual([
    200, 200, 403,
  ])
  expect(await rename(caio, caio)).toBe(403)
})

test('a banned person leaves with what they wrote, and stays out', async () => {
  const { path, code, channels } = await newServer()
  const { id } = (await bruno.call('POST', `/channels/${channels[0].id}/messages`, { content: 'spam' })).body
  expect((await bruno.call('PUT', `${path}/bans/${ana.id}`, {})).status).toBe(403)
  // The span of 3600 seconds reaches back over the message Bruno has just written, so its id must
  // appear in the bulk deletion.
  await ana.call('PUT', `${path}/bans/${bruno.id}`, { reason: 'spam', deleteMessageSeconds: 3600 })
  expect(await bruno.next('SERVER_DELETE')).toMatchObject({ reason: 'banned' })
  expect((await ana.next('MESSAGE_DELETE_BULK')).ids).toContain(id)
  // The invite code worked for Bruno before, so it is the ban that refuses him.
  expect((await bruno.call('POST', `/invites/${code}/accept`, {})).status).toBe(403)
  expect((await ana.call('GET', `${path}/bans`)).body).toMatchObject([
    { user: { id: bruno.id }, reason: 'spam' },
  ])
  // The log comes newest first, which puts the ban at index 0.
  const [latest] = (await ana.call('GET', `${path}/audit-log?limit=100`)).body
  expect(latest).toMatchObject({ action: 'member.ban', actor: { id: ana.id }, metadata: { name: 'bruno' } })
})

test('only its owner gives a server away or deletes it, with proof', async () => {
  const { id, path } = await newServer()
  const password = process.env.DEV_PASSWORD || 'bramblo'
  expect((await bruno.call('DELETE', path, { name: 'Novo' })).status).toBe(403)
  // The owner can neither leave nor be removed, which would leave the server without one. The
  // check accepts any status above 400 and does not fix which.
  for (const id of ['@me', ana.id]) {
    expect((await ana.call('DELETE', `${path}/members/${id}`)).status).toBeGreaterThan(400)
  }
  expect((await ana.call('POST', `${path}/transfer`, { userId: bruno.id, password: 'outra' })).status).toBe(
    403,
  )
  await ana.call('POST', `${path}/transfer`, { userId: bruno.id, password })
  // An exact match: the update carries nothing besides the id and the new owner.
  expect(await bruno.next('SERVER_UPDATE')).toEqual({ id, ownerId: bruno.id })
  expect((await bruno.call('DELETE', path, { name: 'outro' })).status).toBe(403)
  // Bruno is the owner by now, so the matching name suffices as proof. Ana is still a member and
  // so hears of the deletion.
  await bruno.call('DELETE', path, { name: 'Novo' })
  expect(await ana.next('SERVER_DELETE')).toEqual({ id, reason: 'deleted' })
})
