import type { HojaLimpia } from '../../../core/documento';
import type { ServiciosApp } from '../../../core/servicios';

const plural = (n: number, una: string, varias: string): string => `${n} ${n === 1 ? una : varias}`;

/** Tells what of a sheet from outside could not be shown, or not be kept. */
export function avisaPerdidas(
  app: Pick<ServiciosApp, 'toast'>,
  { omitidas, desconocidas, danada, regions }: HojaLimpia,
): void {
  if (danada) {
    const n = plural(regions.length, 'región que sigue entera', 'regiones que siguen enteras');
    app.toast(
      `El archivo está dañado: se abre la hoja con ${n}, y puede faltar algo. El archivo queda como está: esta hoja se guarda aparte.`,
      { tipo: 'warn', ms: 12_000 },
    );
  } else if (omitidas > 0) {
    const n = plural(omitidas, 'región no se pudo cargar', 'regiones no se pudieron cargar');
    app.toast(`${n} (datos dañados). Lo de origen sigue entero: esta hoja se guarda aparte.`, {
      tipo: 'warn',
      ms: 8000,
    });
  }
  if (desconocidas > 0) {
    const n = plural(
      desconocidas,
      'región de un tipo que esta versión no conoce se conserva como una caja gris, y se guarda intacta',
      'regiones de un tipo que esta versión no conoce se conservan como cajas grises, y se guardan intactas',
    );
    app.toast(`${n}.`, { tipo: 'warn', ms: 6000 });
  }
}
