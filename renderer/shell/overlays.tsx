import { Place } from '#core/ui/places.tsx'

/** Whatever floats over the frame. The player of the call's music is among them: no other may take it down. */
export const Overlays = () => <Place name="overlays" alone="avisos" />
