import { accentFold } from '#shared/accents.ts'

interface EmojiCategory {
  id: string
  label: string
  /** Shown on its tab. */
  icon: string
  items: readonly Emoji[]
}

interface Emoji {
  emoji: string
  /** As people write it: tooltips show it, screen readers say it. */
  name: string
  /** What a search finds it by, without capitals and accents. */
  keywords: string
}

/** One emoji a line: its name and, after a colon, what else it may be searched for. */
const items = (lines: string): Emoji[] =>
  lines
    .trim()
    .split('\n')
    .map((line) => {
      const space = line.indexOf(' ')
      const [name = '', others = ''] = line.slice(space + 1).split(': ')
      return { emoji: line.slice(0, space), name, keywords: accentFold(`${name} ${others}`) }
    })

export const EMOJI_CATEGORIES: readonly EmojiCategory[] = [
  {
    id: 'faces',
    label: 'Carinhas',
    icon: '😀',
    items: items(`
😀 rosto sorridente: sorriso feliz alegre
😃 rosto animado: feliz sorriso
😄 rosto contente: feliz risada
😁 sorriso largo: sorrisao dentes feliz
😆 gargalhada: rindo haha
😅 riso de alívio: suor ufa nervoso
🤣 rolando de rir: rindo kkk haha
😂 chorando de rir: risada kkk
🙂 sorrisinho: leve
🙃 de cabeça para baixo: invertido ironia deboche
😉 piscadinha: piscar flerte
😊 sorriso corado: timido fofo
😇 anjinho: anjo santo inocente aureola
🥰 apaixonado: amor coracoes fofo
😍 olhos de coração: amei lindo
🤩 deslumbrado: estrela uau fa
😘 beijo com coração: beijinho bjs
🥲 sorrindo e chorando: emocionado orgulho
😚 beijo de olhos fechados: beijoca
😋 que delícia: gostoso lingua fome
😛 mostrando a língua: brincadeira
😜 língua com piscadinha: maluquinho piscada zueira
🤪 doidinho: doido louco maluco zueira
😝 careta com a língua: nojinho
🤑 olhos de dinheiro: rico grana
🤗 abraço: abracar carinho
🤭 risinho escondido: ops segredo
🤫 pedindo silêncio: shh quieto segredo
🤔 pensando: pensar hmm duvida
🤐 boca de zíper: fechada calado
🤨 sobrancelha erguida: desconfiado serio duvida
😐 rosto neutro: sem graca serio
😑 sem expressão: tedio
😶 sem boca: mudo calado
😏 sorriso de canto: malicioso safado deboche
😒 emburrado: aff tedio ciume
🙄 revirando os olhos: aff preguica
😬 constrangido: eita tenso dentes
🤥 nariz de mentiroso: mentira pinoquio
😌 aliviado: paz tranquilo
😔 cabisbaixo: triste chateado
👽 alienígena: alien et extraterrestre ovni
🤤 babando: baba desejo fome
😴 dormindo: dormir sono cansado zzz
😷 de máscara: doente gripe
🤒 com febre: doente gripe termometro remedio
🤕 machucado: dor curativo cabeca
🤢 enjoado: nojo verde inveja
🤮 vomitando: vomito nojo
🤖 robô: maquina bot
🥵 com calor: quente suando
🥶 com frio: gelado congelando
🥴 zonzo: tonto bebado
😵 atordoado: desmaiado tonto morto
🤯 cabeça explodindo: explodir chocado uau
🤠 caubói: cowboy chapeu rodeio
🥳 em festa: aniversario parabens
😎 de óculos escuros: estiloso
🤓 nerd: oculos estudioso
🧐 de monóculo: investigando analisando
😕 confuso: duvida
😟 preocupado: aflito
😮 surpreso: surpresa uau boca aberta
😲 espantado: chocado espanto nossa
😳 envergonhado: vergonha corado eita
🥺 olhinhos pidões: pidao por favor carinha
😨 com medo: assustado
😰 ansioso: suor frio medo
😢 lágrima: triste chorando chorar saudade
😭 chorando muito: choro chorar triste
😱 gritando de medo: grito pavor socorro
😤 bufando: bravo determinado
😡 furioso: raiva bravo
🤬 xingando: palavrao raiva
😈 diabinho: diabo capeta
💀 caveira: morri morto
💩 cocô: bosta merda
🤡 palhaço: circo
👻 fantasma: halloween susto
`),
  },
  {
    id: 'gestures',
    label: 'Gestos e pessoas',
    icon: '👍',
    items: items(`
👍 joinha: joia like legal sim
👎 polegar para baixo: negativo nao deslike ruim
👌 ok: perfeito certo
✌️ vitória: paz
🤞 dedos cruzados: torcendo sorte
🤟 te amo em sinais: amor rock
🤘 mão chifrada: rock metal chifre
🤙 hang loose: beleza blz vlw
👈 apontando para a esquerda
👉 apontando para a direita
👆 apontando para cima: acima
👇 apontando para baixo: abaixo
☝️ dedo para cima: atencao
👋 aceno: tchau oi
✋ mão aberta: pare toca aqui
👊 soquinho: soco punho tmj
✊ punho erguido: forca luta
👏 palmas: aplauso parabens
🙌 mãos para o alto: aleluia cima
💃 dançando: dancar danca bailando balada
🤝 aperto de mãos: acordo mao fechado tmj
🙏 mãos juntas: obrigado obrigada valeu rezar amem
💪 muque: forca musculo braco treino academia
🫶 mãos de coração: amor
✍️ escrevendo: escrever anotar lapis
💅 pintando as unhas: unha esmalte diva
👀 olhos: olhando espiando
👅 língua: lamber
👶 bebê: nenem
👦 menino: garoto
👧 menina: garota
👨 homem: moco pai
👩 mulher: moca mae
👴 idoso: vovo avo
👵 idosa: vovo avo
🤷 sei lá: duvida tanto faz
🤦 mão no rosto: vergonha na cara
🏃 correndo: correr corrida fugindo fui
🎮 controle de videogame: jogo jogar game
`),
  },
  {
    id: 'hearts',
    label: 'Corações e símbolos',
    icon: '❤️',
    items: items(`
❤️ coração vermelho: amor amo
🧡 coração laranja
💛 coração amarelo: brasil
💚 coração verde: brasil
💙 coração azul
💜 coração roxo
🖤 coração preto
🤍 coração branco
🤎 coração marrom
❤️‍🔥 coração em chamas: paixao
💔 coração partido: triste termino
💕 dois corações: amor
💞 corações girando: amor
💓 coração batendo
💗 coração crescendo
💖 coração brilhante: brilho
💘 coração flechado: flechada cupido flecha
💝 coração com laço: presente
💋 marca de beijo: batom boca
💯 cem pontos: nota perfeito total
💥 explosão: explodir bum batida
💫 tontura: estrela brilho
💦 gotas: suor agua
💨 vento: rapido fumaca pum
💤 sono: zzz dormindo
💬 balão de fala: conversa mensagem chat
💭 balão de pensamento: pensando
🔥 fogo: quente brabo top foda
✨ brilhos: brilho magia novo
⭐ estrela: favorito
🌟 estrela brilhante: destaque
⚡ raio: energia rapido choque
✅ certo: feito ok check
❌ errado: nao xis cancelar
❗ exclamação: atencao importante
❓ interrogação: duvida pergunta
⚠️ aviso: alerta cuidado atencao perigo
🚫 proibido: nao pode
♻️ reciclagem: reciclar lixo
🔔 sino: notificacao aviso
🔕 sino silenciado: sem som
🎵 nota musical: musica som
🎶 notas musicais: musica som cancao
👑 coroa: rei rainha
💣 bomba: explosao explodir
✔️ visto: certo check
☑️ caixa marcada: marcado feito
♾️ infinito: sempre
🔴 círculo vermelho: bolinha gravando
🟢 círculo verde: bolinha online
`),
  },
  {
    id: 'nature',
    label: 'Animais e natureza',
    icon: '🐶',
    items: items(`
🐶 cachorro: dog cao doguinho
🐱 gato: gatinho miau
🐭 rato: ratinho camundongo
🐹 hamster: roedor
🐰 coelho: coelhinho pascoa
🦊 raposa: esperto
🐻 urso: ursinho
🐼 panda: urso
🐨 coala: urso
🐯 tigre: felino
🦁 leão: rei felino
🐮 vaca: boi mu
🐷 porco: porquinho oinc
🐸 sapo: perereca
🐵 macaco: mico
🙈 macaco que não vê: vergonha vejo
🐔 galinha: frango
🐧 pinguim: frio
🐦 passarinho: passaro ave
🦆 pato: quack
🦉 coruja: noite
🐺 lobo: uivo
🐴 cavalo: potro
🦄 unicórnio: magico
🐝 abelha: mel
🦋 borboleta: inseto
☔ guarda-chuva na chuva: chovendo guarda temporal
🐢 tartaruga: devagar lento
🐍 cobra: falso
🐙 polvo: mar
🦈 tubarão: mar
🐳 baleia: mar
🦖 tiranossauro: dinossauro dino rex
☀️ sol: calor dia
🌙 lua: noite boa
🌵 cacto: cactus deserto
🌳 árvore: mata natureza
🍀 trevo da sorte
🌹 rosa: flor amor
🌻 girassol: flor
🌈 arco-íris: arcoiris arco iris cores orgulho
`),
  },
  {
    id: 'food',
    label: 'Comida e bebida',
    icon: '🍕',
    items: items(`
🍎 maçã: fruta
🍌 banana: fruta
🍉 melancia: fruta
🍇 uvas: uva fruta acai
🍓 morango: fruta
🍍 abacaxi: fruta
🥑 abacate: guacamole salada
🍆 berinjela: legume
🌽 milho: espiga
🍑 pêssego: bunda fruta
🍞 pão: padaria
🥐 croissant: pao padaria
🧀 queijo: fatia
🥚 ovo: pascoa
🥓 bacon: toucinho
🍔 hambúrguer: lanche burger comida
🍟 batata frita: lanche comida
🍕 pizza: fatia rodizio comida
🌭 cachorro-quente: hotdog cachorro quente hot dog
🌮 taco: mexicano
🍿 pipoca: cinema filme
🍣 sushi: japones peixe
🍝 espaguete: macarrao massa comida
🍖 carne no osso: churrasco
🍦 sorvete: casquinha gelado
🍩 rosquinha: donut doce
🎂 bolo de aniversário: parabens
🍫 chocolate: doce barra
☕ café: cafezinho bebida quente
🧃 suco de caixinha
🍺 cerveja: chope chopp breja bar
🍻 brinde: cerveja saude bar
🍷 taça de vinho: drink bebida
`),
  },
  {
    id: 'activity',
    label: 'Atividades e objetos',
    icon: '⚽',
    items: items(`
⚽ futebol: bola gol jogo
🏀 basquete: bola cesta
🏐 vôlei: bola
🎾 tênis: bola raquete
🎱 sinuca: bilhar bola oito
📚 livros: livro estudar estudo escola prova
🥊 luva de boxe: luta
🏆 troféu: campeao vitoria taca
🥇 medalha de ouro: primeiro campeao
🎮 controle de videogame: jogo jogar game
🕹️ joystick: fliperama arcade jogo
🎲 dado: sorte jogo
🎯 alvo: dardo mira
🎳 boliche: pinos
🎰 caça-níquel: cassino caca niquel
🎤 microfone: karaoke cantar
🎧 fones de ouvido: fone headset musica ouvindo
🎸 guitarra: violao rock
🎬 claquete: filme cinema
🎨 paleta de pintura: arte desenho
🎉 festa: confete parabens comemorar
🎁 presente: surpresa aniversario natal
🎈 balão: festa aniversario
🎄 árvore de Natal
🚗 carro: dirigir
🚀 foguete: lancamento decolar bora
✈️ avião: viagem voo
🏖️ praia: ferias sol
🏠 casa: lar
💻 notebook: computador pc trabalho
🖥️ monitor: computador pc tela tv
📱 celular: telefone
⌨️ teclado: digitar pc
📷 câmera: foto
💰 saco de dinheiro: grana rico
💸 dinheiro voando: gasto grana
⏰ despertador: relogio hora alarme acordar
🔒 cadeado: trancado fechado senha chave
💡 lâmpada: ideia luz
`),
  },
]
