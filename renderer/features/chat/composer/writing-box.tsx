import { type ChangeEvent, type ClipboardEvent, type KeyboardEvent, useEffect, useRef, useState } from 'react'
import { permissionAllows } from '#core/entities/permissions.ts'
import { useEntities } from '#core/entities/store.ts'
import { gateway } from '#core/session/actions.ts'
import { useSession } from '#core/session/store.ts'
import { atMostEvery } from '#core/state/at-most-every.ts'
import { mentionsToIds } from '#core/text/mentions.ts'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { showToast, useUi } from '#core/ui/store.ts'
import { extractLinks } from '#shared/links.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { ChatCommand } from '../commands/command.ts'
import { parseCommand, runCommand } from '../commands/index.ts'
import { sendMessage, TOO_MANY_FILES } from '../delivery.ts'
import { chosenFile, clearDraft, setChosenFiles, setDraft, useChosenFilesOf, useDraftOf } from '../drafts.ts'
import { useReplyTarget } from '../targets.ts'
import { RecordingBar, RecordingElsewhereBar, useIsRecordingFor } from '../voice-messages/recording-bars.tsx'
import { startVoiceRecording } from '../voice-messages/recorder.ts'
import { AttachButton } from './attach-button.tsx'
import { AttachmentTray, type ChosenFile } from './attachment-tray.tsx'
import { DraftLink } from './draft-link.tsx'
import { editNewestMessage } from './edit-newest.ts'
import { insertText } from './insert-text.ts'
import { PickerButtons, type OpenPicker } from './picker-buttons.tsx'
import { Suggestions, optionId } from './suggestions.tsx'
import { TextField } from './text-field.tsx'
import { filesOf, useFileDrop } from './use-file-drop.ts'
import { useSuggestions } from './use-suggestions.tsx'

const { MESSAGE_MAX, ATTACHMENTS_PER_MESSAGE } = LIMITS
/** From here on the user sees how much room is left. */
const COUNTED_FROM = MESSAGE_MAX - 300
const LIST_ID = 'composer-suggestions'
const NO_FILES = 'Você não pode anexar arquivos neste canal'

/** How documents and slides begin a new line within a paragraph. Here it would join the words beside it. */
const SOFT_BREAK = /[\v\u2028\u2029]/

const timeToTell = atMostEvery(6_000)

interface WritingBoxProps {
  channelId: string
  placeholder: string
  perms: bigint
  musicChannel: boolean
  /** Only commands are taken. */
  musicOnly: boolean
}

