import { useState } from 'react'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import {
  emptyRobotFace,
  ROBOT_BACKS,
  ROBOT_BODY_COLORS,
  ROBOT_CHEST_ICONS,
  ROBOT_EYES,
  ROBOT_FEET,
  ROBOT_FINISHES,
  ROBOT_HANDS,
  ROBOT_HATS,
  ROBOT_LED_COLORS,
  type RobotLook,
} from '#shared/party/robots.ts'
import { hexCss } from '../looks.ts'
import { FaceDrawingPad } from './face-drawing-pad.tsx'
import { CustomizerSection, OptionChips } from './options.tsx'
import { LedFacePreview } from './previews.tsx'
import type { RobotDraft } from './use-robot-draft.ts'

const swatches = (colors: readonly { name: string; hex: number }[]) => ({
  list: colors.map(({ name }) => name),
  tones: colors.map(({ hex }) => hexCss(hex)),
})

const OPTIONS = {
  body: { label: 'Cor do corpo', ...swatches(ROBOT_BODY_COLORS) },
  led: { label: 'Luz (olhos, peito e detalhes)', className: 'robot-lights', ...swatches(ROBOT_LED_COLORS) },
  fin: { label: 'Acabamento', list: ROBOT_FINISHES },
  hat: { label: 'Enfeite da cabeça', list: ROBOT_HATS },
  eyes: { label: 'Rosto de LED', className: 'robot-faces', list: ROBOT_EYES },
  chest: { label: 'Peito', list: ROBOT_CHEST_ICONS },
  back: { label: 'Costas', list: ROBOT_BACKS },
  feet: { label: 'Pés', list: ROBOT_FEET },
  hands: { label: 'Mãos', list: ROBOT_HANDS },
}

export const randomOptions = (): Partial<RobotLook> =>
  Object.fromEntries(
    Object.entries(OPTIONS).map(([field, { list }]) => [field, Math.floor(Math.random() * list.length)]),
  )

interface PageProps {
  draft: RobotDraft
  look: RobotLook
}

export function OptionsPage({
  draft,
  look,
  fields,
}: PageProps & { fields: readonly (keyof typeof OPTIONS)[] }) {
  return fields.map((field) => (
    <CustomizerSection key={field} title={OPTIONS[field].label}>
      <OptionChips
        {...OPTIONS[field]}
        value={look[field]}
        onPick={(index) => draft.pick({ [field]: index })}
      />
    </CustomizerSection>
  ))
}

export function FacePage({ draft, look }: PageProps) {
  const drawing = look.draw ?? emptyRobotFace()
  return (
    <>
      <CustomizerSection title={OPTIONS.eyes.label}>
        <OptionChips
          {...OPTIONS.eyes}
          value={look.drawOn ? null : look.eyes}
          picture={(style) => <LedFacePreview style={style} led={ROBOT_LED_COLORS[look.led].hex} />}
          onPick={(eyes) => draft.pick({ eyes, drawOn: false })}
        />
      </CustomizerSection>
      <CustomizerSection title="Rosto desenhado">
        {draft.paid ? (
          <FaceDrawingPad
            value={drawing}
            on={look.drawOn}
            onToggle={(drawOn) => draft.pick({ drawOn, draw: drawing })}
            onChange={(draw) => draft.change({ draw, drawOn: true })}
          />
        ) : (
          <FaceOffer draft={draft} />
        )}
      </CustomizerSection>
    </>
  )
}

function FaceOffer({ draft: { price, busy, unlock } }: { draft: RobotDraft }) {
  const [confirming, setConfirming] = useState(false)
  return (
    <div className="face-offer">
      <Icon name="pencil" size={28} />
      <p>
        <b>Desenhe o que quiser na tela do rosto</b>
        <span className="hint">Libera uma vez e fica seu para sempre: pode redesenhar quando quiser.</span>
      </p>
      <BusyButton
        className={confirming ? 'btn' : 'btn secondary'}
        disabled={busy}
        onClick={() => (confirming ? unlock() : setConfirming(true))}
      >
        <Icon name="coin" size={16} />
        {confirming ? `Confirmar: pagar ${price}` : `${price} moedas`}
      </BusyButton>
    </div>
  )
}
