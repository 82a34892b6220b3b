import type { FarmState } from './state.ts'

type Automated = Pick<FarmState, 'auto'>

/** Nothing runs without the battery store and a charge in it. */
export const isPowerOff = ({ auto }: Automated): boolean => !auto?.machine || auto.charge < 1

export const isSiloEmpty = ({ auto }: Automated): boolean =>
  !auto?.silo.some((packet) => packet && packet.n > 0)