export function WritingBox({ channelId, placeholder, perms, musicChannel, musicOnly }: WritingBoxProps) {
  const { text, labels } = useDraftOf(channelId)
  const serverId = useEntities((s) => s.channels[channelId]?.serverId ?? null)
  const reply = useReplyTarget(channelId)
  const isRecording = useIsRecordingFor(channelId)
  const files = useChosenFilesOf(channelId)
  const setFiles = (chosen: readonly ChosenFile[]) => setChosenFiles(channelId, chosen)
  const [noEmbeds, setNoEmbeds] = useState(false)
  const [picker, setPicker] = useState<OpenPicker | null>(null)
  const form = useRef<HTMLFormElement>(null)
  const field = useRef<HTMLTextAreaElement>(null)
  const gifButton = useRef<HTMLButtonElement>(null)

  const canAttach = !musicOnly && permissionAllows(perms, PERMISSIONS.ATTACH_FILES)
  const canMentionEveryone = serverId !== null && permissionAllows(perms, PERMISSIONS.MENTION_EVERYONE)
  // What counts is the text in its sent form: ids can be longer than names.
  const sent = mentionsToIds(text.trim(), labels)
  const links = extractLinks(text)
  if (noEmbeds && !links.length) setNoEmbeds(false)

  const focusText = () => field.current?.focus()
  const openGif = (query: string) => {
    if (gifButton.current) setPicker({ kind: 'gif', anchor: gifButton.current, query })
  }
  const run = (command: ChatCommand, args: string) =>
    void runCommand(command, { channelId, serverId, args, openGif })
  const suggestions = useSuggestions({
    channelId,
    serverId,
    musicChannel,
    canMentionEveryone,
    text,
    field,
    run,
  })

  const replyId = reply?.id
  useEffect(() => {
    if (replyId) field.current?.focus()
  }, [replyId])

  const addFiles = (added: File[]) => {
    if (!added.length) return
    if (!canAttach) return showToast(NO_FILES, 'error')
    const all = [...files, ...added.map((file) => chosenFile(file))]
    if (all.length > ATTACHMENTS_PER_MESSAGE) showToast(TOO_MANY_FILES, 'error')
    setFiles(all.slice(0, ATTACHMENTS_PER_MESSAGE))
    focusText()
  }
  const isFileOver = useFileDrop(form, addFiles)

  const submit = () => {
    if (!sent && !files.length) return
    const called = parseCommand(sent, serverId, musicChannel)
    if (called) return run(called.command, called.args)
    if (musicOnly)
      return showToast('Aqui só valem os comandos do Bramblo Music. Ex.: /play link ou nome da música')
    // The right may have gone since they were chosen.
    if (files.length && !canAttach) return showToast(NO_FILES, 'error')
    const isTaken = sendMessage(
      channelId,
      sent,
      files.map(({ file }) => file),
      {
        spoilers: files.some(({ spoiler }) => spoiler) ? files.map(({ spoiler }) => spoiler) : undefined,
        noEmbeds: noEmbeds || undefined,
      },
    )
    if (!isTaken) return
    clearDraft(channelId)
    setFiles([])
    setNoEmbeds(false)
  }

  const onChange = ({ currentTarget: { value, selectionStart } }: ChangeEvent<HTMLTextAreaElement>) => {
    setDraft(channelId, value)
    suggestions.follow(value.slice(0, selectionStart))
    const isInvisible = useSession.getState().user?.status === 'invisible'
    if (value && !musicOnly && !isInvisible && timeToTell(channelId))
      gateway.send({ op: 'typing', d: { channelId } })
  }
  const onKeyDown = (event: KeyboardEvent) => {
    // With Alt the arrows go from channel to channel.
    if (event.altKey && event.key.startsWith('Arrow')) return
    if (event.nativeEvent.isComposing || suggestions.takeKey(event)) return
    if (event.key === 'Enter' && !event.shiftKey) {
      event.preventDefault()
      // Held down since it chose a name, it would send what has only been begun.
      if (!event.repeat) submit()
    } else if (event.key === 'Escape' && reply && !suggestions.items.length) {
      event.preventDefault()
      useUi.getState().setReply(channelId, null)
    } else if (event.key === 'ArrowUp' && !text && editNewestMessage(channelId, perms)) {
      event.preventDefault()
    }
  }
  const onPaste = (event: ClipboardEvent<HTMLTextAreaElement>) => {
    const { clipboardData, currentTarget: input } = event
    // A spreadsheet hands over its cells as text and as a picture.
    if (clipboardData.types.includes('text/plain')) {
      const copied = clipboardData.getData('text/plain')
      if (!SOFT_BREAK.test(copied)) return
      event.preventDefault()
      const lines = copied.replaceAll('\r\n', '\n').split(SOFT_BREAK).join('\n')
      insertText(input, lines, input.selectionStart, input.selectionEnd)
    } else if (clipboardData.files.length) {
      event.preventDefault()
      addFiles(filesOf(clipboardData))
    }
  }

  const hint = musicOnly
    ? 'Comande o Bramblo Music: /play link ou nome, /pause, /next, /fila...'
    : placeholder
  const left = MESSAGE_MAX - sent.length
  return (
    <form
      ref={form}
      className="composer"
      onSubmit={(event) => {
        event.preventDefault()
        submit()
        focusText()
      }}
    >
      <RecordingElsewhereBar channelId={channelId} />
      {links[0] && !isRecording && !musicChannel && (
        <DraftLink
          url={links[0]}
          refused={noEmbeds}
          onRefuse={(refused) => {
            setNoEmbeds(refused)
            focusText()
          }}
        />
      )}
      {reply && (
        <div className="reply-bar">
          <span className="grow cut">
            Respondendo a <b>{reply.name}</b>
          </span>
          <IconButton
            icon="x"
            size={18}
            label="Cancelar resposta"
            onClick={() => {
              useUi.getState().setReply(channelId, null)
              focusText()
            }}
          />
        </div>
      )}
      {files.length > 0 && (
        <AttachmentTray
          files={files}
          onChange={(changed) => {
            setFiles(changed)
            // The button that took one away went with it.
            if (changed.length < files.length) focusText()
          }}
        />
      )}
      {isRecording ? (
        <div className="composer-row">
          <RecordingBar />
        </div>
      ) : (
        <div className="composer-row" data-over={left < 0}>
          {suggestions.items.length > 0 && (
            <Suggestions
              id={LIST_ID}
              title={suggestions.title}
              items={suggestions.items}
              active={suggestions.active}
              onPick={suggestions.pick}
              onClose={suggestions.close}
              around={form}
            />
          )}
          {!musicOnly && (
            <AttachButton
              channelId={channelId}
              canAttach={canAttach}
              onFiles={addFiles}
              focusText={focusText}
            />
          )}
          <TextField
            ref={field}
            value={text}
            labels={labels}
            placeholder={hint}
            aria-label={musicOnly ? 'Comandos do Bramblo Music' : placeholder}
            aria-autocomplete="list"
            aria-controls={suggestions.items.length ? LIST_ID : undefined}
            aria-activedescendant={suggestions.active < 0 ? undefined : optionId(LIST_ID, suggestions.active)}
            onChange={onChange}
            onSelect={({ currentTarget }) => suggestions.followCaret(currentTarget.selectionStart)}
            onKeyDown={onKeyDown}
            onPaste={onPaste}
          />
          {sent.length > COUNTED_FROM && (
            <span className="composer-count" data-over={left < 0}>
              {left}
            </span>
          )}
          {canAttach && (
            <IconButton
              icon="mic"
              label="Gravar mensagem de voz"
              onClick={() => void startVoiceRecording(channelId)}
            />
          )}
          {!musicOnly && (
            <PickerButtons
              channelId={channelId}
              gifButton={gifButton}
              open={picker}
              onOpen={setPicker}
              onEmoji={(emoji) => field.current && insertText(field.current, emoji, text.length, text.length)}
              focusText={focusText}
            />
          )}
          <IconButton
            icon="send"
            className="send"
            label="Enviar mensagem"
            title="Enviar"
            type="submit"
            // It comes where a recording is sent.
            quick={false}
            disabled={!text.trim() && !files.length}
          />
        </div>
      )}
      {isFileOver && <p className="composer-drop">Solte os arquivos para anexar</p>}
    </form>
  )
}
