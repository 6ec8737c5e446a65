import { el } from '../../kits/dom';
import { TablaRejilla } from '../../math/textos/tabla-rejilla';
import {
  combinaCeldas,
  comoPaso,
  di,
  eligeCeldas,
  marcaCeldas,
  seccionesDe,
  sePuede,
  separa,
} from '../../regions/text/tabla';
import { TORV } from '../../torv';
import type { Segmento } from '../tabla-word';
import { donde, elegidas, mapaDe } from './lugar';
import { enUnPaso } from './numera';
import { abreVentana, boton, pie, type Ventana } from './ventana';

const MAX = { cols: 10, filas: 20 } as const;

interface Division {
  cols: number;
  filas: number;
  celdas: HTMLTableCellElement[];
}

const cuantas = (n: number, una: string, varias: string): string => `${n} ${n === 1 ? una : varias}`;
const partes = (n: number): number[] => Array.from({ length: n - 1 }, (_, i) => (i + 1) / n);

/** The lines that cut a box into equal parts, and its outline. */
function cortes({ left: x0, right: x1, top: y0, bottom: y1 }: DOMRect, cols: number, filas: number): Segmento[] {
  return [
    ...partes(cols).map((p): Segmento => [x0 + (x1 - x0) * p, y0, x0 + (x1 - x0) * p, y1]),
    ...partes(filas).map((p): Segmento => [x0, y0 + (y1 - y0) * p, x1, y0 + (y1 - y0) * p]),
    [x0, y0, x1, y0],
    [x1, y0, x1, y1],
    [x0, y1, x1, y1],
    [x0, y0, x0, y1],
  ];
}

function cajaDe(celdas: readonly Element[]): DOMRect {
  const cajas = celdas.map((celda) => celda.getBoundingClientRect());
  const [x, y] = [Math.min(...cajas.map((c) => c.left)), Math.min(...cajas.map((c) => c.top))];
  return new DOMRect(x, y, Math.max(...cajas.map((c) => c.right)) - x, Math.max(...cajas.map((c) => c.bottom)) - y);
}

/** A field for a number, with a button for one less and one for one more. */
function campo(rotulo: string, max: number, valor: number, cambia: (n: number) => void): HTMLElement {
  const pon = (escrito: number): void => {
    const n = Math.min(max, Math.max(1, Math.round(escrito) || 1));
    caja.value = String(n);
    cambia(n);
  };
  const caja = el('input', {
    type: 'number',
    min: 1,
    max,
    value: valor,
    aria: { label: rotulo },
    oninput: () => caja.value && pon(Number(caja.value)),
    onfocus: () => caja.select(),
  });
  const paso = (texto: string, cual: string, d: number): HTMLElement =>
    el(
      'button',
      {
        type: 'button',
        class: 'torv-ibtn is-sm',
        title: `Una ${cual}`,
        aria: { label: `${rotulo}: una ${cual}` },
        onclick: () => pon(Number(caja.value) + d),
      },
      texto,
    );
  return el(
    'div',
    { class: 'torv-ttdiv-campo' },
    el('span', null, rotulo),
    paso('−', 'menos', -1),
    caja,
    paso('+', 'más', 1),
  );
}

/** Says into how many cells it was divided, which are fewer than `pedidas` in a small one. */
function cuenta(fin: Division, pedidas: number): void {
  const k = fin.celdas.length;
  if (k < pedidas) {
    di(`Se dividió en ${fin.cols} × ${fin.filas}: la celda es muy pequeña para más partes. Ctrl+Z lo deshace.`, 'warn');
  } else {
    const que = k === 1 ? '1 celda, elegida' : `${k} celdas, elegidas`;
    di(
      `Dividida en ${fin.cols} × ${fin.filas}: ${que} (ya puedes darles bordes, relleno o escribir en ellas). Ctrl+Z lo deshace.`,
      'ok',
    );
  }
}

let abierta: Ventana | null = null;

