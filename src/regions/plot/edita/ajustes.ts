import type { VistaGrafica } from '../../../core/ajenos';
import { coma } from '../../../core/comun/texto';
import { el } from '../../../kits/dom';
import { numero } from '../../../math/curvas/plot-comando/numero';
import { escribeNumero } from '../../../math/formulas/lectura-llana';
import { boton } from '../../base/piezas';
import { cuentaY } from '../pinta/escala';
import type { PlotRegion } from '../region';
import type { OpcionesPlot } from '../tipos';
import { ventanaTras } from '../ventana';
import { entrada, marca, medidas, menu, rotulado } from './campos';

const EJES = [
  ['ambos', 'centro y borde', true, true],
  ['centro', 'en el centro', true, false],
  ['borde', 'en el borde', false, true],
  ['sin', 'sin ejes', false, false],
] as const;

const titulo = (r: PlotRegion, clave: 'titulo' | 'xlab' | 'ylab', etiqueta: string): HTMLElement =>
  rotulado(
    etiqueta,
    entrada(r, {
      clave,
      etiqueta,
      texto: () => r.ahora.opts[clave],
      toma: (t) => ({ opts: { ...r.ahora.opts, [clave]: t } }),
    }),
  );

/** Another window by hand. */
function cambiaVista(r: PlotRegion, cambios: Partial<VistaGrafica>): void {
  const alto = r.vista.logy ? 1 : cuentaY(r.series, r.vista).factor;
  const view = ventanaTras(r.vista, r.ahora.traces[0]!.tipo, { que: 'ajusta', cambios, alto });
  r.commit({ view }, 'Vista de la gráfica');
}

type Borde = 'x0' | 'x1' | 'y0' | 'y1';

/** The number that somebody reads at an edge of the plot, and the edge that the record keeps for one: it counts in SI. */
function cuenta(r: PlotRegion, clave: Borde): { lee(): number; toma(n: number): number } {
  const enX = clave.startsWith('x');
  const { factor, offset } = enX ? { factor: 1, offset: 0 } : cuentaY(r.series, r.vista);
  // a logarithmic axis is written with its numbers; the window has their exponents
  return r.vista[enX ? 'logx' : 'logy']
    ? { lee: () => 10 ** r.vista[clave] / factor, toma: (n) => Math.log10(n * factor) }
    : { lee: () => (r.vista[clave] - offset) / factor, toma: (n) => n * factor + offset };
}

const borde = (r: PlotRegion, clave: Borde, etiqueta: string, unidad: string): HTMLInputElement => {
  const { lee, toma } = cuenta(r, clave);
  const escrito = (): string => coma(escribeNumero(lee(), 4));
  const nombre = unidad ? `${etiqueta} (${unidad})` : etiqueta;
  const campo = el('input', {
    type: 'text',
    class: 'es-corto',
    title: nombre,
    'aria-label': nombre,
    value: escrito(),
    dataset: { clave },
  });
  campo.addEventListener('change', () => {
    const n = toma(numero(campo.value) ?? Number.NaN);
    if (Number.isFinite(n)) cambiaVista(r, { [clave]: n });
    else campo.value = escrito();
  });
  return campo;
};

/** From where to where an axis goes, in its own unit. */
function bordes(r: PlotRegion, eje: 'x' | 'y'): HTMLElement {
  const unidad = eje === 'x' ? r.xunidad : cuentaY(r.series, r.vista).unidad;
  return el(
    'div',
    null,
    rotulado(`${eje} de`, borde(r, `${eje}0`, `${eje} de`, unidad)),
    rotulado('a', borde(r, `${eje}1`, `${eje} a`, unidad), unidad),
  );
}

const deOpcion = (r: PlotRegion, clave: keyof OpcionesPlot, etiqueta: string): HTMLElement =>
  marca(etiqueta, clave, r.ahora.opts[clave] === true, (si) =>
    r.commit({ opts: { ...r.ahora.opts, [clave]: si } }, 'Opciones de la gráfica'),
  );

const deVista = (r: PlotRegion, clave: 'auto' | 'iguales' | 'logx' | 'logy', etiqueta: string): HTMLElement =>
  marca(etiqueta, clave, r.vista[clave], (si) => cambiaVista(r, { [clave]: si }));

/** Titles, axes, grid and window. */
export function ajustes(r: PlotRegion): HTMLElement {
  const { opts } = r.ahora;
  const actual = EJES.find(([, , ejes, reglas]) => ejes === opts.ejes && reglas === opts.reglas)!;
  const ejes = menu(
    'Dónde van los ejes',
    'ejes',
    actual[0],
    EJES.map(([id, n]) => [id, n] as const),
    (id) => {
      const [, , centro, reglas] = EJES.find((e) => e[0] === id)!;
      r.commit({ opts: { ...r.ahora.opts, ejes: centro, reglas } }, 'Ejes de la gráfica');
    },
  );
  const opciones: [keyof OpcionesPlot, string][] = [
    ['rejilla', 'Cuadrícula'],
    ['menor', 'Cuadrícula menor'],
    ['leyenda', 'Leyenda'],
    ['rotulos', 'Rótulos en las curvas'],
    ['polar', 'Rejilla polar'],
    ['intersec', 'Intersecciones'],
  ];
  return el(
    'div',
    { class: 'torv-plot-ajustes' },
    titulo(r, 'titulo', 'Título'),
    titulo(r, 'xlab', 'Eje x'),
    titulo(r, 'ylab', 'Eje y'),
    rotulado('Ejes', ejes),
    el(
      'div',
      null,
      opciones.map(([clave, nombre]) => deOpcion(r, clave, nombre)),
    ),
    bordes(r, 'x'),
    bordes(r, 'y'),
    el('div', null, medidas(r)),
    el(
      'div',
      null,
      deVista(r, 'auto', 'y automático'),
      deVista(r, 'iguales', 'Escalas iguales'),
      deVista(r, 'logx', 'log x'),
      deVista(r, 'logy', 'log y'),
    ),
    el(
      'div',
      null,
      boton('fa-solid fa-expand', 'Ajustar la vista a lo dibujado', () => r.plot?.fit()),
      boton('fa-solid fa-rotate-left', 'Restablecer la vista', () => r.restablecer()),
      boton('fa-solid fa-crosshairs', 'Punto sobre la curva', () => r.toggleMarcador()),
    ),
  );
}
