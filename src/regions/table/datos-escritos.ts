import type { Region } from '../../core/documento/tipos';
import { TORV } from '../../torv';

const LIBRO = { hojas: [{ nombre: 'Hoja1', celdas: [] }] };
const AIRE = 16;
const DATO = /^-?\d[\d.,]*$/;

/** A sheet of cells in the place of what was begun there, with its number in the first one. */
async function escribeEnCeldas({ doc, x }: Region, formula: Region): Promise<void> {
  const { App } = TORV;
  if (!App) return;
  doc.asienta();
  const escrito = String(formula.data.latex ?? '').replaceAll('{,}', ',');
  const sigue = doc.regions.get(formula.id) === formula;
  const hoja = await App.nuevaRegion('hojacalc', { libro: LIBRO, activa: 0 }, { x, y: formula.y });
  if (!hoja) return;
  if (sigue && DATO.test(escrito)) {
    doc.remove(formula.id);
    doc.history.une('Escribir datos');
    hoja.editaCelda?.(escrito);
  } else hoja.editaCelda?.('');
}

/** The cells of a table are calculated: who types on one is told where the data go, and gets there with one press. */
export function diceDondeVanLosDatos(tabla: Region, formula: Region): void {
  const { App } = TORV;
  const aviso = App?.toast(
    'Las celdas de esta tabla se calculan: lo que escribes va en una fórmula debajo. Los datos se escriben en una hoja de cálculo.',
    {
      tipo: 'info',
      ms: 10_000,
      accion: { rotulo: 'Poner una hoja de cálculo', run: () => void escribeEnCeldas(tabla, formula) },
    },
  );
  if (!aviso) return;
  // who goes on writing sees it above the notice
  requestAnimationFrame(() => {
    const [a, f] = [aviso.getBoundingClientRect(), formula.el!.getBoundingClientRect()];
    if (f.left < a.right && f.bottom > a.top) App!.sheet.els.canvas.scrollBy(0, f.bottom - a.top + AIRE);
  });
}
