/*
 * Turns the kind and id picked in the bag into a panel for an item, a stone or a scroll, by
 * looking the thing up in the current profile on each render. A pick that is no longer in the
 * profile falls through to the hint, so a stone that has been sold leaves no stale panel once the
 * profile changes. Each panel has its own submit state, which locks its action buttons while a
 * request runs. No panel keeps a copy of the profile; what it shows changes when the parent passes
 * a new one.
 */
import { type ReactNode, useState } from 'react'
import { BagItemArt } from '#art/bag/items.tsx'
import { SkillScrollArt } from '#art/bag/scroll.tsx'
import { typeLabel } from '#art/elements.ts'
import { MailArt } from '#art/mail/mail-art.tsx'
import { formatAmount, plural } from '#core/text/amounts.ts'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { findBattleItem, isRestoringItem } from '#shared/battle/items.ts'
import type { BattleProfile, SkillScroll, SkillStone } from '#shared/battle/records.ts'
import { canLearnSkill, findSkill } from '#shared/battle/skills/catalog.ts'
import { stoneItemId } from '#shared/pet/found-items.ts'
import { SkillBadges } from '../../widgets/skill-badges.tsx'
import { battleActions } from '../actions.ts'
import { skillName } from '../skills/deck.ts'
import { LearnSkillDialog } from '../skills/learn-skill-dialog.tsx'
import { usePetBattleLook } from '../skills/pet-look.ts'
import type { BagEntry } from './battle-bag.tsx'

const ART_SIZE = 64

interface BagDetailProps {
  profile: BattleProfile
  entry: BagEntry | null
}

/** What the chosen thing does, and what can be done with it. */
export function BagDetail({ profile, entry }: BagDetailProps) {
  // With no entry both stay undefined, so none of the three kinds below matches and the hint is
  // shown.
  const { kind, id } = entry ?? {}
  const { items, stones, scrolls } = profile
  // id is present whenever kind is, because both come from the same entry; hence the assertion.
  const item = kind === 'item' && findBattleItem(id!)
  // An item missing from the profile counts as 0. With 0 the ItemDetail branch is skipped, so
  // using up the last one brings back the hint.
  const count = item ? (items[item.id] ?? 0) : 0
  if (item && count) return <ItemDetail item={item} count={count} />
  const stone = kind === 'stone' && stones?.find((held) => held.id === id)
  if (stone) return <StoneDetail {...stone} />
  // A scroll entry carries its skill as the id, and the units of one skill share a record with a
  // qty, so the skill is enough to find it.
  const scroll = kind === 'scroll' && scrolls?.find(({ skill }) => skill === id)
  if (scroll) return <ScrollDetail profile={profile} {...scroll} />
  return <p className="bag-hint">Toque num item da mochila para ver os detalhes.</p>
}

interface HeadProps {
  art: ReactNode
  name: string
  children: ReactNode
}

const Head = ({ art, name, children }: HeadProps) => (
  <header>
    {art}
    <div>
      <h3>{name}</h3>
      <p>{children}</p>
    </div>
  </header>
)

/**
 * Offers immediate use just for items that isRestoringItem accepts; for the others a note takes
 * the place of the button.
 */
function ItemDetail({
  item,
  count,
}: {
  item: NonNullable<ReturnType<typeof findBattleItem>>
  count: number
}) {
  const { busy, submit } = useSubmit()
  const { id, name, desc } = item
  return (
    <>
      <Head art={<BagItemArt id={id} size={ART_SIZE} />} name={name}>
        Você tem {count}
      </Head>
      <p>{desc}</p>
      {isRestoringItem(item) ? (
        <footer>
          <button
            type="button"
            className="btn"
            disabled={busy}
            onClick={() => submit(() => battleActions.useItem(id))}
          >
            Usar agora
          </button>
        </footer>
      ) : (
        <p className="bag-hint">Este item só serve durante uma batalha.</p>
      )}
    </>
  )
}

/**
 * React writes a false data attribute out as the text "false", which a selector on its mere
 * presence would still match; undefined leaves the attribute out.
 */
const Fit = ({ good, children }: { good: boolean; children: string }) => (
  <p className="bag-fit" data-good={good || undefined}>
    {children}
  </p>
)

