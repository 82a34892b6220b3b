import { pickPetPhrase } from './phrases.ts'
import { usePet } from './store.ts'
import { oneTimer } from './timers.ts'

const speechTimer = oneTimer()
let last = { text: '', id: 0 }

/** What has no space is a key of `PET_PHRASES`. */
export function say(keyOrText: string, ms = 4200): void {
  const text = keyOrText.includes(' ')
    ? keyOrText
    : pickPetPhrase(keyOrText, usePet.getState().pet?.name, last.text)
  last = { text, id: last.id + 1 }
  usePet.setState({ speech: last })
  speechTimer(ms, () => usePet.setState({ speech: null }))
}
