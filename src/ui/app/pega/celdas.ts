import type { Region } from '../../../core/documento';
import { type Contenido, registraPegado } from '../../../core/entradas';
import type { ServiciosApp } from '../../../core/servicios';
import { motivoDe } from '../../../kits/comun';

/** Text in rows and columns. */
export const tabular = (t: string): boolean => t.includes('\t') || /\S[^\n]*[\r\n]+[\s\S]*\S/.test(t.trim());

/** Numbers of an instrument or a plain file: lines with the same columns, which a paragraph would run together. */
export function enColumnas({ txt, html, img }: Contenido): boolean {
  const anchos = txt
    .trimEnd()
    .split(/\r?\n/)
    .map((linea) => linea.split('\t').length);
  return !html && !img && anchos.length > 1 && anchos[0]! > 1 && anchos.every((n) => n === anchos[0]) && /\d/.test(txt);
}

/** Copied from a spreadsheet. */
export const deCeldas = ({ origen, html }: Contenido): boolean =>
  origen === 'excel' || origen === 'sheets' || (origen === 'libreoffice' && /<table/i.test(html));

/** What a picture beside the text is good for. */
export const pistaImagen = ({ img }: Contenido): string =>
  img ? 'Para pegarlo como imagen, tal como se ve: Ctrl+Mayús+V.' : '';

/** The only region that is chosen, when it may be written in. */
function unicaElegida({ doc }: ServiciosApp): Region | null {
  const [r, otra] = doc.selected();
  return r && !otra && !r.locked ? r : null;
}

/** The chosen spreadsheet, when nothing stands in it yet: what is pasted is for it. */
function hojaEnBlanco(app: ServiciosApp): Region | null {
  const r = unicaElegida(app);
  if (r?.type !== 'hojacalc') return null;
  const { hojas } = (r.data.libro ?? { hojas: [] }) as { hojas: readonly { nfil: number }[] };
  return hojas.some((h) => h.nfil > 0) ? null : r;
}

/** Tabular text as a spreadsheet, whose code comes with the first one. */
async function pegaComoHoja(c: Contenido, app: ServiciosApp, pista: string): Promise<void> {
  const [elegida, punto] = [hojaEnBlanco(app), app.sheet.insertPoint()];
  const { ponComoHoja } = await import('./como-hoja');
  ponComoHoja(c, app, { elegida, punto, pista });
}

const avisaFallo = (app: ServiciosApp) => (error: unknown) =>
  void app.toast(`No se pudo pegar como hoja de cálculo: ${motivoDe(error)}`, { tipo: 'bad', ms: 6000 });

registraPegado({
  orden: 10,
  contenido(c, app) {
    if (unicaElegida(app)?.tomaCeldas?.(c.txt, deCeldas(c))) return true;
    const suyo = c.txt.trim() !== '' && hojaEnBlanco(app) !== null;
    if (!(deCeldas(c) && tabular(c.txt)) && !enColumnas(c) && !suyo) return false;
    pegaComoHoja(c, app, pistaImagen(c)).catch(avisaFallo(app));
    return true;
  },
  manera: {
    rotulo: 'Hoja de cálculo',
    explica: 'celdas que se enlazan como variables',
    sirve(c) {
      if (!tabular(c.txt)) return false;
      return c.origen === 'excel' || c.origen === 'sheets' ? 'mejor' : true;
    },
    pega: (c, app) => pegaComoHoja(c, app, '').catch(avisaFallo(app)),
  },
});
