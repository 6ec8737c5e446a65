import type { Bloque } from '../../../core/ajenos';
import { VectoresHoja } from '../../../math/vectores/hoja';
import { ponCopia } from '../../base/copias';
import { nombresDeOtros, ponEncima } from '../../base/filas';
import { avisa } from '../avisa';
import type { VectoresRegion } from '../region';

const esDeslizador = (b: Bloque): b is Extract<Bloque, { tipo: 'slider' }> => b.tipo === 'slider';

/** Vectors that the sheet has in the plane, while the region shows them in space. */
const planosDe = (r: VectoresRegion): Set<string> =>
  new Set(
    r.modelo.vectores.flatMap((v) => {
      const leido = r._lect[v.id];
      return v.deHoja && leido?.ok && leido.delPlano ? v.id : [];
    }),
  );

/** Writes the operations below the region, or those with these ids, as formulas that calculate: one undo step. */
export function escribe(r: VectoresRegion, ops?: readonly string[], enLugarDe?: readonly string[]): string[] {
  if (!r.modelo.operaciones.length) {
    avisa(
      'No hay operaciones en el dibujo: añada una con el botón «Operar» (la suma, el producto punto…) y luego «Resolver en la hoja».',
    );
    return [];
  }
  const { definidos, leidos } = nombresDeOtros(r, enLugarDe);
  const bloque = VectoresHoja.bloque(r.modelo, {
    ...r.opcionesVectores(),
    ...(ops && { ops }),
    ocupados: [...definidos, ...leidos],
    planos: planosDe(r),
  });
  if (!bloque.ok) {
    avisa(`Resolver en la hoja: ${bloque.error}`);
    return [];
  }
  const { coeficientes, errores, avisos, letra } = bloque;
  // The region cannot read what stands below it: the sliders of its equations go above.
  const deslizadores = bloque.filas.flat().filter(esDeslizador);
  const filas = bloque.filas.map((f) => f.filter((b) => !esDeslizador(b))).filter((f) => f.length);
  const siguen = (): void => {
    const operaciones = r.modelo.operaciones.map((o) => ({ ...o, coef: coeficientes.get(o.id) ?? o.coef }));
    r.ponOperaciones(operaciones, 'Los coeficientes son deslizadores');
  };
  const etiqueta = `Resolver en la hoja${ops?.length === 1 ? '' : ': todas las operaciones'}`;
  const ids = r.doc.history.batch(etiqueta, () => {
    if (deslizadores.length) {
      ponEncima(
        r,
        deslizadores.map((d) => d.datos),
        siguen,
      );
    }
    return ponCopia(r, ops ?? [], filas, etiqueta, enLugarDe);
  });
  if (enLugarDe) return ids;
  const conLetra = letra && ` (con la letra «${letra}» en los nombres: la hoja ya usaba algunos)`;
  avisa(`Escrito debajo de los vectores, paso a paso${conLetra}. Ctrl+Z lo quita.`, 'ok');
  for (const { error } of errores.slice(0, 2)) avisa(error);
  if (avisos[0]) avisa(avisos[0], 'info');
  return ids;
}
