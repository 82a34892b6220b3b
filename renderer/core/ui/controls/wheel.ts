/** A mouse's notch is 100, but less on a magnified display or for who scrolls fewer lines. */
const NOTCH_PX = 30
/** Two fingers that move apart come as a wheel with Ctrl, in smaller turns. */
const PINCH_PX = 12

let turned = 0

/** Whether the wheel has come a notch further. A trackpad tells one in many small turns, and sideways ones are none. */
export function isWheelNotch({ deltaY, ctrlKey }: Pick<WheelEvent, 'deltaY' | 'ctrlKey'>): boolean {
  turned = deltaY * turned > 0 ? turned + deltaY : deltaY
  if (Math.abs(turned) < (ctrlKey ? PINCH_PX : NOTCH_PX)) return false
  turned = 0
  return true
}
