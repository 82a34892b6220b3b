import type { ComponentProps } from 'react'
import { Modal } from '../dialogs/modal.tsx'
import type { Mood } from './mood.ts'
import { classes } from './style.ts'
import './play.css'

/** A dialog with the band. It is drawn outside its stage, so it needs the mood told again. */
export function GameDialog({ className, ...rest }: ComponentProps<typeof Modal> & { mood: Mood }) {
  return <Modal className={classes('game-dialog', className)} {...rest} />
}
