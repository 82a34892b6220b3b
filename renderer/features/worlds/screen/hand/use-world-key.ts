import { useEffect, useEffectEvent } from 'react'
import { isKeyFor } from '#core/ui/layers/keyboard.ts'
import { worldOnScreen } from '#features/pet/world/index.ts'
import { useFarm } from '../../stores/farm.ts'

/** A key that does something in a world, but not behind a panel or a dialog. */
export function useWorldKey(key: string, press: () => void): void {
  const onPress = useEffectEvent(press)
  useEffect(() => {
    function onKeyDown(event: KeyboardEvent): void {
      const { code, repeat, ctrlKey, metaKey, altKey, defaultPrevented } = event
      if (code !== key || repeat || ctrlKey || metaKey || altKey || defaultPrevented) return
      if (!useFarm.getState().ui && isKeyFor(worldOnScreen(), event)) onPress()
    }
    addEventListener('keydown', onKeyDown)
    return () => removeEventListener('keydown', onKeyDown)
  }, [key])
}
