/** What screens ask for, answered with the least that any server gives. */
import { act } from 'react'
import { expect, test } from 'vitest'
import type { ModalRequest } from '#core/ui/dialogs/dialog-props.ts'
import { type AppView, openModal, useUi } from '#core/ui/store.ts'
import { recapYear } from '#shell/home/recap.ts'
import { testProfile } from '../../../test/battle-profile.ts'
import { betsState, sportsGame } from '../../../test/casino.ts'
import { click, settle, type } from '../../../test/dom.tsx'
import { testFarm } from '../../../test/farm.ts'
import { testFishing } from '../../../test/fishing.ts'
import { testPet } from '../../../test/pets.ts'
import { ana, bruno, member, message } from '../../../test/records.ts'
import { openWindow } from '../../../test/whole-window.tsx'

const at = '2026-01-01T00:00:00Z'
const file = { id: '8', filename: 'a.png', size: 10, isImage: true }
const page = { kind: 'page', url: 'https://exemplo.com/z', youtube: false }
const picture = { src: '/embeds/img/1', large: true }
const entry = { actor: bruno, action: 'novidade.criada', targetType: 'user', targetId: '2', createdAt: at }

/** Messages of every kind, the last two of a newer version. */
const CARDS = [
  { roll: { k: 'dado', sides: 6, v: 3 } },
  { roll: { k: 'moeda', v: 'cara' } },
  { roll: { k: 'escolher', options: ['a', 'b'], v: 1 } },
  { roll: { k: '8ball', question: 'q', v: 2 } },
  { roll: { k: 'jokenpo', players: [], done: false } },
  { roll: { k: 'numero', min: 1, max: 9, v: 4 } },
  { roll: { k: 'sortear', pool: ['2', '3'], v: '2' } },
  { roll: { k: 'ship', a: '2', b: '3', v: 90 } },
  { music: { k: 'track', via: 'play', source: 'youtube', title: '', count: 1 } },
  { music: { k: 'cmd', c: 'fila' } },
  {
    poll: {
      question: 'q',
      options: [{ id: 0, text: 'a', votes: 0 }],
      multiple: false,
      voters: 0,
      myVotes: [],
    },
  },
  { embeds: [page, { ...page, kind: 'image', image: picture }, { ...page, kind: 'video', image: picture }] },
  { sticker: { id: '4', width: 100, height: 100 }, content: '' },
  { attachments: [file] },
  { attachments: [{ ...file, isImage: false }] },
  { attachments: [{ ...file, isImage: false, voice: { ms: 900, wave: '' } }] },
  { attachments: [{ ...file, viewOnce: { opened: false, views: 0, expired: false } }], content: '' },
  { replyTo: { id: '4', deleted: true, content: null, author: null } },
  { type: 'system', content: 'member_join' },
  { type: 'system', content: 'novidade' },
  { roll: { k: 'novidade' }, music: { k: 'novidade' }, embeds: [{ kind: 'novidade' }] },
].map((more, i) => message(String(900 - i), { content: `texto ${i}`, ...(more as object) }))

