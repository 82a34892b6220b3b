import { registerLazyDialog } from '#core/ui/dialogs/dialogs.ts'
import { registerSettingsPage } from '#core/ui/navigation/settings-pages.ts'

registerLazyDialog('settings', async () => (await import('./settings-modal.tsx')).SettingsModal)

registerSettingsPage({
  id: 'account',
  group: 'Minha conta',
  label: 'Conta',
  heading: 'Minha conta',
  place: 10,
  load: async () => (await import('./account.tsx')).AccountSettings,
})
registerSettingsPage({
  id: 'profile',
  group: 'Minha conta',
  label: 'Perfil',
  place: 20,
  load: async () => (await import('./profile.tsx')).ProfileSettings,
})
registerSettingsPage({
  id: 'privacy',
  group: 'Minha conta',
  label: 'Privacidade e segurança',
  place: 30,
  load: async () => (await import('./privacy.tsx')).PrivacySettings,
})
registerSettingsPage({
  id: 'sessions',
  group: 'Minha conta',
  label: 'Sessões',
  heading: 'Sessões ativas',
  place: 40,
  load: async () => (await import('./sessions.tsx')).SessionsSettings,
})

registerSettingsPage({
  id: 'voice',
  group: 'Experiência',
  label: 'Voz e vídeo',
  place: 10,
  load: async () => (await import('./voice/voice-video.tsx')).VoiceVideoSettings,
})
registerSettingsPage({
  id: 'overlay',
  group: 'Experiência',
  label: 'Sobreposição',
  heading: 'Sobreposição do jogo',
  place: 20,
  isListed: () => 'overlay' in talvio,
  load: async () => (await import('./overlay/overlay-settings.tsx')).OverlaySettings,
})
registerSettingsPage({
  id: 'appearance',
  group: 'Experiência',
  label: 'Aparência',
  place: 30,
  load: async () => (await import('./appearance.tsx')).AppearanceSettings,
})
registerSettingsPage({
  id: 'notifications',
  group: 'Experiência',
  label: 'Notificações',
  place: 40,
  load: async () => (await import('./notifications.tsx')).NotificationSettings,
})
registerSettingsPage({
  id: 'mentions',
  group: 'Experiência',
  label: 'Menções e @todos',
  place: 50,
  load: async () => (await import('./mentions.tsx')).MentionSettings,
})

registerSettingsPage({
  id: 'app',
  group: 'Sistema',
  label: 'Geral',
  heading: 'Aplicativo',
  place: 10,
  load: async () => (await import('./app/app-settings.tsx')).AppSettings,
})
registerSettingsPage({
  id: 'shortcuts',
  group: 'Sistema',
  label: 'Atalhos do teclado personalizados',
  place: 20,
  load: async () => (await import('./shortcuts/custom-shortcuts.tsx')).CustomShortcutSettings,
})
registerSettingsPage({
  id: 'defaultShortcuts',
  group: 'Sistema',
  label: 'Atalhos padrão',
  place: 30,
  load: async () => (await import('./shortcuts/default-shortcuts.tsx')).DefaultShortcutSettings,
})
registerSettingsPage({
  id: 'news',
  group: 'Sistema',
  label: 'Novidades',
  place: 40,
  load: async () => (await import('../news/news-tab.tsx')).NewsTab,
})

registerSettingsPage({
  id: 'admin',
  group: 'Administração',
  label: 'Usuários e segurança',
  heading: 'Administração da plataforma',
  place: 10,
  load: async () => (await import('./admin/platform-admin.tsx')).PlatformAdminSettings,
})
