/*
 * Builds the rows of a vector's card that set its point of application, colour, line and visible
 * parts. The controls write through the region, by the vector's id, and `alDia` brings the
 * vector's state back into them. The 2D or 3D mode is read while building, so a card built in one
 * mode keeps its boxes and choices if the mode changes.
 */
import { el, svg } from '../../../kits/dom';
import type { Vector } from '../../../math/vectores/base/modelo';
import { boton } from '../../base/piezas';
import { PALETA } from '../modelo/colores';
import { GROSOR, TRAZOS } from '../pinta/vector';
import type { VectoresRegion } from '../region';
import { restableceVector } from '../rotulos/corrimientos';
import { campoNumero, fila, opciones } from './campos';

/** A piece of line, as it will be drawn. */
const raya = (grosor: number, trazo: readonly number[] | null = null): SVGSVGElement =>
  svg(
    'svg',
    { width: 22, height: 12, viewBox: '0 0 22 12', 'aria-hidden': 'true' },
    svg('path', {
      d: 'M2 6h18',
      stroke: 'currentColor',
      'stroke-width': grosor,
      'stroke-linecap': 'round',
      'stroke-dasharray': trazo?.map((n) => n / 2).join(' '),
    }),
  );

const GROSORES = [
  [1.8, 'Fino', raya(1.8)],
  [GROSOR, 'Normal', raya(GROSOR)],
  [4.5, 'Grueso', raya(4.5)],
] as const;

const ESTILOS = [
  ['continuo', 'Continuo', null],
  ['rayas', 'A rayas', TRAZOS.rayas],
  ['puntos', 'Punteado', TRAZOS.puntos],
] as const;

const VER = [
  ['rotulo', 'Nombre'],
  ['valor', 'Valor'],
  ['componentes', 'Componentes'],
  ['angulo', 'Ángulos'],
] as const;

export interface Aspecto {
  el: HTMLElement;
  /**
   * Needed after building as well, since the controls are created without the vector's state.
   */
  alDia(v: Vector): void;
}

function puntoDeAplicacion(r: VectoresRegion, id: string, avisa: (error: string) => void): Aspecto {
  // Reads `campos`, which is declared further down, so it must not run before the boxes exist.
  const confirma = (): boolean => {
    const desde = campos.map((c) => c.valor());
    // One box without a number rejects the whole point, and the vector is left as it was. The
    // message says two or three according to the mode.
    if (desde.some(Number.isNaN)) {
      avisa(`El punto de aplicación son ${campos.length > 2 ? 'tres' : 'dos'} números.`);
      return false;
    }
    // `pos` is cleared in the same change as `desde` is set, so both belong to one step. The box
    // gets back whether the region accepted it.
    return r.cambiaVector(id, { desde, pos: undefined }, 'Punto de aplicación del vector').ok;
  };
  const ejes = r.modelo.modo === '3d' ? ['x', 'y', 'z'] : ['x', 'y'];
  const campos = ejes.map((eje) =>
    campoNumero({ clave: `d${eje}`, etiqueta: `${eje} del punto de aplicación`, alConfirmar: confirma }),
  );
  const clase = opciones(
    'Punto de aplicación',
    [
      ['libre', 'Libre: se lleva a cualquier sitio', 'Libre'],
      ['fijo', 'Fijo: con punto de aplicación', 'Fijo en'],
    ],
    (cual) => r.fijaVector(id, cual === 'fijo'),
  );
  const caja = el(
    'span',
    { class: 'torv-vf-desde' },
    '(',
    campos.flatMap((c, i) => (i ? [' ; ', c.el] : [c.el])),
    ')',
  );
  return {
    el: fila('Se aplica', clase.el, caja),
    alDia({ desde }) {
      clase.alDia(desde ? 'fijo' : 'libre');
      // A free vector hides the coordinates, whose boxes are still filled with zeros below.
      caja.hidden = !desde;
      // The box shows four decimals but remembers the exact number: 1/3 confirmed untouched gives
      // back 1/3, not 0.3333. A coordinate that `desde` lacks counts as 0.
      for (const [i, c] of campos.entries()) c.pon(desde?.[i] ?? 0, 4);
    },
  };
}

