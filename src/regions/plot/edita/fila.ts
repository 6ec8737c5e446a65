import type { TrazoGrafica } from '../../../core/ajenos';
import { el } from '../../../kits/dom';
import { DISTRIB, DISTRIB_ORDEN } from '../../../math/estadistica/catalogo';
import { colorDe } from '../colores';
import { plantillaDe, TIPOS } from '../ejemplos';
import { leyDe } from '../muestrea/distribucion';
import { variableSugerida } from '../muestrea/lee';
import { DE_DATOS } from '../registro';
import type { RegionPlot } from '../tipos';
import { boton, conTrazo, entrada, menu, pegaTabla } from './campos';
import { detalle } from './detalle';

const CON_DOS = new Set(['param', 'campo', 'area']);

const leyes = (disc: boolean): [string, string][] =>
  DISTRIB_ORDEN.filter((id) => Boolean(DISTRIB[id]!.disc) === disc).map((id) => [id, DISTRIB[id]!.nombre]);

/** The first field of a row: data, a formula, or the law of a distribution. */
function primera(r: RegionPlot, i: number, t: TrazoGrafica): HTMLElement {
  if (t.tipo === 'distribucion') {
    const opciones = [...leyes(false), ...leyes(true)];
    return menu('Distribución de probabilidad', `expr${i}`, leyDe(t), opciones, (id) => r.cambiaDist(i, id));
  }
  const campo = DE_DATOS.has(t.tipo) ? 'datos' : 'expr';
  const { ph1, lab1 } = plantillaDe(t.tipo);
  const nodo = entrada(r, {
    clave: `expr${i}`,
    etiqueta: lab1,
    placeholder: ph1,
    texto: () => r.ahora.traces[i]?.[campo] ?? '',
    toma: (escrito) => {
      const actual = r.ahora.traces[i];
      const libre = campo === 'expr' && (t.tipo === 'fx' || t.tipo === 'gy');
      const variable = libre && actual ? variableSugerida(escrito, actual.variable, r.lugar().hoja) : actual?.variable;
      return conTrazo(r, i, { [campo]: escrito, ...(variable && { variable }) });
    },
  });
  nodo.disabled = t.tipo === 'trozos';
  if (campo === 'datos') nodo.addEventListener('paste', pegaTabla);
  return nodo;
}

export interface Fila {
  el: HTMLElement;
  avisa(texto: string, grave: boolean): void;
}

/** One curve: its colour, kind and formula, and below, when it is open, all the rest. */
export function fila(r: RegionPlot, i: number, t: TrazoGrafica, abierta: boolean, alterna: () => void): Fila {
  const aviso = el('p', { class: 'torv-plot-aviso', role: 'status', hidden: true });
  const { ph2 = '', lab2 = '' } = plantillaDe(t.tipo);
  const segunda = CON_DOS.has(t.tipo)
    ? entrada(r, {
        clave: `segunda${i}`,
        etiqueta: lab2,
        placeholder: ph2,
        texto: () => r.ahora.traces[i]?.expr2 ?? '',
        toma: (expr2) => conTrazo(r, i, { expr2 }),
      })
    : null;
  const mas = boton('fa-solid fa-ellipsis', 'Más ajustes de este trazo', alterna, `mas${i}`);
  mas.setAttribute('aria-expanded', String(abierta));
  const ver = t.visible ? 'Ocultar trazo' : 'Mostrar trazo';
  const nodo = el(
    'div',
    { class: ['torv-plot-fila', !t.visible && 'es-oculta'] },
    el(
      'div',
      null,
      el('i', { class: 'torv-plot-color', style: { background: colorDe(t, i) }, 'aria-hidden': 'true' }),
      menu('Clase de trazo', `tipo${i}`, t.tipo, TIPOS, (tipo) => r.cambiaTipo(i, tipo)),
      el('div', { class: 'torv-plot-formulas' }, primera(r, i, t), segunda),
      boton(
        t.visible ? 'fa-regular fa-eye' : 'fa-regular fa-eye-slash',
        ver,
        () => r.commit(conTrazo(r, i, { visible: !t.visible }), ver),
        `ojo${i}`,
      ),
      mas,
      boton('fa-solid fa-xmark', 'Quitar este trazo', () => r.quitarTrazo(i)),
    ),
    aviso,
    abierta && detalle(r, i, t),
  );
  return {
    el: nodo,
    avisa(texto, grave) {
      aviso.hidden = !texto;
      if (aviso.textContent !== texto) aviso.textContent = texto;
      aviso.classList.toggle('es-grave', grave);
    },
  };
}
