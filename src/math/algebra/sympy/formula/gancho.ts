import type { RespuestaSimbolica } from '../../../../core/ajenos';
import type { Motivo } from '../../../../core/comun/errores';
import type { Region } from '../../../../core/documento/tipos';
import type { Ambito } from '../../../../core/evaluador/contexto';
import { conMedidas as conSusMedidas } from '../../../../core/evaluador/medidas';
import type { Valor } from '../../../../core/evaluador/valores';
import type { Sentencia } from '../../../../core/lenguaje/tipos';
import { motivoDe } from '../../../../kits/comun';
import { formulaEscrita } from '../../../formulas/texto-llano/escrita';
import type { Calculo, ResultadoSimbolico } from '../motor/calculo';
import type { Motor } from '../motor/motor';
import type { Decision, Exito } from '../tipos';
import { conConstantes } from './constante-tapada';
import { conValores } from './conValores';
import { conDatosMolares } from './datos-molares';
import { tareaDeSentencia } from './decide';
import { conSusNumeros } from './en-numeros';
import { hallazgoDe } from './hallazgo';
import { comoEscrita } from './incognita';
import { conSusUnidades, type Medidas, sistemaConUnidades } from './medida';
import { conSuNumeroE, preguntaDe } from './numero-escrito';
import { leyEnLetras, partePegadas } from './pegadas';
import { pintaPorDefecto } from './pinta';

/** What a region asked last: whatever it asked before is not shown any more. */
interface Pregunta {
  /** The task while it is being answered, and behind it while its answer is one that nobody keeps. */
  tarea: string | null;
  /** That answer. */
  quedo?: RespuestaSimbolica;
  respuesta: Promise<RespuestaSimbolica>;
  /** What the formula adds to the answer: of values that stay letters for the engine, those of now. */
  ajusta: (r: ResultadoSimbolico) => ResultadoSimbolico;
}
const ultimas = new WeakMap<Region, Pregunta>();

type Decidida = Exclude<Decision, { error: string }>;

/** The statement with its measures, or with the letter that it asks for. */
const comoSeLee = (s: Sentencia, ambito: Ambito): Sentencia =>
  preguntaDe(s, ambito)?.s ??
  leyEnLetras(s, ambito) ??
  conSusMedidas(conDatosMolares(conSuNumeroE(s, ambito), ambito), ambito);

