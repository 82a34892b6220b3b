import { type PointerEvent, useEffect, useRef, useState } from 'react'
import { type CallTile, useCall } from '#core/call/store.ts'
import { usePerson } from '#core/people/person.ts'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { windowBox } from '#core/ui/layers/placement.ts'
import { cssVars } from '#core/ui/play/style.ts'
import { AudioButton } from '../controls/audio-button.tsx'
import { callEngine } from '../door.ts'
import { openCallChannel, useViewingCallChannel } from '../view/call-place.ts'
import { VideoTrackView } from '../view/video-track-view.tsx'
import { chooseVideo, speakerOf } from './choose-video.ts'
import { clampPip, type PipBox, pipHeight, rememberPip, startPip } from './pip-box.ts'
import './call-pip.css'

/** Keeps the call's most interesting video in sight while the user looks at something else. */
export function CallPip() {
  const tiles = useCall((call) => call.tiles)
  const focusKey = useCall((call) => call.focusKey)
  const speaker = useCall((call) => speakerOf(call.tiles, call.speaking))
  const [lastSpeaker, setLastSpeaker] = useState(speaker)
  if (speaker && speaker !== lastSpeaker) setLastSpeaker(speaker)
  const isUnwanted = useCall((call) => !call.channelId || call.pipHidden || call.activity !== null)
  const isInSight = useViewingCallChannel()
  const tile = chooseVideo(tiles, focusKey, lastSpeaker)
  if (isUnwanted || isInSight || !tile) return null
  return <PipWindow tile={tile} />
}

/** A pointer that moves no further is a click. */
const CLICK_PX = 4

const placePip = () => clampPip(startPip(), windowBox())

function usePipBox() {
  const [box, setBox] = useState(placePip)
  useEffect(() => {
    // Only pushed inside a small window, it would not go back to its place in a larger one.
    const onResize = () => setBox(placePip())
    addEventListener('resize', onResize)
    return () => removeEventListener('resize', onResize)
  }, [])
  const drag = useRef<{ x: number; y: number; start: PipBox; sizing: boolean; moved: boolean } | null>(null)
  const handlers = {
    onPointerDown(event: PointerEvent<HTMLElement>) {
      const target = event.target as Element
      if (event.button !== 0 || target.closest('.pip-actions')) return
      event.preventDefault()
      event.stopPropagation()
      event.currentTarget.setPointerCapture(event.pointerId)
      const sizing = target.closest('.pip-grip') !== null
      // Where it is seen: above the composer.
      const start = { ...box, y: event.currentTarget.getBoundingClientRect().top }
      drag.current = { x: event.clientX, y: event.clientY, start, sizing, moved: false }
    },
    onPointerMove(event: PointerEvent) {
      const now = drag.current
      if (!now) return
      const [dx, dy] = [event.clientX - now.x, event.clientY - now.y]
      if (Math.abs(dx) + Math.abs(dy) > CLICK_PX) now.moved = true
      if (!now.moved) return
      const { x, y, w } = now.start
      setBox(clampPip(now.sizing ? { x, y, w: w + dx } : { w, x: x + dx, y: y + dy }, windowBox()))
    },
    onPointerUp() {
      const now = drag.current
      drag.current = null
      if (now?.moved) rememberPip(box)
      else if (now && !now.sizing) openCallChannel()
    },
    onPointerCancel: () => void (drag.current = null),
  }
  return { box, handlers }
}

function PipWindow({ tile }: { tile: CallTile }) {
  const { identity, source } = tile
  const { box, handlers } = usePipBox()
  const serverId = useCall((call) => call.serverId)
  const { name } = usePerson(identity, serverId)
  return (
    <div
      className="call-pip"
      style={{ left: box.x, width: box.w, ...cssVars({ y: `${box.y}px`, h: `${pipHeight(box.w)}px` }) }}
      {...handlers}
    >
      <VideoTrackView identity={identity} source={source} />
      <button
        type="button"
        className="pip-back"
        aria-label="Voltar para a call"
        onClick={({ detail }) => {
          // The pointer's own clicks are told from drags above.
          if (detail === 0) openCallChannel()
        }}
      />
      <span className="tile-label">
        <span className="cut">{source === 'screen' ? `Tela de ${name}` : name}</span>
      </span>
      <span className="pip-actions">
        <AudioButton of="muted" size={18} />
        <IconButton icon="maximize" size={18} label="Voltar para a call" onClick={openCallChannel} />
        <IconButton
          icon="hangup"
          size={18}
          className="danger"
          label="Sair da chamada"
          onClick={() => void callEngine.leave()}
        />
        <IconButton
          icon="x"
          size={18}
          label="Esconder até voltar para a call"
          onClick={() => useCall.getState().set({ pipHidden: true })}
        />
      </span>
      <span className="pip-grip" title="Arraste para mudar o tamanho" />
    </div>
  )
}
