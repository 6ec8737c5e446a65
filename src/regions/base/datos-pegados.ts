import { bloqueDeNumeros } from '../../core/comun/bloque';
import { TORV } from '../../torv';

/** What somebody pastes where numbers belong: of a table only those, and what is missing then is told. */
export function datosPegados(ev: ClipboardEvent): { texto: string; deTabla: boolean } {
  const texto = ev.clipboardData?.getData('text/plain') ?? '';
  const deTabla = texto.includes('\t') || /<table/i.test(ev.clipboardData?.getData('text/html') ?? '');
  // of a plain text, only a heading over a column
  const leidos = TORV.SoloDatos?.(texto, deTabla || bloqueDeNumeros(texto) !== null);
  if (leidos?.fuera) TORV.App?.toast(leidos.fuera, { ms: 6000 });
  return { texto: leidos?.texto ?? texto, deTabla };
}
