import { usePet } from '../../state/store.ts'
import { workingCopy } from '../../state/working-copy.ts'
import { sendForRoom, storeyNow } from '../requests.ts'
import { layoutRequest, type RoomLayout } from './layout.ts'

export const workingLayout = workingCopy<RoomLayout & { storey?: number }>(
  () => ({ ...usePet.getState().pet!.home, storey: storeyNow() }),
  (layout) => sendForRoom('put', '/pets/@me/room/layout', layoutRequest(layout), layout.storey),
)
