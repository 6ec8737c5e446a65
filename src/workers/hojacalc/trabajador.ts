// The worker of spreadsheet files: what a damaged or hostile one does to the library stays in here.
import * as lib from '@e965/xlsx';
import { motivoDe } from '../../kits/comun';
import { preparaXlsx } from '../../math/hojacalc/formulas/archivo';
import { recalcula } from '../../math/hojacalc/formulas/recalcula';
import { revisaEntero } from '../../math/hojacalc/libro/entero';
import { escribeXlsx } from '../../math/hojacalc/libro/escribe';
import { leeArchivo } from '../../math/hojacalc/libro/lee';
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
import { valida } from '../../math/hojacalc/libro/valida';
import { conAnchos } from '../../regions/hojacalc/puro/geometria';

const llegados: Llegadas[] = [];

async function lee({ id, buf, nombre }: Extract<Pedido, { op: 'lee' }>): Promise<Respuesta> {
  const bytes = new Uint8Array(buf);
  const partes = await revisaEntero(bytes, nombre);
  const { avisos, ...leido } = leeArchivo(lib, bytes, nombre, partes);
  const { hojas } = recalcula(valida(leido));
  const libro = { hojas: hojas.map(conAnchos) };
  for (const trozo of trocea(id, libro)) postMessage(trozo);
  return { id, ok: true, libro: { ...armazon(libro), avisos } };
}

function escribe({ id, libro }: Extract<Pedido, { op: 'xlsx' }>): Respuesta {
  const entero = arma(libro, llegados.splice(0));
  return { id, ok: true, buf: escribeXlsx(lib, preparaXlsx(valida(entero))) };
}

function falla(pedido: Pedido, error: unknown): Respuesta {
  const motivo = motivoDe(error);
  // what begins with the name of the file says all already
  if (pedido.op === 'lee' && motivo.startsWith('«')) return { id: pedido.id, ok: false, msg: motivo };
  const que =
    pedido.op === 'xlsx' ? 'No se pudo escribir el .xlsx' : `No se pudo leer «${pedido.nombre || 'el archivo'}»`;
  return { id: pedido.id, ok: false, msg: `${que}: ${motivo}` };
}

addEventListener('message', async ({ data }: MessageEvent<Pedido | Trozo>) => {
  if (esTrozo(data)) {
    llegados.push(recibe(data));
    return;
  }
  let respuesta: Respuesta;
  try {
    respuesta = data.op === 'xlsx' ? escribe(data) : await lee(data);
  } catch (error) {
    respuesta = falla(data, error);
  }
  postMessage(respuesta, { transfer: 'buf' in respuesta ? [respuesta.buf] : [] });
});
