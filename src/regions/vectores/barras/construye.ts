import { el } from '../../../kits/dom';
import { paso125 } from '../../../math/vectores/pulido/escala';
import { icono } from '../../base/piezas';
import { hay } from '../ajenos';
import { conEscala, doceCifras, mayorFuerza, ponEscala } from '../plano/escala';
import type { VectoresRegion } from '../region';
import { AJUSTES, type BotonBarra, MODOS, PRINCIPAL, VISTA } from './botones';

/** A button with an icon and, where there is room, its text. */
export function boton(
  clase: string,
  titulo: string,
  haz: (boton: HTMLElement) => void,
  texto = '',
  prio?: number,
): HTMLButtonElement {
  return el(
    'button',
    {
      type: 'button',
      class: 'torv-ibtn torv-vec-bt',
      title: titulo,
      'aria-label': titulo,
      dataset: { prio, nombre: texto || titulo },
      onclick: (ev) => haz(ev.currentTarget as HTMLElement),
    },
    clase && icono(`fa-solid ${clase}`),
    texto && el('span', null, texto),
  );
}

export const CLASE_BARRA = 'torv-vec-barra torv-no-imprime';

/** What parts the left of a bar from its right. */
export const hueco = (): HTMLElement => el('span', { class: 'torv-vec-hueco' });

/** The «⋯» of a bar. */
export const botonMas = (abre: (barra: HTMLElement, boton: HTMLElement) => void): HTMLButtonElement =>
  el(
    'button',
    {
      type: 'button',
      class: 'torv-ibtn torv-vec-mas-bt',
      title: 'Más órdenes',
      'aria-label': 'Más órdenes',
      'aria-haspopup': 'menu',
      onclick: (ev) => {
        const yo = ev.currentTarget as HTMLElement;
        abre(yo.parentElement!, yo);
      },
    },
    icono('fa-solid fa-ellipsis'),
  );

/** The list of what dragged vectors snap to. */
export function hazAjuste(r: VectoresRegion, opciones: typeof AJUSTES): { el: HTMLSelectElement; alDia(): void } {
  const lista = el(
    'select',
    {
      class: 'torv-vec-ajuste',
      title: 'A qué se ajustan los vectores al arrastrarlos',
      'aria-label': 'Ajuste al arrastrar',
      dataset: { prio: 2, nombre: 'Ajuste al arrastrar' },
      onchange: () =>
        r.cambiaVista(opciones.find((a) => a.valor === lista.value)?.vista ?? {}, 'Ajuste de los vectores'),
    },
    opciones.map((a) => el('option', { value: a.valor }, a.texto)),
  );
  return {
    el: lista,
    alDia() {
      const { ajusteModo, ajuste } = r.modelo.vista;
      const suyo = ajusteModo === 'polar' ? 'polar:1' : `xy:${[0, 0.5].includes(ajuste) ? ajuste : 1}`;
      lista.value = opciones.some((a) => a.valor === suyo) ? suyo : 'xy:1';
    },
  };
}

/** The box of the force scale: what one unit of the plane is worth. */
function cajaEscala(r: VectoresRegion) {
  const que = el('span');
  const fijo = el('span');
  const unidad = el('span');
  const input = el('input', {
    type: 'text',
    inputmode: 'decimal',
    onchange: () => {
      if (!ponEscala(r, input.value)) r._sincronizaUI();
    },
  });
  const paso = (dir: number) => () => void ponEscala(r, paso125(r.escalaFuerzas()?.q ?? 1, dir));
  const auto = boton('', 'La elige el dibujo', () => void ponEscala(r, null), 'Auto');
  const grupo = el(
    'div',
    { class: 'torv-vec-escala', role: 'group', dataset: { prio: 0 }, hidden: true },
    que,
    fijo,
    boton('fa-minus', 'Flechas más largas', paso(-1)),
    input,
    unidad,
    boton('fa-plus', 'Flechas más cortas', paso(1)),
    auto,
  );
  const alDia = (): boolean => {
    const antes = grupo.hidden;
    grupo.hidden = !conEscala(r);
    if (grupo.hidden) return antes !== grupo.hidden;
    const esc = r.escalaFuerzas();
    const bote = r.modelo.fisica?.plantilla === 'bote';
    const nombre = bote ? 'Escala de las velocidades' : 'Escala de las fuerzas';
    que.textContent = bote ? 'Velocidades' : 'Fuerzas';
    fijo.textContent = `1 ${esc?.unidadPos ?? 'u'} ↔`;
    unidad.textContent = esc?.unidadF ?? mayorFuerza(r).unidad;
    if (input !== document.activeElement) input.value = doceCifras(esc?.q ?? 1);
    input.setAttribute('aria-label', `${nombre}: ${unidad.textContent} por unidad del dibujo`);
    grupo.setAttribute('aria-label', nombre);
    auto.setAttribute('aria-pressed', String(r.modelo.fisica?.escalaF === undefined));
    return antes !== grupo.hidden;
  };
  return { grupo, alDia };
}

