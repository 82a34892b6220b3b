/*
 * Shows the end of a battle as a dialog with a title, a line below it, the rewards and a button
 * that calls `onClose`. The tone that comes with the outcome text picks the icon, the styling and
 * whether sprinkles fall. Without a result a neutral text stands in and the rewards are left out.
 */
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { Chip } from '#core/ui/play/facts.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { Sprinkles } from '#core/ui/play/podium.tsx'
import { Cover } from '#core/ui/play/stage.tsx'
import { Shout } from '#core/ui/play/voices.tsx'
import type { BattleSummary, BattleView } from '#shared/battle/records.ts'
import { findSkill } from '#shared/battle/skills/catalog.ts'
import { inCoins } from './coins.ts'
import { battleOutcomeText, type OutcomeText, TRAINING_IS_FREE } from './outcome.ts'

/**
 * Keyed by the whole union of tones, so a new tone does not compile until it has an icon.
 */
const ICONS: Record<OutcomeText['tone'], IconName> = { win: 'crown', lose: 'heartPulse', draw: 'swap' }
const NO_RESULT: OutcomeText = { title: 'Fim da batalha', tone: 'draw', sub: '' }

export function BattleResult({ view, onClose }: { view: BattleView; onClose: () => void }) {
  const { result, you, mode } = view
  const { title, tone, sub } = result ? battleOutcomeText(result, you) : NO_RESULT
  // Nobody comes home hurt from it.
  const isHarmless = mode === 'training' && tone === 'lose'
  return (
    <>
      <Cover className="battle-result" role="alertdialog" aria-label="Resultado da batalha" data-tone={tone}>
        <Icon name={ICONS[tone]} size={34} />
        <Shout>{title}</Shout>
        {sub && <p>{isHarmless ? `${TRAINING_IS_FREE}.` : sub}</p>}
        {result && <Rewards {...result} />}
        <GoButton autoFocus onClick={onClose}>
          Fechar
        </GoButton>
      </Cover>
      {tone === 'win' && <Sprinkles />}
    </>
  )
}

/**
 * The XP chip is there even at 0, with words in place of a number. The others need something to
 * tell: gold of -5 is marked as a loss and gets no plus here, gold of 0 shows nothing. A scroll
 * that the catalog can't find is shown by its id.
 */
function Rewards({ xp, farmXp, gold, leveledUp, scroll }: BattleSummary) {
  return (
    <ul className="battle-rewards">
      <li>
        <Chip>{xp > 0 ? `+${xp} XP` : 'Nenhum XP desta vez'}</Chip>
      </li>
      {Boolean(farmXp) && (
        <li>
          <Chip>+{farmXp} XP de fazendeiro</Chip>
        </li>
      )}
      {gold !== 0 && (
        <li>
          <Chip icon="coin" data-sign={gold > 0 ? 'gain' : 'loss'}>
            {gold > 0 && '+'}
            {inCoins(gold)}
          </Chip>
        </li>
      )}
      {leveledUp && (
        <li>
          <Chip icon="star">Subiu de nível!</Chip>
        </li>
      )}
      {scroll && (
        <li>
          <Chip icon="book">Pergaminho: {findSkill(scroll)?.name ?? scroll}</Chip>
        </li>
      )}
    </ul>
  )
}