function decide(st: Sentencia, region: Region | null): Decision {
  try {
    return tareaDeSentencia(st, region);
  } catch (error) {
    return { error: motivoDe(error) };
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

/** For the engine the letters xi are ξ. */
const conSusLetras = (latex: string, region: Region | null): string =>
  (region as { latex?: string } | null)?.latex?.includes('\\xi') === false
    ? latex.replace(/\\xi(?![a-zA-Z])/g, '\\mathrm{xi}')
    : latex;

/**
 * A letter that is defined further down, or could not be calculated, has no value here: the answer has come all the same.
 * `deFuncion`: letters with the value that a function was written with.
 */
const sinFallos = (ambito: Ambito, deFuncion?: ReadonlyMap<string, Valor>): Ambito => ({
  get(nombre) {
    try {
      return deFuncion?.get(nombre) ?? ambito.get(nombre);
    } catch {
      return undefined;
    }
  },
});

function conMedidas(
  r: Exito,
  { ecuacion, sistema }: Decidida,
  ambito: Ambito,
  nombres: readonly string[],
  libres: readonly string[],
): Medidas | null {
  if (sistema) return sistemaConUnidades(r, sistema, ambito);
  return ecuacion ? conSusUnidades(r, ecuacion, ambito, nombres, libres) : null;
}

/** The two roots of ax² + bx + c = 0 can be read, the three of a cubic cannot. */
const MUY_LARGA = 600;

/** ax³ + bx² + cx + d = 0 written without an arrow: nobody asks for a page of cube roots. */
function enLetras(r: Exito, { tarea }: Decidida, region: Region | null): Motivo | null {
  const letra = comoEscrita(String(tarea.variable));
  const { nombres } = tarea;
  const sinFlecha = (region as { latex?: string } | null)?.latex?.includes('\\to') === false;
  if (!sinFlecha || r.operacion !== 'resolver' || r.latex.length < MUY_LARGA || !Array.isArray(nombres)) return null;
  const faltan = nombres.map(comoEscrita).filter((n) => n !== letra);
  return faltan.length > 0 ? { clase: 'muy-larga', letra, faltan } : null;
}

/** A copy with what the formula adds; the record may be the cache's own. */
function ajusta(
  r: ResultadoSimbolico,
  decidida: Decidida,
  pegadas: string[],
  region: Region | null,
  st: Sentencia,
): ResultadoSimbolico {
  const { nombres = [], aviso } = decidida.conUnidades ?? {};
  const ambito = region && sinFallos(region.doc.graph.scopeFor(region.id), decidida.deFuncion);
  const libres = Array.isArray(decidida.tarea.nombres) ? decidida.tarea.nombres.map(String) : [];
  const medidas = r.ok && ambito ? conMedidas(r, decidida, ambito, nombres, libres) : null;
  const medido =
    medidas ??
    (r.ok && !decidida.ecuacion && !decidida.sistema
      ? conValores(r, nombres, region, ambito, libres, decidida.ley)
      : null);
  const valor = medido?.latex ?? null;
  const sinUnidades = aviso && valor === null ? [aviso] : [];
  // with its unit beside it, nobody has to hear of the SI
  const propios = medidas === null ? (decidida.avisos ?? []) : [];
  const avisos = [...(r.avisos ?? []), ...pegadas, ...(decidida.lecturas ?? []), ...sinUnidades, ...propios];
  const { entraron } = decidida;
  const conAvisos = { ...(avisos.length > 0 && { avisos }), ...(entraron && { entraron }) };
  if (!r.ok) return { ...r, ...conAvisos };
  const motivo = enLetras(r, decidida, region);
  if (motivo) return { ok: false, error: 'Con letras, la solución ocupa una página entera.', motivo };
  const numeros = valor === null && r.operacion === 'resolver' ? conSusNumeros(r, decidida.esAngulo) : null;
  const latex = conSusLetras(numeros?.latex ?? valor ?? r.latex, region);
  const deValor = valor?.startsWith(r.latex)
    ? `${r.texto} ${formulaEscrita(valor.slice(r.latex.length))}`
    : valor && formulaEscrita(valor);
  const dicho = numeros?.dicho ?? deValor;
  const hallazgo = hallazgoDe(r, st, medido?.valores ?? null, nombres.length === 0);
  return {
    ...r,
    latex,
    ...(dicho && { dicho }),
    ...respuestaCorta({ ...r, latex }, decidida),
    ...conAvisos,
    ...(hallazgo && { hallazgo }),
  };
}

/** What a formula region asks when its result needs algebra: it receives what there is to show, the last one being final. */
export function creaGancho(motor: Motor, calculo: Calculo) {
  async function responde(
    decidida: Decision,
    pegadas: string[],
    region: Region | null,
    pregunta: Pregunta,
    sigue: () => boolean,
  ): Promise<RespuestaSimbolica> {
    const entrega = (r: RespuestaSimbolica): RespuestaSimbolica => {
      // The lines below calculate with it at once, and this one may be asked again by then.
      if ('aMedias' in r) pregunta.quedo = r;
      else if (!r.pending) pregunta.tarea = null;
      if (!region || !sigue()) return r;
      if (region.onSymbolic) region.onSymbolic(r);
      else pintaPorDefecto(region, r);
      return r;
    };
    if ('error' in decidida) {
      const { error, motivo } = decidida;
      return entrega({ ok: false, error, motivo, ...(pegadas.length > 0 && { avisos: pegadas }) });
    }
    const guardada = calculo.guardada(decidida.tarea);
    if (guardada) return entrega(pregunta.ajusta(guardada));
    const deja = anunciaEspera(motor, entrega);
    try {
      const r = await calculo.calcula(decidida.tarea, sigue);
      if (!r.ok && region && r.motivo?.clase === 'sin-motor') {
        cuandoArranque(motor, sigue, () => void responde(decidida, pegadas, region, pregunta, sigue));
      }
      return entrega(pregunta.ajusta(r));
    } catch (error) {
      return entrega({ ok: false, error: motivoDe(error) });
    } finally {
      deja();
    }
  }

  return function solveStatement(
    sentencia: Sentencia,
    region: Region | null,
    paciencia = 1,
  ): Promise<RespuestaSimbolica> {
    const medida = region ? comoSeLee(sentencia, region.doc.graph.scopeFor(region.id)) : sentencia;
    const pegadas = partePegadas(medida, region);
    const fisicas = region
      ? conConstantes(pegadas.st, region.doc.graph.scopeFor(region.id))
      : { st: pegadas.st, avisos: [] };
    const { st } = fisicas;
    const avisos = [...pegadas.avisos, ...fisicas.avisos];
    const decidida = decide(st, region);
    if (!('error' in decidida) && paciencia > 1) decidida.tarea = { ...decidida.tarea, paciencia };
    const tarea = 'error' in decidida ? null : JSON.stringify(decidida.tarea);
    const suAjuste = (r: ResultadoSimbolico): ResultadoSimbolico =>
      'error' in decidida ? r : ajusta(r, decidida, avisos, region, st);
    const antes = region && ultimas.get(region);
    // A sheet that recalculates asks again: what is on its way goes on, and a search that came to no end stays as it is.
    // Who typed the formula anew has no answer on show.
    const aLaVista = region && '_symbolic' in region && region._symbolic;
    if (antes && tarea && antes.tarea === tarea && (!antes.quedo || aLaVista)) {
      antes.ajusta = suAjuste;
      region.onSymbolic?.(antes.quedo ?? espera(motor));
      return antes.respuesta;
    }
    const pregunta = { tarea, ajusta: suAjuste } as Pregunta;
    if (region) ultimas.set(region, pregunta);
    const sigue = (): boolean =>
      !region || (ultimas.get(region) === pregunta && region.doc.regions.get(region.id) === region);
    calculo.sueltaViejas();
    // who is shown that it waits may ask again at once
    let cumple!: (r: Promise<RespuestaSimbolica>) => void;
    pregunta.respuesta = new Promise((hecha) => {
      cumple = hecha;
    });
    cumple(responde(decidida, avisos, region, pregunta, sigue));
    return pregunta.respuesta;
  };
}

/** A formula that found no engine asks again with its next start. */
function cuandoArranque(motor: Motor, sigue: () => boolean, hace: () => void): void {
  const calla = motor.anuncios.escucha((estado) => {
    if (sigue() && estado !== 'cargando' && estado !== 'listo') return;
    calla();
    // The start that is being announced has to be there to be joined.
    queueMicrotask(() => sigue() && hace());
  });
}

/** What a formula shows while it waits. */
function espera({ estado, anuncios }: Motor, detalle = ''): RespuestaSimbolica {
  if (estado === 'listo') return { pending: true, msg: 'calculando…', pct: 100 };
  const pct = Math.round(anuncios.ultimo.pct);
  return { pending: true, msg: `cargando el motor simbólico… ${pct} %${detalle && ` · ${detalle}`}`, pct };
}

/** Shows how far the engine is until the answer comes. The answer stops it. */
function anunciaEspera(motor: Motor, entrega: (r: RespuestaSimbolica) => unknown): () => void {
  entrega(espera(motor));
  if (motor.estado === 'listo') return () => {};
  return motor.anuncios.escucha((estado, msg) => {
    if (estado === 'cargando' || estado === 'listo') entrega(espera(motor, msg));
  });
}
