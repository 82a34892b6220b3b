/*
 * Builds a lookup from item ids in the 'canto' slot to the components that draw them. The imports
 * gather components from modules grouped by folder, and the object refers to them without calling
 * them, so nothing is drawn when the module loads; a component runs once a consumer renders the
 * entry it has picked. Since the imports are static, loading the table also loads the art modules
 * named here. The table keeps no state and does no work of its own, so a drawing is changed in its
 * own module and only the pairing is changed here.
 */
import type { SlotArt } from '../../drawer.ts'
import {
  CactoArt,
  CerejeiraArt,
  FliperamaArt,
  LuminariaChaoArt,
  PlantaMurchaArt,
  VasoPlantaArt,
} from './basic.tsx'
import { CoracaoMontanhaArt } from './farm/coracao-montanha.tsx'
import { EspantalhoPanoArt } from './farm/espantalho-pano.tsx'
import { EstufaCristalArt } from './farm/estufa-cristal.tsx'
import { GalinheiroMiniArt } from './farm/galinheiro-mini.tsx'
import { MoinhoVentoArt } from './farm/moinho-vento.tsx'
import { PoleiroCorujaArt } from './farm/poleiro-coruja.tsx'
import { RolosFenoArt } from './farm/rolos-feno.tsx'
import { VeioIridioArt } from './farm/veio-iridio.tsx'
import { AboboraPiscanteArt } from './halloween/abobora-piscante.tsx'
import { EstatuaZumbiArt } from './halloween/estatua-zumbi.tsx'
import { LivroFofoqueiroArt } from './halloween/livro-fofoqueiro.tsx'
import { MordomoEsqueletoArt } from './halloween/mordomo-esqueleto.tsx'
import { VassouraVoadoraArt } from './halloween/vassoura-voadora.tsx'
import { ArvoreAssombradaArt } from './kits/arvore-assombrada.tsx'
import { ArvoreFadasArt } from './kits/arvore-fadas.tsx'
import { AboboraArt, LapideArt } from './kits/assombrada.tsx'
import { BonecoNeveArt } from './kits/boneco-neve.tsx'
import { FogueteArt, TelescopioArt } from './kits/espacial.tsx'
import { BaloesArt, PresentesArt } from './kits/festa.tsx'
import { FonteBambuArt } from './kits/fonte-bambu.tsx'
import { FonteJardimArt } from './kits/fonte-jardim.tsx'
import { GloboNeveArt } from './kits/globo-neve.tsx'
import { GirassoisArt } from './kits/jardim.tsx'
import { LuminariaArcoArt, LuminariaNogueiraArt } from './kits/lamps.tsx'
import { BarrilArt, CanhaoArt } from './kits/pirata.tsx'
import { CoqueiroArt, GuardaSolArt } from './kits/praia.tsx'
import { VitrolaNogueiraArt } from './kits/vitrola-nogueira.tsx'
import { BonsaiArt } from './kits/zen.tsx'
import { CofreParticularArt } from './luxury/cofre-particular.tsx'
import { EstatuaOuroArt } from './luxury/estatua-ouro.tsx'
import { ArmaduraArt } from './premium/armadura.tsx'
import { ArvoreLuzesArt } from './premium/arvore-luzes.tsx'
import { DragaoJadeArt } from './premium/dragao-jade.tsx'
import { EstatuaGregaArt } from './premium/estatua-grega.tsx'
import { FenixDouradaArt } from './premium/fenix-dourada.tsx'
import { GloboArt } from './premium/globo.tsx'
import { LavaLampArt } from './premium/lava-lamp.tsx'
import { MonsteraArt } from './premium/monstera.tsx'
import { PianoArt } from './premium/piano.tsx'
import { RoboGuardiaoArt } from './premium/robo-guardiao.tsx'

/**
 * A key has to match the id used for the lookup letter for letter, hyphens included; ids with a
 * hyphen need quotes, while others, such as cacto, go without. The SlotArt<'canto'> annotation
 * makes the compiler check the literal, so a key that the slot's type doesn't contain is rejected
 * here rather than noticed when drawing. Similar ids need care: 'globo' and 'globo-neve' lead to
 * different components, as do 'abobora' and 'abobora-piscante'. The order of entries has no effect
 * on a lookup by key, but it is the order in which Object.keys lists them.
 */
export const CORNER_ART: SlotArt<'canto'> = {
  'vaso-planta': VasoPlantaArt,
  cacto: CactoArt,
  'luminaria-chao': LuminariaChaoArt,
  'planta-murcha': PlantaMurchaArt,
  cerejeira: CerejeiraArt,
  fliperama: FliperamaArt,
  monstera: MonsteraArt,
  'lava-lamp': LavaLampArt,
  globo: GloboArt,
  'estatua-grega': EstatuaGregaArt,
  armadura: ArmaduraArt,
  piano: PianoArt,
  'dragao-jade': DragaoJadeArt,
  'robo-guardiao': RoboGuardiaoArt,
  'arvore-luzes': ArvoreLuzesArt,
  'fenix-dourada': FenixDouradaArt,
  baloes: BaloesArt,
  presentes: PresentesArt,
  'luminaria-nogueira': LuminariaNogueiraArt,
  'vitrola-nogueira': VitrolaNogueiraArt,
  'luminaria-arco': LuminariaArcoArt,
  abobora: AboboraArt,
  lapide: LapideArt,
  'arvore-assombrada': ArvoreAssombradaArt,
  coqueiro: CoqueiroArt,
  'guarda-sol': GuardaSolArt,
  telescopio: TelescopioArt,
  foguete: FogueteArt,
  'boneco-neve': BonecoNeveArt,
  'globo-neve': GloboNeveArt,
  barril: BarrilArt,
  canhao: CanhaoArt,
  bonsai: BonsaiArt,
  'fonte-bambu': FonteBambuArt,
  girassois: GirassoisArt,
  'fonte-jardim': FonteJardimArt,
  'arvore-fadas': ArvoreFadasArt,
  'abobora-piscante': AboboraPiscanteArt,
  'livro-fofoqueiro': LivroFofoqueiroArt,
  'mordomo-esqueleto': MordomoEsqueletoArt,
  'estatua-zumbi': EstatuaZumbiArt,
  'vassoura-voadora': VassouraVoadoraArt,
  'espantalho-pano': EspantalhoPanoArt,
  'rolos-feno': RolosFenoArt,
  'galinheiro-mini': GalinheiroMiniArt,
  'moinho-vento': MoinhoVentoArt,
  'veio-iridio': VeioIridioArt,
  'poleiro-coruja': PoleiroCorujaArt,
  'estufa-cristal': EstufaCristalArt,
  'coracao-montanha': CoracaoMontanhaArt,
  'estatua-ouro': EstatuaOuroArt,
  'cofre-particular': CofreParticularArt,
}
