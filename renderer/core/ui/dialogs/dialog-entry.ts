import { createContext } from 'react'

/** The number of the stack's entry that a dialog was opened with. */
export const DialogEntry = createContext<number | undefined>(undefined)
