import { use, useEffect, useRef, useState } from 'react'
import { DialogEntry } from '../dialogs/dialog-entry.ts'
import { openModal, useUi } from '../store.ts'

/** The dialogs of forms that hold changes. */
const unsaved: (number | undefined)[] = []
/** Whether a dialog holds changes that would be lost with it. */
export const hasUnsavedForm = (entry: number | undefined): boolean => unsaved.includes(entry)

export function useUnsaved(changed: boolean): void {
  const entry = use(DialogEntry)
  useEffect(() => {
    if (!changed) return
    unsaved.push(entry)
    return () => void unsaved.splice(unsaved.indexOf(entry), 1)
  }, [changed, entry])
}

/** Runs what takes the form away, after a question where that would lose changes: closes the dialog, or shows another page. */
export function useLeaveForm(): (leave: () => unknown) => unknown {
  const entry = use(DialogEntry)
  const question = useRef<number>(undefined)
  // The form may have been on its way to the server, and go as it is saved.
  useEffect(
    () => () => {
      if (question.current) useUi.getState().closeModal(question.current)
    },
    [],
  )
  return (leave) => {
    if (!hasUnsavedForm(entry)) return leave()
    question.current = askToDiscard(leave)
  }
}

const askToDiscard = (onConfirm: () => unknown) =>
  openModal({
    kind: 'confirm',
    title: 'Descartar o que você mudou?',
    body: 'O que ainda não foi salvo ou enviado se perde.',
    confirmLabel: 'Descartar',
    danger: true,
    onConfirm,
  })

/**
 * A form over a record of the store: untouched fields follow it, touched ones wait until it holds the same. Who saves sends
 * only the touched ones: somebody else may be saving the others.
 */
export function useDraft<T extends object>(record: T) {
  const [touched, setTouched] = useState<Partial<T>>({})
  const keys = Object.keys(touched) as (keyof T)[]
  const open = keys.filter((key) => touched[key] !== record[key])
  if (open.length < keys.length)
    setTouched(Object.fromEntries(open.map((key) => [key, touched[key]])) as Partial<T>)
  const changed = open.length > 0
  useUnsaved(changed)
  const edit = (change: Partial<T>) => setTouched((now) => ({ ...now, ...change }))
  /** After the record has got what was sent of the draft, in the server's form. What was written since then stays. */
  const settle = (sent: T) =>
    setTouched(
      (now) =>
        Object.fromEntries(
          Object.entries(now).filter(([key, value]) => value !== sent[key as keyof T]),
        ) as Partial<T>,
    )
  /** These fields of an answer. The others may be older than what has been heard since. */
  const ofTouched = <R extends object>(saved: R) =>
    Object.fromEntries(Object.entries(saved).filter(([key]) => key in touched)) as Partial<R>
  return { draft: { ...record, ...touched }, touched, ofTouched, changed, edit, settle }
}
