import { usePet } from '../../state/store.ts'

/** What the pet's skills depend on besides the battle profile. */
export const usePetBattleLook = () =>
  usePet(({ pet }) => ({
    species: pet?.appearance?.species ?? null,
    palette: pet?.egg.palette ?? '',
    level: pet?.level ?? 1,
  }))
