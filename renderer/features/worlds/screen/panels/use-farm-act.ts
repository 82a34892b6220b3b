import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { showToast } from '#core/ui/store.ts'
import { playNoticeSound } from '../../sounds/farm-sounds.ts'

interface Told {
  /** What is said once it is done. */
  text?: string
  /** Null for silence. */
  sound?: (() => void) | null
}

/** For the buttons of a panel, of which only one works at a time. Refusals have been told by the farm's store. */
export function useFarmAct() {
  const { busy, submit } = useSubmit()
  /** True when it was done. */
  const act = async (
    request: () => Promise<boolean>,
    { text, sound = playNoticeSound }: Told = {},
  ): Promise<boolean> => {
    let isDone = false
    await submit(async () => {
      isDone = await request()
      if (!isDone) return
      sound?.()
      if (text) showToast(text, 'success')
    })
    return isDone
  }
  return { busy, act, submit }
}

export type FarmAct = ReturnType<typeof useFarmAct>['act']
