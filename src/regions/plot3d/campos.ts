import { colorEn } from '../../kits/color';
import { el, type Hijo } from '../../kits/dom';
import { escribeNumero } from '../../math/lectura-llana';
import { numero } from '../../math/plot-comando/numero';
import { enlaza } from '../base';
import { colorDe, PALETA } from '../plot/colores';
import { pegaTabla } from '../plot/edita/campos';
import { ESCALAS } from './plantillas';
import type { DatosPlot3D, Eje, RegionPlot3D, Trazo3D } from './tipos';

/** The record's key with one trace changed. */
export const conTrazo = (r: RegionPlot3D, i: number, cambios: Partial<Trazo3D>): Partial<DatosPlot3D> => ({
  traces: r.ahora.traces.map((t, k) => (k === i ? { ...t, ...cambios } : t)),
});

interface Entrada {
  clave: string;
  etiqueta: string;
  ejemplo?: string;
  corto?: boolean;
  texto(): string;
  toma(texto: string): Partial<DatosPlot3D> | null;
}

/** A text field of the record. Enter takes it in and stays there. */
export function entrada(r: RegionPlot3D, { clave, etiqueta, ejemplo, corto, texto, toma }: Entrada): HTMLInputElement {
  const campo = el('input', {
    type: 'text',
    class: ['torv-lab-in', corto && 'es-corto'],
    title: etiqueta,
    'aria-label': etiqueta,
    placeholder: ejemplo,
    spellcheck: 'false',
    autocomplete: 'off',
    autocapitalize: 'off',
    dataset: { clave },
    onkeydown: (ev) => {
      if (ev.key !== 'Enter' || ev.isComposing) return;
      ev.preventDefault();
      r._commitNow();
    },
  });
  return enlaza(r, campo, { texto, toma });
}

export const rotulado = (texto: string, ...control: Hijo[]): HTMLElement =>
  el('label', { class: 'torv-plot-campo' }, el('span', { 'aria-hidden': 'true' }, texto), control);

type ConTexto = 'expr' | 'expr2' | 'expr3' | 'datos' | 'u' | 'v' | 'label';

export function formula(r: RegionPlot3D, i: number, clave: ConTexto, etiqueta: string, ejemplo = ''): HTMLInputElement {
  const campo = entrada(r, {
    clave: `${clave}${i}`,
    etiqueta,
    ejemplo,
    corto: clave === 'u' || clave === 'v',
    texto: () => r.ahora.traces[i]?.[clave] ?? '',
    toma: (t) => conTrazo(r, i, { [clave]: t }),
  });
  if (clave === 'datos') campo.addEventListener('paste', pegaTabla);
  return campo;
}

type ConNumero = { [K in keyof Trazo3D]: Trazo3D[K] extends number | null ? K : never }[keyof Trazo3D];

/** A number of a trace, as people write it: 2pi, 3/4, 1,5. `vacio`: what an empty field means. */
export const cifra = (
  r: RegionPlot3D,
  i: number,
  clave: ConNumero,
  etiqueta: string,
  vacio?: number | null,
  ejemplo = '',
): HTMLElement =>
  rotulado(
    etiqueta,
    entrada(r, {
      clave: `${clave}${i}`,
      etiqueta,
      ejemplo,
      corto: true,
      texto: () => {
        const v = r.ahora.traces[i]?.[clave] ?? null;
        return v === null || v === vacio ? '' : escribeNumero(v, 6);
      },
      toma: (t) => {
        const n = t.trim() ? numero(t) : (vacio ?? null);
        const sirve = n === null ? vacio === null && !t.trim() : Number.isFinite(n);
        return sirve ? conTrazo(r, i, { [clave]: n }) : null;
      },
    }),
  );

export function marca(etiqueta: string, clave: string, puesta: boolean, cambia: (si: boolean) => void): HTMLElement {
  const caja = el('input', { type: 'checkbox', checked: puesta, dataset: { clave } });
  caja.addEventListener('change', () => cambia(caja.checked));
  return el('label', { class: 'torv-plot-marca' }, caja, etiqueta);
}

export function menu(
  etiqueta: string,
  clave: string,
  valor: string,
  opciones: readonly (readonly [string, string])[],
  cambia: (valor: string) => void,
): HTMLSelectElement {
  const nodo = el(
    'select',
    { title: etiqueta, 'aria-label': etiqueta, value: valor, dataset: { clave } },
    opciones.map(([id, nombre]) => el('option', { value: id }, nombre)),
  );
  nodo.addEventListener('change', () => cambia(nodo.value));
  return nodo;
}

const linea = (...dentro: Hijo[]): HTMLElement => el('div', { class: 'torv-p3-linea' }, dentro);

function parametro(r: RegionPlot3D, i: number, p: 'u' | 'v', muestras = 'muestras'): HTMLElement {
  return linea(
    rotulado('variable', formula(r, i, p, 'variable')),
    cifra(r, i, `${p}0`, 'desde'),
    cifra(r, i, `${p}1`, 'hasta'),
    cifra(r, i, `n${p}`, muestras),
  );
}

const EJES: Readonly<Record<'corte' | 'revolucion', readonly (readonly [Eje, string])[]>> = {
  corte: [
    ['x', 'plano x = c (curva de ∂f/∂y)'],
    ['y', 'plano y = c (curva de ∂f/∂x)'],
    ['z', 'plano z = c (nivel)'],
  ],
  revolucion: [
    ['x', 'alrededor del eje X (discos)'],
    ['y', 'alrededor del eje Y (capas)'],
  ],
};

