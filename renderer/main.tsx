import { StrictMode } from 'react'
import { createRoot } from 'react-dom/client'
import { loadWithCall } from '#core/call/with-call.ts'
import '#core/graphics/register.ts'
import '#core/register.ts'
import '#core/ui/look.css'
import '#features/call/register.ts'
import '#features/chat/register.ts'
import '#features/activities/register.ts'
import '#features/overlay/register.ts'
import '#features/pet/register.ts'
import '#features/casino/register.ts'
import '#features/worlds/register.ts'
import '#shell/audio-setup/register.ts'
import '#shell/dialogs/register.ts'
import '#shell/home/register.ts'
import '#shell/news/register.ts'
import '#shell/settings/register.ts'
import '#shell/start/register.ts'
import '#shell/sticker-editor/register.ts'
import { AppRoot } from '#shell/app-root.tsx'

loadWithCall(() => import('#features/stages/register.ts'))
loadWithCall(() => import('#features/party/register.ts'))

window.addEventListener('unhandledrejection', ({ reason }) =>
  console.error('Promessa rejeitada sem tratamento:', reason),
)

createRoot(document.getElementById('root')!).render(
  <StrictMode>
    <AppRoot />
  </StrictMode>,
)
