import type { Muelle } from '../../core/paneles';
import type { Barra } from './barra';

const PASOS: Record<string, (i: number, n: number) => number> = {
  ArrowRight: (i, n) => (i + 1) % n,
  ArrowLeft: (i, n) => (i - 1 + n) % n,
  Home: () => 0,
  End: (_, n) => n - 1,
};

/** The arrows walk along the tabs and show each panel; only the active tab is reached with the tab key. */
export function teclasDeTira(barra: Barra, muelle: Muelle, tira: HTMLElement): void {
  tira.addEventListener('keydown', (ev) => {
    const tabs = [...tira.querySelectorAll<HTMLElement>('[role="tab"]')];
    const i = tabs.indexOf(ev.target as HTMLElement);
    const paso = Object.hasOwn(PASOS, ev.key) ? PASOS[ev.key] : null;
    if (i < 0 || !paso || ev.ctrlKey || ev.altKey || ev.metaKey) return;
    ev.preventDefault();
    ev.stopPropagation();
    const tab = tabs[paso(i, tabs.length)];
    if (!tab?.dataset.panel) return;
    barra.mostrar(tab.dataset.panel);
    barra.docks[muelle].tira.querySelector<HTMLElement>('[aria-selected="true"]')?.focus({ preventScroll: true });
  });
}
