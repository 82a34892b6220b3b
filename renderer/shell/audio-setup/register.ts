import { registerLazyDialog } from '#core/ui/dialogs/dialogs.ts'

registerLazyDialog('audioSetup', async () => (await import('./audio-setup-wizard.tsx')).AudioSetupWizard)
