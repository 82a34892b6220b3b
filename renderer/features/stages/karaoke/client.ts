import { serverOffset } from '#core/net/server-clock.ts'
import { myId } from '#core/session/store.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { activityClient } from '#features/activities/index.ts'
import { isSongOn, type KaraokeLiveEvent, type KaraokeView } from '#shared/call-games/karaoke-view.ts'
import { closeKaraokePreview, followSong } from './player.ts'
import { EAR_FAILED, useKaraoke } from './store.ts'

export const client = activityClient<KaraokeView, Partial<KaraokeLiveEvent>>('karaoke', storeView, {
  onEvent({ t, live }) {
    if (t === 'live') useKaraoke.setState({ live: live ?? {} })
  },
  // No microphone may stay open.
  closesAnyway: true,
})
export const { apply: applyKaraokeView, load: loadKaraoke, onEvent: onKaraoke, close: closeKaraoke } = client

function storeView(view: KaraokeView | null, previous: KaraokeView | null): void {
  if (!view) {
    useKaraoke.setState({ v: null, live: {}, sought: '', hits: null })
    followSong()
    return closeKaraokePreview()
  }
  useKaraoke.setState(({ v: held, pt, off }) => {
    const isSameSong = held?.song?.id === view.song?.id
    return {
      // The lyric sheet keeps its work for as long as it gets the same record.
      v: isSameSong ? { ...view, song: held?.song } : view,
      live: view.live ?? {},
      off: serverOffset(view.serverTime, held ? off : undefined),
      pt: isSameSong ? pt : 0,
    }
  })
  followSong()
  if (isSongOn(view.phase)) {
    closeKaraokePreview()
    // Once it is there, it follows the store by itself.
    import('./ear/index.ts').catch(() => useKaraoke.setState({ ear: 'error', earErr: EAR_FAILED }))
  }
  if (previous) playCues(view, previous)
  else tellMic(view)
}

function playCues({ phase, queue }: KaraokeView, previous: KaraokeView): void {
  if (phase !== previous.phase && phase === 'count') playCue('cue1', 0.14)
  if (phase !== previous.phase && phase === 'end') playCue('cue3', 0.18)
  if (queue.length > previous.queue.length && queue.at(-1)!.by !== myId()) playCue('tap', 0.12)
}

/** The switch outlives a room, and a new room takes every microphone to be on. */
function tellMic({ people }: KaraokeView): void {
  const { mic } = useKaraoke.getState()
  if (people.some((person) => person.id === myId() && person.mic !== mic)) setKaraokeMic(mic)
}

export function setKaraokeMic(on: boolean): void {
  useKaraoke.setState(on ? { mic: true } : { mic: false, part: '', lvl: 0 })
  void client.send('PUT', '/mic', { on })
}

export const openKaraoke = () => client.open()
export const { configure: configKaraoke, start: startKaraoke } = client
export const pickKaraokeSong = (id: string | null) => client.send('PUT', '/pick', { id })
export const unqueueKaraoke = (id: string) => client.send('DELETE', `/queue/${id}`)
export const stopKaraoke = () => client.send('POST', '/stop')
export const againKaraoke = () => client.send('POST', '/again')
