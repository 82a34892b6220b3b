import { loadPet, usePet } from '../../state/store.ts'
import { workingCopy } from '../../state/working-copy.ts'
import { sendForRoom, storeyNow } from '../requests.ts'
import { layoutRequest, type RoomLayout } from './layout.ts'

export const workingLayout = workingCopy<RoomLayout & { storey?: number }>(
  () => ({ ...usePet.getState().pet!.home, storey: storeyNow() }),
  async ({ storey = storeyNow(), ...layout }) => {
    // A start on another computer takes the pet to its home storey, and not every server tells: this layout would
    // replace the one there.
    if (usePet.getState().pet?.home.storeys) await loadPet()
    if (storey !== storeyNow()) await sendForRoom('post', '/pets/@me/room/floor', { at: storey })
    await sendForRoom('put', '/pets/@me/room/layout', layoutRequest(layout), storey)
  },
)