export interface Barras {
  principal: HTMLElement;
  vista: HTMLElement;
  /** The «⋯» of each. */
  mas: Map<HTMLElement, HTMLButtonElement>;
  lectura: HTMLElement;
  /** Shows how the model and the tool stand; true when a bar has to be fitted again. */
  alDia(): boolean;
}

export function construyeBarras(r: VectoresRegion, abreMas: (barra: HTMLElement, boton: HTMLElement) => void): Barras {
  const sincroniza: (() => void)[] = [];
  const hazBoton = (b: BotonBarra): HTMLElement | null => {
    if (b.modulo && !hay(b.modulo)) return null;
    const nodo = boton(b.icono, b.titulo, (yo) => b.haz(r, yo), b.texto, b.prio);
    // After a press with the pointer the keys are for the drawing: Delete takes the new vector away.
    nodo.addEventListener(
      'click',
      (ev) => ev.detail && (r._esp?.lienzo ?? r.plano?.canvas)?.focus({ preventScroll: true }),
      {
        capture: true,
      },
    );
    sincroniza.push(() => {
      if (b.activo) nodo.setAttribute('aria-pressed', String(b.activo(r)));
      if (b.plano) nodo.classList.toggle('es-de-otro-modo', r.modelo.modo === '3d');
    });
    return nodo;
  };
  const modos = hay('espacio')
    ? el(
        'div',
        {
          class: 'torv-segmento torv-vec-modos',
          role: 'radiogroup',
          'aria-label': 'Plano o espacio',
          dataset: { prio: 0 },
        },
        MODOS.map(({ modo, texto, titulo }) => {
          const nodo = el(
            'button',
            { type: 'button', role: 'radio', title: titulo, onclick: () => r.eligeModo(modo) },
            texto,
          );
          sincroniza.push(() => nodo.setAttribute('aria-checked', String(r.modelo.modo === modo)));
          return nodo;
        }),
      )
    : null;
  const ajuste = hazAjuste(r, AJUSTES);
  const lectura = el('span', { class: 'torv-vec-lectura', 'aria-hidden': 'true' });
  const escala = cajaEscala(r);
  const [masPrincipal, masVista] = [botonMas(abreMas), botonMas(abreMas)];
  masVista.dataset.siempre = '1';
  const principal = el(
    'div',
    { class: CLASE_BARRA, role: 'toolbar', 'aria-label': 'Vectores' },
    PRINCIPAL.map(hazBoton),
    hueco(),
    masPrincipal,
    modos,
  );
  const vista = el(
    'div',
    { class: CLASE_BARRA, role: 'toolbar', 'aria-label': 'Vista del plano' },
    VISTA.map(hazBoton),
    escala.grupo,
    hueco(),
    lectura,
    ajuste.el,
    masVista,
  );
  return {
    principal,
    vista,
    lectura,
    mas: new Map([
      [principal, masPrincipal],
      [vista, masVista],
    ]),
    alDia() {
      for (const fn of sincroniza) fn();
      ajuste.alDia();
      return escala.alDia();
    },
  };
}
