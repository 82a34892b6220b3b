import { api } from '#core/net/api.ts'
import { createStore } from '#core/state/store.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import type { Sticker } from '#shared/protocol/records.ts'

interface MyStickers {
  /** Newest first. */
  list: Sticker[]
  loaded: boolean
  /** They could not be had; the user has been told why. */
  failed: boolean
  load: (force?: boolean) => Promise<void>
  add: (sticker: Sticker) => void
  /** Fails by throwing. */
  remove: (id: string) => Promise<void>
}

/** Counts the changes made here: an answer from before one of them is out of date. */
let changes = 0

export const useStickers = createStore<MyStickers>((set, get) => {
  const without = (id: string) => get().list.filter((sticker) => sticker.id !== id)
  return {
    list: [],
    loaded: false,
    failed: false,

    async load(force = false) {
      if (get().loaded && !force) return
      const before = changes
      set({ failed: false })
      try {
        const list = await api.get('/stickers')
        if (changes !== before) return await get().load(force)
        set({ list, loaded: true })
      } catch (error) {
        set({ failed: true })
        reportError(error)
      }
    },

    add(sticker) {
      changes++
      set({ list: [sticker, ...without(sticker.id)] })
    },

    async remove(id) {
      await api.delete(`/stickers/${id}`)
      changes++
      set({ list: without(id) })
    },
  }
})

export function forgetStickers(): void {
  changes++
  useStickers.setState({ list: [], loaded: false, failed: false })
}

/** Takes a sticker of the chat into the own collection. */
export async function saveSticker({ id }: Pick<Sticker, 'id'>): Promise<void> {
  try {
    useStickers.getState().add(await api.post(`/stickers/${id}/save`))
    showToast('Figurinha salva na sua coleção', 'success')
  } catch (error) {
    reportError(error)
  }
}
