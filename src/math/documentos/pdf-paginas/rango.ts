/** What one import may take. */
export const LIM = { bytes: 50 * 1024 * 1024, paginas: 30 } as const;

export interface Rango {
  /** From 1, each once, in the order in which they are named. */
  paginas: number[];
  /** Empty when the range is good. */
  error: string;
}

const PISTA = 'Escribe qué páginas: por ejemplo «1-3, 5».';
const TODAS = /^(?:tod[ao]s?|\*)$/i;
const TRAMO = /^(\d+)(-?)(\d*)$/;

function tramo(pieza: string, total: number): [desde: number, hasta: number] {
  const [, primera, guion, ultima] = TRAMO.exec(pieza) ?? [];
  if (!primera) throw new Error(`«${pieza}» no es una página ni un intervalo (se escribe «3» o «2-5»).`);
  const a = Number(primera);
  const b = ultima ? Number(ultima) : guion ? total : a;
  if (a < 1 || b < 1) throw new Error('Las páginas empiezan en 1.');
  const mayor = Math.max(a, b);
  if (mayor > total) {
    throw new Error(`El PDF tiene ${total} página${total === 1 ? '' : 's'}: no hay página ${mayor}.`);
  }
  if (a > b) throw new Error(`«${pieza}» va al revés: se escribe de la menor a la mayor.`);
  return [a, b];
}

function paginasDe(escrito: string, total: number): number[] {
  const texto = escrito.replace(/\s+/g, '').replace(/[–—]/g, '-');
  const tope = LIM.paginas;
  if (!(total >= 1)) throw new Error('El PDF no tiene páginas.');
  if (!texto) throw new Error(PISTA);
  const todas = TODAS.test(texto);
  if (todas && total > tope) {
    throw new Error(`El PDF tiene ${total} páginas: se traen como mucho ${tope} a la vez (por ejemplo «1-${tope}»).`);
  }
  const paginas = new Set<number>();
  for (const pieza of todas ? ['1-'] : texto.split(/[,;]/).filter(Boolean)) {
    const [a, b] = tramo(pieza, total);
    for (let k = a; k <= b; k++) paginas.add(k);
  }
  if (paginas.size === 0) throw new Error(PISTA);
  if (paginas.size > tope) throw new Error(`Son ${paginas.size} páginas: se traen como mucho ${tope} a la vez.`);
  return [...paginas];
}

/** The pages that somebody typed, as «1-3, 5». */
export function leeRango(escrito: string | null | undefined, total: number): Rango {
  try {
    return { paginas: paginasDe(escrito ?? '', total), error: '' };
  } catch (error) {
    return { paginas: [], error: (error as Error).message };
  }
}

/** The opposite: pages in rising order as somebody would type them. */
export function escribeRango(paginas: readonly number[]): string {
  const tramos: [number, number][] = [];
  for (const k of paginas) {
    const ultimo = tramos.at(-1);
    if (ultimo?.[1] === k - 1) ultimo[1] = k;
    else tramos.push([k, k]);
  }
  return tramos.map(([a, b]) => (a === b ? `${a}` : `${a}-${b}`)).join(', ');
}
