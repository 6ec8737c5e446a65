import { el } from '../../kits/dom';
import { forma, recompone } from '../../math/circuito/tarjeta-pieza/forma';
import { icono } from '../../regions/base/piezas';
import { conSubs } from './piezas';
import type { Estado, Ficha, Seccion } from './tipos';

const PENDIENTE = ' (Intro o Tab para guardarlo)';

const igual = (a: string, b: string): boolean => {
  const limpio = (t: string): string => t.replaceAll('.', ',').replace(/\s/g, '');
  return limpio(a) === limpio(b);
};

const sinPunto = (t: string): string => t.replace(/\.$/, '');

export interface Entendi extends Seccion {
  falla(error: string): void;
}

/** How the card read the value, or why it could not. */
export function entendi(f: Ficha): Entendi {
  const linea = el('div', { class: 'torv-pz-entendi', role: 'status' });
  const falla = (...hijos: Parameters<typeof el>[2][]): void => {
    linea.classList.add('is-err');
    linea.replaceChildren(...el('div', null, icono('fa-solid fa-triangle-exclamation'), ' ', hijos).childNodes);
  };
  return {
    el: linea,
    falla: (error) => falla(conSubs(error)),
    alDia({ p, texto, vivo, leido }: Estado) {
      if (!leido) return;
      const { errores, res } = f.r.evaluado;
      const suyo = vivo ? undefined : errores.find((e) => e.id === p.id)?.texto;
      const pendiente = vivo && PENDIENTE;
      if (!leido.ok) {
        falla(conSubs(suyo ?? leido.error), pendiente);
        return;
      }
      linea.classList.remove('is-err');
      const sinSolucion = !vivo && res && !res.ok && res.donde.includes(p.id) ? res.error : undefined;
      const error = suyo ?? sinSolucion;
      // the card writes «10i Ω» itself
      const claro = igual(texto, leido.legible) || recompone(forma(texto)) === texto;
      linea.replaceChildren(
        ...el(
          'div',
          null,
          'Así lo entendí: ',
          el('b', null, conSubs(leido.legible || '—')),
          !claro && ` (escrito «${texto}»)`,
          pendiente,
          leido.cambios.length > 0 &&
            !claro &&
            el('small', null, conSubs(`Lo leí así porque: ${leido.cambios.map(sinPunto).join('; ')}.`)),
          leido.avisos.map((a) => el('small', { class: 'is-warn' }, conSubs(a))),
          error && el('small', { class: 'is-err' }, conSubs(error)),
        ).childNodes,
      );
    },
  };
}
