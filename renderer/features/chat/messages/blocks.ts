import type { Message } from '#shared/protocol/records.ts'

const BLOCK_SIZE = 40
const LETTERS_A_ROW = 200

/** How many usual rows a message is as high as, and as dear. */
export const rowsOf = ({ content = '' }: Partial<Message>): number =>
  1 + Math.floor(content.length / LETTERS_A_ROW)

export interface Block {
  key: number
  ids: string[]
}

/**
 * Spreads the rows over blocks, so that a change draws and lays out one block and not the whole list. A message never
 * changes its block: `blockOf` remembers each one's. Rows before `start` aren't shown, but have theirs: found for the
 * shown ones alone, blocks would get the same key as hidden ones and stand twice once those are back.
 */
export function intoBlocks(ids: readonly string[], blockOf: Map<string, number>, start = 0): Block[] {
  const firstKnown = ids.findIndex((id) => blockOf.has(id))
  const lastKnown = ids.findLastIndex((id) => blockOf.has(id))
  // Older pages fill blocks of their own, from the known ones upwards.
  let key = firstKnown > 0 ? blockOf.get(ids[firstKnown]!)! : 0
  for (let at = firstKnown - 1; at >= 0; at--) {
    if ((firstKnown - 1 - at) % BLOCK_SIZE === 0) key--
    blockOf.set(ids[at]!, key)
  }

  const blocks: Block[] = []
  ids.forEach((id, at) => {
    const last = blocks.at(-1)
    const full = at > lastKnown && (last?.ids.length ?? 0) >= BLOCK_SIZE
    const block = blockOf.get(id) ?? (last ? last.key + (full ? 1 : 0) : 0)
    blockOf.set(id, block)
    if (last?.key === block) last.ids.push(id)
    else blocks.push({ key: block, ids: [id] })
  })
  let hidden = start
  return blocks.flatMap((block) => {
    const shown = block.ids.slice(hidden)
    hidden = Math.max(0, hidden - block.ids.length)
    return shown.length ? { ...block, ids: shown } : []
  })
}
