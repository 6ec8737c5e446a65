import { campoFormulaDe } from '../../../kits/dom';
import { TORV } from '../../../torv';
import { tabular } from './celdas';

/** Letters that a formula takes at once; more would hold the page with each key. */
const CABE_EN_FORMULA = 30_000;
/** Groups inside each other. */
const HONDURA = 200;

function hondura(texto: string): number {
  let [ahora, mayor] = [0, 0];
  for (const letra of texto) {
    if ('([{'.includes(letra)) mayor = Math.max(mayor, ++ahora);
    else if (')]}'.includes(letra)) ahora--;
  }
  return mayor;
}

/** What is too long for a formula is for the sheet, where cells become a spreadsheet. */
function largoEnFormula(ev: ClipboardEvent): void {
  const txt = ev.clipboardData?.getData('text/plain') ?? '';
  const larga = txt.length > CABE_EN_FORMULA;
  if (!campoFormulaDe(ev.composedPath()[0] ?? null) || !(larga || hondura(txt) > HONDURA)) return;
  ev.preventDefault();
  ev.stopImmediatePropagation();
  TORV.App?.toast(
    !larga
      ? 'Lo copiado tiene demasiados grupos unos dentro de otros para una fórmula: pártelo en varias.'
      : tabular(txt)
        ? 'Son demasiados datos para una fórmula. Pégalos en un hueco de la hoja: quedan en una hoja de cálculo, y «enlazar» les da un nombre para las fórmulas.'
        : 'Lo copiado es demasiado largo para una fórmula: pégalo en un hueco de la hoja.',
    { tipo: 'warn', ms: 10_000 },
  );
}

document.addEventListener('paste', largoEnFormula, { capture: true });
