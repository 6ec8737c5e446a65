import type { FirmaPy } from '../../algebra/sympy/celdas/tipos';
import type { FirmaEditor } from './tipos';

const ABREN = '([{';
const CIERRAN = ')]}';

/** What a call does not see: texts, open ones too, and comments. */
const CALLADO = /("""|''')[\s\S]*?(?:\1|$)|(["'])(?:\\.|(?!\2)[^\\\n])*(?:\2|$|(?=\n))|#.*/g;

/** Index of the argument being typed at the end of a text; null outside any call. */
export function parametroActivo(texto: string): number | null {
  const abiertos: { signo: string; comas: number }[] = [];
  for (const c of texto.replace(CALLADO, ' ')) {
    if (ABREN.includes(c)) abiertos.push({ signo: c, comas: 0 });
    else if (CIERRAN.includes(c)) abiertos.pop();
    else if (c === ',' && abiertos.length) abiertos.at(-1)!.comas++;
  }
  const dentro = abiertos.at(-1);
  return dentro?.signo === '(' ? dentro.comas : null;
}

/** The parameters of a written signature. */
export function paramsDeFirma(firma: string): string[] {
  const dentro = /\((.*)\)\s*$/s.exec(firma)?.[1];
  if (!dentro?.trim()) return [];
  const partes = [''];
  let hondo = 0;
  for (const c of dentro) {
    if (ABREN.includes(c)) hondo++;
    if (CIERRAN.includes(c)) hondo--;
    if (c === ',' && hondo === 0) partes.push('');
    else partes[partes.length - 1] += c;
  }
  const limpias = partes.map((parte) => parte.trim());
  return limpias.at(-1) ? limpias : limpias.slice(0, -1);
}

/** A signature for the editor. Where each parameter stands is counted, not searched: «x» is also in «max». */
export function firmaEditor({ n, ps, i }: Pick<FirmaPy, 'n' | 'ps' | 'i'>): FirmaEditor {
  let label = `${n}(`;
  const parameters = ps.map((p, k) => {
    if (k) label += ', ';
    const desde = label.length;
    label += p;
    return { label: [desde, label.length] as [number, number] };
  });
  const pedido = i !== null && i >= 0 ? i : 0;
  // One that takes all the rest is the active one from there on.
  const resto = /^\*(?!\*)/.test(ps.at(-1) ?? '');
  return { label: `${label})`, parameters, activo: resto ? Math.min(pedido, ps.length - 1) : pedido };
}
