import type { RespuestaSimbolica } from '../../../core/ajenos';
import type { Region } from '../../../core/documento/tipos';
import type { Sentencia } from '../../../core/lenguaje/tipos';
import type { Calculo, ResultadoSimbolico } from '../motor/calculo';
import type { Motor } from '../motor/motor';
import type { Decision } from '../tipos';
import { tareaDeSentencia } from './decide';
import { partePegadas } from './pegadas';
import { pintaPorDefecto } from './pinta';

/** The newest request of each region: an older one is not shown any more. */
const ultimas = new WeakMap<Region, number>();

type Decidida = Exclude<Decision, { error: string }>;

function decide(st: Sentencia, region: Region | null): Decision {
  try {
    return tareaDeSentencia(st, region);
  } catch (error) {
    return { error: error instanceof Error ? error.message : String(error) };
  }
}

/** The answer without its question: what stands behind the sign that the question ends in. */
function respuestaCorta(r: Extract<ResultadoSimbolico, { ok: true }>, { corto, rotulo }: Decidida): Partial<typeof r> {
  if (rotulo && r.latex.startsWith(rotulo.de)) {
    const resto = r.latex.slice(rotulo.de.length);
    return { latex: rotulo.a + resto, latex_corto: r.latex_corto ?? resto };
  }
  const corte = corto && !r.latex_corto ? r.latex.indexOf(' = ', 1) : -1;
  return corte < 0 ? {} : { latex_corto: r.latex.slice(corte + 3) };
}

/** A copy with what the formula adds; the record may be the cache's own. */
function ajusta(r: ResultadoSimbolico, decidida: Decidida, pegadas: string[]): ResultadoSimbolico {
  const avisos = [...(r.avisos ?? []), ...pegadas, ...(decidida.avisos ?? [])];
  const conAvisos = avisos.length > 0 ? { avisos } : {};
  return r.ok ? { ...r, ...respuestaCorta(r, decidida), ...conAvisos } : { ...r, ...conAvisos };
}

/** What a formula region asks when its result needs algebra: it receives what there is to show, the last one being final. */
export function creaGancho(motor: Motor, calculo: Calculo) {
  return async function solveStatement(sentencia: Sentencia, region: Region | null): Promise<RespuestaSimbolica> {
    const turno = region ? (ultimas.get(region) ?? 0) + 1 : 0;
    if (region) ultimas.set(region, turno);
    const sigue = (): boolean =>
      !region || (ultimas.get(region) === turno && region.doc.regions.get(region.id) === region);
    calculo.sueltaViejas();
    const entrega = (r: RespuestaSimbolica): RespuestaSimbolica => {
      if (!region || !sigue()) return r;
      if (region.onSymbolic) region.onSymbolic(r);
      else pintaPorDefecto(region, r);
      return r;
    };

    const { st, avisos } = partePegadas(sentencia, region);
    const decidida = decide(st, region);
    if ('error' in decidida) return entrega({ ok: false, error: decidida.error, ...(avisos.length > 0 && { avisos }) });
    const guardada = calculo.guardada(decidida.tarea);
    if (guardada) return entrega(ajusta(guardada, decidida, avisos));

    const deja = anunciaEspera(motor, entrega);
    try {
      return entrega(ajusta(await calculo.calcula(decidida.tarea, sigue), decidida, avisos));
    } catch (error) {
      return entrega({ ok: false, error: error instanceof Error ? error.message : String(error) });
    } finally {
      deja();
    }
  };
}

/** Shows how far the engine is until the answer comes. The answer stops it. */
function anunciaEspera(motor: Motor, entrega: (r: RespuestaSimbolica) => unknown): () => void {
  if (motor.estado === 'listo') {
    entrega({ pending: true, msg: 'calculando…', pct: 100 });
    return () => {};
  }
  const cargando = (pct: number, detalle = ''): void => {
    const redondo = Math.round(pct);
    entrega({
      pending: true,
      msg: `cargando el motor simbólico… ${redondo} %${detalle && ` · ${detalle}`}`,
      pct: redondo,
    });
  };
  cargando(motor.anuncios.ultimo.pct);
  return motor.anuncios.escucha((estado, msg, pct) => {
    if (estado === 'cargando') cargando(pct, msg);
    else if (estado === 'listo') entrega({ pending: true, msg: 'calculando…', pct: 100 });
  });
}
