/*
 * Lists the accounts of a small invented group of friends as plain data, with nothing computed.
 * The usernames are the keys that the conversations in talk.ts use for authors, reactions,
 * mentions and the pairs of direct messages, so renaming one here means renaming it there too. The
 * avatars that are set carry names of portraits in pictures.ts.
 */
import type { Account } from '../people/records.ts'

/**
 * Only the two names are required; every other account field may be left out, as caio shows with
 * nothing but a bio. Field names and values are still checked against Account.
 */
type Person = Pick<Account, 'username' | 'displayName'> & Partial<Account>

/** The first three are there to sign in with; the others keep them company. */
export const PEOPLE: Person[] = [
  {
    username: 'ana',
    displayName: 'Ana',
    avatar: 'gato',
    bio: 'Dona da casa, da lista de compras e da última fatia de bolo.',
    customStatus: { emoji: '🍧', text: 'de bobeira' },
    isPlatformAdmin: true,
  },
  {
    username: 'bruno',
    displayName: 'Bruno',
    avatar: 'arara',
    bio: 'Churrasco, futebol de quinta e teorias que ninguém pediu.',
  },
  { username: 'caio', displayName: 'Caio', bio: 'Perco no ranking, ganho no papo.' },
  {
    username: 'duda',
    displayName: 'Duda',
    avatar: 'concha',
    frame: 'gelo',
    bio: 'Acordo cedo pra ver o mar e durmo tarde por causa de vocês.',
    customStatus: { emoji: '🌊', text: 'maré boa hoje' },
    lively: true,
  },
  {
    username: 'bianog',
    displayName: 'Bia Nogueira',
    avatar: 'cacto',
    bio: 'Se tem legenda, eu assisto.',
    customStatus: { emoji: '🎬', text: 'escolhendo o filme' },
    status: 'dnd',
    lively: true,
  },
  {
    username: 'teodoro',
    displayName: 'Téo',
    bio: 'Café primeiro, planilha depois.',
    customStatus: { emoji: '☕', text: 'café e planilha' },
    lively: true,
  },
  {
    username: 'rafa_r',
    displayName: 'Rafa',
    avatar: 'foguete',
    frame: 'chamas',
    bio: 'Transmito até partida perdida.',
    lively: true,
  },
  {
    username: 'marina.s',
    displayName: 'Marina',
    avatar: 'melancia',
    bio: 'Plantas: 14. Vivas: 9.',
    status: 'idle',
    activity: { type: 'vortil', game: 'xadrez', channelId: null },
    lively: true,
  },
  { username: 'joaopedro', displayName: 'João Pedro', bio: 'Moro longe, mas apareço.' },
  { username: 'seulucio', displayName: 'Seu Lúcio', avatar: 'sol', bio: 'Aprendi a mandar áudio. Cuidado.' },
]
