/*
 * Tries out a runtime folder on a worker of its own, apart from any Motor, and reports what it
 * could do and how long it took. pruebaAislada gathers the files, opens a channel and sets a time
 * limit; examina then sends the start, two small calculations and the packages, one after the
 * other. Success, failure, breakdown and timeout all end in one function that closes the channel
 * and hands over the report.
 */
import type { MotorSimbolico } from '../../../../core/ajenos';
import { motivoDe } from '../../../../kits/comun';
import { TORV } from '../../../../torv';
import { ESTRICTA } from '../../../sin-red/direccion';
import type { Tarea } from '../tipos';
import { Canal, type Contestacion } from './canal';
import { TIEMPO_ARRANQUE } from './motor';
import { type Recursos, reune } from './recursos';

/**
 * Taken from the public interface, so that options and report cannot drift away from it.
 */
type Opciones = NonNullable<Parameters<MotorSimbolico['pruebaAislada']>[0]>;
type Informe = Awaited<ReturnType<MotorSimbolico['pruebaAislada']>>;

const FACTOR: Tarea = { operacion: 'factorizar', expresion: 'x**2 - 1', nombres: ['x'], variable: 'x' };
const DERIVADA: Tarea = {
  operacion: 'derivada',
  expresion: 'x**3',
  variable: 'x',
  orden: 1,
  punto: '',
  nombres: ['x'],
};

interface Respuesta {
  ok?: boolean;
  msg?: string;
  texto?: string;
  latex?: string;
}

/**
 * A request can succeed while its calculation fails, with ok false inside res. This brings both
 * levels down to one ok to test; a missing res gives an empty object and so counts as failed.
 */
const deRespuesta = (r: Contestacion): Respuesta => (r.ok ? ((r.res ?? {}) as Respuesta) : r);

/** What the throw-away engine answers and which packages it can load. */
async function examina(canal: Canal, inicio: Recursos['inicio'], paquetes: string[]): Promise<Omit<Informe, 'ms'>> {
  const arranque = await canal.pide(inicio);
  if (!arranque.ok) return { ok: false, msg: arranque.msg || 'Python no arrancó' };
  const factor = deRespuesta(await canal.pide({ accion: 'calcular', tarea: FACTOR }));
  if (!factor.ok) return { ok: false, msg: `factor(x² − 1) no salió: ${factor.msg || '¿?'}` };
  const derivada = deRespuesta(await canal.pide({ accion: 'calcular', tarea: DERIVADA }));
  const fallosPaquetes: string[] = [];
  // A package that does not load is noted and the rest are still tried. The report lists all that
  // were asked for, also those that failed.
  for (const pkg of paquetes) {
    const r = await canal.pide({ accion: 'paquete', pkg });
    if (!r.ok) fallosPaquetes.push(`${pkg} (${r.msg || 'no cargó'})`);
  }
  return {
    ok: true,
    factor: factor.texto ?? '',
    derivada: derivada.texto ?? '',
    latexFactor: factor.latex ?? '',
    latexDerivada: derivada.latex ?? '',
    fallosPaquetes,
    paquetes: [...paquetes],
  };
}

/** Where an engine of this folder takes its packages from: one that may not go to the network, from what is stored. */
function deDonde(indexURL = ''): string | undefined {
  // Without a catalogue this is undefined, and reune then looks for the source itself.
  const publica = TORV.SIN_RED_CATALOGO?.paquetes;
  return publica && indexURL.includes(ESTRICTA) ? TORV.SinRed?.urlEstricta(publica) : publica;
}

/** Proves a runtime folder with an engine of its own, which ends with the test. Never rejects. */
export async function pruebaAislada(o: Opciones = {}): Promise<Informe> {
  const { indexURL, paquetes = [], ms: limite = TIEMPO_ARRANQUE, alProgreso } = o;
  const desde = performance.now();
  const informa = (r: Omit<Informe, 'ms'>): Informe => ({ ...r, ms: Math.round(performance.now() - desde) });
  const falla = (error: unknown): Informe => informa({ ok: false, msg: motivoDe(error) });

  const recursos = await reune(indexURL, deDonde(indexURL)).catch(falla);
  if (!recursos) return informa({ ok: false, msg: 'el programa se construyó sin el motor de álgebra' });
  // Tells a report from resources: only a report has ms, and here it means that gathering failed.
  if ('ms' in recursos) return recursos;
  return new Promise((resuelve) => {
    let canal: Canal | null = null;
    // May be called more than once, as closing the channel can still settle examina; the promise
    // keeps the first report.
    const acaba = (informe: Informe): void => {
      clearTimeout(reloj);
      canal?.cierra('');
      resuelve(informe);
    };
    // Covers the start, the calculations and the packages together, but not the gathering before
    // it.
    const reloj = setTimeout(() => acaba(falla(`Python no arrancó en ${Math.round(limite / 1000)} s`)), limite);
    try {
      // Creating the worker can throw at once, which the catch below turns into a report.
      canal = new Canal(recursos.crea(), {
        progreso: (msg, pct) => alProgreso?.(msg, pct),
        caida: (msg) => acaba(falla(msg || 'el motor se cayó al arrancar')),
      });
      examina(canal, recursos.inicio, paquetes).then(
        (r) => acaba(informa(r)),
        (error) => acaba(falla(error)),
      );
    } catch (error) {
      const msg = error instanceof Error ? ` (${error.message})` : '';
      acaba(falla(`el navegador no permite crear el worker${msg}`));
    }
  });
}
