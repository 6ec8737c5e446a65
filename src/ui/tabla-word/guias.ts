import { el } from '../../kits/dom';
import { type Lado, type Mapa, TablaRejilla } from '../../math/textos/tabla-rejilla';
import { escala, recolocaTablaTools, tablasDe } from '../../regions/text/tabla';
import { estado } from './estado';
import { geometria, olvidaGeometria, type Texto } from './geometria';

const dibuja = (estilo: CSSStyleDeclaration, lado: Lado): boolean =>
  !/^(?:none|hidden)$/.test(estilo.getPropertyValue(`border-${lado}-style`)) &&
  Number.parseFloat(estilo.getPropertyValue(`border-${lado}-width`)) > 0;

/** Which sides a cell draws. Cells that are told alike look alike: few of a large table are asked. */
function ladosVisibles(m: Mapa, els: readonly HTMLTableCellElement[]): (k: number, lado: Lado) => boolean {
  const vistos = new Map<string, ReadonlySet<Lado>>();
  return (k, lado) => {
    const celda = els[k]!;
    const { f, c, cs, rs } = m.celdas[k]!;
    const tr = celda.parentElement as HTMLTableRowElement;
    const sitio = [f === 0, f + rs === m.filas, c === 0, c + cs === m.cols, tr.sectionRowIndex === 0, f % 2];
    const clave = [celda.localName, celda.className, celda.getAttribute('style'), ...sitio].join('|');
    let lados = vistos.get(clave);
    if (!lados) {
      const estilo = getComputedStyle(celda);
      lados = new Set(TablaRejilla.LADOS.filter((l) => dibuja(estilo, l)));
      vistos.set(clave, lados);
    }
    return lados.has(lado);
  };
}

function guiasDe(tabla: HTMLTableElement, marco: DOMRect, k: number): HTMLElement[] {
  const g = tabla.getClientRects().length > 0 ? geometria(tabla) : null;
  if (!g) return [];
  const X = g.X.map((x) => (x - marco.left) / k);
  const Y = g.Y.map((y) => (y - marco.top) / k);
  const deTabla = getComputedStyle(tabla);
  return TablaRejilla.guias(g.m, ladosVisibles(g.m, g.m.els), (lado) => dibuja(deTabla, lado)).map((guia) => {
    const px = (v: number): string => `${v}px`;
    const style =
      guia.tipo === 'h'
        ? { left: px(X[guia.c0]!), width: px(X[guia.c1 + 1]! - X[guia.c0]!), top: px(Y[guia.i]!) }
        : { top: px(Y[guia.f0]!), height: px(Y[guia.f1 + 1]! - Y[guia.f0]!), left: px(X[guia.j]!) };
    return el('i', { class: `torv-tt-guia is-${guia.tipo}`, style });
  });
}

function capaDe(r: Texto): HTMLElement | null {
  const hecha = r.ui.guias;
  if (hecha instanceof HTMLElement && hecha.isConnected) return hecha;
  const { overlay } = r.ui;
  if (!overlay.parentElement) return null;
  const nueva = el('div', { class: 'torv-tt-guias torv-no-imprime', 'aria-hidden': 'true' });
  overlay.before(nueva);
  r.ui.guias = nueva;
  return nueva;
}

/** Draws dotted lines where the tables of a text have lines that are not seen. They are shown while it is edited. */
export function pintaGuias(r: Texto): void {
  const capa = r.ui && capaDe(r);
  if (!capa) return;
  const activa = estado.cuadricula && (r.selected || r.cuerpo.contains(document.activeElement));
  const marco = capa.getBoundingClientRect();
  const k = escala(r);
  capa.replaceChildren(...(activa ? tablasDe(r).flatMap((tabla) => guiasDe(tabla, marco, k)) : []));
}

const relojes = new WeakMap<Texto, ReturnType<typeof setTimeout>>();
const medidos = new WeakSet<HTMLElement>();
const PAUSA = 40;

/** The tables of a text changed, or the room that they have: what is drawn over them follows in a moment. */
export function tras(r: Texto): void {
  if (!r.cuerpo) return;
  clearTimeout(relojes.get(r));
  // a timer: pages out of sight get no frames
  relojes.set(
    r,
    setTimeout(() => {
      olvidaGeometria();
      if (!r.el?.isConnected) return;
      pintaGuias(r);
      // a finger would lose the grip that it drags
      if (!estado.arrastre) recolocaTablaTools(r);
    }, PAUSA),
  );
  if (medidos.has(r.cuerpo)) return;
  medidos.add(r.cuerpo);
  new ResizeObserver(() => tras(r)).observe(r.cuerpo);
}
