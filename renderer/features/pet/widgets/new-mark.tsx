import { wallTime } from '#core/graphics/frames.ts'
import { createStore } from '#core/state/store.ts'
import { readStored, writeStored } from '#core/state/stored.ts'
import { Tag } from '#core/ui/play/facts.tsx'
import { isNewRelease } from '#shared/pet/collection.ts'
import type { PetPiece } from '#shared/pet/records.ts'
import './new-mark.css'

const SEEN_KEY = 'kiv.pet.newSeen'

type Kind = PetPiece['kind']

/** An item in any colour, as the seen list and the auction's prices name it. */
export const catalogKey = (kind: Kind, id: string): string => `${kind === 'item' ? 'f' : 'a'}:${id}`

const useNewSeen = createStore(() => ({
  seen: (readStored<unknown[]>(SEEN_KEY, Array.isArray) ?? []).filter((key) => typeof key === 'string'),
}))

export function markSeen(kind: Kind, id: string): void {
  const { seen } = useNewSeen.getState()
  const key = catalogKey(kind, id)
  if (!isNewRelease(kind, id, wallTime()) || seen.includes(key)) return
  useNewSeen.setState({ seen: [...seen, key] })
  writeStored(SEEN_KEY, [...seen, key])
}

/** In the corner of its parent. */
export function NewMark() {
  return (
    <Tag className="new-mark" tone="var(--toy-green)" role="img" aria-label="Novo">
      novo
    </Tag>
  )
}

/** On a piece of a fresh release, until it has been clicked. */
export function NewItemTag({ kind, id }: { kind: Kind; id: string }) {
  const isSeen = useNewSeen(({ seen }) => seen.includes(catalogKey(kind, id)))
  return !isSeen && isNewRelease(kind, id, wallTime()) && <NewMark />
}
