// From the moment this loads, the microphone is open exactly while the view asks for it, with or without a stage.
import { myId } from '#core/session/store.ts'
import { isSongOn } from '#shared/call-games/karaoke-view.ts'
import { useKaraoke } from '../store.ts'
import { stopMicTest } from './mic-test.ts'
import { finalEarFlush, startEar, stopEar } from './session.ts'

export { loadKaraokeEar } from './frame.ts'
export { MIC_TEST_MS, newMicTest, startMicTest, stopMicTest } from './mic-test.ts'

function followView(): void {
  const view = useKaraoke.getState().v
  if (!view || isSongOn(view.phase)) stopMicTest(true)
  const isSinger = view?.singers.includes(myId() ?? '')
  if (!view?.song || !view.startAt || !isSinger || !isSongOn(view.phase)) stopEar()
  else if (view.phase === 'score') void finalEarFlush()
  else void startEar(view.song, view.startAt, view.assign)
}

useKaraoke.subscribe(({ v }, before) => {
  if (v !== before.v) followView()
})
followView()