const ANSWERS: Record<string, unknown> = {
  'GET /meta': { version: '1' },
  'GET /call-acts': [],
  'GET /call-pools': [],
  'GET /music/5': { channelId: '5', active: false },
  'GET /music/active': {},
  'GET /channels/20/messages?limit=50': CARDS,
  'GET /channels/30/messages?limit=50': [],
  'GET /servers/9/members?limit=1000': [member(ana), member(bruno)],
  [`GET /me/recap?year=${recapYear()}`]: {
    year: 2026,
    messages: {
      ...{ total: 1, voiceNotes: 0, gifs: 0, topChannel: null, busiestDay: null },
      ...{ favoriteHour: null, dmBuddy: null },
    },
    calls: { minutes: 0, longestMinutes: 0, buddies: [] },
    reactions: {
      ...{ received: 0, given: 0, topEmojis: [] },
      mostReacted: { count: 2, message: { id: '5', channelId: '20', content: 'a do bolo', attachments: [] } },
    },
    fun: { fish: 0, bestFish: null, casinoNet: 0, casinoRounds: 0 },
  },
  'GET /me/memories': {
    today: '2026-01-02',
    periods: [{ key: 'a', label: 'Há 1 ano', date: '2025-01-02', call: null, messages: [message('5')] }],
  },
  'GET /users/2': bruno,
  'GET /auth/sessions': [{ id: '1', deviceName: '', lastUsedAt: at, createdAt: at, current: true }],
  'GET /servers/9/invites': [{ code: 'Abc123', inviter: bruno, uses: 0, expiresAt: null }],
  'GET /servers/9/bans': [{ user: bruno, reason: null }],
  'GET /servers/9/audit-log?limit=100': [{ ...entry, id: '1', metadata: null }],
  'GET /servers/9/sounds': [
    { id: '1', serverId: '9', name: 'buzina', emoji: '🎺', volume: 50, createdBy: '2' },
  ],
  'GET /notifications?limit=50': [
    { id: '1', type: 'novidade', data: {}, readAt: null, createdAt: at },
    { id: '2', type: 'mention', data: { authorId: '2' }, readAt: at, createdAt: at },
  ],
  'GET /search/messages?q=oi&limit=25': {
    total: 1,
    messages: [{ id: '5', channelId: '20', author: bruno, createdAt: at }],
  },
  'GET /pets/@me': testPet(),
  'GET /farm/@me': testFarm(),
  'GET /fishing/@me': testFishing(),
  'GET /pets/friends': [],
  'GET /pets/trades': [],
  'GET /bank/state': {},
  'GET /battle/@me': testProfile(),
  'GET /bets/state': betsState(),
  'GET /bets/sports/unseen': { bets: [] },
  'GET /bets/sports/board': { games: [sportsGame()], cut: 10, now: 0, synced: 0 },
}

const go = (view: AppView) => () => useUi.getState().navigate(view)
const dialog = (request: ModalRequest) => () => openModal(request)
const settings = (tab: string) => dialog({ kind: 'settings', tab })
const serverSettings = (tab: string) => dialog({ kind: 'serverSettings', serverId: '9', tab })
const pet = (tab: string) => dialog({ kind: 'pet', tab })

async function search(): Promise<void> {
  openModal({ kind: 'search', serverId: null, channelId: null })
  await settle()
  await type('[role=dialog] input', 'oi')
  await click('Buscar')
}

/** Where the user goes, and what they read there. */
const SCREENS: readonly (readonly [name: string, open: () => void | Promise<void>, shown: string])[] = [
  ['channel', go({ kind: 'server', serverId: '9', channelId: '20' }), 'texto 20'],
  ['conversation', go({ kind: 'dm', channelId: '30' }), 'Este é o começo'],
  ['memories', go({ kind: 'home', tab: 'memories' }), 'mensagem 5'],
  ['recap', go({ kind: 'home', tab: 'recap' }), 'a do bolo'],
  ['notifications', () => useUi.getState().setNotificationsOpen(true), 'bruno mencionou você'],
  ['search', search, '1 resultado'],
  ['profile', dialog({ kind: 'profile', userId: '2', serverId: '9' }), 'Membro desde'],
  ['sessions', settings('sessions'), 'Dispositivo desconhecido'],
  ['members', serverSettings('members'), 'Transferir propriedade'],
  ['invites', serverSettings('invites'), 'Abc123'],
  ['bans', serverSettings('bans'), 'Desbanir'],
  ['audit', serverSettings('audit'), 'novidade.criada'],
  ['sounds', dialog({ kind: 'soundboard', serverId: '9' }), 'buzina'],
  ['pet', pet('care'), 'Mandar passear'],
  ['battles', pet('battle'), 'Treinar'],
  ['casino', pet('bets'), 'Escolha seu modo de jogo'],
  ['visits', pet('visit'), 'ninguém visitando'],
  ['shop', pet('shop'), 'Móveis & Caixas'],
]

test.each(SCREENS)('%s', async (_, open, shown) => {
  const answers = Object.fromEntries(Object.entries(ANSWERS).map(([key, value]) => [key, () => value]))
  const page = await openWindow('home', answers)
  await act(async () => open())
  for (let i = 0; i < 3; i++) await settle()
  expect(page.faults()).toEqual([])
  expect(page.text()).toContain(shown)
})
