import { api } from '#core/net/api.ts'
import { createStore } from '#core/state/store.ts'

export interface Pet {
  coins: number
  /** Letters waiting at the post office. */
  mailUnread?: number
}

interface PetStore {
  /** Null for somebody without one, and until it has come. */
  pet: Pet | null
  set: (patch: Partial<Omit<PetStore, 'set'>>) => void
}

export const usePet = createStore<PetStore>((set) => ({ pet: null, set }))

export async function loadPet(): Promise<void> {
  const pet = await api.get<Pet | null>('/pets/@me').catch(() => undefined)
  if (pet !== undefined) usePet.setState({ pet })
}

/** Changes a pet that is here. */
export const patchPet = (patch: Partial<Pet>): void =>
  usePet.setState(({ pet }) => ({ pet: pet && { ...pet, ...patch } }))
