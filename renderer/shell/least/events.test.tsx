/** Each event with the least that any server sends: without what may be absent, and with the shortest lists. */
import { expect, test } from 'vitest'
import { useEntities } from '#core/entities/store.ts'
import { wallTime } from '#core/graphics/frames.ts'
import { GATEWAY_HANDLERS } from '#core/net/events.ts'
import { useSession } from '#core/session/store.ts'
import { useUi } from '#core/ui/store.ts'
import { DEFAULT_SETTINGS } from '#shared/protocol/default-settings.ts'
import { feedEntry, flight, rouletteRound, sportsGame, sportsTicket } from '../../../test/casino.ts'
import { settle } from '../../../test/dom.tsx'
import { testFarm } from '../../../test/farm.ts'
import { testFishing } from '../../../test/fishing.ts'
import { testPet } from '../../../test/pets.ts'
import { ana, bruno, caio, channel, member, message, role, server } from '../../../test/records.ts'
import { openWindow, READY, tell, voiceState } from '../../../test/whole-window.tsx'
import { testRoom, testWalker } from '../../../test/world.ts'

const now = wallTime()
/** No machine is so slow that it would pass. */
const soon = new Date(now + 3_600_000).toISOString()

const { appearance, egg, home } = testPet()
const guest = {
  ...{ userId: '2', name: 'Nevasca', level: 3, stage: 1, appearance, accessories: [], home },
  ...{ sleeping: false, away: false, relation: null },
}
const visit = { id: 'v1', hostId: '1', visitorId: '2', host: { ...guest, userId: '1' }, visitor: guest }
const relation = { level: 'amigos', score: 0, love: false, lovePoints: 0, loveRequestedBy: null, left: {} }
const nothing = { items: [], accessories: [] }
const trade = {
  ...{ id: 't1', status: 'offered', fromId: '2', toId: '1', details: {}, expiresAt: soon },
  ...{ give: nothing, want: nothing },
}
const duel = { id: 'd1', fromName: 'Bruno', game: 'velha', expiresAt: soon }
const fighter = {
  ...{ name: 'Nevasca', species: 'gato', palette: 'brasa', level: 7, types: ['fogo'], hp: 8, maxHp: 8 },
  ...{ status: [], buffs: [], shield: 0, accessories: [] },
}
const battle = {
  ...{ id: 'b1', you: 0, turn: 0, phase: 'fighting', mode: 'duel', spectator: false, skills: [], items: {} },
  ...{ itemsLeft: 3, canFlee: false, night: false, deadline: soon, startsAt: soon },
  stake: { yours: null, theirs: null, agreed: 0 },
  sides: [{ ...fighter, mp: 3, maxMp: 9 }, fighter],
}

/** How it ended, in a word that isn't known here. */
const result = { outcome: 'tempo', home: false, xp: 5, gold: 0, leveledUp: false }

const table = {
  ...{ id: 'x', name: 'Mesa', dealer: 0, phase: 'waiting', activeSeat: null, dealerCards: [] },
  ...{ seats: [null, null, null, null, null], serverNow: now },
}

const inCall = { channelId: '5' }
const music = {
  ...{ ...inCall, active: true, playing: true, play: 1, gen: 1, serverTime: now, position: 0 },
  ...{ queue: [], index: 0, shuffle: false, repeat: false },
}
const pool = {
  ...{ ...inCall, id: '7', creatorId: '2', title: 'Quem dorme antes?', options: ['a', 'b'], stake: 5 },
  ...{ status: 'open', serverTime: now, openedAt: now, closesAt: now + 60_000, entries: [], votes: [] },
}
const board = { ...inCall, ownerId: '1', blocked: [], strokes: [] }

const inChat = { channelId: '20', messageId: '500', userId: '2' }

