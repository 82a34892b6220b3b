import { usePet } from '../../state/store.ts'
import { workingCopy } from '../../state/working-copy.ts'
import { sendForStorey, storeyNow } from '../requests.ts'
import { layoutRequest, type RoomLayout } from './layout.ts'

export const workingLayout = workingCopy<RoomLayout & { storey?: number }>(
  () => ({ ...usePet.getState().pet!.home, storey: storeyNow() }),
  ({ storey, ...layout }) => sendForStorey('put', '/pets/@me/room/layout', layoutRequest(layout), storey),
)
