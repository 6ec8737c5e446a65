import type { Region } from '../../../core/documento';
import { type Contenido, registraPegado } from '../../../core/entradas';
import type { ServiciosApp } from '../../../core/servicios';
import { motivoDe } from '../../../kits/comun';
import { acomoda } from '../inserta/region';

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

function aviso(
  { origen }: Contenido,
  celdas: unknown[][] & { ambiguos: number; corte: string },
  pista: string,
): string {
  const [f, c] = [celdas.length, Math.max(0, ...celdas.map((fila) => fila.length))];
  const tamano = `${f} fila${f === 1 ? '' : 's'} × ${c} columna${c === 1 ? '' : 's'}`;
  const partes = [
    `Se pegó como hoja de cálculo (${tamano}): elige un rango y pulsa «enlazar» para usarlo en la hoja.`,
    celdas.corte,
  ];
  if (origen === 'excel' || origen === 'sheets') {
    const suelta = origen === 'excel' ? ', o suelta aquí el archivo .xlsx' : '';
    partes.push(
      `${origen === 'excel' ? 'Excel' : 'Google Sheets'} copia los números TAL COMO SE VEN, con el redondeo de su formato: si necesitas todas las cifras, aumenta los decimales antes de copiar${suelta}.`,
    );
  }
  const n = celdas.ambiguos;
  if (n > 0) {
    const quien = n === 1 ? 'Un valor se puede' : `${n} valores se pueden`;
    partes.push(
      `${quien} leer de dos maneras («1.250»: ¿mil doscientos cincuenta o uno coma veinticinco?) y quedó como TEXTO.`,
    );
  }
  return [...partes, pista].filter(Boolean).join(' ');
}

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
  const elegida = hojaEnBlanco(app);
  const punto = app.sheet.insertPoint();
  const { HojaCalcRegion: Hoja } = await import('../../../regions/hojacalc');
  const celdas = Hoja.leePegado(c.txt);
  const vacio = Hoja.libroVacio();
  const nombre = c.origen === 'sheets' ? 'De Google Sheets' : c.origen === 'excel' ? 'De Excel' : 'Pegado';
  const hoja = { ...Hoja.conCeldas(vacio.hojas[0]!, 0, 0, celdas), nombre };
  const libro = Hoja.recalcula(Hoja.conHoja(vacio, 0, Hoja.conAnchos(hoja)));
  if (elegida) elegida.commit({ archivo: '', libro, activa: 0 }, 'Pegar celdas');
  else {
    acomoda(app, app.doc.add({ type: 'hojacalc', ...punto, archivo: '', libro, activa: 0 }), { suelta: true });
    app.sheet.clearCrosshair();
  }
  app.toast(aviso(c, celdas, pista), { tipo: celdas.ambiguos || celdas.corte ? 'warn' : 'info', ms: 10_000 });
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
