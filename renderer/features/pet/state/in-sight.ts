import { createContext } from 'react'

/** False for a tab that the panel has folded away. */
export const InSight = createContext(true)
