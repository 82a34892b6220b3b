import { type ComponentProps, type RefObject, useLayoutEffect } from 'react'
import { type MentionLabels, splitMentionRuns } from '#core/text/mentions.ts'
import { TextBox } from '#core/ui/controls/controls.tsx'
import { settle } from '#core/ui/layers/keyboard.ts'

interface TextFieldProps extends ComponentProps<'textarea'> {
  ref: RefObject<HTMLTextAreaElement | null>
  value: string
  labels: MentionLabels
}

/** A text box that grows with its text and marks the mentions in it. */
export function TextField({ labels, ...rest }: TextFieldProps) {
  const { ref, value } = rest
  useLayoutEffect(() => {
    const field = ref.current!
    // What was begun here earlier goes on at its end; the browser would begin before it.
    field.setSelectionRange(field.value.length, field.value.length)
    settle(field)
  }, [ref])
  const runs = value.includes('@') ? splitMentionRuns(value, labels) : []
  return (
    <div className="composer-text">
      {runs.some(({ mention }) => mention) && (
        <div className="composer-marks" aria-hidden>
          {runs.map(({ text, mention }, at) => (mention ? <mark key={at}>{text}</mark> : text))}{' '}
        </div>
      )}
      <TextBox rows={1} spellCheck aria-label={rest.placeholder} {...rest} />
    </div>
  )
}
