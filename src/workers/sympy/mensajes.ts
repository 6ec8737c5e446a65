import type { Pedido, Procedencia, Respuesta, Tarea } from '../../math/sympy/tipos';
import { arranca, type Interprete } from './arranque';
import type { Fuente } from './fuente';
import { paquete, paquetesDe } from './paquetes';

type Accion = Exclude<Pedido['accion'], 'init'>;
type Atencion<A extends Accion> = (interprete: Interprete, pedido: Extract<Pedido, { accion: A }>) => unknown;

/** Task and answer cross as text, so that no live Python object reaches the page. */
function calcula({ py }: Interprete, tarea: Tarea): unknown {
  const responde = py.globals.get('_torv_responde') as { (texto: string): string; destroy(): void };
  try {
    return JSON.parse(responde(JSON.stringify(tarea)));
  } finally {
    responde.destroy();
  }
}

const ATENCIONES: { [A in Accion]?: Atencion<A> } = {
  paquete: (interprete, { pkg }) => paquete(interprete, pkg),
  paquetes: (interprete, { code }) => paquetesDe(interprete, code),
  calcular: (interprete, { tarea }) => calcula(interprete, tarea),
};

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
      return { id, ok: false, msg: error instanceof Error ? error.message : String(error) };
    }
  };
}
