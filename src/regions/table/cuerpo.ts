import { comoSeTecleo } from '../../core/escritura';
import { isMatrix } from '../../core/evaluador/valores';
import type { Resultado } from '../../core/grafo/tipos';
import { valorEscrito } from '../../math/formulas/texfmt/coma';
import { icono } from '../base/piezas';
import { type PantallaTabla, rotula } from './pantalla';
import type { CeldaTabla, ExtraTabla } from './tipos';

function celda(c: CeldaTabla): HTMLElement {
  const td = document.createElement('td');
  td.textContent = valorEscrito(c.texto);
  if (c.error !== null) td.className = 'torv-tb-bad';
  const globo = c.error ?? (c.completo === c.texto ? '' : valorEscrito(c.completo));
  if (globo) td.title = globo;
  return td;
}

const decimales = (texto: string): number => /^[-−]?\d+[.,](\d+)$/.exec(texto)?.[1]?.length ?? 0;

/** The numbers of a column stand point under point. */
function alinea(rows: CeldaTabla[][], j: number): (c: CeldaTabla) => string {
  const mayor = Math.max(0, ...rows.map((fila) => decimales(fila[j]?.texto ?? '')));
  return ({ texto }) => {
    const n = decimales(texto);
    if (n === mayor || !/^[-−]?[\d.,]+$/.test(texto)) return '';
    // the point is narrower than a digit
    return `calc(8px + ${mayor - n}ch${n === 0 ? ' + 0.3em' : ''})`;
  };
}

function filas({ rows }: ExtraTabla): DocumentFragment {
  const todas = document.createDocumentFragment();
  const huecos = (rows[0] ?? []).map((_, j) => alinea(rows, j));
  for (const fila of rows) {
    const tr = document.createElement('tr');
    tr.append(
      ...fila.map((c, j) => {
        const td = celda(c);
        td.style.paddingInlineEnd = huecos[j]!(c);
        return td;
      }),
    );
    todas.append(tr);
  }
  return todas;
}

function pieDe(n: number, nombre: string, r: Resultado | null): string {
  if (n === 0) return '';
  const cuantas = `${n} ${n === 1 ? 'fila' : 'filas'}`;
  return nombre && r?.value && isMatrix(r.value) ? `${cuantas} · ${nombre} es un vector de ${r.value.rows}` : cuantas;
}

/** Shows a result: error, units and warnings of the columns, rows and their count. */
export function pintaResultado(
  p: PantallaTabla,
  nombre: string,
  r: Resultado | null,
  miles?: { aviso: string; boton: string } | null,
): void {
  const extra = (r?.extra as ExtraTabla | undefined) ?? { rows: [], units: [], colErrors: [], sinValores: [] };
  // Dashes alone would leave a class wondering; who is still writing an expression knows that it is not whole.
  const ajeno = extra.colErrors.find((e, j) => e && p.columnas[j]?.expr !== document.activeElement);
  // a column without values cannot be exported either: what it lacks comes first
  const fallo = extra.sinValores[0] ?? ajeno ?? r?.error ?? miles?.aviso ?? extra.duda ?? '';
  const porMiles = fallo !== '' && fallo === miles?.aviso;
  p.fallo.classList.toggle('es-aviso', porMiles || fallo === extra.duda);
  p.fallo.hidden = !fallo;
  p.fallo.title = fallo;
  p.fallo.replaceChildren(...(fallo ? [icono('fa-solid fa-circle-exclamation'), comoSeTecleo(fallo)] : []));
  const { falta } = extra;
  const quieta = extra.recorre !== undefined && fallo === extra.duda;
  p.remedio.hidden = !porMiles && !quieta && (!falta || ![extra.sinValores[0], extra.duda].includes(fallo));
  if (porMiles) p.remedio.textContent = miles.boton;
  else if (quieta) p.remedio.textContent = `Recorrer ${extra.recorre}`;
  else if (falta) p.remedio.textContent = `${falta.variable} en ${falta.nombre}`;
  for (const [j, { unidad, aviso }] of p.columnas.entries()) {
    unidad.textContent = extra.units[j] ?? '';
    const error = extra.colErrors[j] ?? '';
    aviso.hidden = !error;
    rotula(aviso, error);
  }
  p.cuerpo.replaceChildren(filas(extra));
  p.pie.textContent = pieDe(extra.rows.length, nombre, r);
}
