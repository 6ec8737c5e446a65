/*
 * Solves a double inequality as two single ones on the same middle and keeps what their solutions
 * share. Each half is brought to a comparison with zero and solved on its own; solutions and
 * domains are then intersected, while critical points and warnings are merged. Critical points are
 * marked again against the shared solution, since one that belongs to a half may fall outside the
 * whole.
 */
import type { Cadena } from './analiza';
import { menos, nodoTxt } from './arbol';
import { corta, dentro } from './intervalos';
import { resuelveNodo } from './nodo';
import { relTxt, texIntervalos, voltea } from './notacion';
import { sinRepetir } from './punto';
import { empaqueta } from './resultado';
import type { Intervalo, Marca, Opciones, Resultado } from './tipos';

/** The critical points of several records, each once, ascending; what they share decides which of them belong. */
export const juntaMarcas = (partes: readonly Resultado[], solucion: readonly Intervalo[]): Marca[] =>
  sinRepetir(
    partes.flatMap((p) => p.criticos),
    (m) => m.punto,
  ).map((m) => ({ ...m, fuera: !dentro(solucion, m.punto) }));

/**
 * A warning that both halves give appears once. With no warnings the empty join becomes undefined,
 * not an empty string.
 */
export const juntaAvisos = (partes: readonly Resultado[]): string | undefined =>
  [...new Set(partes.flatMap((p) => p.aviso ?? []))].join(' ') || undefined;

/** a r1 medio r2 b: both halves at once. */
export function resuelveDoble({ a, r1, medio, r2, b, variables, texto }: Cadena, opciones: Opciones): Resultado {
  // The letter e is passed over when choosing the unknown; with no other letter, x is used.
  const v = opciones.variable || variables.find((n) => n !== 'e') || 'x';
  // The middle must stand on the left in both halves, so the first sign is turned round: −3 < 2x +
  // 1 becomes 2x + 1 + 3 > 0, or x > −2. The second half of −3 < 2x + 1 ≤ 7 gives x ≤ 3, and the
  // cut is (−2, 3].
  const primera = resuelveNodo(menos(medio, a), voltea(r1), v, opciones);
  const segunda = resuelveNodo(menos(medio, b), r2, v, opciones);
  const partes = [primera, segunda];
  const [aTex, mTex, bTex] = [a, medio, b].map((n) => nodoTxt(n, true));
  const tex = `${aTex} ${relTxt(r1, true)} ${mTex} ${relTxt(r2, true)} ${bTex}`;
  // Shows the half against its typed side, not in the form compared with zero that was solved.
  const mitad = (rel: string, lado: string, r: Resultado): string =>
    `${mTex} ${rel} ${lado} \\;\\Rightarrow\\; ${texIntervalos(r.solucion)}`;
  const solucion = corta(primera.solucion, segunda.solucion);
  return empaqueta({
    tipo: 'doble',
    variable: v,
    solucion,
    dominio: corta(primera.dominio, segunda.dominio),
    criticos: juntaMarcas(partes, solucion),
    tablaSignos: null,
    pasos: [
      {
        tex,
        nota: 'Una inecuación DOBLE son dos inecuaciones a la vez. Se pueden resolver por separado y cortar, o —si el trozo del medio es cómodo— operar en los TRES miembros al mismo tiempo (con la misma regla: si se multiplica o divide por un negativo, cambian los DOS sentidos).',
      },
      { tex: mitad(relTxt(voltea(r1), true), aTex!, primera), nota: 'Primera mitad.' },
      { tex: mitad(relTxt(r2, true), bTex!, segunda), nota: 'Segunda mitad.' },
      {
        txt: 'Intersección',
        nota: `Las dos a la vez: ${primera.intervalos} ∩ ${segunda.intervalos}.`,
      },
    ],
    partes,
    aprox: partes.some((p) => p.aprox),
    entrada: { txt: texto, tex },
    aviso: juntaAvisos(partes),
  });
}
