import { volado } from '../../../core/comun/texto';
import { el } from '../../../kits/dom';
import { PREFIJOS, type Prefijo } from '../../../math/circuito/comun/si';
import { opciones } from '../piezas';
import type { Ficha, Seccion } from '../tipos';

const titulo = ({ e, nombre }: Prefijo): string =>
  `${nombre ? `${nombre} (×10${volado(e)})` : 'sin prefijo'}: el número se queda y cambia la unidad`;

/** The SI prefixes of the unit; nothing for a part without one. */
export function prefijos(f: Ficha, pon: (prefijo: string) => void): Seccion {
  const { unidad } = f.ajustes;
  if (!unidad) return { el: el('span', { hidden: true }), alDia() {} };
  const lista = PREFIJOS.map((x) => ({
    valor: x.p,
    clave: `pref-${x.p || 'nada'}`,
    texto: x.p + unidad,
    titulo: titulo(x),
  }));
  const botones = opciones('Prefijo', lista, pon, { fuera: true, clase: 'torv-segmento torv-pz-prefijos' });
  return { el: botones.el, alDia: () => botones.alDia(f.ajustes.prefijo) };
}

/** Prefix and unit, beside a box. */
export function unidadViva(f: Ficha): Seccion {
  const nodo = el('span', { class: 'torv-pz-unidad' });
  return {
    el: nodo,
    alDia() {
      nodo.textContent = f.ajustes.prefijo + f.ajustes.unidad;
    },
  };
}
