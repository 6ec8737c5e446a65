import type { Pedido, Respuesta, Tarea } from '../tipos';
import { Calculo } from './calculo';
import type { Trabajador } from './canal';
import { type Cedido, Motor } from './motor';

export type Contesta = (pedido: Pedido, trabajador: Linea) => Partial<Respuesta> | null;

/** The other end of the line: it answers requests as the test says, and calculates nothing. */
class Linea implements Trabajador {
  onmessage: Trabajador['onmessage'] = null;
  onerror: Trabajador['onerror'] = null;
  vivo = true;
  pedidos: Pedido[] = [];
  constructor(private readonly contesta: Contesta) {}
  postMessage(pedido: Pedido): void {
    this.pedidos.push(pedido);
    const r = this.contesta(pedido, this);
    if (r) this.envia({ id: pedido.id, ok: true, ...r } as Respuesta);
  }
  envia(data: Respuesta): void {
    setTimeout(() => this.onmessage?.({ data } as MessageEvent<Respuesta>));
  }
  cae(message: string): void {
    this.onerror?.({ message } as ErrorEvent);
  }
  terminate(): void {
    this.vivo = false;
  }
}

export const ECO: Contesta = (p) => (p.accion === 'calcular' ? { res: { ok: true, texto: p.tarea.operacion } } : {});
/** Starts, and never answers a task called "eterna". */
export const CON_ETERNA: Contesta = (p, l) =>
  p.accion === 'calcular' && p.tarea.operacion === 'eterna' ? null : ECO(p, l);

/** An engine at one end of such lines. `trae`: what happens while its files are fetched; `toma`: where it may get a worker. */
export function arma(
  contesta: Contesta,
  senal?: SharedArrayBuffer,
  trae?: () => Promise<void>,
  toma?: () => Promise<Cedido | null>,
) {
  const lineas: Linea[] = [];
  const motor = new Motor(async () => {
    await trae?.();
    return {
      crea: () => lineas[lineas.push(new Linea(contesta)) - 1]!,
      inicio: { accion: 'init', py: '', indexURL: '', senal },
    };
  }, toma);
  const anuncios: string[] = [];
  motor.anuncios.escucha((estado, msg) => anuncios.push(`${estado}: ${msg}`));
  return { motor, calculo: new Calculo(motor), lineas, anuncios };
}

export const tarea = (operacion: string): Tarea => ({ operacion });
