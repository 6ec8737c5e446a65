import { numEs } from '../../core/comun/texto';
import type { GrafoHoja } from '../../core/documento/tipos';
import type { Ambito, Contexto } from '../../core/evaluador/contexto';
import { isQuantity } from '../../core/evaluador/valores';
import type { EspecGrafo, FuncionCalculo } from '../../core/grafo/tipos';
import { motivoDe } from '../../kits/comun';
import type { ModeloCircuito, ResultadoCircuito, Valores } from '../../math/circuito/comun/tipos';
import { leeLiteral } from '../../math/circuito/simbolos-ctikz/literal';
import { EsquemaCircuito } from '../../math/circuito/solucion';
import { ValorCircuito } from '../../math/circuito/valor';
import { avisoDeMiles, type Hoja, lecturasDe } from '../../math/formulas/lectura-llana';
import { lectorEn } from './lectura';
import { conOmega, type LecturaOmega, leeOmega } from './omega';
import type { Aviso, Evaluacion } from './tipos';
import { valoresDe } from './valores';

/** The names of the sheet that a circuit reads: in the values of its parts, and in ω. */
export function especDe(m: ModeloCircuito, evalua: FuncionCalculo, hoja: Hoja = {}): EspecGrafo {
  const { modo, w, convenio } = m.analisis;
  const valores = m.piezas.flatMap(({ tipo, valor }) =>
    tipo === 'SW' ? [] : [ValorCircuito.normaliza(valor, { tipo, convenio }).texto],
  );
  const textos = [...valores, ...(modo === 'ca' ? [ValorCircuito.normaliza(w).texto] : [])].filter(
    (t) => t && !leeLiteral(t),
  );
  const { reads, funcs, posibles } = lecturasDe(
    textos.map((t) => [t, []] as const),
    hoja,
  );
  return { reads, funcs, posibles, writes: null, evalFn: evalua };
}

/** What fails for want of ω is the field's fault. */
const SIN_OMEGA = 'usa ω, y la casilla «ω =» todavía no da una frecuencia angular válida.';

const usaOmega = (m: ModeloCircuito): boolean => m.piezas.some((p) => /ω|omega/.test(p.valor));

/** The sheet has an ω of its own, which the values use and the analysis does not. */
function avisoDeDosOmegas(m: ModeloCircuito, w: number | null, ambito: Ambito): Aviso[] {
  if (w === null || !usaOmega(m)) return [];
  let suya: unknown;
  try {
    suya = ambito.get('omega') ?? ambito.get('ω');
  } catch {
    return [];
  }
  const otra = isQuantity(suya) ? suya.si : Number.NaN;
  if (!Number.isFinite(otra) || Math.abs(otra - w) <= 1e-9 * Math.max(1, w)) return [];
  return [
    {
      texto: `La hoja define ω = ${numEs(otra)} rad/s y la casilla «ω =» del circuito dice ${numEs(w)} rad/s: los valores que escriben ω usan la de la hoja y el análisis, la de la casilla. Escriba «ω» en la casilla para usar la de la hoja.`,
    },
  ];
}

function resuelve(m: ModeloCircuito, valores: Valores, w: number | null, avisos: readonly Aviso[]): ResultadoCircuito {
  const { modo, convenio } = m.analisis;
  try {
    const res = EsquemaCircuito.resuelve(m, valores, { modo, w, convenio });
    return { ...res, avisos: [...avisos.map((a) => a.texto), ...res.avisos] };
  } catch (e) {
    const error = `El motor del circuito falló: ${motivoDe(e)}`;
    return { ok: false, error, donde: [], avisos: [] };
  }
}

const SIN_LEER: LecturaOmega = { w: null, valor: null, error: null };

/** What a circuit is worth with the names that its place of the sheet sees. */
export function evalua(m: ModeloCircuito, ambito: Ambito, _ctx: Contexto | undefined, hoja: GrafoHoja): Evaluacion {
  const omega = m.analisis.modo === 'ca' ? leeOmega(m, ambito, hoja) : SIN_LEER;
  const leidos = valoresDe(m, lectorEn(conOmega(ambito, omega.valor), hoja), {
    ...(omega.error && { sinOmega: SIN_OMEGA }),
  });
  const errores: Aviso[] = omega.error ? [{ w: true, texto: omega.error }, ...leidos.errores] : leidos.errores;
  const miles = omega.w !== null && avisoDeMiles(m.analisis.w);
  const avisos = [...leidos.avisos, ...(miles ? [{ texto: miles }] : []), ...avisoDeDosOmegas(m, omega.w, ambito)];
  const textos: Record<string, string> = Object.create(null);
  for (const p of m.piezas) textos[p.id] = p.valor;
  const res = errores.length || !m.piezas.length ? null : resuelve(m, leidos.valores, omega.w, avisos);
  return { valores: leidos.valores, info: leidos.info, textos, errores, avisos, res };
}
