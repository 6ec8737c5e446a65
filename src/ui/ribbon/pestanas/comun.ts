import { botonesCompartidos } from '../../../core/cinta';
import type { BotonInsertar, GrupoInsertar, OpcionMenu } from '../../../core/documento';
import { Document } from '../../../core/documento';
import { escribe, tecleaEnFoco } from '../../../kits/campo';
import { el, focoHondo } from '../../../kits/dom';
import { devuelveFoco } from '../../campo-con-foco';
import type { CintaPropia, GrupoCinta, OpcionesBoton } from '../tipos';

/** Where a menu of a button opens. */
export function bajo(boton: HTMLElement): [x: number, y: number] {
  const { left, bottom } = boton.getBoundingClientRect();
  return [left, bottom + 4];
}

export const menuBajo = (cinta: CintaPropia, boton: HTMLElement, opciones: OpcionMenu[]): void =>
  void cinta.app.menu(opciones, ...bajo(boton));

/** Puts buttons into a group: large ones alone, small ones in pairs. */
export function coloca(cinta: CintaPropia, grupo: HTMLElement, botones: OpcionesBoton[]): void {
  const sueltos: HTMLElement[] = [];
  const cierraPila = (): void => {
    if (sueltos.length > 0) cinta._pila(grupo, ...sueltos.splice(0));
  };
  for (const o of botones) {
    const b = cinta._btn(o);
    if (!o.cls?.includes('is-row')) {
      cierraPila();
      grupo.append(b);
    } else if (sueltos.push(b) === 2) cierraPila();
  }
  cierraPila();
}

/** Longer than between the presses of a double click, or of a key that is held down. */
const SEGUIDO = 400;

/** For what puts something on the sheet: who presses a button twice, as one opens a file, gets one. */
export function sinDoblePulsacion(hace: () => void): () => void {
  let antes = Number.NEGATIVE_INFINITY;
  return () => {
    const seguido = performance.now() - antes < SEGUIDO;
    antes = performance.now();
    if (!seguido) hace();
  };
}

/** The button of a region type's card. */
function deTarjeta(cinta: CintaPropia, tipo: string, b: BotonInsertar): OpcionesBoton {
  const inserta = (nace: BotonInsertar['nace']) =>
    sinDoblePulsacion(() => {
      const [elegida, otra] = b.conElegida ? cinta.doc.selected() : [];
      if (elegida && !otra && b.conElegida?.(elegida)) return;
      cinta.app.insertRegion(tipo, typeof nace === 'function' ? nace(cinta.doc) : nace);
    });
  const { svg, label, title, alias, variantes } = b;
  return {
    svg,
    label,
    title,
    alias,
    cls: b.pequeno ? 'is-row' : 'is-big',
    run: variantes
      ? (boton) => {
          // Its code comes while one is chosen; what fails now is told when it is inserted.
          Document.asegura(tipo).catch(() => {});
          menuBajo(
            cinta,
            boton,
            variantes.map(({ nace, ...opcion }) => ({ ...opcion, run: inserta(nace) })),
          );
        }
      : inserta(b.nace),
  };
}

/** A group that is filled by whoever has a button for it. */
export function compartido(grupo: GrupoInsertar): Pick<GrupoCinta, 'titulo' | 'hay' | 'monta'> {
  const todos = (): { orden: number; boton(cinta: CintaPropia): OpcionesBoton }[] => [
    ...botonesCompartidos(grupo),
    ...Document.tarjetas().flatMap(([tipo, { cinta: suyos = [] }]) =>
      suyos
        .filter((b) => b.grupo === grupo)
        .map((b) => ({ orden: b.orden, boton: (cinta: CintaPropia) => deTarjeta(cinta, tipo, b) })),
    ),
  ];
  return {
    titulo: grupo,
    hay: () => todos().length > 0,
    monta(cinta: CintaPropia, caja) {
      const enOrden = todos().sort((a, b) => a.orden - b.orden);
      coloca(
        cinta,
        caja,
        enOrden.map((b) => b.boton(cinta)),
      );
    },
  };
}

/**
 * The press on a control takes the focus, and what is typed next belongs to the sheet: in a list it would choose another row.
 * The focus goes back once something was chosen, and with the first sign when nothing was. `zona`: what one presses for it.
 */
function prestaFoco(nodo: HTMLElement, zona = nodo): void {
  let antes: Element | null = null;
  const vuelve = (): boolean => document.activeElement === nodo && devuelveFoco(antes);
  zona.addEventListener('pointerdown', () => {
    if (document.activeElement !== nodo) antes = focoHondo();
  });
  nodo.addEventListener('blur', () => {
    antes = null;
  });
  // Enter is still on its way
  nodo.addEventListener('change', () => setTimeout(vuelve));
  nodo.addEventListener('keydown', (ev) => {
    if (!escribe(ev) || ev.key === ' ' || !vuelve()) return;
    ev.preventDefault();
    ev.stopPropagation();
    tecleaEnFoco(ev.key);
  });
}

/** A list of the ribbon, with its name for screen readers and the tooltip. */
export function lista(nombre: string, opciones: [valor: string, rotulo: string][], alElegir: (valor: string) => void) {
  const nodo = el(
    'select',
    { 'aria-label': nombre, 'data-tip': nombre, class: 'torv-rlista', onchange: () => alElegir(nodo.value) },
    opciones.map(([value, rotulo]) => el('option', { value }, rotulo)),
  );
  prestaFoco(nodo);
  return nodo;
}

export function casilla(rotulo: string, tip: string, alCambiar: (on: boolean) => void) {
  const caja = el('input', { type: 'checkbox', onchange: () => alCambiar(caja.checked) });
  const opcion = el('label', { class: 'torv-opcion torv-rcasilla', 'data-tip': tip }, caja, rotulo);
  prestaFoco(caja, opcion);
  return { caja, el: opcion };
}
