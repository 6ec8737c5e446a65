import { el } from '../../../kits/dom';
import type { TipoOperacion } from '../../../math/vectores/base/modelo';
import type { ResultadoVectores } from '../../../math/vectores/resultados/tipos';
import { VectoresTabla as T } from '../../../math/vectores/tabla';
import { boton } from '../../base/piezas';
import { ajeno } from '../ajenos';
import { avisa } from '../avisa';
import { resultadosDe } from '../pinta/operaciones';
import type { VectoresRegion } from '../region';
import { frase } from './frase';
import { conNombres, marcado } from './nombres';

const BOTONES: readonly { tipo: TipoOperacion; texto: string; titulo: string; metodo?: 'puntaCola' }[] = [
  { tipo: 'suma', texto: 'A + B', titulo: 'Suma', metodo: 'puntaCola' },
  { tipo: 'resta', texto: 'A − B', titulo: 'Resta' },
  { tipo: 'punto', texto: 'A · B', titulo: 'Producto punto' },
  { tipo: 'cruz', texto: 'A × B', titulo: 'Producto cruz' },
  { tipo: 'angulo', texto: 'Ángulo', titulo: 'Ángulo entre los dos' },
  { tipo: 'proyeccion', texto: 'Proyección', titulo: 'Proyección del primero sobre el segundo' },
];

const ELIJA = 'Elija dos vectores en la tabla (la casilla de la izquierda o un clic en su fila)';

/** Puts nodes made of a text into an element, when it says something else. */
const dichos = new WeakMap<HTMLElement, string>();
function di(nodo: HTMLElement, texto: string): void {
  if (dichos.get(nodo) === texto) return;
  dichos.set(nodo, texto);
  nodo.replaceChildren(...conNombres(texto));
}

interface Linea {
  id: string;
  el: HTMLElement;
  pinta(res: ResultadoVectores): void;
}

function linea(r: VectoresRegion, id: string): Linea {
  const [dice, explica] = [el('span', { class: 'torv-vt-frase' }), el('small')];
  const aLaHoja = boton('fa-solid fa-square-root-variable', 'Escribir esta operación en la hoja, paso a paso', () =>
    ajeno('VectoresResolver')?.escribe(r, [id]),
  );
  const quita = boton('fa-solid fa-xmark', 'Quitar esta operación del dibujo (Ctrl+Z la devuelve)', () =>
    r.ponOperaciones(
      r.modelo.operaciones.filter((o) => o.id !== id),
      'Quitar una operación',
    ),
  );
  for (const b of [aLaHoja, quita]) b.classList.add('torv-util');
  let pintado: ResultadoVectores | null = null;
  return {
    id,
    el: el('li', null, el('div', null, dice, explica), aLaHoja, quita),
    pinta(res) {
      if (res === pintado) return;
      pintado = res;
      di(dice, res.ok ? frase(res) : res.error || 'no se pudo calcular');
      di(explica, res.ok ? T.explicaTrazos(res, marcado).join(' · ') : '');
      dice.classList.toggle('es-fallo', !res.ok);
      aLaHoja.hidden = !res.ok;
    },
  };
}

export interface Resultados {
  el: HTMLElement;
  pinta(): void;
}

/** The operations of a region: buttons for two chosen vectors, and every result in words. */
export function resultados(r: VectoresRegion, elegidos: () => readonly string[]): Resultados {
  const opera = ({ tipo, texto, metodo }: (typeof BOTONES)[number]): void => {
    const args = elegidos().slice(0, 2);
    if (args.length < 2) avisa(`${ELIJA} y pulse otra vez «${texto}».`, 'info');
    else ajeno('VectoresResolver')?.anade(r, { tipo, args, ...(metodo && { metodo }) });
  };
  const botones = BOTONES.map((b) => ({
    ...b,
    el: el('button', { type: 'button', class: 'torv-btn is-sm', onclick: () => opera(b) }, b.texto),
  }));
  const resolver = el(
    'button',
    {
      type: 'button',
      class: 'torv-btn is-sm torv-vt-resolver',
      title: 'Paso a paso, con fórmulas que calculan, debajo de la región (un solo Ctrl+Z)',
      onclick: () => ajeno('VectoresResolver')?.escribe(r),
    },
    'Resolver en la hoja',
  );
  const pista = el(
    'p',
    { class: 'torv-vt-pista torv-util' },
    'Elija dos vectores (la casilla de la izquierda) y pulse una operación: se dibuja y aquí sale el resultado con sus números.',
  );
  const lista = el('ol');
  let lineas: Linea[] = [];
  return {
    el: el(
      'section',
      { class: 'torv-vt-resultados', 'aria-label': 'Resultados' },
      el(
        'div',
        { class: 'torv-vt-botones torv-util' },
        el('b', null, 'Resultados'),
        botones.map((b) => b.el),
        resolver,
      ),
      pista,
      lista,
    ),
    pinta() {
      const dos = elegidos();
      const nombres = dos.map((id) => r._vector(id)?.nombre).join(', ');
      for (const { el: nodo, titulo } of botones) {
        nodo.title = dos.length === 2 ? `${titulo} (${nombres})` : ELIJA;
        nodo.setAttribute('aria-disabled', String(dos.length < 2));
      }
      const todos = resultadosDe(r);
      resolver.hidden = !todos.length;
      pista.hidden = todos.length > 0 || dos.length > 0;
      lista.hidden = !todos.length;
      if (todos.map((x) => x.id).join() !== lineas.map((l) => l.id).join()) {
        lineas = todos.map((x) => lineas.find((l) => l.id === x.id) ?? linea(r, x.id));
        lista.replaceChildren(...lineas.map((l) => l.el));
      }
      for (const [i, res] of todos.entries()) lineas[i]!.pinta(res);
    },
  };
}