const eje = (r: RegionPlot3D, i: number, t: Trazo3D, clase: 'corte' | 'revolucion', nombre: string): HTMLElement =>
  menu(nombre, `eje${i}`, t.eje, EJES[clase], (v) => r.commit(conTrazo(r, i, { eje: v as Eje }), nombre));

type Parte = (r: RegionPlot3D, i: number, t: Trazo3D) => Hijo[];

/** What each kind has besides its formulas. */
const PARTES: Readonly<Record<string, Parte>> = {
  sup: (r, i) => [
    parametro(r, i, 'u'),
    parametro(r, i, 'v'),
    linea(
      cifra(r, i, 'nivel0', 'niveles desde', null, 'auto'),
      cifra(r, i, 'nivel1', 'hasta', null, 'auto'),
      cifra(r, i, 'nivelPaso', 'cada', null, 'auto'),
    ),
  ],
  param: (r, i) => [parametro(r, i, 'u'), parametro(r, i, 'v')],
  curva: (r, i) => [parametro(r, i, 'u'), cifra(r, i, 'grosor', 'grosor de la línea', 3, '3')],
  campo: (r, i, t) => [
    parametro(r, i, 'u', 'flechas'),
    parametro(r, i, 'v', 'flechas'),
    cifra(r, i, 'w0', 'z desde', null, escribeNumero(t.v0, 4)),
    cifra(r, i, 'w1', 'z hasta', null, escribeNumero(t.v1, 4)),
    cifra(r, i, 'escalaCono', 'tamaño de las flechas', 0.5, '0,5'),
  ],
  puntos: (r, i) => [cifra(r, i, 'tamPunto', 'tamaño de los puntos', 4, '4')],
  revolucion: (r, i, t) => [
    eje(r, i, t, 'revolucion', 'Eje de giro'),
    parametro(r, i, 'u'),
    cifra(r, i, 'nv', 'vueltas'),
  ],
  corte: (r, i, t) => [eje(r, i, t, 'corte', 'Plano de corte')],
};

const MARCAS: readonly [clave: 'malla' | 'soloMalla' | 'contornos' | 'proyecta' | 'invertida', texto: string][] = [
  ['malla', 'Malla'],
  ['soloMalla', 'Solo la malla'],
  ['contornos', 'Curvas de nivel'],
  ['proyecta', 'Proyectarlas en el suelo'],
  ['invertida', 'Paleta invertida'],
];

const CON_ESCALA = new Set(['sup', 'param', 'revolucion', 'campo']);

function colores(r: RegionPlot3D, i: number, t: Trazo3D): HTMLElement {
  const pon = (color: string | null): void => r.commit(conTrazo(r, i, { color }), 'Color del trazo');
  const otro = el('input', {
    type: 'color',
    title: 'Otro color',
    'aria-label': 'Elegir otro color',
    value: colorEn(r.el!, colorDe(t, i)).slice(0, 7) || '#1f4fb5',
    oninput: () => r.escribe(conTrazo(r, i, { color: otro.value }), 0),
    onchange: () => r._commitNow(),
  });
  const muestras = PALETA.map((color, k) =>
    el('button', {
      type: 'button',
      title: `Color ${k + 1}`,
      'aria-label': `Color ${k + 1}`,
      'aria-pressed': String(colorDe(t, i) === color),
      style: { background: color },
      onclick: () => pon(k === i % PALETA.length ? null : color),
    }),
  );
  return el('div', { class: 'torv-plot-colores', role: 'group', 'aria-label': 'Color' }, muestras, otro);
}

function opacidad(r: RegionPlot3D, i: number, t: Trazo3D): HTMLElement {
  const barra = el('input', {
    type: 'range',
    min: 0.1,
    max: 1,
    step: 0.05,
    value: String(t.opacidad),
    'aria-label': 'Opacidad',
    dataset: { clave: `opacidad${i}` },
    oninput: () => r.escribe(conTrazo(r, i, { opacidad: Number(barra.value) }), 0),
    onchange: () => r._commitNow(),
  });
  return rotulado('opacidad', barra);
}

/** Everything that one trace has, below its row. */
export function detalle(r: RegionPlot3D, i: number, t: Trazo3D): HTMLElement {
  const paletas = [['', 'Automática'], ...ESCALAS.map((e) => [e, e])] as [string, string][];
  return el(
    'div',
    { class: 'torv-plot-detalle' },
    Object.hasOwn(PARTES, t.tipo) ? PARTES[t.tipo]!(r, i, t) : [],
    CON_ESCALA.has(t.tipo)
      ? rotulado(
          'paleta',
          menu('Paleta de color', `escala${i}`, t.escala, paletas, (escala) =>
            r.commit(conTrazo(r, i, { escala }), 'Paleta de color'),
          ),
        )
      : colores(r, i, t),
    t.tipo !== 'corte' && opacidad(r, i, t),
    (t.tipo === 'sup' || t.tipo === 'param') &&
      MARCAS.map(([clave, texto]) =>
        marca(texto, `${clave}${i}`, t[clave], (si) => r.commit(conTrazo(r, i, { [clave]: si }), texto)),
      ),
    rotulado('leyenda', formula(r, i, 'label', 'Leyenda', 'texto libre')),
    el('button', { type: 'button', class: 'torv-btn is-sm', onclick: () => r.duplicaTrazo(i) }, 'Duplicar'),
  );
}
