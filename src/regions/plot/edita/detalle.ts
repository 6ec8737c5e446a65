import type { PiezaGrafica, TrazoGrafica } from '../../../core/ajenos';
import { el, type Hijo } from '../../../kits/dom';
import { METODOS } from '../../../math/calculo/riemann/sumas';
import { boton } from '../../base/piezas';
import { extremoDe } from '../muestrea/curvas';
import type { PlotRegion } from '../region';
import {
  cifra,
  colores,
  conTrazo,
  corredera,
  entrada,
  entradaDeCifra,
  marca,
  marcaDeTrazo,
  menu,
  rotulado,
  texto,
} from './campos';
import { escribeFormulas } from './formulas';

type Parte = (r: PlotRegion, i: number, t: TrazoGrafica) => Hijo[];

const ESTILOS = [
  ['solid', 'continua'],
  ['dash', 'a trazos'],
  ['dot', 'de puntos'],
  ['dashdot', 'trazo y punto'],
] as const;
const GROSORES = [
  ['1.2', 'fina'],
  ['2.2', 'normal'],
  ['3.6', 'gruesa'],
  ['5', 'muy gruesa'],
] as const;
const MARCADORES = [
  ['ninguno', 'sin marcas'],
  ['circle', 'círculos'],
  ['circle-open', 'círculos vacíos'],
  ['square', 'cuadrados'],
  ['diamond', 'rombos'],
] as const;

const variable: Parte = (r, i) => [texto(r, i, 'variable', 'Variable')];
const intervalo: Parte = (r, i, t) => [
  ...variable(r, i, t),
  cifra(r, i, 't0', 'Desde', null, '−∞'),
  cifra(r, i, 't1', 'hasta', null, '∞'),
];

/** What each kind has besides its formula. */
const PARTES: Partial<Record<string, Parte>> = {
  fx: (r, i, t) => [
    ...intervalo(r, i, t),
    texto(r, i, 'xunit', `Unidad de ${t.variable}`, 's, km…'),
    marcaDeTrazo(r, i, 'notables', 'Puntos notables'),
    marcaDeTrazo(r, i, 'asintotas', 'Asíntotas'),
    marcaDeTrazo(r, i, 'relleno', 'Rellenar'),
  ],
  gy: intervalo,
  param: (r, i, t) => [...intervalo(r, i, t), marcaDeTrazo(r, i, 'relleno', 'Rellenar')],
  polar: (r, i, t) => [...intervalo(r, i, t), marcaDeTrazo(r, i, 'relleno', 'Rellenar')],
  implicita: variable,
  campo: (r, i, t) => [...variable(r, i, t), cifra(r, i, 'n', 'Flechas por lado', 0, '17')],
  area: intervalo,
  riemann: (r, i, t) => [
    ...intervalo(r, i, t),
    cifra(r, i, 'n', 'Partes', 0, '8'),
    rotulado(
      'Método',
      menu('Método', `metodo${i}`, t.metodo ?? 'izq', Object.entries(METODOS), (metodo) =>
        r.commit(conTrazo(r, i, { metodo }), 'Método de la suma'),
      ),
    ),
  ],
  histograma: (r, i) => [cifra(r, i, 'clases', 'Clases', 0, 'automático')],
  poligono: (r, i) => [cifra(r, i, 'clases', 'Clases', 0, 'automático')],
  ojiva: (r, i) => [cifra(r, i, 'clases', 'Clases', 0, 'automático')],
  distribucion: (r, i) => [
    texto(r, i, 'desde', 'P desde', 'a'),
    texto(r, i, 'hasta', 'hasta', 'b'),
    marcaDeTrazo(r, i, 'acumulada', 'Acumulada F(x)'),
  ],
  trozos: (r, i, t) => [...variable(r, i, t), piezas(r, i, t)],
};

/** The letter of a curve, which follows its formulas while they are typed. */
const letra = (i: number, t: TrazoGrafica): HTMLElement => el('span', { dataset: { letra: i } }, t.variable);

