const NUMERO = /\d+(?:\.\d+)?(?:×10\^[-−]?\d+)?/g;

/** The value of a written number, and half of its last digit. */
function leido(texto: string): [valor: number, duda: number] {
  const [cifras = '', exponente = '0'] = texto.replace('−', '-').split('×10^');
  const decimales = cifras.split('.')[1]?.length ?? 0;
  const escala = 10 ** Number(exponente);
  return [Number(cifras) * escala, 0.50001 * 10 ** -decimales * escala];
}

/** What a sheet shows is what was expected: the same words and signs, and each number to the digits of the expected one. */
export function coincide(texto: string, espera: string): boolean {
  const [suyos, dados] = [texto.match(NUMERO) ?? [], espera.match(NUMERO) ?? []];
  const palabras = (t: string): string => t.replace(NUMERO, '#').replace(/−/g, '-').replace(/\s+/g, '');
  if (palabras(texto) !== palabras(espera) || suyos.length !== dados.length) return false;
  return dados.every((d, i) => {
    const [valor, duda] = leido(d);
    return Math.abs(leido(suyos[i]!)[0] - valor) <= duda;
  });
}
