/** Finds what stands between two marks. An end that is missing is looked for only once. */
export interface Bloque {
  /** From the beginning of the first mark to the end of the second. */
  desde: number;
  hasta: number;
  dentro: string;
}

function* bloques(html: string, abre: RegExp, cierra: RegExp): Generator<Bloque> {
  const [a, c] = [new RegExp(abre, 'gi'), new RegExp(cierra, 'gi')];
  for (let m = a.exec(html); m; m = a.exec(html)) {
    c.lastIndex = a.lastIndex;
    const fin = c.exec(html);
    if (!fin) return;
    yield { desde: m.index, hasta: c.lastIndex, dentro: html.slice(a.lastIndex, fin.index) };
    a.lastIndex = c.lastIndex;
  }
}

/** Writes every block anew. `escribe` answers null for those that stay, and how far a block reaches when it is farther. */
export function cambia(
  html: string,
  abre: RegExp,
  cierra: RegExp,
  escribe: (b: Bloque) => { texto: string; hasta?: number } | null,
): string {
  const partes: string[] = [];
  let i = 0;
  for (const b of bloques(html, abre, cierra)) {
    const nuevo = b.desde < i ? null : escribe(b);
    if (!nuevo) continue;
    partes.push(html.slice(i, b.desde), nuevo.texto);
    i = nuevo.hasta ?? b.hasta;
  }
  return i === 0 ? html : partes.join('') + html.slice(i);
}

/** Behind the end of the element that begins at an offset; -1 when it has none. */
export function finDe(html: string, desde: number, etiqueta: string): number {
  const marcas = new RegExp(`<(/?)${etiqueta}(?=[\\s/>])[^<>]*>`, 'gi');
  marcas.lastIndex = desde;
  let abiertas = 0;
  for (let m = marcas.exec(html); m; m = marcas.exec(html)) {
    if (m[1]) abiertas--;
    else if (!m[0].endsWith('/>')) abiertas++;
    if (abiertas === 0) return marcas.lastIndex;
  }
  return -1;
}

/** The HTML without the blocks for other readers whose condition passes the test, and without what is in them. */
export function quitaRevelados(html: string, quita: (condicion: string) => boolean): string {
  const partes: string[] = [];
  let [i, nivel, desdeNivel] = [0, 0, -1];
  for (const m of html.matchAll(/<!\[(?:if([^\]<>]*)|endif)\]>/gi)) {
    if (m[1] !== undefined) {
      if (desdeNivel < 0 && quita(m[1].trim())) {
        partes.push(html.slice(i, m.index));
        desdeNivel = nivel;
      }
      nivel++;
      continue;
    }
    nivel--;
    if (nivel !== desdeNivel) continue;
    i = m.index + m[0].length;
    desdeNivel = -1;
  }
  if (desdeNivel < 0) partes.push(html.slice(i));
  return partes.join('');
}
