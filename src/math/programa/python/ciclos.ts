import { leeEn } from '../bloques/lee/caso';
import type { Bloque } from '../bloques/tipos';
import type { Estado } from './estado';
import { claseDeTexto, formula } from './formula';
import { nombreEnPython } from './nombres';

const ENTERO = /^-?\d+$/;

/** Whether a bound surely is a whole number when the program runs. */
const esEntero = (txt: string, e: Estado): boolean =>
  ENTERO.test(txt.trim()) || ['entero', 'dato'].includes(claseDeTexto(txt, e));

/** Python's range leaves its end out, and the sheet's takes it in: the end moved by one. */
function masUno(txt: string, d: 1 | -1, e: Estado): string {
  if (ENTERO.test(txt.trim())) return String(Number(txt) + d);
  const f = formula(txt, e);
  const contrario = d === 1 ? ' - 1' : ' + 1';
  const antes = f.endsWith(contrario) ? f.slice(0, -contrario.length) : null;
  if (antes !== null && !/[+-]/.test(antes.replace(/\([^()]*\)/g, ''))) return antes;
  return f + (d === 1 ? ' + 1' : ' - 1');
}

export function para({ var: v, desde, hasta, paso }: Bloque<'para'>, e: Estado): string {
  const nombre = nombreEnPython(v);
  const c = paso?.txt.trim().replace('−', '-') ?? '';
  const a = formula(desde.txt, e);
  const enteros = (!c || (ENTERO.test(c) && Number(c) !== 0)) && esEntero(desde.txt, e) && esEntero(hasta.txt, e);
  if (!enteros) {
    return `for ${nombre} in ${e.usa('rango')}(${a}, ${formula(hasta.txt, e)}${c && `, ${formula(c, e)}`}):`;
  }
  const fin = masUno(hasta.txt, Number(c) < 0 ? -1 : 1, e);
  return `for ${nombre} in range(${a}, ${fin}${c && c !== '1' ? `, ${c}` : ''}):`;
}

function fuente(txt: string, e: Estado): string {
  const en = leeEn(txt);
  if (en.tipo === 'lista') return `(${en.partes.map((p) => formula(p, e)).join(', ')})`;
  if (en.tipo === 'rango') {
    const [a, b] = [formula(en.a, e), formula(en.b, e)];
    return esEntero(en.a, e) && esEntero(en.b, e)
      ? `range(${a}, ${masUno(en.b, 1, e)})`
      : `${e.usa('rango')}(${a}, ${b})`;
  }
  const py = formula(en.txt, e);
  // The sheet walks the options as «nombre = valor».
  if (e.clave !== null && en.txt === e.clave) return `[f"{k} = {v}" for k, v in ${py}.items()]`;
  // The sheet walks a matrix element by element, and Python would give its rows.
  if (e.matrices.has(en.txt)) return `sum(${py}, [])`;
  return claseDeTexto(en.txt, e) === 'conjunto' ? `sorted(${py})` : py;
}

export const paraCada = (n: Bloque<'paracada'>, e: Estado): string =>
  `for ${nombreEnPython(n.var)} in ${fuente(n.en.txt, e)}:`;

export function veces(txt: string, e: Estado): string {
  const n = formula(txt, e);
  return `for _ in range(${esEntero(txt, e) ? n : `round(${n})`}):`;
}