/**
 * Whether the stone fits and what it sells for come with its record, unlike a scroll, whose fit is
 * worked out in its panel. Selling is offered in both cases, learning only when usable. One busy
 * flag covers both buttons, so while one request runs the other button is off too.
 */
function StoneDetail({ id, skill, type, usable, buyback }: SkillStone) {
  const { busy, submit } = useSubmit()
  return (
    <>
      <Head art={<MailArt id={stoneItemId(type)} size={ART_SIZE} />} name={skillName(skill)}>
        Pedra de {typeLabel(type)}
      </Head>
      <SkillDetail skill={skill} />
      <Fit good={usable}>
        {usable ? 'Combina com o seu mascote agora!' : 'Não combina com o seu mascote.'}
      </Fit>
      <footer>
        {usable && (
          <button
            type="button"
            className="btn"
            disabled={busy}
            onClick={() => submit(() => battleActions.stone(id, 'use'))}
          >
            Aprender
          </button>
        )}
        <button
          type="button"
          className="btn secondary"
          title="O Nilo compra de volta por uma parte do valor"
          disabled={busy}
          onClick={() => submit(() => battleActions.stone(id, 'sell'))}
        >
          Devolver ao Nilo ({formatAmount(buyback)})
        </button>
      </footer>
    </>
  )
}

function ScrollDetail({ profile, skill, qty }: SkillScroll & { profile: BattleProfile }) {
  const { busy, submit } = useSubmit()
  const { species, palette } = usePetBattleLook()
  const [isUsing, setUsing] = useState(false)
  // Discarding takes two clicks: the first swaps the button for a confirm and cancel pair, with
  // the focus on cancel so that a stray Enter does not discard.
  const [isDiscarding, setDiscarding] = useState(false)
  const def = findSkill(skill)
  // False as long as the skill is not in the catalogue or the pet's species or palette is not
  // known; the use button then stays disabled.
  const fits = Boolean(def && species && palette && canLearnSkill(def, species, palette))

  // The confirm step is closed before the request is sent. With 3 units the panel stays for the 2
  // that are left, and it must ask again before the next one goes.
  const discard = () => {
    setDiscarding(false)
    return submit(() => battleActions.discardScroll(skill))
  }

  return (
    <>
      <Head art={<SkillScrollArt type={def?.type} size={ART_SIZE} />} name={skillName(skill)}>
        Pergaminho · {plural(qty, 'unidade', 'unidades')}
      </Head>
      <SkillDetail skill={skill} />
      <Fit good={fits}>
        {fits
          ? 'Combina com o seu mascote.'
          : 'Não combina com o seu mascote: só dá para guardar ou vender no leilão.'}
      </Fit>
      <footer>
        <button
          type="button"
          className="btn"
          disabled={busy || !fits}
          title={fits ? undefined : 'Esse pergaminho não serve ao seu mascote'}
          onClick={() => setUsing(true)}
        >
          Usar pergaminho
        </button>
        {isDiscarding ? (
          <>
            <button type="button" className="btn danger" disabled={busy} onClick={discard}>
              Confirmar descarte
            </button>
            <button type="button" className="btn secondary" autoFocus onClick={() => setDiscarding(false)}>
              Voltar
            </button>
          </>
        ) : (
          <button type="button" className="btn secondary" disabled={busy} onClick={() => setDiscarding(true)}>
            Descartar 1
          </button>
        )}
      </footer>
      {isUsing && <LearnSkillDialog profile={profile} skill={skill} onClose={() => setUsing(false)} />}
    </>
  )
}

function SkillDetail({ skill }: { skill: string }) {
  const def = findSkill(skill)
  // An unknown skill gets no description, while the panel around it still shows a name and its
  // actions.
  if (!def) return null
  // A skill with power 0 shows just cost and accuracy; the power part is dropped rather than
  // printed as 0.
  const { desc, power, mpPct, acc } = def
  return (
    <>
      <div className="bag-kinds">
        <SkillBadges {...def} />
      </div>
      <p>{desc}</p>
      <p className="bag-hint">
        {power > 0 && `Poder ${power} · `}Custo {mpPct}% da mana · precisão {acc}%
      </p>
    </>
  )
}
