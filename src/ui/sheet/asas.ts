import type { Direccion, Region } from '../../core/documento/tipos';
import { el } from '../../kits/dom';

const TODAS: Direccion[] = ['nw', 'n', 'ne', 'e', 'se', 's', 'sw', 'w'];
const POR_EJE: Record<string, Direccion[]> = { x: ['e', 'w'], y: ['n', 's'], xy: TODAS };

const titulo = (dir: Direccion, fija: boolean): string => {
  const esquina = dir.length === 2;
  const que = esquina ? 'el tamaño' : dir === 'e' || dir === 'w' ? 'el ancho' : 'el alto';
  return `Arrastra para ${que}${fija && esquina ? ' · doble clic: fijar el tamaño o volver a automático' : ''}`;
};

/** Gives a region exactly the resize handles that it asks for. Until it is selected once, it shows none and has none. */
export function refrescaAsas(r: Region): void {
  if (!r.el) return;
  const quiere = r.selected && r.resizable?.() ? (POR_EJE[r.resizeAxes?.() ?? 'xy'] ?? TODAS) : [];
  const tiene = new Map<string, Element>();
  for (const hijo of r.el.children) {
    if (hijo instanceof HTMLElement && hijo.classList.contains('torv-handle')) tiene.set(hijo.dataset.dir ?? '', hijo);
  }
  for (const [dir, asa] of tiene) if (!quiere.includes(dir as Direccion)) asa.remove();
  for (const dir of quiere) {
    if (tiene.has(dir)) continue;
    r.el.append(
      el('div', {
        class: `torv-handle is-${dir}`,
        dataset: { dir },
        title: titulo(dir, Boolean(r.alternaTamanoFijo)),
      }),
    );
  }
}

/** The badge of a locked region, made the first time that it is locked. */
function ponCandado(r: Region): void {
  if (!r.locked || !r.el || [...r.el.children].some((n) => n.classList.contains('torv-lock-badge'))) return;
  r.el.append(
    el(
      'span',
      { class: 'torv-lock-badge', title: 'Región bloqueada (Ctrl+L la desbloquea)' },
      el('i', { class: 'fa-solid fa-lock', 'aria-hidden': 'true' }),
    ),
  );
}

/** What the sheet adds to every region. */
export function preparaRegion(r: Region): void {
  refrescaAsas(r);
  ponCandado(r);
}
