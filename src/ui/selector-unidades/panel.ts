import { el, type Hijo, icono } from '../../kits/dom';
import { busca } from './busca';
import type { Ficha } from './catalogo';
import { type Validacion, valida } from './valida';
import type { Vista } from './vistas';

/** What the panel shows: the elements, the buttons to choose from, and the status beside the query. */
export interface Pintado {
  hijos: Hijo[];
  botones: HTMLButtonElement[];
  estado: string;
  /** Buttons in a grid instead of a list. */
  rejilla: boolean;
}

const boton = (f: Ficha, i: number, valor: string, clase: string, ...hijos: Hijo[]): HTMLButtonElement =>
  el(
    'button',
    {
      type: 'button',
      id: `torv-su-op-${i}`,
      role: 'option',
      tabindex: -1,
      class: [clase, f.sym === valor && 'is-actual'],
      dataset: { sym: f.sym },
    },
    ...hijos,
  );

const fila = (f: Ficha, i: number, valor: string): HTMLButtonElement =>
  boton(
    f,
    i,
    valor,
    'torv-su-fila',
    el('b', null, f.bonito),
    el('span', null, f.nombre),
    el('small', null, f.familia === f.nombre ? null : f.familia),
    el('small', null, f.equivale),
  );

function tarjeta(f: Ficha, i: number, valor: string): HTMLButtonElement {
  const b = boton(f, i, valor, 'torv-su-ficha', el('b', null, f.bonito), el('small', null, f.nombre || f.familia));
  const partes = [f.bonito, f.nombre, f.familia === f.nombre ? null : f.familia].filter(Boolean).join(' · ');
  b.title = f.equivale ? `${partes}\n${f.equivale}` : partes;
  return b;
}

const estadoDe = (v: Validacion): string =>
  v.ok && !v.vacia ? `✓ ${v.familia || v.dim || 'unidad válida'} (${v.bonito})` : '';

const nota = (nombre: string, texto: string): HTMLElement =>
  el('p', { class: 'torv-su-nota' }, icono(`fa-solid fa-${nombre}`), texto);
/** What a list of options is headed with: the group says it to screen readers. */
const titulo = (texto: string): HTMLElement => el('h3', { 'aria-hidden': 'true' }, texto);

const grupo = (nombre: string, ...hijos: Hijo[]): HTMLElement =>
  el('div', { role: 'group', class: 'torv-su-grupo', 'aria-label': nombre }, titulo(nombre), hijos);

/** The answers to a query, the query itself first when it is a unit. */
export function pintaBusqueda(texto: string, valor: string): Pintado {
  const v = valida(texto);
  const botones = busca(texto, 40).map((f, i) => fila(f, i, valor));
  const estado = estadoDe(v);
  if (!botones.length) {
    const mensaje = v.ok ? `Nada que se parezca a «${texto}».` : v.msg;
    return { hijos: [nota('circle-question', mensaje)], botones, estado, rejilla: false };
  }
  const [primera, ...resto] = botones;
  const hijos: Hijo[] = estado
    ? [grupo('Tal como lo escribiste', primera), resto.length > 0 && grupo('Parecidas', resto)]
    : [botones, nota('circle-info', v.msg)];
  return { hijos, botones, estado, rejilla: false };
}

/** The units of a view as cards. */
export function pintaVista(vista: Vista, valor: string): Pintado {
  const botones = vista.unidades().map((f, i) => tarjeta(f, i, valor));
  const hijos = [
    grupo(
      vista.grupo ? `${vista.nombre} · ${vista.grupo}` : vista.nombre,
      el('div', { class: 'torv-su-rejilla', role: 'none' }, botones),
    ),
    vista.clave === 'frecuentes' &&
      nota(
        'lightbulb',
        'Escoge una magnitud a la izquierda para ver todas sus unidades, o escribe arriba para buscar.',
      ),
  ];
  return { hijos, botones, estado: '', rejilla: true };
}
