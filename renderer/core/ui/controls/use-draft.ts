import { useEffect, useState } from 'react'

let unsaved = 0
/** Whether a form on screen holds changes that would be lost with it. */
export const hasUnsavedForm = (): boolean => unsaved > 0

/** A form over a record of the store: untouched fields follow it, touched ones wait until it holds the same. */
export function useDraft<T extends object>(record: T) {
  const [touched, setTouched] = useState<Partial<T>>({})
  const keys = Object.keys(touched) as (keyof T)[]
  const open = keys.filter((key) => touched[key] !== record[key])
  if (open.length < keys.length)
    setTouched(Object.fromEntries(open.map((key) => [key, touched[key]])) as Partial<T>)
  const changed = open.length > 0
  useEffect(() => {
    if (!changed) return
    unsaved++
    return () => {
      unsaved--
    }
  }, [changed])
  const edit = (change: Partial<T>) => setTouched((now) => ({ ...now, ...change }))
  /** After the record has got what was sent of the draft, in the server's form. What was written since then stays. */
  const settle = (sent: T) =>
    setTouched(
      (now) =>
        Object.fromEntries(
          Object.entries(now).filter(([key, value]) => value !== sent[key as keyof T]),
        ) as Partial<T>,
    )
  return { draft: { ...record, ...touched }, touched, changed, edit, settle }
}