type Row = readonly [place: 'home' | 'call' | 'chat', name: string, payload: unknown, shown?: string]
/** Where the user is, and what they read there after the event. */
const EVENTS: readonly Row[] = [
  ['home', 'READY', READY, 'bruno'],
  ['home', 'USER_UPDATE', { ...ana, displayName: 'Aninha' }, 'Aninha'],
  ['home', 'USER_SETTINGS_UPDATE', DEFAULT_SETTINGS],
  ['home', 'PUBLIC_USER_UPDATE', { ...bruno, displayName: 'Bruninho' }, 'Bruninho'],
  ['home', 'PRESENCE_UPDATE', { userId: '2', status: 'idle', activity: null }, 'Ausente'],
  ['home', 'RELATIONSHIP_ADD', { id: '3', type: 'friend', user: caio }],
  ['home', 'RELATIONSHIP_REMOVE', { id: '2', type: 'friend' }, 'Nenhum amigo online'],
  ['home', 'NOTIFICATION_CREATE', { type: 'friend_request', data: { userId: '3' } }, 'pedido de amizade'],
  ['home', 'SERVER_CREATE', server({ id: '8', name: 'Outra' })],
  ['chat', 'SERVER_UPDATE', { id: '9', name: 'Turma nova' }, 'Turma nova'],
  ['chat', 'SERVER_DELETE', { id: '9' }],
  ['chat', 'CHANNEL_CREATE', channel('21', { name: 'novidades' }), 'novidades'],
  ['chat', 'CHANNEL_UPDATE', channel('20', { name: 'outro-nome' }), 'outro-nome'],
  ['chat', 'CHANNEL_DELETE', { id: '20' }, 'não está mais disponível'],
  ['home', 'DM_CREATE', { id: '31', type: 'dm', recipients: [caio], lastMessageId: null }, 'caio'],
  ['chat', 'ROLE_CREATE', role('11', 1)],
  ['chat', 'ROLE_UPDATE', role('10', 0)],
  ['chat', 'ROLE_DELETE', { serverId: '9', id: '11' }],
  ['chat', 'MEMBER_ADD', member(caio)],
  ['chat', 'MEMBER_UPDATE', member(ana)],
  ['chat', 'MEMBER_REMOVE', { serverId: '9', userId: '3' }],

  ['chat', 'MESSAGE_CREATE', message('501', { content: 'cheguei' }), 'cheguei'],
  ['chat', 'MESSAGE_UPDATE', message('500', { content: 'mudei' }), 'mudei'],
  ['chat', 'MESSAGE_DELETE', { channelId: '20', id: '500' }],
  ['chat', 'MESSAGE_DELETE_BULK', { channelId: '20', ids: ['500'] }],
  ['chat', 'REACTION_ADD', { ...inChat, emoji: '👍' }, '👍'],
  ['chat', 'REACTION_REMOVE', { ...inChat, emoji: '👍' }],
  ['chat', 'POLL_UPDATE', { ...inChat, voters: 1, options: [{ id: 0, votes: 1 }], userVotes: [0] }],
  ['chat', 'ATTACHMENT_VIEWED', { ...inChat, attachmentId: '1', views: 1, expired: false }],
  ['chat', 'TYPING_START', { channelId: '20', userId: '2' }, 'digitando'],
  ['chat', 'READ_STATE_UPDATE', { channelId: '20', lastReadMessageId: '500', mentionCount: 0 }],

  ['call', 'VOICE_STATE_UPDATE', voiceState('3', { user: caio }), 'caio'],
  ['call', 'VOICE_STATE_REMOVE', { ...inCall, userId: '2' }],
  ['call', 'VOICE_MOVE', { ...inCall, fromChannelId: '6', serverId: '9', byUserId: '2' }],
  ['home', 'CALL_RING', { channelId: '30', caller: bruno, video: false }, 'Chamada de voz recebida'],
  ['home', 'CALL_RING_CANCEL', { channelId: '30', reason: 'timeout' }],
  ['call', 'CALL_CLIP', { ...inCall, userId: '2' }, 'bruno criou um clipe'],
  ['call', 'DIAG_REQUEST', null],
  ['call', 'SCREEN_REACT', { ...inCall, streamerId: '2', userId: '3', emoji: '🔥' }],
  [
    'call',
    'SOUND_PLAY',
    { ...inCall, serverId: '9', soundId: '4', userId: '2', emoji: '🎺', volume: 50 },
    '🎺',
  ],
  ['call', 'SOUNDS_CHANGED', { serverId: '9' }],
  ['call', 'MUSIC_STATE', music, 'A fila está vazia'],
  ['call', 'MUSIC_STATE', { ...inCall, active: false }],
  ['call', 'MUSIC_PRESENCE', { ...inCall, active: true, playing: false }, 'Bramblo Music'],
  ['call', 'CALL_POOL', pool, 'Entradas abertas'],
  ['call', 'CALL_ACTS', { ...inCall, board: ['2'] }, 'todo mundo rabisca junto'],
  ['call', 'BOARD', { ...inCall, t: 'full', board }, 'todo mundo rabisca junto'],

  ['home', 'PET_SYNC', testPet(), 'Pipoca'],
  ['home', 'PET_SYNC', { phase: 'egg', taps: 3, tapsRequired: 25, egg }, 'Continue clicando no ovo'],
  [
    'home',
    'PET_SYNC',
    { phase: 'naming', taps: 25, tapsRequired: 25, egg, appearance, stage: 0 },
    'Escolher nome',
  ],
  ['home', 'PET_COINS', { coins: 5 }],
  ['home', 'PET_CHIPS', { chips: 5 }],
  ['home', 'PET_PRIZE', { source: 'x', rarity: 'comum' }, 'Seu mascote achou algo'],
  ['home', 'PET_MAIL', { unread: 1 }, '1 carta nova'],
  ['home', 'PET_VISIT', visit, 'Nevasca veio visitar'],
  ['home', 'PET_VISIT_END', { id: 'v1', hostId: '1' }],
  ['home', 'PET_VISIT_MOVE', { id: 'v1', at: 0 }],
  ['home', 'PET_ROOM', { hostId: '1' }],
  ['home', 'PET_SOCIAL', { actorId: '2', targetId: '1', action: 'carinho' }],
  ['home', 'PET_RELATION', { userId: '2', relation }],
  ['home', 'PET_TRADE', trade, 'bruno quer negociar'],
  ['home', 'PET_PVP', { kind: 'invite', invite: duel }, 'Bruno te desafiou'],
  ['home', 'PET_BATTLE', { view: battle, events: [] }, 'Esforço'],
  ['home', 'PET_BATTLE', { view: { ...battle, phase: 'countdown' }, events: [] }, 'para começar'],
  ['home', 'PET_BATTLE', { view: { ...battle, phase: 'over', result }, events: [] }, 'Fim da batalha'],
  ['home', 'WORLD_ROOM', testRoom('campo', testWalker())],
  ['home', 'WORLD_CHAT', { id: '1', userId: '2', name: 'Bruno', text: 'oi' }],
  ['home', 'FARM_VISIT', { kind: 'ask', from: '2', name: 'Bruno' }, 'Bruno quer visitar'],
  ['home', 'FARM_FIRST', { name: 'Bruno', trophy: 'feito_9000' }],
  ['home', 'FARM_NOTE', { text: 'Um corvo comeu uma planta', kind: 'novidade' }, 'Um corvo'],
  ['home', 'PET_FX', testFarm(), 'Fazendeiro nv. 1'],
  ['home', 'FISHING', testFishing(), 'Pesqueiro nv. 1'],

  ['home', 'BET_CASHIER', { chips: 1, coins: 1, pending: [] }],
  ['home', 'BET_FEED', feedEntry()],
  ['home', 'BET_AVIATOR', flight()],
  ['home', 'BET_TABLE', table],
  ['home', 'BET_REACTION', { id: 'r1', tableId: 'x', userId: '2', userName: 'Bruno', emoji: '🔥' }],
  ['home', 'BET_KICKED', { tableId: 'x', dealer: 'Dona Ás', message: 'Até logo' }, 'Dona Ás: Até logo'],
  ['home', 'BET_ROULETTE', rouletteRound()],
  ['home', 'BET_HORSES', { ...rouletteRound(), game: 'horses' }],
  ['home', 'BET_SPORT', sportsGame()],
  ['home', 'BET_SPORT_RESULT', { bets: [sportsTicket({ s: 'won', pay: 20 })] }, 'Acertou!'],
  ['home', 'BANK_ROOM', { walkers: [], now }],
  ['home', 'BANK_AUCTION', null],
]

