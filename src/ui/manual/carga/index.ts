import { Document, FORMATO } from '../../../core/documento';
import type { Aplicacion } from '../../app/app';
import type { Ejemplo } from '../catalogo';
import { HOJAS } from '../ejemplos';
import { pagina } from '../hojas/pagina';
import { acomodaHoja } from './acomoda';
import { vigila } from './vigila';

/** Replaces the sheet with an example, which is built before the old one leaves. */
export async function abre(app: Aplicacion, { id, nombre }: Ejemplo): Promise<void> {
  if (!(await app._confirmDiscard(`¿Cargar el ejemplo «${nombre}»?`))) return;
  const hoja = HOJAS[id]!();
  const regions = hoja.regions.filter((r) => Document.hay(r.type));
  // formulas would show errors while what defines their names is on its way; what cannot come says so on the sheet
  await Promise.allSettled([...new Set(regions.map((r) => r.type))].map((tipo) => Document.asegura(tipo)));
  app.cambiaHoja({
    formato: FORMATO,
    title: hoja.title,
    meta: structuredClone(hoja.meta ?? pagina('cuadricula')),
    regions: structuredClone(regions),
  });
  vigila(app.doc, () => acomodaHoja(app.doc, hoja));
  app.toast(`Ejemplo cargado: ${nombre}. Toquetéalo sin miedo.`, { tipo: 'ok', ms: 3000 });
}
