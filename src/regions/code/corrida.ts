import { motivoDe } from '../../kits/comun';
import { anuncia } from '../../kits/dom';
import type { CorridaPython, ErrorPython, ResultadoPython } from '../../math/algebra/sympy/celdas/tipos';
import { TORV } from '../../torv';
import type { Cara } from './cara';
import { claveDe, porqueFalta } from './entradas';
import { pintaFallo } from './pinta';
import type { CodeRegion } from './region';
import { leeSalidas } from './salida';
import type { Entradas, Salidas } from './tipos';

const SIN_MOTOR = 'El puente simbólico (sympy-bridge) no está cargado.';

interface Turno {
  /** The engine works on it, and on nothing else. */
  corre: boolean;
  /** Ends the wait without a run. */
  suelta(): void;
}

/** The run that each cell has asked for. */
const turnos = new Map<CodeRegion, Turno>();

/** Runs a program when the engine gets to it. Null when the user took the run back before. */
function enSuTurno(celda: CodeRegion, corrida: CorridaPython): Promise<ResultadoPython | null> {
  return new Promise((listo, falla) => {
    const turno: Turno = { corre: false, suelta: () => listo(null) };
    const vigente = (): boolean => turnos.get(celda) === turno;
    turnos.set(celda, turno);
    const empieza = (): boolean => (turno.corre = vigente());
    TORV.SymPy!.ejecutaPython({ ...corrida, empieza })
      .finally(() => vigente() && turnos.delete(celda))
      .then(listo, falla);
  });
}

/** Stops a cell's program. One that has not begun is left out, and the engine goes on with what it does. */
export function para(celda: CodeRegion): void {
  celda.pendienteAuto = false;
  const turno = turnos.get(celda);
  if (turno?.corre) TORV.SymPy?.python.cancela();
  else {
    turnos.delete(celda);
    turno?.suelta();
  }
}

/** Tells how far the engine's start is, until the answer comes. */
function cuentaArranque(celda: CodeRegion): () => void {
  const m = TORV.SymPy!.python;
  const pct = (n: number): string => `cargando el motor… ${Math.round(n)} %`;
  if (m.estado() === 'listo') {
    celda.di('ejecutando…', true);
    return () => {};
  }
  celda.di(pct(m.progreso().pct));
  return m.escucha((estado, msg, n) => {
    celda.di(estado === 'cargando' ? `${pct(n)} · ${msg}` : estado === 'listo' ? 'ejecutando…' : msg);
  });
}

const SIN_DEFINIR = /^«(.+?)» no está definido: dale un valor aquí[^(]*/;

/** The sheet may have what Python says is missing. */
function conLaHoja(celda: CodeRegion, error: ErrorPython | null): ErrorPython | null {
  const [frase, nombre] = SIN_DEFINIR.exec(error?.msg ?? '') ?? [];
  const porque = nombre && porqueFalta(celda, nombre);
  if (!error || !frase || !porque) return error;
  return { ...error, msg: error.msg.replace(frase, () => `«${nombre}» no está definido: ${porque} `).trim() };
}

/** As much of the output as is read aloud; who wants the rest goes there. */
const LARGO_DICHO = 300;

const resumen = ({ name }: CodeRegion, { error, resultado }: Salidas): string =>
  error ? 'con errores' : resultado === null ? 'ok' : `publica «${name}»`;

/** One run: the program and the sheet's values to Python, and what comes back into the cell. Never rejects. */
export async function corre(celda: CodeRegion, cara: Cara, entradas: Entradas): Promise<ResultadoPython | null> {
  if (!TORV.SymPy) {
    pintaFallo(cara.salida, SIN_MOTOR);
    return null;
  }
  const clave = claveDe(entradas);
  const { code } = celda;
  const calla = cuentaArranque(celda);
  const previa = celda.ranInputsKey;
  celda.ranInputsKey = clave;
  try {
    const { vars, unidades, preludio } = entradas;
    const r = await enSuTurno(celda, { code, vars, unidades, preludio });
    if (!r) {
      celda.ranInputsKey = previa;
      celda.di('sin ejecutar');
      return null;
    }
    const salidas = leeSalidas({ ...r, error: conLaHoja(celda, r.error), fecha: new Date().toISOString() })!;
    celda.guardaSalidas(salidas, code);
    celda.di(resumen(celda, salidas), true);
    anuncia(celda.id, `${resumen(celda, salidas)}. ${cara.salida.textContent}`.slice(0, LARGO_DICHO));
    return r;
  } catch (error) {
    celda.ranInputsKey = previa;
    pintaFallo(cara.salida, motivoDe(error));
    celda.di('con errores');
    anuncia(celda.id, `con errores. ${cara.salida.textContent}`.slice(0, LARGO_DICHO));
    return null;
  } finally {
    calla();
  }
}
