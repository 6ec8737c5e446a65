import { el } from '../../../kits/dom';
import { leeOpciones } from '../../../math/controles/opciones';
import type { Opcion } from '../../../math/controles/tipos';
import { comaEnTexto } from '../../../math/formulas/texfmt/coma';
import { aislaTeclas, conUnidad, etiquetaDe, flex, linea, quien, rotulo, tomada } from './piezas';
import type { ItemVivo, PintorMando } from './tipos';

/** What the sheet gets when an option is chosen. */
const recibe = (it: ItemVivo, o: Opcion | undefined): string =>
  o ? `${o.t} = ${conUnidad(comaEnTexto(o.v), it)}` : '';

export const lista: PintorMando = (ctx, it, i, fila) => {
  const opciones = leeOpciones(it.opciones);
  const elige = aislaTeclas(
    el(
      'select',
      { class: 'torv-ct-sel', 'aria-label': etiquetaDe(it) || quien(it) },
      opciones.map((o) => el('option', { value: o.v }, o.t)),
    ),
  );
  const pon = (): void => {
    elige.value = String(it.valor);
    elige.title = recibe(
      it,
      opciones.find((o) => o.v === it.valor),
    );
  };
  elige.addEventListener('change', () => {
    it.valor = elige.value;
    pon();
    ctx.confirmar(`Elegir en «${quien(it)}»`);
  });
  fila.append(rotulo(it, elige), elige, ...(it.unidad ? [ctx.uniBtn(it, i)] : []));
  pon();
  return pon;
};

/** Which option a key goes to. */
function alQueVa(key: string, k: number, n: number): number | null {
  if (key === 'ArrowRight' || key === 'ArrowDown') return (k + 1) % n;
  if (key === 'ArrowLeft' || key === 'ArrowUp') return (k + n - 1) % n;
  if (key === 'Home') return 0;
  return key === 'End' ? n - 1 : null;
}

export const opciones: PintorMando = (ctx, it, i, fila) => {
  const lista = leeOpciones(it.opciones);
  const sueltos = it.estilo === 'botones';
  const elige = (k: number, conTecla: boolean): void => {
    it.valor = lista[k]!.v;
    pon();
    if (conTecla) botones[k]!.focus();
    ctx.confirmar(`Elegir en «${quien(it)}»`);
  };
  const botones = lista.map((o, k) =>
    el(
      'button',
      {
        type: 'button',
        class: 'torv-ct-opc-b',
        role: 'radio',
        title: recibe(it, o),
        onclick: () => elige(k, false),
        onkeydown(ev) {
          const a = alQueVa(ev.key, k, lista.length);
          if (a === null) return;
          tomada(ev);
          elige(a, true);
        },
      },
      sueltos && el('span', { class: 'torv-ct-opc-o', 'aria-hidden': 'true' }),
      o.t,
    ),
  );
  const pon = (): void => {
    const elegida = lista.findIndex((o) => o.v === String(it.valor));
    for (const [k, b] of botones.entries()) {
      b.classList.toggle('is-on', k === elegida);
      b.setAttribute('aria-checked', String(k === elegida));
      b.tabIndex = k === Math.max(0, elegida) ? 0 : -1;
    }
  };
  const grupo = el(
    'div',
    {
      class: ['torv-ct-opc', sueltos ? 'is-radios' : 'is-seg'],
      role: 'radiogroup',
      'aria-label': etiquetaDe(it) || quien(it),
    },
    botones,
  );
  fila.classList.add('is-2f');
  fila.append(
    linea('torv-ct-f1', rotulo(it), flex(), it.unidad ? ctx.uniBtn(it, i) : null),
    linea('torv-ct-f2', grupo),
  );
  pon();
  return pon;
};
