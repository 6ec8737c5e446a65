import { Document, FORMATO } from '../../../core/documento';
import { uneMedidasHtml } from '../../../kits/medidas';
import { TORV } from '../../../torv';
import type { Aplicacion } from '../../app/app';
import type { Ejemplo } from '../catalogo';
import { HOJAS } from '../ejemplos';
import { pagina } from '../hojas/pagina';
import { acomodaHoja } from './acomoda';
import { vigila } from './vigila';

/**
 * Replaces the sheet with an example, which is built before the old one leaves; false when the user declines. `pasos`: how
 * many steps could be undone when it was asked for.
 */
export async function abre(app: Aplicacion, { id, nombre }: Ejemplo, pasos: number): Promise<boolean> {
  const hoja = HOJAS[id]!();
  const regions = hoja.regions.filter((r) => Document.hay(r.type));
  // formulas would show errors while what defines their names is on its way; what cannot come says so on the sheet
  await Promise.allSettled([...new Set(regions.map((r) => r.type))].map((tipo) => Document.asegura(tipo)));
  if (app.doc.history.pila.length !== pasos) {
    // somebody is writing meanwhile: a question would take the keys, and the next Enter would answer it
    app.toast(`El ejemplo «${nombre}» está listo. No se abrió porque estabas escribiendo.`, {
      ms: 12_000,
      accion: { rotulo: 'Abrirlo', run: () => void TORV.Manual?.carga?.(id) },
    });
    return true;
  }
  if (!(await app._confirmDiscard(`¿Cargar el ejemplo «${nombre}»?`))) return false;
  app.cambiaHoja({
    formato: FORMATO,
    title: hoja.title,
    meta: structuredClone(hoja.meta ?? pagina('cuadricula')),
    regions: structuredClone(regions).map((r) =>
      typeof r.html === 'string' ? { ...r, html: uneMedidasHtml(r.html) } : r,
    ),
  });
  const { doc } = app;
  const escrita = [...doc.regions.values()].map(({ id, x, y }) => ({ id, x, y }));
  vigila(doc, (intacta) => {
    // from the beginning each time: what one pass moved past a page's end would leave a hole in the next
    if (intacta && doc.history.pila.length === 0) doc.recoloca(escrita, { callado: true });
    acomodaHoja(doc, hoja);
  });
  app.toast(`Ejemplo cargado: ${nombre}. Toquetéalo sin miedo.`, { tipo: 'ok', ms: 3000 });
  return true;
}
