import type { MotorSimbolico } from '../../../core/ajenos';
import { conDedo } from '../../../kits/dom';
import { desdeDisco } from '../../../kits/gemelo';
import { registra } from '../../../torv';
import { indiceLocal } from '../../sin-red/sin-red';
import { creaAyuda } from './celdas/ayuda';
import { creaEjecuta } from './celdas/ejecuta';
import { tareaDeSentencia } from './formula/decide';
import { creaGancho } from './formula/gancho';
import { partePegadas } from './formula/pegadas';
import { renderLatex } from './formula/pinta';
import { Calculo } from './motor/calculo';
import type { Oyente } from './motor/estado';
import { guardaMemoria, hayMemoria, olvidaAnteriores } from './motor/memoria';
import { A_PETICION, Motor } from './motor/motor';
import { tareaDe } from './motor/operar';
import { pruebaAislada } from './motor/prueba';
import { reune } from './motor/recursos';
import { aPython } from './texto/aPython';
import { nombrePy } from './texto/nombres';
import { preparaExpresion } from './texto/prepara';

const motor = new Motor((despacio) => reune(undefined, undefined, despacio));
const calculo = new Calculo(motor);

// Somebody needed the engine and did not get it for lack of network.
globalThis.addEventListener?.('online', () => {
  for (const m of [motor, celdas]) if (m.estado === 'fallo') m.reintenta();
});

/** In GB: with less, an engine that may never be asked anything would take room that the page needs. */
const MEMORIA = 4;

interface Equipo {
  deviceMemory?: number;
  connection?: { saveData?: boolean };
}

/** Whether what nobody has asked for would take something away from the user. */
function estorba(): boolean {
  const { deviceMemory = MEMORIA, connection }: Equipo = navigator as Equipo;
  // from disk the page itself reads the runtime, and would stop for it
  return deviceMemory < MEMORIA || !!connection?.saveData || !navigator.onLine || conDedo() || desdeDisco();
}

/** Starts the engine before its first question. */
function adelanta(): void {
  if (!estorba()) motor.adelanta();
}

/** The same for who has only opened the program: nothing is downloaded for it. */
async function enReposo(): Promise<void> {
  if (await hayMemoria(indiceLocal())) adelanta();
}

/**
 * Python cells have an interpreter of their own: what a program changes in SymPy, or in Python itself, stays among the cells.
 * The first of them takes the one that has been started already, and the algebra gets a new one.
 */
const celdas = new Motor(
  (despacio) => reune(undefined, undefined, despacio),
  async () => {
    const cedido = await motor.cede();
    if (cedido) adelanta();
    return cedido;
  },
);

/** Who runs the next program, or would give his place to it. */
const python = (): Motor => (celdas.estado === 'apagado' ? motor : celdas);

const dejaDeEsperar = motor.anuncios.escucha((estado) => {
  if (estado !== 'listo') return;
  dejaDeEsperar();
  olvidaAnteriores().catch(() => {});
  if (!estorba()) guardaMemoria().catch(() => {});
});

/** The algebra engine of the page. */
export const SymPy = {
  arranca: () => motor.arranca(),
  adelanta,
  enReposo,
  estado: () => motor.estado,
  escucha: motor.anuncios.escucha.bind(motor.anuncios),
  progreso: () => motor.anuncios.ultimo,
  reintenta: () => motor.reintenta(),
  reinicia: (motivo?: string) => motor.reinicia(motivo),
  cancela: () => motor.para(A_PETICION),
  calcula: calculo.calcula.bind(calculo),
  operar: (operacion: string, campos: Parameters<typeof tareaDe>[1]) => calculo.calcula(tareaDe(operacion, campos)),
  ejecutaPython: creaEjecuta(celdas),
  ayudaPython: creaAyuda(python),
  /** The interpreter of the Python cells. */
  python: {
    arranca: () => python().arranca(),
    reinicia: () => python().reinicia(),
    cancela: () => celdas.para(A_PETICION),
    estado: () => python().estado,
    progreso: () => python().anuncios.ultimo,
    escucha(oyente: Oyente): () => void {
      const callan = [motor, celdas].map((m) => m.anuncios.escucha((...dicho) => m === python() && oyente(...dicho)));
      return () => {
        for (const calla of callan) calla();
      };
    },
  },
  solveStatement: creaGancho(motor, calculo),
  pruebaAislada,
  tareaDeSentencia,
  partePegadas,
  renderLatex,
  aPython,
  preparaExpresion,
  nombrePy,
} satisfies MotorSimbolico & Record<string, unknown>;

declare module '../../../torv' {
  interface Modulos {
    SymPy: typeof SymPy;
  }
}
registra('SymPy', SymPy);