/** Asks into how many columns and rows a cell is to be divided; several become one first. */
export function abreDividir(): void {
  if (abierta) {
    abierta.cierra(false);
    return;
  }
  const lugar = donde();
  if (!lugar) {
    di('Haz clic en la celda que quieres dividir y vuelve a pulsar.');
    return;
  }
  const { region, tabla } = lugar;
  const m = mapaDe(tabla);
  const ks = elegidas(m, lugar);
  if (ks.length === 0) {
    di('Haz clic en la celda que quieres dividir (o elige varias: se combinan y luego se dividen).');
    return;
  }
  if (!sePuede(region)) return;
  const varias = ks.length > 1;
  const plan = varias ? TablaRejilla.planCombina(m, ks, seccionesDe(m)) : null;
  if (plan && 'error' in plan) {
    di(plan.error, 'warn');
    return;
  }
  region.commitNow();
  const z = TablaRejilla.zona(m, ks);
  const celda = m.els[m.ocupa[z.f0]![z.c0]!]!;
  const todas = TablaRejilla.celdasEn(m, z).map((k) => m.els[k]!);
  /** The grid that the cells have, or had before they were merged. */
  const suya = { cols: z.c1 - z.c0 + 1, filas: z.f1 - z.f0 + 1 };
  const combinada = suya.cols * suya.filas > 1;
  const n = combinada ? { ...suya } : { cols: 2, filas: 1 };

  const total = el('p', { class: 'torv-ttdiv-total', role: 'status' });
  const vista = el('div', { class: 'torv-ttdiv-vista', 'aria-hidden': 'true' });
  const aceptar = boton('Dividir', () => hecho(), 'is-primary') as HTMLButtonElement;
  const actualiza = (): void => {
    const son = n.cols * n.filas;
    vista.style.gridTemplateColumns = `repeat(${n.cols}, 1fr)`;
    vista.replaceChildren(...Array.from({ length: son }, () => el('i')));
    const nada = son > 1 ? '' : varias ? ' (solo se combinan)' : ' (no cambia nada)';
    total.textContent = `${n.cols} × ${n.filas} = ${cuantas(son, 'celda', 'celdas')}${nada}`;
    aceptar.disabled = !varias && son === 1;
    TORV.TablaWord?.trazo(cortes(cajaDe(todas), n.cols, n.filas), null, 1, 'guia');
  };

  const campoDe = (clave: keyof typeof MAX, rotulo: string): HTMLElement =>
    campo(rotulo, MAX[clave], n[clave], (cuantos) => {
      n[clave] = cuantos;
      actualiza();
    });

  const divide = (): Division => {
    if (varias) {
      marcaCeldas(region, todas);
      combinaCeldas(region);
    }
    if (n.cols * n.filas === 1) return { cols: 1, filas: 1, celdas: [celda] };
    // the lines that the cell had before it was merged come back where they were
    if (combinada && n.cols === suya.cols && n.filas === suya.filas) return { ...n, celdas: separa(tabla, celda) };
    return TORV.TablaWord!.divideEn(region, tabla, celda, n.filas, n.cols);
  };
  const hecho = (): void => {
    if (aceptar.disabled) return;
    ventana.cierra();
    if (!celda.isConnected) return;
    let fin: Division = { cols: 1, filas: 1, celdas: [celda] };
    enUnPaso('Dividir celdas', () =>
      comoPaso(region, () => {
        fin = divide();
      }),
    );
    eligeCeldas(region, fin.celdas);
    cuenta(fin, n.cols * n.filas);
  };

  const explica = varias
    ? `Las ${ks.length} celdas elegidas se combinan en una y luego se dividen.`
    : combinada
      ? `Celda combinada de ${suya.cols} × ${suya.filas}: con ${cuantas(suya.cols, 'columna', 'columnas')} y ${cuantas(suya.filas, 'fila', 'filas')} vuelve a ser como antes.`
      : 'En partes iguales, como una tabla dentro de la celda.';
  const ventana = abreVentana(region, {
    titulo: 'Dividir celdas',
    clase: 'torv-ttdiv',
    junto: () => tabla,
    contenido: [
      el('p', { class: 'torv-ttventana-sub' }, explica),
      el(
        'div',
        { class: 'torv-ttdiv-cuerpo' },
        el('div', { class: 'torv-ttdiv-campos' }, campoDe('cols', 'Columnas'), campoDe('filas', 'Filas')),
        vista,
      ),
      total,
      pie(
        boton('Cancelar', () => ventana.cierra(false)),
        aceptar,
      ),
    ],
    alAceptar: hecho,
    alCerrar() {
      abierta = null;
      TORV.TablaWord?.ocultaTrazo();
    },
  });
  abierta = ventana;
  actualiza();
  ventana.el.querySelector('input')?.focus({ preventScroll: true });
}
