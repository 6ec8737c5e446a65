import type { Aplicacion } from '../app';

const HOJA = '#torv-canvas';
/** The parts of the window, from top to bottom. On the sheet Tab goes from region to region, so another key leaves it. */
const FLOTANTE = '.torv-ventana';
const ZONAS = ['#torv-topbar', '#torv-ribbon', HOJA, '#torv-side', FLOTANTE, '#torv-status'];
const BARRAS = `#torv-topbar, #torv-ribbon, #torv-side, ${FLOTANTE}, #torv-status, #torv-ctxbar`;
const PESTANA = '[role="tab"][aria-selected="true"]';
const PARADAS = 'button:not([disabled], [tabindex="-1"]), input:not([disabled]), [tabindex="0"]';

const seVe = (n: HTMLElement): boolean => n.checkVisibility({ visibilityProperty: true });

/** Where the focus goes in a part of the window, its open tab first; none in one that is folded away. */
function parada(zona: HTMLElement): HTMLElement | undefined {
  const todas = [PESTANA, PARADAS].flatMap((s) => [...zona.querySelectorAll<HTMLElement>(s)]);
  return todas.find(seVe);
}

/** Back to the sheet, where the next key writes: at the selection, else at a crosshair. */
function aLaHoja({ sheet, doc }: Aplicacion): void {
  if (!sheet.crosshair && doc.selection.size === 0 && doc.regions.size > 0) {
    const { x, y } = sheet._ultimaCruz ?? sheet.nextFreeSpot();
    sheet.setCrosshair(x, y);
  }
  sheet.enfoca();
}

/** Takes the focus to the next part of the window, or back to the one before. */
export function otraZona(app: Aplicacion, sentido: 1 | -1): void {
  const n = ZONAS.length;
  const aqui = ZONAS.findIndex((z) => document.activeElement?.closest(z));
  const desde = aqui < 0 ? ZONAS.indexOf(HOJA) : aqui;
  for (let i = 1; i < n; i++) {
    const selector = ZONAS[(desde + sentido * i + n * n) % n]!;
    const zona = document.querySelector<HTMLElement>(selector);
    const destino = zona && seVe(zona) && (selector === HOJA || selector === FLOTANTE ? zona : parada(zona));
    if (!destino) continue;
    if (selector === HOJA) aLaHoja(app);
    else destino.focus();
    return;
  }
}

/** Escape leaves a bar or a panel for the sheet, once nobody in it has a use for the key. */
export function enlazaZonas(app: Aplicacion): void {
  document.addEventListener('keydown', (ev) => {
    if (ev.key !== 'Escape' || ev.defaultPrevented || ev.isComposing || app.modalOpen()) return;
    if (!(ev.target instanceof Element) || !ev.target.closest(BARRAS)) return;
    ev.preventDefault();
    aLaHoja(app);
  });
}
