import { tareaDe } from '../../math/algebra/sympy/motor/operar';
import type { ResultadoLab } from '../../regions/lab';
import { type Modulos, TORV } from '../../torv';
import { calcula } from '../../workers/sympy/motor.prueba';
import { resultado } from './revisa.prueba';

/** What a laboratory shows when the algebra engine has answered too. For use inside `conMotor`. */
export async function resultadoExacto(...que: Parameters<typeof resultado>): Promise<ResultadoLab> {
  const antes = TORV.SymPy;
  const operar: Modulos['SymPy']['operar'] = (operacion, datos) => calcula(tareaDe(operacion, datos));
  TORV.SymPy = { ...antes, operar } as Modulos['SymPy'];
  try {
    const res = resultado(...que);
    return { ...res, ...(await res.pendiente) };
  } finally {
    TORV.SymPy = antes;
  }
}
