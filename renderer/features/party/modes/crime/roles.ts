import type { PartyView } from '#shared/party/views.ts'
import type { CrimeView } from '#shared/party/views/crime.ts'
import { isInGame } from '../../hud/players.ts'
import { showBanner } from '../../hud/store.ts'
import { partySynth } from '../../sound/synth.ts'

export type CrimeRole = 'villain' | 'detective' | 'watcher'

export const crimeRole = (v: PartyView, { villain }: CrimeView, me: string): CrimeRole =>
  me === villain ? 'villain' : isInGame(v, me) ? 'detective' : 'watcher'

const PHASE_SOUNDS = {
  prep: 'drumroll',
  look: 'go',
  hide: 'curtain',
  guess: 'curtain',
  reveal: 'drumroll',
} as const

type Banners = Partial<Record<CrimeRole, Parameters<typeof showBanner>>>

export function announcePhase(
  { phase, round, rounds }: CrimeView,
  role: CrimeRole,
  villainName: string,
): void {
  const banners: Record<typeof phase, Banners> = {
    prep: {
      villain: [
        'Você é o VILÃO!',
        'hot',
        2800,
        'Espere os detetives decorarem; depois troque 3 pares de lugar',
      ],
      detective: [
        'Você é DETETIVE!',
        'info',
        2800,
        `${villainName} é o vilão. Prepare-se para decorar o quarto`,
      ],
      watcher: [`Vilão: ${villainName}`, 'info', 2600, `Rodada ${round} de ${rounds}`],
    },
    look: {
      villain: ['Aguarde...', 'info', 1800, 'Os detetives estão decorando o quarto. Já já é a sua vez'],
      detective: ['DECORE TUDO!', 'good', 1500, 'Onde está cada coisa?'],
    },
    hide: { villain: ['Troque 3 pares de lugar!', 'hot', 1500, 'Clique numa coisa e depois em outra'] },
    guess: {
      villain: ['Agora é com eles', 'info', 1500, 'Veja se os detetives acham as suas trocas'],
      detective: ['ABRA OS OLHOS!', 'good', 1500, 'Ache o que mudou e ponha de volta: 3 trocas'],
    },
    reveal: {},
  }
  const banner = banners[phase][role]
  if (banner) showBanner(...banner)
  partySynth.fxs[PHASE_SOUNDS[phase]]()
}