/** The branches of a piecewise curve, a line for each. */
function piezas(r: PlotRegion, i: number, t: TrazoGrafica): HTMLElement {
  const pon = (lista: PiezaGrafica[], que: string): void => r.commit(conTrazo(r, i, { piezas: lista }), que);
  const ahora = (): PiezaGrafica[] => r.ahora.traces[i]?.piezas ?? [];
  const con = (k: number, cambios: Partial<PiezaGrafica>): PiezaGrafica[] =>
    ahora().map((p, j) => (j === k ? { ...p, ...cambios } : p));
  const escribe = escribeFormulas(r, i);
  const formula = (k: number): HTMLInputElement =>
    entrada(r, {
      clave: `piezaexpr${i}_${k}`,
      etiqueta: `Expresión de la pieza ${k + 1}`,
      placeholder: 'x^2',
      texto: () => ahora()[k]?.expr ?? '',
      toma: (expr) => escribe({ piezas: con(k, { expr }) }),
    });
  const extremo = (k: number, clave: 'a' | 'b', etiqueta: string, placeholder: string): HTMLInputElement =>
    entradaDeCifra(r, {
      clave: `pieza${clave}${i}_${k}`,
      etiqueta,
      placeholder,
      vacio: '',
      valor: () => ahora()[k]?.[clave],
      pon: (valor) => conTrazo(r, i, { piezas: con(k, { [clave]: valor }) }),
    });
  const filas = t.piezas.map((p, k) =>
    el(
      'div',
      { class: 'torv-plot-pieza' },
      formula(k),
      'si',
      marca('', `ia${i}_${k}`, p.ia !== false, (ia) => pon(con(k, { ia }), 'Extremo de la pieza')),
      extremo(k, 'a', 'Desde', '−∞'),
      ['≤ ', letra(i, t), ' ≤'],
      extremo(k, 'b', 'Hasta', '∞'),
      marca('', `ib${i}_${k}`, p.ib !== false, (ib) => pon(con(k, { ib }), 'Extremo de la pieza')),
      boton('fa-solid fa-xmark', 'Quitar la pieza', () => pon(ahora().toSpliced(k, 1), 'Quitar pieza')),
    ),
  );
  const annade = (): void => {
    const a = extremoDe(ahora().at(-1)?.b ?? 0, 0);
    pon([...ahora(), { expr: '', a, b: a + 2, ia: true, ib: true }], 'Añadir pieza');
  };
  return el(
    'div',
    { class: 'torv-plot-piezas' },
    el('p', null, 'Cada pieza con su intervalo; la casilla marcada incluye el extremo (●).'),
    filas,
    el('button', { type: 'button', class: 'torv-btn is-sm', onclick: annade }, 'Añadir pieza'),
  );
}

/** Everything that one curve has, below its row. */
export function detalle(r: PlotRegion, i: number, t: TrazoGrafica): HTMLElement {
  const elige = (
    clave: 'style' | 'marcador',
    titulo: string,
    opciones: readonly (readonly [string, string])[],
  ): HTMLElement =>
    menu(titulo, `${clave}${i}`, t[clave], opciones, (valor) => r.commit(conTrazo(r, i, { [clave]: valor }), titulo));
  const grosor = GROSORES.reduce((a, b) =>
    Math.abs(Number(b[0]) - t.grosor) < Math.abs(Number(a[0]) - t.grosor) ? b : a,
  );
  const n = r.ahora.traces.length;
  return el(
    'div',
    { class: 'torv-plot-detalle' },
    PARTES[t.tipo]?.(r, i, t),
    texto(r, i, 'label', 'Rótulo', 'nombre'),
    colores(r, i, t),
    elige('style', 'Línea', ESTILOS),
    menu('Grosor', `grosor${i}`, grosor[0], GROSORES, (v) => r.commit(conTrazo(r, i, { grosor: Number(v) }), 'Grosor')),
    elige('marcador', 'Marcas', MARCADORES),
    corredera(r, i, 'alpha', 'Opacidad', [0.1, 1, 0.05]),
    n > 1 && [
      boton('fa-solid fa-arrow-up', 'Subir este trazo', () => r.mueveTrazo(i, -1)),
      boton('fa-solid fa-arrow-down', 'Bajar este trazo', () => r.mueveTrazo(i, 1)),
    ],
  );
}
