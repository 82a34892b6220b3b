import { type MouseEvent, type ReactNode, StrictMode, useState } from 'react'
import { createRoot } from 'react-dom/client'
import type { AvatarFrame, PresenceStatus, User } from '#shared/protocol/records.ts'
import { formatPercent } from '../../text/amounts.ts'
import { ServerIcon, UserAvatar } from '../people/avatar.tsx'
import { ContextMenu } from '../layers/context-menu.tsx'
import {
  BusyButton,
  Choices,
  Field,
  FormRow,
  SearchBox,
  Slider,
  Spinner,
  Tabs,
  TextInput,
  Toggle,
} from '../controls/controls.tsx'
import { registerDialog } from '../dialogs/dialogs.ts'
import { EmptyState } from '../loading/empty-state.tsx'
import { ErrorBoundary } from '../loading/error-boundary.tsx'
import { ICON_PATHS } from '../controls/icon-paths.ts'
import { Icon, type IconName } from '../controls/icon.tsx'
import { Loaded } from '../loading/loaded.tsx'
import { Logo } from '../look/logo.tsx'
import { Mascot, type MascotMood } from '../look/mascot.tsx'
import { ModalHost } from '../dialogs/modal-host.tsx'
import { Modal } from '../dialogs/modal.tsx'
import { PersonRow } from '../people/person-row.tsx'
import { Popover } from '../layers/popover.tsx'
import { SideTabs } from '../controls/side-tabs.tsx'
import { openModal, showToast, useUi } from '../store.ts'
import { ToastStack } from '../layers/toast-stack.tsx'
import { useLoad } from '../loading/use-load.ts'
import { IconButton } from '../controls/icon-button.tsx'
import '../look.css'
import { PlayGallery } from './play-gallery.tsx'
import './gallery.css'

const wait = (ms: number) => new Promise((done) => setTimeout(done, ms))

const person = (id: string, displayName: string, frame: AvatarFrame | null = null): User => ({
  id,
  username: displayName.toLowerCase().replace(/\W/g, ''),
  displayName,
  avatarUrl: null,
  frame,
  customStatus: null,
  bio: null,
  createdAt: '2025-03-03T12:00:00Z',
})
const STATUSES: PresenceStatus[] = ['online', 'idle', 'dnd', 'offline']
const FRAMES: AvatarFrame[] = ['ouro', 'chamas', 'gelo', 'neon', 'realeza']
const MOODS: MascotMood[] = ['feliz', 'dormindo', 'falando', 'surpreso', 'acenando', 'triste']

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section>
      <h3>{title}</h3>
      {children}
    </section>
  )
}

function openMenu({ clientX, clientY }: MouseEvent): void {
  const say = (text: string) => () => showToast(text)
  useUi
    .getState()
    .showContextMenu(clientX, clientY, [
      { label: 'Online', dot: 'online', checked: true, onClick: say('Online') },
      { label: 'Não perturbe', dot: 'dnd', hint: 'Silencia notificações', onClick: say('Não perturbe') },
      { label: 'Volume', slider: { value: 60, min: 0, max: 100, step: 1, onChange() {} } },
      { separator: true },
      { label: 'Perfil', icon: 'user', onClick: () => openModal({ kind: 'settings' }) },
      { label: 'Sem permissão', icon: 'lock', disabled: true, onClick: say('Nunca') },
      { label: 'Desconectar da chamada', icon: 'hangup', danger: true, onClick: say('Tchau') },
    ])
}

function Buttons() {
  const [anchor, setAnchor] = useState<Element | null>(null)
  const [tab, setTab] = useState<'online' | 'pending' | 'all'>('online')
  const askToDelete = () =>
    openModal({
      kind: 'confirm',
      title: 'Excluir canal',
      body: 'O canal #geral e suas mensagens serão excluídos.',
      confirmLabel: 'Excluir canal',
      danger: true,
      onConfirm: async () => {
        await wait(600)
        throw new Error('Você não tem permissão para isso')
      },
    })
  return (
    <Section title="Botões">
      <p className="gallery-row">
        <BusyButton onClick={() => wait(1500)}>Salvar</BusyButton>
        <button type="button" className="btn secondary" onClick={() => openModal({ kind: 'settings' })}>
          Configurações
        </button>
        <button type="button" className="btn ghost" onClick={openMenu}>
          Menu
        </button>
      </p>
      <p className="gallery-row">
        <button type="button" className="btn danger" onClick={askToDelete}>
          Excluir canal
        </button>
        <BusyButton disabled>Enviar</BusyButton>
        <BusyButton className="btn secondary" busy>
          Enviar
        </BusyButton>
      </p>
      <p className="gallery-row">
        <IconButton icon="mic" label="Microfone" />
        <IconButton icon="video" className="on" label="Câmera" />
        <IconButton icon="micOff" className="off" label="Silenciado" />
        <button
          type="button"
          className="btn sm"
          onClick={(event) => setAnchor(anchor ? null : event.currentTarget)}
        >
          Painel
        </button>
        <span className="badge">3</span>
        <span className="badge">99+</span>
        <Spinner />
      </p>
      {anchor && (
        <Popover anchor={anchor} onClose={() => setAnchor(null)} label="Painel">
          <Field label="Buscar">
            <TextInput placeholder="Emoji" />
          </Field>
          <button type="button" className="btn sm">
            Escolher
          </button>
        </Popover>
      )}
      <Tabs
        label="Amigos"
        value={tab}
        onChange={setTab}
        tabs={[
          { id: 'online', label: 'Online' },
          { id: 'pending', label: 'Pendentes', badge: 1 },
          { id: 'all', label: 'Todos', badge: 0 },
        ]}
      />
    </Section>
  )
}

