import type { LabRegion } from '../../regions/lab';
import { type Modulos, pide } from '../../torv';

type Operar = Modulos['SymPy']['operar'];
type Respuesta = Extract<Awaited<ReturnType<Operar>>, { ok: true }>;

/** While a hand moves something, its last question waits so long, in ms. */
const CALMA = 150;

const colas = new WeakMap<LabRegion, Promise<void>>();

/**
 * Asks the algebra engine, for a result's `pendiente`. The engine answers one question after another and drops none: what
 * a newer calculation has made idle is not asked, and its promise never settles. A failure is an error with its sentence.
 */
export function simbolico(lab: LabRegion, ...pregunta: Parameters<Operar>): Promise<Respuesta> {
  const { corrida } = lab;
  const vale = (): boolean => lab.corrida === corrida && !lab._muerto;
  return new Promise((llega, falla) => {
    const hazla = async (): Promise<void> => {
      if (vale() && lab._arrastrando) await new Promise((sigue) => setTimeout(sigue, CALMA));
      if (!vale()) return;
      const motor = await pide('SymPy').catch(() => {
        throw new Error('El motor simbólico no está disponible.');
      });
      const r = await motor.operar(...pregunta);
      if (!r.ok) throw new Error(r.error);
      llega(r);
    };
    colas.set(lab, (colas.get(lab) ?? Promise.resolve()).then(hazla).catch(falla));
  });
}
