import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Exportador } from '../../core/ajenos';
import { Document } from '../../core/documento';
import { BaseRegion } from '../../regions/base';
import { TORV } from '../../torv';
import type { Aplicacion } from '../app';
import '../storage';
import { Archivo } from '.';
import { estado } from './estado';
import { plazos, preparaExporta } from './prepara';

let avisos: string[];
let tarjetas: HTMLElement[];
const doc = new Document({ title: 'Caída libre', layer: document.createElement('div') });
const app = {
  doc,
  exporters: [{ label: 'Otro', icon: '', run: () => Promise.reject(new Error('sin papel')) }],
  toast(texto: string) {
    avisos.push(texto);
    return document.createElement('div');
  },
  modal: async ({ body }: { body: HTMLElement[] }) => {
    tarjetas = [...body[0]!.querySelectorAll('button')];
  },
  _cierraModal: async () => {},
  _updateSaved: () => {},
};

const escritos: string[] = [];
const exportador = (omitida: string): Partial<Exportador> => ({
  toPDF: async (_, { modo }) => ({ modo, avisos: modo === 'fiel' && omitida ? [`Falta ${omitida}.`] : [] }),
  toHTML: (_, o) => (o?.taller ? 'taller' : 'página'),
  conLetras: async (html) => html,
  toLatex: () => 'latex',
  download: (nombre, texto) => void escritos.push(`${nombre}: ${texto}`),
  ultimoInforme: () => ({ formato: '', omitidas: [], sinDibujo: [] }),
  avisoOmitidas: (_, donde) => (omitida ? `Falta ${omitida} en ${donde}.` : ''),
});

const titulos = (): string[] => tarjetas.map((t) => t.querySelector('b')!.textContent!);
/** Presses a card and answers what the user was told. */
async function exporta(titulo: string): Promise<string[]> {
  avisos = [];
  await Archivo.exportar();
  // the export runs once the dialog is gone
  const cerrado = Promise.resolve();
  const corre = vi.spyOn(cerrado, 'then');
  app._cierraModal = () => cerrado;
  tarjetas[titulos().indexOf(titulo)]!.click();
  await corre.mock.results[0]!.value;
  return avisos;
}

beforeEach(() => {
  Archivo.init(app as unknown as Aplicacion);
  [escritos.length, doc.meta] = [0, {}];
});
afterEach(() => {
  delete TORV.Export;
  vi.restoreAllMocks();
});

test('without the module of exports the sheet can be saved and printed', async () => {
  await Archivo.exportar();
  expect(titulos()).toEqual(['Archivo del programa', 'Imprimir', 'Otro']);
  expect(await exporta('Otro')).toEqual(['No se pudo exportar: sin papel']);
});

test('every export says what it could not carry', async () => {
  TORV.Export = exportador('') as Exportador;
  expect(await exporta('PDF fiel')).toEqual(['Preparando el PDF…', 'PDF «caida-libre.pdf» listo.']);
  expect(await exporta('Página web')).toEqual([]);
  TORV.Export = exportador('una gráfica') as Exportador;
  doc.meta = { pagina: { hf: {} } };
  expect((await exporta('PDF fiel'))[1]).toBe('PDF «caida-libre.pdf» listo. Falta una gráfica.');
  expect(await exporta('Taller para repartir')).toEqual([
    'Taller listo. La versión resuelta es «Página web».',
    expect.stringMatching(/^Falta una gráfica en el taller\. El encabezado, .* no van en el taller: salen/),
  ]);
  expect(await exporta('LaTeX')).toEqual(['Falta una gráfica en el LaTeX.']);
  expect(escritos).toEqual(['caida-libre.html: página', 'caida-libre-taller.html: taller', 'caida-libre.tex: latex']);
});

test('an export waits for regions and answers on their way, and takes in what is being typed', async () => {
  class Lenta extends BaseRegion {
    static validateData = () => ({ texto: 'viejo' });
    aunCalcula = false;
    async preparaPapel(): Promise<void> {
      this.aunCalcula = true;
      setTimeout(() => this.responde(), 20);
    }
    private responde(): void {
      this.aunCalcula = false;
      this.escribe({ texto: `${this.data.texto}, lista` });
      this._commitNow();
    }
  }
  class Escrita extends BaseRegion {
    static validateData = () => ({ texto: '' });
  }
  Document.register('escrita', Escrita as never);
  Document.registraPendiente('lenta', async () => Document.register('lenta', Lenta as never), 'Lenta');
  doc.load({ formato: 'torv-1', title: doc.title, meta: {}, regions: [{ type: 'lenta' }, { type: 'escrita' }] });
  const escrita = [...doc.regions.values()][1] as Escrita;
  escrita.escribe({ texto: 'a medias' } as never);
  const textos = () => [...doc.regions.values()].map((r) => r.data.texto);
  expect(textos()).toEqual([undefined, '']);
  TORV.Export = {
    ...exportador(''),
    toLatex: (d) => [...d.regions.values()].map((r) => r.data.texto).join(),
  } as Exportador;
  await exporta('LaTeX');
  await vi.waitFor(() => expect(escritos).toEqual(['caida-libre.tex: viejo, lista,a medias']));
});

test('no export shows the caret, which is back where it was afterwards', async () => {
  const campo = document.createElement('input');
  document.body.append(campo);
  campo.focus();
  const conFoco: (Element | null)[] = [];
  TORV.Export = {
    ...exportador(''),
    toPNG: async () => {
      conFoco.push(document.activeElement);
      return {};
    },
  } as Exportador;
  await exporta('Imagen');
  await vi.waitFor(() => expect([...conFoco, document.activeElement]).toEqual([document.body, campo]));
  campo.remove();
});

test('an export asks before it leaves out an answer that does not come', async () => {
  class Eterna extends BaseRegion {
    static validateData = () => ({});
    aunCalcula = true;
  }
  Document.register('eterna', Eterna as never);
  doc.load({ formato: 'torv-1', title: doc.title, meta: {}, regions: [{ type: 'eterna' }] });
  const [eterna] = [...doc.regions.values()] as Eterna[];
  const antes = plazos.respuestas;
  plazos.respuestas = 20;
  const pregunta = vi.spyOn(estado.app, 'modal');
  try {
    // nobody waits: the export ends, and says nothing of a failure
    pregunta.mockResolvedValueOnce(null);
    await expect(preparaExporta(doc)).rejects.toMatchObject({ name: 'AbortError' });
    pregunta.mockResolvedValueOnce('sigue');
    await preparaExporta(doc);
    expect(eterna!.aunCalcula).toBe(true);
    // waited for, it comes
    pregunta.mockImplementationOnce(async () => {
      eterna!.aunCalcula = false;
      return 'espera';
    });
    await preparaExporta(doc);
    expect(pregunta).toHaveBeenCalledTimes(3);
  } finally {
    plazos.respuestas = antes;
    pregunta.mockRestore();
  }
});
