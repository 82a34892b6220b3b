/** What the house players pick and guess. */
export const HOUSE_WORDS = `
  sol mar céu pão lua rio luz paz mel sal chá rua voz cor dia asa ovo uva boi rei pai mãe tio ano fim gol som bar
  lar giz noz véu

  casa bola gato pato mesa café bolo sopa fogo água vida amor flor lago mala cama sapo rato leão urso vaca lobo
  dado jogo copo faca pipa rede sofá teto vela anel dedo boca nave trem moto ilha onda neve suco pera coco caju
  açaí figo sino tatu foca galo roda muro

  praia manga nuvem festa termo carro livro porta pedra campo noite tarde verde preto prata amigo sonho tempo
  vento chuva terra fruta limão melão arroz leite milho pizza pudim torta salsa prato garfo forno fogão balde
  cesta caixa chave vidro papel lápis carta conto poema filme dança samba forró viola piano banda ritmo palco
  circo tigre zebra cobra peixe ganso corvo pombo mosca pulga burro cabra porco panda coala polvo folha galho
  grama areia barco navio avião metrô ponte torre praça feira hotel banco clube aluno prova turma grupo gente
  primo noiva dente nariz braço perna peito barba calça blusa terno bolsa tênis lenço calor verão março abril
  junho natal feliz bravo calmo forte fraco largo curto longe perto cedro trigo pasta massa molho caldo amora
  mamão cacau sorte saúde magia bruxa lenda herói mundo astro raiva graça beijo sabor
`
  .trim()
  .split(/\s+/)
