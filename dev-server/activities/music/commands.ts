/*
 * Turns commands typed in a music channel into changes to the queue of the writer's call, and
 * posts a card that tells what happened. Commands that add songs look them up first and then put
 * them into the room; the others come from a table of small functions working on the queue. Both
 * ways give the content and card of one chat message. The queue belongs to the call, while the
 * message goes to the channel it was typed in.
 */
import type { MusicCommand, MusicCommandRecord } from '#shared/music.ts'
import { musicCommandSchema } from '#shared/protocol/requests/music.ts'
import { post } from '../../chat/posting.ts'
import type { App } from '../../core/app.ts'
import { check, Failure, found } from '../../core/failure.ts'
import { channelFor } from '../../servers/rights.ts'
import { messageView } from '../../servers/views.ts'
import { additionCard, songsFor } from './additions.ts'
import {
  advance,
  begin,
  currentOf,
  goBack,
  mixWaiting,
  remove,
  resume,
  waitingIn,
  type Queue,
} from './queue.ts'
import { addSongs, change, historyOf, listen, runningIn, stateOf } from './rooms.ts'

const LISTED = 10

type Told = Omit<MusicCommandRecord, 'c'> & { by?: string; items?: { t: string; by: string }[] }
type Command = (queue: Queue, asked: { userId: string; arg: string; random: () => number }) => Told

/**
 * Also serves as the guard for commands that need a current track: it throws when there is none.
 */
function currentTitle(queue: Queue): string {
  const track = currentOf(queue)
  if (!track) throw new Failure(409, 'Nada está tocando. Use /play com um link ou o nome de uma música.')
  return track.song.title
}

/**
 * The title is read after resuming, so the card names the track that is current then.
 */
const playOn: Command = (queue) => {
  resume(queue)
  return { title: currentTitle(queue) }
}

/** The commands that add nothing. Each gives what its card tells. */
const COMMANDS: Record<Exclude<MusicCommand, 'furar' | 'surpresa'>, Command> = {
  play: playOn,
  continuar: playOn,
  pause(queue) {
    queue.playing = false
    return { title: currentTitle(queue) }
  },
  // The title must be taken before advancing, which changes the current track. At the end of the
  // queue there may be no track to name in to.
  next(queue, { random }) {
    const title = currentTitle(queue)
    advance(queue, random)
    return { title, to: currentOf(queue)?.song.title }
  },
  voltar(queue, { userId }) {
    goBack(queue, userId)
    return { title: currentTitle(queue) }
  },
  denovo(queue) {
    const title = currentTitle(queue)
    begin(queue, currentOf(queue))
    return { title }
  },
  // n counts everything waiting, while the items stop at ten: with 14 songs waiting, the card says
  // 14 and lists 10.
  fila(queue) {
    const items = waitingIn(queue).map(({ song, addedBy }) => ({ t: song.title, by: addedBy }))
    return { title: currentOf(queue)?.song.title, n: items.length, items: items.slice(0, LISTED) }
  },
  tocando: (queue) => ({ title: currentOf(queue)?.song.title, by: currentOf(queue)?.addedBy }),
  embaralhar(queue, { random }) {
    if (waitingIn(queue).length < 2)
      throw new Failure(409, 'Para embaralhar, a fila precisa de pelo menos duas músicas esperando')
    return { n: mixWaiting(queue, random) }
  },
  // Numbers start at 1 among the waiting songs, so "3" takes index 2. An empty argument becomes
  // index -1 and a word NaN; neither finds a track, so both end in the error.
  tirar(queue, { arg, random }) {
    const track = found(
      waitingIn(queue)[Number(arg) - 1],
      'Não tem música com esse número. Veja os números com /fila.',
    )
    remove(queue, track, random)
    return { title: track.song.title }
  },
  // Cuts off everything after the current track, which keeps playing, and tells how many were cut.
  esvaziar: (queue) => ({ n: queue.tracks.splice(queue.index + 1).length }),
}

/** What is typed in a server's music channel steers the music of the writer's call. */
export function musicCommands(app: App): void {
  app.routes.post('/baladinha/:channel/cmd', ({ me, params, body }) => {
    const { cmd, arg = '' } = check(musicCommandSchema, body)
    const channel = channelFor(app, params.channel, me.id)
    if (channel.kind !== 'baladinha')
      throw new Failure(400, 'Os comandos de música valem só no canal de música')
    const voice = app.data.voice.get(me.id)
    if (!voice || voice.serverId !== channel.serverId)
      throw new Failure(409, 'Entre em uma chamada deste servidor para usar a música')

    // run is evaluated before post is called, so a command that fails leaves no message in the
    // channel.
    const message = post(app, channel, me.id, { ...run(cmd, arg, voice.channelId, me.id), mentions: [] })
    return { state: stateOf(app, voice.channelId), message: messageView(app, channel, message, me.id) }
  })

  function run(cmd: MusicCommand, arg: string, callId: string, userId: string) {
    // A play with an argument adds songs; without one it falls through to the table and resumes.
    if (cmd === 'furar' || cmd === 'surpresa' || (cmd === 'play' && arg)) {
      const content = cmd === 'surpresa' ? drawTitle(callId) : arg
      // The search comes before listen, so a song that is not found leaves the room untouched.
      const wanted = songsFor(content)
      const { added } = addSongs(app, listen(app, callId, userId), wanted.songs, userId, cmd === 'furar')
      return { content, music: additionCard(app, callId, wanted, added, cmd === 'play' ? undefined : cmd) }
    }
    // A bare play goes through listen, as adding does. Other commands work on what runningIn gives
    // for the call.
    const room = cmd === 'play' ? listen(app, callId, userId) : runningIn(app, callId)
    const told = change(app, room, () => COMMANDS[cmd](room, { userId, arg, random: app.random }))
    const call = app.data.channels.get(callId)?.name
    return { content: `/${cmd} ${arg}`.trim(), music: { k: 'cmd' as const, c: cmd, call, ...told } }
  }

  // Picks a title from what was played in this call, and run then searches for it like typed text.
  // With 7 titles, a random value of 0.5 takes index 3.
  function drawTitle(callId: string): string {
    const played = [...historyOf(app, callId)]
    if (!played.length) throw new Failure(409, 'Ainda não tocou nada por aqui. Comece com /play.')
    return played[Math.floor(app.random() * played.length)].title
  }
}
