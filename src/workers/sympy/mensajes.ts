import { mensajeDe } from '../../kits/comun';
import type { Pedido, Procedencia, Respuesta } from '../../math/algebra/sympy/tipos';
import { arranca, type Interprete } from './arranque';
import { ayuda } from './ayuda';
import type { Fuente } from './fuente';
import { paquete, paquetesDe } from './paquetes';
import { llama } from './puerta';

type Accion = Exclude<Pedido['accion'], 'init'>;
type Atencion<A extends Accion> = (interprete: Interprete, pedido: Extract<Pedido, { accion: A }>) => unknown;

const ATENCIONES: { [A in Accion]?: Atencion<A> } = {
  paquete: (interprete, { pkg }) => paquete(interprete, pkg),
  paquetes: (interprete, { code }) => paquetesDe(interprete, code),
  calcular: (interprete, { tarea }) => llama(interprete, '_torv_responde', tarea),
  python: (interprete, pedido) => llama(interprete, '_torv_celda', pedido),
  jedi: (interprete, { req, py }) => ayuda(interprete, req, py),
};

/** A program can end Python itself; what is left of it only repeats so. */
function muerto({ py }: Interprete): boolean {
  try {
    py.runPython('0');
    return false;
  } catch {
    return true;
  }
}

/** The worker's one routine: a request in, its reply out. It never rejects. */
export function creaAtencion(
  fuenteDe: (de: Procedencia) => Fuente,
  emite: (evento: Respuesta) => void,
): (pedido: Pedido) => Promise<Respuesta> {
  let interprete: Interprete | null = null;

  const haz = async (pedido: Pedido): Promise<unknown> => {
    if (pedido.accion === 'init') {
      interprete ??= await arranca(pedido, fuenteDe(pedido), (msg, pct) => emite({ evento: 'progreso', msg, pct }));
      return undefined;
    }
    if (!interprete) throw new Error('el motor no está listo');
    const atiende = ATENCIONES[pedido.accion] as Atencion<Accion> | undefined;
    if (!atiende) throw new Error(`acción desconocida: ${pedido.accion}`);
    return atiende(interprete, pedido);
  };

  return async (pedido) => {
    const { id } = pedido;
    try {
      const res = await haz(pedido);
      return res === undefined ? { id, ok: true } : { id, ok: true, res };
    } catch (error) {
      const msg = mensajeDe(error);
      return { id, ok: false, msg, ...(interprete && muerto(interprete) && { muerto: true }) };
    }
  };
}
