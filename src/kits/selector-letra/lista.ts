import { el, junto, pela, sinFoco, ventanaLibre } from '../dom';
import { type Fila, filtra, type Grupo, grupos, type OpcionLetra } from './opciones';

const ALTO_MIN = 160;
const ALTO_MAX = 680;

/** The open list of fonts: a search box, and the fonts in groups that fold. */
export interface Lista {
  el: HTMLElement;
  caja: HTMLInputElement;
  /** Another query. */
  busca(consulta: string): void;
  marca(paso: number): void;
  /** Takes the marked font. */
  elige(): void;
  coloca(): void;
}

interface Pedido {
  boton: HTMLElement;
  opciones: readonly OpcionLetra[];
  actual: string;
  alElegir(fila: Fila): void;
}

export function creaLista({ boton, opciones, actual, alElegir }: Pedido): Lista {
  const plegados = new Set<string>();
  const filas = new Map<HTMLElement, Fila>();
  let activa = 0;

  const caja = el('input', {
    type: 'text',
    placeholder: 'Buscar letra…',
    spellcheck: 'false',
    autocomplete: 'off',
    aria: { label: 'Buscar letra' },
    oninput: () => muestra(true),
  });
  const nada = el('p', { class: 'torv-vacio', role: 'status', hidden: true });
  const todos = el('button', {
    type: 'button',
    class: 'torv-btn is-sm is-tenue',
    onclick: () => {
      const nombres = plegados.size === cajas.length ? [] : cajas.map((c) => c.nombre);
      plegados.clear();
      for (const nombre of nombres) plegados.add(nombre);
      muestra(false);
    },
  });

  function fila(f: Fila): HTMLElement {
    const elegida = !f.accion && f.valor === actual;
    const nodo = el(
      'div',
      {
        class: ['torv-letras-op', elegida && 'is-actual', f.accion && 'is-accion'],
        role: 'option',
        title: f.globo || null,
        dataset: { valor: f.valor },
        aria: { selected: elegida },
        onclick: () => alElegir(f),
        onpointermove: () => ponActiva(visibles().indexOf(nodo)),
      },
      el('span', { class: 'torv-letras-muestra', style: { fontFamily: f.letra } }, f.rotulo),
      f.nota && el('span', { class: 'torv-letras-nota' }, f.nota),
    );
    filas.set(nodo, f);
    return nodo;
  }

  function grupo({ nombre, filas: suyas }: Grupo): { nombre: string; nodo: HTMLElement; titulo: HTMLElement } {
    const titulo = el(
      'button',
      {
        type: 'button',
        tabindex: -1,
        class: 'torv-letras-tit',
        title: `Plegar o desplegar «${nombre}»`,
        onclick: () => {
          if (!plegados.delete(nombre)) plegados.add(nombre);
          muestra(false);
        },
      },
      el('i', { class: 'fa-solid fa-caret-down torv-letras-pliega', 'aria-hidden': 'true' }),
      nombre,
      el('span', { class: 'torv-letras-cuantas' }, suyas.length),
    );
    const nodo = el(
      'div',
      { class: 'torv-letras-grupo', role: 'group', aria: { label: nombre } },
      titulo,
      suyas.map(fila),
    );
    return { nombre, nodo, titulo };
  }

  const cajas = grupos(opciones).map(grupo);
  const cuerpo = el(
    'div',
    { class: 'torv-letras-filas', role: 'listbox', aria: { label: 'Letras' } },
    cajas.map((c) => c.nodo),
  );
  const lupa = el('i', { class: 'fa-solid fa-magnifying-glass', 'aria-hidden': 'true' });
  const lista = el(
    'div',
    { class: 'torv-popover torv-letras' },
    el('div', { class: 'torv-letras-cab' }, el('label', { class: 'torv-caja-busca' }, lupa, caja), todos),
    cuerpo,
    nada,
  );

  const visibles = (): HTMLElement[] => [...filas.keys()].filter((nodo) => !nodo.hidden && !nodo.parentElement!.hidden);

  function ponActiva(i: number): void {
    const vistas = visibles();
    activa = Math.max(0, Math.min(i, vistas.length - 1));
    for (const nodo of filas.keys()) nodo.classList.toggle('is-sel', nodo === vistas[activa]);
  }

  function muestra(desdeElPrincipio: boolean): void {
    const buscando = pela(caja.value).trim() !== '';
    const hallados = new Set(filtra(opciones, caja.value).map(([valor]) => valor));
    for (const { nombre, nodo, titulo } of cajas) {
      const plegado = !buscando && plegados.has(nombre);
      const suyas = [...filas].filter(([f]) => f.parentElement === nodo);
      for (const [f, { valor }] of suyas) f.hidden = plegado || !hallados.has(valor);
      nodo.hidden = buscando && suyas.every(([f]) => f.hidden);
      nodo.classList.toggle('is-plegado', plegado);
      titulo.ariaExpanded = String(!plegado);
    }
    nada.hidden = !buscando || visibles().length > 0;
    nada.textContent = nada.hidden ? '' : `Ninguna letra coincide con «${caja.value.trim()}».`;
    const cerrados = plegados.size === cajas.length;
    todos.textContent = cerrados ? 'Desplegar' : 'Plegar';
    todos.title = cerrados
      ? 'Desplegar todos los grupos'
      : 'Plegar todos los grupos (y desplegar el que haga falta con su título)';
    ponActiva(desdeElPrincipio ? 0 : activa);
    if (desdeElPrincipio) cuerpo.scrollTop = 0;
    coloca();
  }

  /** Under the button, or above it where there is more room. */
  function coloca(): void {
    const sitio = boton.getBoundingClientRect();
    const ventana = ventanaLibre();
    const hueco = Math.max(ventana.h - sitio.bottom, sitio.top) - 16;
    lista.style.maxHeight = `${Math.max(ALTO_MIN, Math.min(hueco, ALTO_MAX))}px`;
    const { left, top } = junto(sitio, { w: lista.offsetWidth, h: lista.offsetHeight }, ventana, { hueco: 4 });
    lista.style.left = `${left}px`;
    lista.style.top = `${top}px`;
  }

  return {
    el: sinFoco(lista),
    caja,
    busca(consulta) {
      caja.value = consulta;
      muestra(true);
    },
    marca(paso) {
      ponActiva(activa + paso);
      visibles()[activa]?.scrollIntoView({ block: 'nearest' });
    },
    elige() {
      const marcada = filas.get(visibles()[activa]!);
      if (marcada) alElegir(marcada);
    },
    coloca,
  };
}
