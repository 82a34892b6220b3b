import { createStore } from '../state/store.ts'
import { isRecord, readStored, writeStored } from '../state/stored.ts'

const KEY = 'kiv.chat.clear'

type Marks = Record<string, string>
const isMarks = (value: unknown): value is Marks =>
  isRecord(value) && Object.values(value).every((id) => typeof id === 'string')

interface ChatClear {
  /** By channel: the last message that is hidden on this device. */
  upTo: Marks
  clear: (channelId: string, messageId: string) => void
  undo: (channelId: string) => void
}

export const useChatClear = createStore<ChatClear>((set, get) => {
  const save = (upTo: Marks) => {
    set({ upTo })
    writeStored(KEY, upTo)
  }
  return {
    upTo: readStored(KEY, isMarks) ?? {},
    clear: (channelId, messageId) => save({ ...get().upTo, [channelId]: messageId }),
    undo(channelId) {
      const { [channelId]: _mark, ...others } = get().upTo
      save(others)
    },
  }
})