function Fields() {
  const [on, setOn] = useState(true)
  const [volume, setVolume] = useState(0.7)
  const [theme, setTheme] = useState('dark')
  return (
    <Section title="Campos">
      <Field label="Nome do canal" hint="letras minúsculas">
        <TextInput placeholder="novo-canal" />
      </Field>
      <Field label="Confirmar senha" error="As senhas não coincidem">
        <TextInput type="password" defaultValue="12345" invalid />
      </Field>
      <SearchBox placeholder="Buscar" />
      <div>
        <Toggle
          checked={on}
          onChange={setOn}
          label="Cancelamento de eco"
          description="Evita que o som das caixas volte pelo microfone."
        />
        <Toggle checked={!on} onChange={() => {}} disabled label="Modo compacto" />
        <FormRow label="Sessão" description="Chrome no Windows">
          <button type="button" className="btn sm secondary">
            Encerrar
          </button>
        </FormRow>
      </div>
      <Slider value={volume} min={0} max={1} onChange={setVolume} format={formatPercent} />
      <Choices
        value={theme}
        onChange={setTheme}
        label="Tema"
        choices={[
          { value: 'dark', label: 'Escuro' },
          { value: 'light', label: 'Claro' },
          { value: 'system', label: 'Sistema' },
        ]}
      />
    </Section>
  )
}

function Lists() {
  const [fails, setFails] = useState(true)
  const people = useLoad(async () => {
    await wait(400)
    if (fails) throw new Error('Não foi possível conectar ao servidor.')
    return STATUSES
  }, [])
  return (
    <Section title="Pessoas e listas">
      <p className="gallery-row">
        {STATUSES.map((status, at) => (
          <UserAvatar key={status} user={person(`${at}`, status)} size={40} status={status} />
        ))}
        <UserAvatar user={person('9', 'Marina')} size={40} speaking />
        <ServerIcon name="Pelada de Quinta" id="7" />
        <Logo size={48} />
      </p>
      <p className="gallery-row" style={{ gap: 24, padding: 12 }}>
        {FRAMES.map((frame) => (
          <UserAvatar key={frame} user={person(frame, frame, frame)} size={48} />
        ))}
      </p>
      <div onClick={() => setFails(false)}>
        <Loaded from={people} empty={<EmptyState mascot="dormindo" title="Ninguém por aqui" />}>
          {(list) =>
            list.map((status) => (
              <PersonRow
                key={status}
                user={person(status, 'Bia Nogueira')}
                status={status}
                showUsername
                detail="🎬 escolhendo o filme"
                onClick={() => showToast('Perfil')}
              >
                <IconButton icon="message" label="Mensagem" />
              </PersonRow>
            ))
          }
        </Loaded>
      </div>
    </Section>
  )
}

function Settings() {
  const [tab, setTab] = useState<'account' | 'look' | 'news'>('look')
  return (
    <Modal size="full" title="Configurações">
      <SideTabs
        value={tab}
        onChange={setTab}
        tabs={[
          { id: 'account', label: 'Conta', group: 'Minha conta' },
          { id: 'look', label: 'Aparência', group: 'Experiência' },
          { id: 'news', label: 'Novidades', group: 'Sistema', dot: true },
        ]}
        actions={
          <button type="button" className="danger">
            Sair
          </button>
        }
      >
        <div className="card">
          <Fields />
        </div>
      </SideTabs>
    </Modal>
  )
}

function Broken(): ReactNode {
  throw new Error('receita.ingredientes não existe')
}

function Gallery() {
  return (
    <>
      <main className="gallery">
        <Buttons />
        <Fields />
        <Lists />
        <Section title="Falhas">
          <ErrorBoundary label="receitas">
            <Broken />
          </ErrorBoundary>
        </Section>
        <Section title="Tuvico">
          <div className="gallery-row">
            {MOODS.map((mood) => (
              <Mascot key={mood} mood={mood} size={110} />
            ))}
          </div>
        </Section>
        <Section title="Ícones">
          <div className="gallery-icons">
            {(Object.keys(ICON_PATHS) as IconName[]).map((name) => (
              <Icon key={name} name={name} aria-label={name} />
            ))}
          </div>
        </Section>
        <PlayGallery />
      </main>
      <ModalHost />
      <ContextMenu />
      <ToastStack />
    </>
  )
}

const options = location.hash
const page = document.documentElement
page.dataset.theme = options.includes('light') ? 'light' : 'dark'
page.dataset.compact = String(options.includes('compact'))
page.style.setProperty('--font-scale', /scale=([\d.]+)/.exec(options)?.[1] ?? '1')

registerDialog('settings', Settings)
showToast('Código do convite copiado', 'success')
showToast('Não foi possível conectar ao servidor. Verifique sua conexão.', 'error')
showToast('Lembrete: tirar o bolo do forno', 'info', {
  label: 'Ver',
  run: () => openModal({ kind: 'settings' }),
})
createRoot(document.getElementById('root')!).render(
  <StrictMode>
    <Gallery />
  </StrictMode>,
)
