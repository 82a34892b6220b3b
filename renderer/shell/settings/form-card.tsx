import type { FormEvent, ReactNode } from 'react'
import { errorText, isCancelled } from '#core/net/errors.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { showToast } from '#core/ui/store.ts'
import { useSubmit } from '#core/ui/controls/use-submit.ts'

interface FormCardProps {
  title?: string
  /** Text of the button that sends. */
  button: string
  look?: 'secondary' | 'danger'
  /** Whether what was typed can be sent. */
  ready: boolean
  onSend: () => Promise<unknown>
  /** What a refusal says. */
  explain?: (error: unknown) => string
  children: ReactNode
}

/** A part of a page that is sent with a button of its own. */
export function FormCard({
  title,
  button,
  look,
  ready,
  onSend,
  explain = errorText,
  children,
}: FormCardProps) {
  const { busy, submit } = useSubmit()
  const send = (event: FormEvent) => {
    event.preventDefault()
    if (!ready) return
    void submit(async () => {
      try {
        await onSend()
      } catch (error) {
        if (!isCancelled(error)) showToast(explain(error), 'error')
      }
    })
  }
  return (
    <form className="card" noValidate onSubmit={send}>
      {title && <h3>{title}</h3>}
      {children}
      <BusyButton type="submit" className={look ? `btn ${look}` : 'btn'} busy={busy} disabled={!ready}>
        {button}
      </BusyButton>
    </form>
  )
}
