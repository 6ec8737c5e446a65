/*
 * Copies the state of the sheet, the page, the instruments and the selection onto the ribbon's
 * controls. `sync` refreshes all of it through narrower functions, some of which are exported to
 * be run alone; controls absent from `ctl` are skipped. Setting a value or a check from code fires
 * no change event, so a refresh does not come back as an order. `modoPuntero` goes the other way:
 * it changes the instruments and the sheet first, then refreshes the button.
 */
import type { Region } from '../../core/documento/tipos';
import { TORV } from '../../torv';
import { syncTexto } from './pestanas/texto/sincroniza';
import type { CintaPropia } from './tipos';

const CONTEXTUAL = 'texto';

/** The page's settings; nothing while the module is missing or has no sheet. */
function pagina() {
  // A missing module and a `get` that throws both end as null, so callers have one case to test.
  try {
    return TORV.Pagina?.get() ?? null;
  } catch {
    return null;
  }
}

function eligeSiEsta(lista: HTMLSelectElement | undefined, valor: string): void {
  // Assigning a value without an option would leave the list blank, so the earlier choice stays
  // instead.
  if (lista && lista.value !== valor && [...lista.options].some((o) => o.value === valor)) lista.value = valor;
}

export function syncPagina(cinta: CintaPropia): void {
  const p = pagina();
  if (!p) return;
  const { ctl } = cinta;
  const orientacion = p.orientacion === 'apaisada' ? 'apaisada' : 'vertical';
  for (const b of ctl.orientBtns ?? []) cinta._toggle(b, b.dataset.orient === orientacion);
  for (const b of ctl.fondoBtns ?? []) cinta._toggle(b, b.dataset.fondo === p.fondo.id);
  if (ctl.gridEsFondo) eligeSiEsta(ctl.grid, p.fondo.id);
}

/** Shows the state of the sheet view, the page, the instruments and the selection. */
export function sync(cinta: CintaPropia): void {
  const { ctl, sheet } = cinta;
  // When the list holds the paper's patterns, `syncPagina` sets it further down.
  if (!ctl.gridEsFondo) eligeSiEsta(ctl.grid, sheet.gridMode);
  if (ctl.snap) ctl.snap.checked = sheet.snap;
  if (ctl.rulers) ctl.rulers.checked = sheet.rulers;
  if (ctl.reglaBtn) {
    cinta._toggle(ctl.reglaBtn, sheet.rulers);
    ctl.reglaBtn.dataset.tip = sheet.rulers ? 'Ocultar las reglas' : 'Mostrar las reglas con tabuladores y sangrías';
  }
  eligeSiEsta(ctl.page, pagina()?.tamano ?? sheet.pageMode);
  const zoom = Math.round(sheet.zoom * 100);
  // The field is left alone while it has the focus, or a refresh would overwrite a number half
  // typed. The label follows in any case.
  if (ctl.zoom && ctl.zoom !== document.activeElement) ctl.zoom.value = String(zoom);
  if (ctl.zoomLab) ctl.zoomLab.textContent = `${zoom} %`;
  syncInst(cinta);
  syncPagina(cinta);
  syncSeleccion(cinta);
}

/** The text tab comes with a text region, by itself when the ribbon was on Inicio, and goes with it. */
function syncContextual(cinta: CintaPropia, r: Region | undefined): void {
  const pestana = cinta.tabs.get(CONTEXTUAL);
  if (!pestana) return;
  // An unfilled panel keeps the tab hidden even with a text region selected. The assertion relies
  // on each tab having its panel.
  const esTexto = r?.type === 'text' && cinta.panels.get(CONTEXTUAL)!.hasChildNodes();
  pestana.hidden = !esTexto;
  // `_textoElegido` still holds the previous answer here, so the jump happens only when a text
  // region becomes selected. Someone who then moves to another tab is not pulled back at the next
  // refresh.
  if (esTexto && !cinta._textoElegido && (cinta.tab === 'inicio' || !cinta.tab)) {
    cinta._tabAntes = 'inicio';
    cinta.showTab(CONTEXTUAL);
  } else if (!esTexto && cinta.tab === CONTEXTUAL) {
    cinta.showTab(cinta._tabAntes ?? 'inicio');
  }
  cinta._textoElegido = esTexto;
  if (esTexto) syncTexto(cinta);
}

export function syncSeleccion(cinta: CintaPropia): void {
  const { ctl } = cinta;
  // Only the first selected region counts. With none, the style is empty and the buttons come up.
  const [r] = cinta.doc.selected();
  const estilo = r?.style ?? {};
  if (ctl.negrita) cinta._toggle(ctl.negrita, !!estilo.negrita);
  if (ctl.cursiva) cinta._toggle(ctl.cursiva, !!estilo.cursiva);
  syncContextual(cinta, r);
  if (ctl.tamSel) ponTamano(ctl.tamSel, estilo.tam);
  if (ctl.bloquear) {
    cinta._toggle(ctl.bloquear, !!r?.locked);
    ctl.bloquear.dataset.tip = r?.locked
      ? 'Liberar la región para poder moverla (Ctrl+L)'
      : 'Bloquear la región para que no se mueva sin querer (Ctrl+L)';
  }
  cinta.el.classList.toggle('has-sel', !!r);
}

/** A size that the list does not offer is added to it, so that it is never shown as another. */
function ponTamano(lista: HTMLSelectElement, tam: number | undefined): void {
  const valor = tam === undefined ? '' : String(tam);
  // A size of 13 missing from the list gets its own option and is then chosen; no size at all is
  // handled as the empty value.
  if (![...lista.options].some((o) => o.value === valor)) lista.add(new Option(valor, valor));
  lista.value = valor;
}

/** The layer is only read: asking its module would make it. */
const capa = (cinta: CintaPropia) => cinta.app._instrumentos ?? null;

function syncInst(cinta: CintaPropia): void {
  const inst = capa(cinta);
  if (inst && !cinta._instSub) {
    // The layer may appear long after the ribbon, so each `sync` looks for it; the flag keeps the
    // listener from being added twice.
    cinta._instSub = true;
    inst.on('cambio', () => cinta.sincronizaPuntero());
  }
  cinta.sincronizaPuntero();
}

export function sincronizaPuntero(cinta: CintaPropia): void {
  const { puntero } = cinta.ctl;
  // Without a layer no tool can be in hand, so that counts as the pointer.
  if (puntero) cinta._toggle(puntero, (capa(cinta)?.modo ?? 'puntero') === 'puntero');
}

export function modoPuntero(cinta: CintaPropia): void {
  const inst = capa(cinta);
  // Worked out before `setModo` changes the mode, because the choice of message at the end still
  // needs it.
  const cambia = !!inst && inst.modo !== 'puntero';
  if (cambia) inst.setModo('puntero');
  cinta.sheet.clearCrosshair();
  cinta.sincronizaPuntero();
  if (inst?.hayAlguno()) {
    cinta.app.toast(
      'Puntero: seleccionas regiones y manejas los instrumentos. Mano ✋ = mover, ↻ = girar; junto a un borde el cursor se vuelve lápiz y trazas la recta.',
      { tipo: 'info', ms: 5200 },
    );
  } else if (cambia) cinta.app.toast('Puntero: ya puedes seleccionar y mover regiones.');
}
