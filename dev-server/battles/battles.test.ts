import { afterEach, beforeEach, expect, test } from 'vitest'
import type { BattleProfile, BattleView } from '#shared/battle/records.ts'
import { mulberry32 } from '#shared/random.ts'
import { MINUTE, SECOND, xpForLevel } from '../pets/numbers.ts'
import { deliver } from '../pets/mail/mailbox.ts'
import { activePet } from '../pets/pet.ts'
import { openDemo, testClient, type TestClient } from '../test-client.ts'
import { purseOf } from '../wallet/wallet.ts'

let demo: Awaited<ReturnType<typeof openDemo>>
beforeEach(async () => {
  demo = await openDemo()
  demo.server.app.clock.hold()
  demo.server.app.random = mulberry32(11)
})
afterEach(() => demo.close())

const pass = (ms: number) => demo.server.app.clock.advance(ms)
const petOf = ({ id }: TestClient) => activePet(demo.server.app, id)
const coins = ({ id }: TestClient) => purseOf(demo.server.app, id)!.coins
const post = async (who: TestClient, path: string, body = {}) =>
  (await who.call('POST', `/battle/${path}`, body)).body
const profile = async (who: TestClient): Promise<BattleProfile> => (await who.call('GET', '/battle/@me')).body

async function duel(): Promise<BattleView> {
  const { id } = await post(demo.ana, 'invite', { targetId: demo.bruno.id })
  return post(demo.bruno, `invite/${id}/accept`)
}

test('a stake is taken from both at the start, and paid once at the end', async () => {
  const { ana, bruno, caio } = demo
  const [before, level] = [[coins(ana), coins(bruno)], (await profile(ana)).level]
  const { id, you, sides } = await duel()
  expect([you, sides[0].mp, sides[1].mp! > 0]).toEqual([1, undefined, true])
  await post(ana, `${id}/bet`, { amount: 80 })
  await post(bruno, `${id}/bet`, { amount: 30 })
  expect((await post(caio, `${id}/bet`, { amount: 1 })).error).toBeDefined()
  pass(10 * SECOND)
  expect([coins(ana), coins(bruno)]).toEqual([before[0] - 30, before[1] - 30])

  // Watching shows neither's MP, and no skills.
  const watched: BattleView = await post(caio, `${id}/spectate`)
  expect([watched.spectator, watched.skills, watched.sides[0].mp]).toEqual([true, [], undefined])
  await Promise.all([
    post(bruno, `${id}/action`, { k: 'forfeit' }),
    post(ana, `${id}/action`, { k: 'forfeit' }),
  ])
  const { result } = (await ana.call('GET', `/battle/${id}`)).body as BattleView
  expect(result).toMatchObject({ outcome: 'forfeit1', won: true, gold: 30, xp: 20 + 2 * sides[1].level })
  expect([coins(ana), coins(bruno)]).toEqual([before[0] + 30, before[1] - 30])
  expect((await profile(ana)).active).toBeNull()
  expect((await profile(ana)).level).toBe(level + 1)
  pass(5 * MINUTE)
  expect((await ana.call('GET', `/battle/${id}`)).status).toBe(404)
})

test('turns that run out use effort, and the third in a row gives up', async () => {
  const { ana, bruno } = demo
  const { id } = await duel()
  pass(10 * SECOND)
  const look = async (who = ana): Promise<BattleView> => (await who.call('GET', `/battle/${id}`)).body
  const [mover, other] = (await look()).turn === 0 ? [ana, bruno] : [bruno, ana]
  expect((await post(other, `${id}/action`, { k: 'skill', skill: 'effort' })).error.message).toBe(
    'Espere a sua vez',
  )
  const { turn } = await look()
  for (let missed = 0; missed < 2; missed++) {
    while ((await look()).turn === turn) pass(SECOND)
    await post(other, `${id}/action`, { k: 'skill', skill: 'effort' })
  }
  while ((await look()).phase !== 'over') pass(SECOND)
  expect((await look(mover)).result).toMatchObject({ outcome: `forfeit${turn}`, won: false })
})

test('wounds go home with the pet, and training leaves none', async () => {
  const { ana } = demo
  Object.assign(petOf(ana), { hpPct: 1, mpPct: 100 })
  const training: BattleView = await post(ana, 'training')
  expect(training.sides[0].hp).toBe(training.sides[0].maxHp)
  pass(3 * SECOND)
  const items = petOf(ana).bag.herb
  while (((await ana.call('GET', `/battle/${training.id}`)).body as BattleView).turn !== 0) pass(SECOND)
  const { itemsLeft }: BattleView = await post(ana, `${training.id}/action`, { k: 'item', item: 'herb' })
  await post(ana, `${training.id}/action`, { k: 'forfeit' })
  expect([itemsLeft, petOf(ana).bag.herb, petOf(ana).hpPct]).toEqual([2, items, 1])

  const { id } = await duel()
  expect((await ana.call('POST', '/pets/@me/shop/reset', {})).status).toBe(409)
  while ((await profile(ana)).active) pass(SECOND)
  expect((await ana.call('GET', `/battle/${id}`)).body.result.won).toBe(false)
  expect(petOf(ana)).toMatchObject({ fainted: true, sleeping: true })
  expect((await post(ana, 'training')).error.message).toContain('desmaiado')
  expect(await post(ana, '@me/use', { item: 'potion_s' })).toMatchObject({ fainted: false })
})

