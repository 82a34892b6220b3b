import { useSubmit } from '#core/ui/controls/use-submit.ts'

/** Longer than a double click takes. */
const PAUSE_MS = 350

/**
 * One move at a time. `press` is for the buttons that stake and pay: another one may take their place with the answer,
 * and must not get the second half of a double click.
 */
export function useMoves() {
  const { busy, submit } = useSubmit()
  const press = (task: () => unknown) =>
    submit(() => Promise.all([task(), new Promise((passed) => setTimeout(passed, PAUSE_MS))]))
  return { busy, submit, press }
}

export type Moves = ReturnType<typeof useMoves>
