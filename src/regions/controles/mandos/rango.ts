import { acota } from '../../../kits/comun';
import { diceTexto, el } from '../../../kits/dom';
import { arrastra } from '../../../kits/gestos';
import { limpia, redondea } from '../../../math/controles/numeros';
import { rangoPon } from '../../../math/controles/rango';
import type { ConRango } from '../../../math/controles/tipos';
import { type Cifra, cifra } from './cifra';
import { conUnidad, flex, linea, pasosDeTecla, quien, rotulo, tomada } from './piezas';
import type { ItemVivo, PintorMando } from './tipos';

type Rango = ItemVivo & ConRango;
type Asa = 0 | 1;

const NOMBRES = ['Desde', 'Hasta'] as const;
const nombreDe = (it: Rango, k: Asa): string => (k === 0 ? it.name : it.name2) || '?';
const valorDe = (it: Rango, k: Asa): number => (k === 0 ? it.valor : it.valor2);

function avisoDe(it: Rango, k: Asa, pedido: number): { v: number; aviso?: string } {
  const hecho = rangoPon(it, k, pedido);
  const v = k === 0 ? hecho.valor : hecho.valor2;
  const otra = (1 - k) as Asa;
  if (hecho.choca) {
    const no = k === 0 ? 'pasar de' : 'quedar por debajo de';
    const tope = `«${nombreDe(it, otra)}» (${limpia(valorDe(it, otra))})`;
    return { v, aviso: `«${nombreDe(it, k)}» no puede ${no} ${tope}: se dejó en ${limpia(v)}. Las asas no se cruzan.` };
  }
  if (!hecho.fuera) return { v };
  const rango = `${limpia(it.min)} – ${limpia(it.max)}`;
  return { v, aviso: `«${limpia(pedido)}» está fuera del rango (${rango}): se dejó en ${limpia(v)}.` };
}

/** Which handle a press means; null while both stand there and the hand has not said where it goes. */
function cualEs(it: Rango, v: number, pulsada: number): Asa | null {
  const junto = Math.abs(v - it.valor) * 40 <= it.max - it.min;
  if (it.valor === it.valor2 && (pulsada >= 0 || junto)) return null;
  if (pulsada >= 0) return pulsada as Asa;
  const [a, b] = [Math.abs(v - it.valor), Math.abs(v - it.valor2)];
  if (a === b) return v > it.valor2 ? 1 : 0;
  return a < b ? 0 : 1;
}

export const rango: PintorMando<ConRango> = (ctx, it, i, fila) => {
  const etiqueta = `Mover el rango «${quien(it)}»`;
  const banda = el('span', { class: 'torv-ct-rpista-banda' });
  const asas = NOMBRES.map((nombre, k) =>
    el('button', {
      type: 'button',
      class: 'torv-ct-asa',
      role: 'slider',
      aria: { label: `${nombre} («${nombreDe(it, k as Asa)}»)`, valuemin: it.min, valuemax: it.max },
    }),
  );
  const pista = el(
    'div',
    { class: 'torv-ct-rpista torv-interactive' },
    el('span', { class: 'torv-ct-rpista-riel' }),
    banda,
    asas,
  );
  const dibuja = (): void => {
    const parte = (v: number): number => (100 * (v - it.min)) / (it.max - it.min);
    banda.style.left = `${parte(it.valor)}%`;
    banda.style.width = `${Math.max(0, parte(it.valor2) - parte(it.valor))}%`;
    for (const [k, asa] of asas.entries()) {
      const v = valorDe(it, k as Asa);
      asa.style.left = `${parte(v)}%`;
      asa.setAttribute('aria-valuenow', String(v));
      const nombre = k === 0 ? it.name : it.name2;
      diceTexto(asa, conUnidad(`${nombre ?? ''} = ${limpia(v)}`, it));
    }
    // With both at the end, the one that can still move lies on top.
    asas[1]!.style.zIndex = it.valor >= it.max - 1e-12 ? '1' : '2';
  };
  const cifras: Cifra[] = NOMBRES.map((nombre, k) =>
    cifra(ctx, {
      aria: `${nombre} (se puede escribir)`,
      nombre: nombreDe(it, k as Asa),
      etiqueta,
      unidad: it.unidad,
      lee: () => valorDe(it, k as Asa),
      pon(v) {
        if (k === 0) it.valor = v;
        else it.valor2 = v;
        dibuja();
      },
      topes: () => (k === 0 ? [it.min, it.valor2] : [it.valor, it.max]),
      paso: () => it.paso,
      ajusta: (v) => avisoDe(it, k as Asa, v),
    }),
  );
  const pon = (): void => {
    dibuja();
    for (const c of cifras) c.muestra();
  };
  const mueve = (k: Asa, v: number): void => {
    const { valor, valor2 } = rangoPon(it, k, v);
    Object.assign(it, { valor, valor2 });
    pon();
  };
  const enPista = (x: number): number => {
    const { left, width } = pista.getBoundingClientRect();
    return it.min + acota((x - left) / (width || 1), 0, 1) * (it.max - it.min);
  };

  let asa: Asa | null = null;
  let desde = 0;
  const lleva = (k: Asa, v: number): void => {
    asa = k;
    asas[k]!.focus({ preventScroll: true });
    mueve(k, v);
    ctx.vivo();
  };
  arrastra(pista, {
    empieza(ev) {
      ev.preventDefault();
      desde = enPista(ev.clientX);
      const cual = cualEs(it, desde, asas.indexOf(ev.target as HTMLButtonElement));
      asa = null;
      if (cual !== null) lleva(cual, desde);
    },
    mueve({ x }) {
      const v = enPista(x);
      if (asa === null && Math.abs(v - desde) < it.paso / 2) return;
      if (asa === null) lleva(v < desde ? 0 : 1, v);
      else {
        mueve(asa, v);
        ctx.vivo();
      }
    },
    acaba: () => ctx.confirmar(etiqueta),
  });
  for (const [k, nodo] of asas.entries()) {
    nodo.addEventListener('keydown', (ev) => {
      const n = pasosDeTecla(ev);
      const extremo = { Home: k === 0 ? it.min : it.valor, End: k === 0 ? it.valor2 : it.max }[ev.key];
      if (!n && extremo === undefined) return;
      tomada(ev);
      mueve(k as Asa, extremo ?? redondea(valorDe(it, k as Asa) + n * it.paso));
      ctx.confirmaLuego(etiqueta);
    });
  }
  fila.classList.add('is-2f');
  fila.append(
    linea('torv-ct-f1', rotulo(it), flex()),
    linea('torv-ct-f2', cifras[0]!.el, pista, cifras[1]!.el, it.unidad ? ctx.uniBtn(it, i) : null),
  );
  pon();
  return pon;
};
