import type { Region } from '../../../core/documento';
import type { Contenido } from '../../../core/entradas';
import type { Punto, ServiciosApp } from '../../../core/servicios';
import { HojaCalcRegion as Hoja } from '../../../regions/hojacalc';
import { acomoda } from '../inserta/region';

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

/** Tabular text as a spreadsheet: in the chosen empty one, or in one of its own. */
export function ponComoHoja(
  c: Contenido,
  app: ServiciosApp,
  { elegida, punto, pista }: { elegida: Region | null; punto: Punto; pista: string },
): void {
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
