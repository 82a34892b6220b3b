import { registerLazyDialog } from '#core/ui/dialogs/dialogs.ts'
import { fillPlace } from '#core/ui/places.tsx'
import { VoiceFxButton } from './voice-fx-button.tsx'

fillPlace('callEffects', VoiceFxButton)
registerLazyDialog('voiceFx', async () => (await import('./voice-fx-panel.tsx')).VoiceFxPanel)
