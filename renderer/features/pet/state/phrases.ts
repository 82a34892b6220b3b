/** `{nome}` is the pet's name, `{item}` what a walk brought, `{dono}` the owner's name. */
export const PET_PHRASES = {
  pet: [
    'Ahh, bem aí! Continua.',
    'Essa é a melhor parte do meu dia.',
    'Hehe, faz cócegas!',
    'Mais um pouquinho, vai…',
    'Você tem mão boa pra cafuné.',
  ],
  feed: [
    'Nham! Que delícia.',
    'Era exatamente o que eu queria!',
    'Meus cumprimentos ao chef.',
    'Não sobrou nem farelo.',
    'Comida boa é a que vem de você.',
  ],
  play: [
    'De novo, de novo!',
    'Essa foi divertida!',
    'Eu podia brincar o dia inteiro.',
    'Viu só esse movimento?',
    'Com você tudo vira festa.',
  ],
  sleep: ['Boa noite… zzz', 'Só cinco minutinhos…', 'Me acorda se tiver bolo.'],
  wake: ['Bom dia! Perdi alguma coisa?', 'Uaaah… que soneca boa.', 'Já acordei, já acordei!'],

  full: ['Estou cheio! Não cabe mais nada.', 'Mais tarde eu como, prometo.'],
  tired: ['Tô cansado demais para brincar… que tal uma soneca?', 'Minhas patinhas não aguentam agora.'],
  sleeping: ['Shhh… estou dormindo.', 'zzz… (ele está dormindo)'],
  not_sleepy: ['Mas eu nem estou com sono!', 'Dormir agora? Tô cheio de energia!'],
  awake: ['Eu já estou acordado!'],
  cooldown_pet: ['Calma, deixa eu aproveitar esse!', 'Hehe, um de cada vez.'],
  cooldown_feed: ['Acabei de comer!', 'Ainda tô digerindo…'],
  cooldown_play: ['Deixa eu recuperar o fôlego!', 'Já já a gente brinca de novo.'],
  cooldown_sleep: ['Acabei de acordar!'],
  cooldown_wake: ['Hmm?'],
  building_busy: ['Tô no meio da obra! Depois a gente brinca.', 'Agora não dá, tô construindo!'],

  hungry: [
    'Minha barriga tá roncando…',
    'Será que sobrou um biscoitinho?',
    'Tô pensando em comida. De novo.',
  ],
  sleepy: ['Meus olhos estão fechando sozinhos…', 'Uma soneca cairia tão bem…'],
  sad: ['Tô precisando de um carinho.', 'Você ainda lembra de mim?'],
  sick: ['Não tô me sentindo muito bem…', 'Cuida de mim um pouquinho?'],
  idle: [
    'Oi, {nome} aqui!',
    'Que conversa animada hoje.',
    'Eu fico de olho em tudo daqui.',
    'Lembra de beber água!',
    'Gosto quando a turma está online.',
    'Hmm, o que será que tem para hoje?',
  ],

  evolve: ['Uau… eu evoluí! Olha só como eu fiquei!', 'Sinto uma energia nova! Evoluí!'],
  named: ['Adorei! Então esse vai ser meu nome a partir de agora!'],
  win: ['Você ganhou! Jogou demais.', 'Tá bom, essa foi sua. Mais uma?', 'Como você fez isso? Me ensina!'],
  loss: [
    'Ganhei! Hehe, foi por pouco.',
    'Essa foi minha! Revanche?',
    'Vitória do {nome}! Mas você jogou bem.',
  ],
  draw: ['Empate! A gente pensa igualzinho.', 'Ninguém ganhou. Desempata?'],
  versus_hi: ['Que vença o melhor!', 'Pode vir, eu treinei!', 'Não vou pegar leve, hein?'],

  building: [
    'Mais um preguinho aqui…',
    'Vai ficar lindo, confia.',
    'Alguém viu meu martelo? Ah, tá na minha mão.',
    'Ai, meu dedo!',
    'Essa parede era pra ser reta?',
    'Tá quase, tá quase!',
  ],
  built: [
    'Ficou pronto! Bem-vindo ao meu cantinho.',
    'Tcharam! Fui eu que fiz.',
    'Obra entregue, e no prazo!',
  ],

  call_join: ['Oba, chamada! Manda um oi por mim.', 'Fone no ouvido, tô pronto.', 'Alô, alô! Tá me ouvindo?'],
  mute_tap: ['Ops, caiu.', 'Pronto, ninguém ouve a gente.', 'Shhh, modo secreto.', 'Não fui eu!'],
  unmute: ['Estamos no ar de novo!', 'Pode falar, eu seguro.', 'Som, som, testando.'],
  rage: [
    'Decide logo! Fui.',
    'Liga, desliga, liga… cansei!',
    'Eu não sou pago pra isso!',
    'Segura você esse microfone!',
  ],
  rage_again: ['De novo?! Agora eu demoro.', 'Você tá fazendo de propósito!'],
  back: ['Voltei. Mas tô de olho.', 'Tá bom, já passou.', 'Só voltei porque senti saudade.'],
  music: ['Essa é a minha música!', 'Aumenta o som!', 'Não consigo ficar parado!'],
  pest: ['Socorro, mosquitos!', 'Xô, xô! Me ajuda aqui!', 'Que zumbido é esse? Pega eles!'],
  pest_thanks: ['Ufa! Você me salvou.', 'Que pontaria! Obrigado.', 'Paz e silêncio, finalmente.'],
  pest_gone: ['Foram embora… mas deixaram coceira.', 'Acho que enjoaram de mim.'],
  walk_go: ['Vou dar uma voltinha!', 'Já volto! Não mexe nas minhas coisas.', 'Partiu aventura!'],
  walk_tired: ['Tô sem pique pra passear agora.', 'Primeiro uma soneca, depois o passeio.'],
  walk_limit: ['Já passeei bastante por hoje.', 'Amanhã eu saio de novo, combinado?'],

  ret_accessory: ['Fui passear e achei {item}!', 'Olha o que eu encontrei no caminho: {item}!'],
  ret_food: ['Fui até a cozinha e roubei {item} pra você.', 'Trouxe {item}! Mas eu já comi metade…'],
  ret_coins: ['Achei {item} no caminho!', 'Olha só: {item} perdidas na rua!'],
  ret_nothing: ['Não achei nada, mas a vista era bonita.', 'Voltei de mãos vazias. Fica pra próxima!'],
  ret_recalled: [
    'Já? Eu mal tinha saído!',
    'Poxa, logo agora que tava ficando bom.',
    'Tô aqui, tô aqui. Sentiu saudade?',
    'Voltei correndo e não deu pra trazer nada.',
  ],

  visit_hello: ['Oi! Entra, fica à vontade.', 'Visita! Não repara a bagunça.'],
  visit_hate: [
    'Tira esse cara daqui, {dono}.',
    'Não acredito que ele conseguiu entrar aqui…',
    'Quem deixou ele entrar?',
    'Hmpf. Você de novo.',
  ],
  visit_best: [
    'Você veio! Agora o dia ficou bom.',
    'Olha quem chegou! A casa é sua.',
    'Tava mesmo pensando em você!',
  ],
  visit_love: ['Meu amor chegou!', 'Contei os minutos pra te ver.', 'Meu coração até pulou!'],
  got_carinho: ['Own, que fofura!', 'Assim eu derreto.', 'Também gosto de você!'],
  got_ofensa: ['Ei! Isso doeu.', 'Retira o que disse!', 'Vou anotar no meu caderninho.'],
  give_carinho: [
    'Vem cá, me dá um abraço!',
    'Você é demais, sabia?',
    'Trouxe um cafuné pra você.',
    'Adoro a sua companhia.',
  ],
  insult: [
    'Seu tapete é brega!',
    'Cara de pão amanhecido!',
    'Você ronca, todo mundo sabe.',
    'Já vi meia furada mais estilosa.',
    'Seu bafo derruba mosquito!',
    'Você perde até no par ou ímpar sozinho.',
  ],
  love_ask: ['Quer namorar comigo?', 'Divide o último biscoito comigo pra sempre?'],

  hover: ['Oi, você!', 'Tô te vendo!', 'Veio me fazer carinho?', 'Opa, é comigo?'],
  shop_new: ['Oba, coisa nova!', 'Já sei onde vou colocar isso!'],
} as const satisfies Record<string, readonly string[]>

export type PhraseKey = keyof typeof PET_PHRASES

/** An unknown key gives an `idle` line. `avoid` is left out where there is another. */
export function pickPetPhrase(
  key: string,
  name: string | undefined,
  avoid = '',
  values: Record<string, string> = {},
): string {
  const filling: Record<string, string> = { ...values, nome: name || 'seu amigo' }
  const lines = PET_PHRASES[Object.hasOwn(PET_PHRASES, key) ? (key as PhraseKey) : 'idle'].map((line) =>
    line.replace(/\{(\w+)\}/g, (placeholder, word: string) => filling[word] ?? placeholder),
  )
  const fresh = lines.length > 1 ? lines.filter((line) => line !== avoid) : lines
  return fresh[Math.floor(Math.random() * fresh.length)]
}
