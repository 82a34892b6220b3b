import { type KeyboardEvent, useEffect, useEffectEvent, useRef } from 'react'
import { Field, TextInput } from '#core/ui/controls/controls.tsx'
import { CHEST_NAME_MAX, cleanChestName } from '#shared/world/farm/chest-name.ts'
import * as farm from '../stores/farm-actions.ts'

interface ChestNameFieldProps {
  /** The chest's number. */
  cx: number
  saved: string
}

/** Its text is kept when the user leaves it, also by closing the chest. */
export function ChestNameField({ cx, saved }: ChestNameFieldProps) {
  const field = useRef<HTMLInputElement>(null)
  /** On its way, while `saved` is still the old one. */
  const sent = useRef<string>(null)

  async function keep(input: HTMLInputElement): Promise<void> {
    const name = cleanChestName(input.value)
    input.value = name
    if (name === (sent.current ?? saved)) return
    sent.current = name
    await farm.nameChest(cx, name)
    sent.current = null
  }
  const onLeave = useEffectEvent(keep)
  useEffect(() => {
    const input = field.current!
    return () => void onLeave(input)
  }, [])

  function onKeyDown(event: KeyboardEvent<HTMLInputElement>): void {
    const { key, currentTarget: input, nativeEvent } = event
    if (nativeEvent.isComposing || (key !== 'Enter' && key !== 'Escape')) return
    // Escape gives up the name, not the whole chest.
    event.preventDefault()
    if (key === 'Escape') input.value = saved
    input.blur()
  }
  return (
    <Field label="Baú">
      <TextInput
        ref={field}
        defaultValue={saved}
        maxLength={CHEST_NAME_MAX}
        placeholder="Dê um nome ao baú"
        spellCheck={false}
        onKeyDown={onKeyDown}
        onBlur={({ currentTarget }) => void keep(currentTarget)}
      />
    </Field>
  )
}
