/*
 * Edits the page number of the draft: whether there is one, where it stands, how it looks and from
 * which value it counts. Every control writes through the local pon with the scope 'textos', which
 * spares the gallery. pinta then sets the controls from the draft.
 */
import type { Hf, Lugar } from '../../../core/ajenos';
import { el } from '../../../kits/dom';
import { EncabezadoPie } from '../../../math/textos/encabezado-pie';
import { casilla, rotulado, seccion, segmento } from './comun';
import type { Borrador, Seccion } from './estado';
import { filaEstilo } from './letra';

type Num = Hf['num'];

export function numero(b: Borrador): Seccion {
  // Each control hands over just its own property; the others come from the current draft.
  const pon = (num: Partial<Num>): void => b.pon({ num: { ...b.hf.num, ...num } }, 'textos');
  const activo = casilla('Numerar las páginas', (si) => pon({ activo: si }));
  const donde = segmento<Lugar>(
    'Dónde',
    [
      ['enc', 'Arriba'],
      ['pie', 'Abajo'],
    ],
    (valor) => pon({ donde: valor }),
  );
  const alinea = segmento<Num['alinea']>(
    'Alineación',
    [
      ['izq', 'Izquierda'],
      ['centro', 'Centro'],
      ['der', 'Derecha'],
      ['exterior', 'Exterior', 'Hacia el borde de fuera de un libro abierto'],
      ['interior', 'Interior', 'Hacia el lomo de un libro abierto'],
    ],
    (valor) => pon({ alinea: valor }),
  );
  const formato = el(
    'select',
    { class: 'torv-campo', aria: { label: 'Formato' }, onchange: () => pon({ formato: formato.value }) },
    EncabezadoPie.FORMATOS.map(([value, muestra]) => el('option', { value }, muestra)),
  );
  const empieza = el('input', {
    type: 'number',
    class: 'torv-campo',
    min: 0,
    max: 9999,
    step: 1,
    aria: { label: 'Empezar en' },
    oninput: () => {
      // An empty field gives NaN and fails both comparisons, and 10000 fails the second, so the
      // draft keeps the last good number.
      const v = Math.round(empieza.valueAsNumber);
      if (v >= 0 && v <= 9999) pon({ empieza: v });
    },
    onchange: () => {
      // Puts back what the draft holds: if 12 was typed and then deleted, 12 returns when the
      // field is left.
      empieza.value = String(b.hf.num.empieza);
    },
  });
  const estilo = filaEstilo(
    'Su letra',
    () => b.hf.num.estilo,
    (suyo) => pon({ estilo: suyo }),
  );
  return {
    el: seccion(
      'Número de página',
      activo.el,
      rotulado('Dónde', donde.el),
      rotulado('Alineación', alinea.el),
      rotulado('Formato', formato),
      rotulado('Empezar en', empieza),
      estilo.el,
    ),
    pinta() {
      const { num } = b.hf;
      activo.pinta(num.activo);
      donde.pinta(num.donde, num.activo);
      alinea.pinta(num.alinea, num.activo);
      formato.value = num.formato;
      // Not while somebody types there: "05" is stored as 5, and writing that back would change
      // the text under the caret.
      if (document.activeElement !== empieza) empieza.value = String(num.empieza);
      // Switching the number off only disables these controls; their values stay in the draft.
      formato.disabled = !num.activo;
      empieza.disabled = !num.activo;
      estilo.pinta();
    },
  };
}