test('a wild pet waits a minute for its answer, and costs an absent owner the walk', async () => {
  const { ana } = demo
  const walk = () => ana.call('POST', '/pets/@me/expedition', {})
  Object.assign(petOf(ana).needs, { energy: 100 })
  await walk()
  pass(20 * SECOND)
  expect((await ana.next('PET_BATTLE')).kind).toBe('encounter')
  expect((await profile(ana)).encounter).toMatchObject({ species: expect.any(String) })
  pass(MINUTE)
  const { body: pet } = await ana.call('GET', '/pets/@me')
  expect(pet).toMatchObject({ hpPct: 70, returned: { kind: 'nothing' } })
  expect((await profile(ana)).encounter).toBeNull()
  expect((await post(ana, 'wild/fight')).error.message).toContain('foi embora')
})

test('the next level brings skills, and pending ones become scrolls while there is room', async () => {
  const { ana } = demo
  const ids = ({ skills }: BattleProfile, wanted: string) =>
    skills.filter(({ state }) => state === wanted).map(({ id }) => id)
  expect(ids(await profile(ana), 'pending')).toEqual([])
  petOf(ana).xp = xpForLevel(18)
  const grown = await profile(ana)
  expect([grown.scrollUnlocked, ids(grown, 'pending')]).toEqual([
    true,
    ['cat_hypno_gaze_up', 'cat_nekomata_twin'],
  ])

  const learned = await post(ana, '@me/skills/cat_hypno_gaze_up/learn', { replace: 'cat_hypno_gaze' })
  expect(ids(learned, 'equipped')).toContain('cat_hypno_gaze_up')
  expect(ids(learned, 'equipped')).not.toContain('cat_hypno_gaze')
  const { scrolls } = await post(ana, '@me/skills/cat_nekomata_twin/scroll', {})
  expect(scrolls).toContainEqual({ skill: 'cat_nekomata_twin', qty: 1 })
  // Without a free slot a scroll isn't spent on nothing.
  expect((await post(ana, '@me/scrolls/cat_nekomata_twin/use', { replace: null })).error).toBeDefined()
  const used = await post(ana, '@me/scrolls/cat_nekomata_twin/use', { replace: 'cat_scratch' })
  expect([used.scrolls.length, ids(used, 'pending')]).toEqual([1, []])
})

test('a skill bought by letter is learned at once where it fits, else its stone goes into the bag', async () => {
  const { ana, server } = demo
  const letter = deliver(server.app, petOf(ana), 'nilo-pedra')!
  expect(letter.art).toEqual([expect.stringMatching(/^pedra-/)])
  const buy = async (skill: string) => {
    Object.assign(letter, { state: 'open', deal: { ...letter.deal, skill } })
    return (await ana.call('POST', `/pets/@me/mail/${letter.id}/accept`, {})).body.outcome.skill
  }
  const before = await profile(ana)
  expect([await buy('elem_magma_wall'), await buy('elem_frost_veil')]).toEqual([
    'elem_magma_wall',
    'elem_frost_veil',
  ])
  const after = await profile(ana)
  expect(after.skills.at(-1)).toMatchObject({ id: 'elem_magma_wall', state: 'pending' })
  expect(after.stones!.slice(before.stones!.length)).toMatchObject([
    { skill: 'elem_frost_veil', usable: false },
  ])
})

test('the awakening gives the own egg back with its name, once, and then a first power', async () => {
  const lucio = await testClient(demo.server, 'seulucio')
  const pets = async (method: string, path: string, body?: object) =>
    (await lucio.call(method, `/pets/@me/${path}`, body)).body
  const { eligible, options } = await pets('GET', 'rupture')
  expect([eligible, options.map(({ isOriginal }: { isOriginal: boolean }) => isOriginal)]).toEqual([
    true,
    [false, true, false],
  ])
  expect((await pets('GET', 'rupture')).options).toEqual(options)
  const { pet } = await pets('POST', 'rupture/choose', { choice: options[1].id, egg: options[0].egg })
  expect(pet).toMatchObject({ phase: 'egg', level: 1, ruptureSeen: true, egg: options[1].egg })
  expect((await pets('POST', 'rupture/choose', { choice: options[1].id })).error).toBeDefined()
  await pets('POST', 'taps', { total: 25 })
  expect(await pets('POST', 'introduce')).toMatchObject({ phase: 'active', name: 'Tufão' })

  const [first] = await pets('GET', 'rupture/starter-skills')
  expect((await pets('POST', 'rupture/first-skill', { skillId: first.id })).skills).toMatchObject([
    { id: first.id },
  ])
  expect((await pets('POST', 'rupture/first-skill', { skillId: first.id })).error).toBeDefined()
  lucio.close()
})

test('the house takes up a challenge, matches a stake, and duels when its houses are seen', async () => {
  const { ana, server } = demo
  const duda = server.userId('duda')
  await post(ana, 'invite', { targetId: duda })
  pass(2 * SECOND)
  const { id } = (await profile(ana)).active!
  await post(ana, `${id}/bet`, { amount: 40 })
  pass(9 * SECOND)
  expect((await profile(ana)).active!.stake.agreed).toBe(25)
  while ((await profile(ana)).active) pass(SECOND)
  expect(activePet(server.app, duda)).toMatchObject({ hpPct: 100, fainted: false })

  const { body: friends } = await ana.call('GET', '/pets/friends')
  const teo = friends.find(({ userId }: { userId: string }) => userId === server.userId('teodoro'))
  expect(teo.fight).toMatchObject({ mode: 'duel', opponent: expect.stringContaining('Rafa') })
  expect(await post(ana, `${teo.fight.battleId}/spectate`)).toMatchObject({ spectator: true })
})
