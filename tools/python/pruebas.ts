// The Python engines for tests in Node: a few for the whole run, each started by the first test that it gets.
import { mkdirSync, rmSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { availableParallelism } from 'node:os';
import { join, resolve } from 'node:path';
import { text } from 'node:stream/consumers';
import { Worker } from 'node:worker_threads';
import { build } from 'esbuild';
import type { TestProject } from 'vitest/node';
import { lentitud } from '../calma.mjs';
import { pythonArmado } from './armado.mjs';

declare module 'vitest' {
  export interface ProvidedContext {
    /** Address that answers the engine's requests; null when the runtime was not assembled. */
    motorPython: string | null;
  }
}

const raiz = resolve(import.meta.dirname, '../..');
const MAX_MS = 60_000;

/** `de`: who asks. All that one test file asks goes to one engine, which keeps the names of its programs. */
type Pregunta = { de: string; py: string; pedido: Record<string, unknown> };
type Respuesta = { id: number; ok: boolean; msg?: string };

/** Inside the repo's packages, so that the thread finds the runtime's own. */
const taller = join(raiz, 'node_modules/.cache');
const outfile = join(taller, `motor-${process.pid}.mjs`);

async function compilaHilo(): Promise<string> {
  mkdirSync(taller, { recursive: true });
  const opciones = { bundle: true, platform: 'node', format: 'esm', packages: 'external', logLevel: 'error' } as const;
  await build({ ...opciones, entryPoints: [join(raiz, 'src/workers/sympy/hilo.prueba.ts')], outfile });
  return outfile;
}

class Hilo {
  private id = 0;
  constructor(
    readonly py: string,
    private readonly trabajador: Worker,
  ) {}

  pide(pedido: Record<string, unknown>): Promise<Respuesta> {
    const id = ++this.id;
    return new Promise((contesta) => {
      const acaba = (r: Respuesta): void => {
        clearTimeout(reloj);
        this.trabajador.removeAllListeners('message').removeAllListeners('error');
        contesta(r);
      };
      const falla = (msg: string): void => {
        void this.trabajador.terminate();
        acaba({ id: -1, ok: false, msg });
      };
      // a busy machine gets the same time again, as often as it is slower
      const espera = (vez: number): NodeJS.Timeout =>
        setTimeout(() => {
          if (vez < lentitud()) reloj = espera(vez + 1);
          else falla(`tardó más de ${(vez * MAX_MS) / 1000} s`);
        }, MAX_MS);
      let reloj = espera(1);
      this.trabajador.on('message', acaba);
      this.trabajador.on('error', (error) => falla(error.message));
      this.trabajador.postMessage({ ...pedido, id });
    });
  }

  cierra(): Promise<number> {
    return this.trabajador.terminate();
  }
}

/** Each takes a processor and some 300 MB. */
const MOTORES = Math.max(1, Math.min(4, Math.floor(availableParallelism() / 2)));

export default async function preparaMotor({ provide }: TestProject): Promise<(() => Promise<void>) | undefined> {
  const armado = pythonArmado();
  if (!armado) {
    provide('motorPython', null);
    return undefined;
  }
  let hecho: Promise<string> | undefined;
  const hilo = (): Promise<string> => (hecho ??= compilaHilo());
  const motores = Array.from({ length: MOTORES }, () => motor(hilo, join(raiz, 'public', armado.carpeta)));
  const suyo = new Map<string, (typeof motores)[number]>();
  const servidor = createServer(async (peticion, respuesta) => {
    const pregunta = JSON.parse(await text(peticion)) as Pregunta;
    const elegido = suyo.get(pregunta.de) ?? motores[suyo.size % MOTORES]!;
    suyo.set(pregunta.de, elegido);
    respuesta.end(JSON.stringify(await elegido.pide(pregunta)));
  });
  // a connection that is closed while the next question comes along it would fail a test
  servidor.keepAliveTimeout = 0;
  await new Promise<void>((listo) => servidor.listen(0, '127.0.0.1', listo));
  provide('motorPython', `http://127.0.0.1:${(servidor.address() as AddressInfo).port}/`);
  return async () => {
    servidor.close();
    servidor.closeAllConnections();
    await Promise.all(motores.map((m) => m.cierra()));
    rmSync(outfile, { force: true });
  };
}

/** An engine that answers one request after another. */
function motor(compila: () => Promise<string>, indexURL: string) {
  let hilo: Hilo | null = null;
  let turno: Promise<unknown> = Promise.resolve();
  const contesta = async ({ py, pedido }: Pregunta): Promise<Respuesta> => {
    // In watch mode the operations change under the tests.
    if (hilo?.py !== py) {
      await hilo?.cierra();
      hilo = new Hilo(py, new Worker(await compila()));
      const arranque = await hilo.pide({ accion: 'init', py, indexURL });
      if (!arranque.ok) {
        hilo = null;
        return arranque;
      }
    }
    const r = await hilo.pide(pedido);
    if (r.id < 0) hilo = null;
    return r;
  };

  return {
    pide(pregunta: Pregunta): Promise<Respuesta> {
      const mia = turno.then(() => contesta(pregunta));
      turno = mia.catch(() => {});
      return mia;
    },
    cierra: async () => hilo?.cierra(),
  };
}