test.for(EVENTS)('%s: %s', async ([place, name, payload, shown = '']) => {
  const page = await openWindow(place, {
    'GET /pets/@me': () => testPet(),
    'GET /channels/20/messages?limit=50': () => [message('500')],
  })
  await tell(name, payload)
  await settle()
  await settle()
  expect(page.faults()).toEqual([])
  expect(page.text()).toContain(shown)
})

test('what is told twice counts once', async () => {
  const page = await openWindow('chat', { 'GET /channels/20/messages?limit=50': () => [message('500')] })
  const counts = () => [
    useEntities.getState().servers['9']!.memberCount,
    useEntities.getState().readStates['30']?.mentionCount ?? 0,
    useSession.getState().unreadNotifications,
    Number(/👍(\d)/.exec(page.text())?.[1] ?? 0),
    useUi.getState().toasts.find(({ text }) => text.includes('veio visitar'))?.n ?? 0,
  ]
  await tell('PET_SYNC', testPet())
  const before = counts()
  for (const [name, payload] of [
    ['MEMBER_ADD', member(caio)],
    ['MESSAGE_CREATE', { ...message('501', { channelId: '30' }), author: bruno, serverId: undefined }],
    ['NOTIFICATION_CREATE', { type: 'dm', data: { authorId: '2' } }],
    ['REACTION_ADD', { ...inChat, emoji: '👍' }],
    ['PET_VISIT', visit],
  ] as const)
    for (let times = 0; times < 2; times++) await tell(name, payload)
  expect(counts()).toEqual(before.map((count) => count + 1))
})

test('none is missing above, but for the games in a call, which have a table of their own', () => {
  const missing = [...GATEWAY_HANDLERS.keys()].filter((name) => !EVENTS.some(([, told]) => told === name))
  expect(missing.sort()).toEqual(['ART', 'CITY', 'KARAOKE', 'PARTY', 'WORD'])
})