/** How a vector is drawn. Every choice is one step. */
export function aspecto(r: VectoresRegion, id: string, avisa: (error: string) => void): Aspecto {
  const cambia = (cambio: Partial<Vector>, etiqueta: string): void => void r.cambiaVector(id, cambio, etiqueta);
  const muestras = PALETA.map((color, i) =>
    el('button', {
      type: 'button',
      title: `Color ${i + 1}`,
      'aria-label': `Color ${i + 1}`,
      style: { background: color },
      dataset: { color },
      onclick: () => cambia({ color }, 'Color del vector'),
    }),
  );
  const otro = el('input', {
    type: 'color',
    title: 'Otro color',
    'aria-label': 'Elegir otro color',
    // `change` comes when the colour is settled, whereas `input` would fire while moving through
    // the picker and make many steps out of one choice.
    onchange: () => cambia({ color: otro.value }, 'Color del vector'),
  });
  // The normal width is stored as undefined, and `alDia` reads a missing width as `GROSOR`; the
  // two must agree.
  const grosor = opciones('Grosor', GROSORES, (g) =>
    cambia({ grosor: g === GROSOR ? undefined : g }, 'Grosor del vector'),
  );
  // The same holds for `continuo`, which is stored as no `trazo`. Inside the map `id` is the
  // style's name, but `cambia` still uses the vector's id.
  const trazo = opciones(
    'Trazo',
    ESTILOS.map(([id, nombre, rayas]) => [id, nombre, raya(2.4, rayas)] as const),
    (t) => cambia({ trazo: t === 'continuo' ? undefined : t }, 'Trazo del vector'),
  );
  const enEspacio = r.modelo.modo === '3d';
  // Angles are offered in 3D alone, so a flat vector has three boxes.
  const ver = VER.filter(([clave]) => enEspacio || clave !== 'angulo').map(([clave, nombre]) => {
    const caja = el('input', {
      type: 'checkbox',
      dataset: { clave: `ver-${clave}` },
      onchange: () => {
        // The vector is looked up at the moment of the change, because `ver` is replaced whole:
        // spreading an old copy would undo flags changed since. If the vector is gone, nothing
        // happens.
        const v = r._vector(id);
        if (v)
          cambia(
            { ver: { ...v.ver, [clave]: caja.checked } },
            `${caja.checked ? 'Mostrar' : 'Ocultar'} ${nombre.toLowerCase()}`,
          );
      },
    });
    return { clave, caja, el: el('label', { class: 'torv-vf-marca' }, caja, nombre) };
  });
  const enSitio = boton('fa-solid fa-tag', 'Devolver los rótulos a su sitio', () => restableceVector(r, id));
  const punto = puntoDeAplicacion(r, id, avisa);
  return {
    el: el(
      'div',
      null,
      punto.el,
      fila('Color', el('div', { class: 'torv-vf-colores', role: 'group', 'aria-label': 'Color' }, muestras, otro)),
      // The arrows of space have a body, which has no dashes.
      fila('Línea', grosor.el, trazo.el),
      fila(
        'Se ve',
        el(
          'div',
          { class: 'torv-vf-marcas' },
          ver.map((x) => x.el),
        ),
        enSitio,
      ),
    ),
    alDia(v) {
      punto.alDia(v);
      // The text must match exactly, so a colour outside the palette leaves all the samples
      // unpressed.
      for (const m of muestras) m.setAttribute('aria-pressed', String(m.dataset.color === v.color));
      // A colour input takes just the form #rrggbb. For anything else the picker shows a stand-by
      // blue, and the vector keeps its own colour.
      otro.value = /^#[\da-f]{6}$/i.test(v.color) ? v.color : '#1f4fb5';
      // The cast hides that a vector may have another width; then none of the three buttons is
      // pressed.
      grosor.alDia((v.grosor ?? GROSOR) as (typeof GROSORES)[number][0]);
      trazo.alDia((v.trazo ?? 'continuo') as 'continuo');
      for (const { clave, caja } of ver) caja.checked = v.ver[clave] === true;
      // There is something to put back when the vector has `etq` or `rotulos`; with neither, the
      // button is off.
      enSitio.disabled = !v.etq && !v.rotulos;
    },
  };
}
