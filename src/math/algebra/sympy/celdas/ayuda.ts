import { pide } from '../../../../torv';
import { type Motor, TIEMPO_PAQUETES } from '../motor/motor';
import type { AyudaPython, Contestaciones, TipoPregunta } from './tipos';

/** Answers the code editor's questions. Of those of one kind that wait, only the newest is asked. `python`: who can tell now. */
export function creaAyuda(python: () => Motor): AyudaPython {
  const ultima = new Map<TipoPregunta, number>();
  return (pregunta) => {
    const { tipo } = pregunta;
    const motor = python();
    if (motor.estado !== 'listo') return Promise.resolve(null);
    const marca = (ultima.get(tipo) ?? 0) + 1;
    ultima.set(tipo, marca);
    return motor.enCola(async () => {
      if (marca !== ultima.get(tipo)) return null;
      const { PY_JEDI } = await pide('PythonAyuda');
      const r = await motor.pide({ accion: 'jedi', req: pregunta, py: PY_JEDI }, TIEMPO_PAQUETES);
      return r.ok ? ((r.res ?? null) as Contestaciones[typeof tipo] | null) : null;
    });
  };
}
