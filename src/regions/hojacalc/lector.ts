import {
  arma,
  armazon,
  esTrozo,
  type Llegadas,
  type Pedido,
  type Respuesta,
  recibe,
  type Trozo,
  trocea,
} from '../../math/hojacalc/libro/mensajes';
import type { Libro } from '../../math/hojacalc/libro/tipos';
import { pide as pideModulo } from '../../torv';

/** A file that takes longer has misled the library; the worker is ended then and the next file gets a new one. */
const PACIENCIA = 120_000;

let trabajador: Worker | null = null;
let numero = 0;
/** One request at a time: a worker that has to be ended takes no other one with it. */
let turno: Promise<unknown> = Promise.resolve();

async function arranca(): Promise<Worker> {
  const piezas = await pideModulo('PiezasHojaCalc')
    .then((trae) => trae())
    .catch(() => {
      throw new Error('Falta el lector de hojas de cálculo: recarga la página.');
    });
  const url = URL.createObjectURL(new Blob([piezas.default], { type: 'text/javascript' }));
  try {
    return new Worker(url);
  } finally {
    // The worker reads its address after this turn.
    setTimeout(() => URL.revokeObjectURL(url), 10_000);
  }
}

type Buena = Extract<Respuesta, { ok: true }>;

async function atiende(pedido: Pedido, libro?: Libro): Promise<Buena> {
  trabajador ??= await arranca();
  const suyo = trabajador;
  const llegados: Llegadas[] = [];
  try {
    return await new Promise<Buena>((listo, falla) => {
      const fin = setTimeout(() => {
        falla(new Error('El archivo tarda demasiado en leerse: puede estar dañado.'));
      }, PACIENCIA);
      const acaba = (hace: () => void): void => {
        clearTimeout(fin);
        hace();
      };
      suyo.onerror = () =>
        acaba(() => falla(new Error('No se pudo leer el archivo: puede estar dañado o ser demasiado grande.')));
      suyo.onmessage = ({ data }: MessageEvent<Respuesta | Trozo>) => {
        if (esTrozo(data)) llegados.push(recibe(data));
        else if (!data.ok) acaba(() => falla(Object.assign(new Error(data.msg), { vive: true })));
        else acaba(() => listo('libro' in data ? { ...data, libro: arma(data.libro, llegados) } : data));
      };
      void manda(suyo, pedido, libro);
    });
  } catch (error) {
    // One that answered, if only with a failure, goes on.
    if (!(error as { vive?: boolean }).vive) {
      suyo.terminate();
      trabajador = null;
    }
    throw error;
  }
}

const respiro = (): Promise<void> => new Promise((sigue) => setTimeout(sigue));

/** A big workbook goes in parts, between which the page can paint. */
async function manda(suyo: Worker, pedido: Pedido, libro?: Libro): Promise<void> {
  for (const trozo of libro ? trocea(pedido.id, libro) : []) {
    suyo.postMessage(trozo);
    await respiro();
  }
  suyo.postMessage(pedido, 'buf' in pedido ? [pedido.buf] : []);
}

function pide(pedido: Pedido, libro?: Libro): Promise<Buena> {
  const respuesta = turno.then(() => atiende(pedido, libro));
  turno = respuesta.catch(() => {});
  return respuesta;
}

/** Starts the worker while the user looks for a file. What fails now is told when there is one to read. */
export function prepara(): void {
  turno = turno.then(async () => void (trabajador ??= await arranca())).catch(() => {});
}

/** Reads a file's bytes. What was cut is told in `avisos`. */
export async function lee(buf: ArrayBuffer, nombre: string): Promise<Libro> {
  const respuesta = await pide({ id: ++numero, op: 'lee', buf, nombre });
  return (respuesta as Extract<Buena, { libro: Libro }>).libro;
}

export async function escribe(libro: Libro): Promise<ArrayBuffer> {
  const respuesta = await pide({ id: ++numero, op: 'xlsx', libro: armazon(libro) }, libro);
  return (respuesta as Extract<Buena, { buf: ArrayBuffer }>).buf;
}
