import { beforeEach, expect, test } from 'vitest';
import type { CapaInstrumentos, ClaveInstrumento, Figura } from '../../../core/ajenos';
import type { OpcionMenu } from '../../../core/documento/tipos';
import { TORV } from '../../../torv';
import type { CintaPropia } from '../tipos';
import { figuras, instrumentos } from './dibujo';

type Entrada = Exclude<OpcionMenu, { sep: true }>;

let menu: Entrada[] = [];
let dicho: string[] = [];
let capa: CapaInstrumentos;

const cinta = {
  app: {
    menu: (opciones: OpcionMenu[]) => (menu = opciones.filter((o): o is Entrada => !o.sep)),
    toast: (texto: string) => dicho.push(texto),
  },
  modoPuntero: () => capa.setModo('puntero'),
  sync: () => undefined,
} as unknown as CintaPropia;
const boton = { getBoundingClientRect: () => ({ left: 10, bottom: 20 }) } as HTMLElement;
const busca = (nombre: string): Entrada => menu.find((o) => o.label === nombre)!;

beforeEach(() => {
  menu = [];
  dicho = [];
  const fuera = new Set<ClaveInstrumento>();
  capa = {
    modo: 'puntero',
    setModo(modo: CapaInstrumentos['modo']) {
      Object.assign(this, { modo });
    },
    hay: (k: ClaveInstrumento) => fuera.has(k),
    hayAlguno: () => fuera.size > 0,
    abiertos: () => [...fuera],
    alterna: (k: ClaveInstrumento) => void (fuera.delete(k) || fuera.add(k)),
    cierraTodo: () => fuera.clear(),
    setFigura(this: CapaInstrumentos) {
      this.setModo('figura');
    },
  } as unknown as CapaInstrumentos;
  TORV.Instrumentos = { para: () => capa, CLAVES: [] };
});

test('the menu of instruments follows what is on the sheet', () => {
  instrumentos(cinta, boton);
  expect(menu.map((o) => o.hint ?? '')).toEqual([
    ...['', '', '', '', ''],
    ...['en uso', 'trazo a mano alzada', 'trazo libre suavizado', 'borra trazos del dibujo'],
  ]);
  busca('Regla').run!();
  busca('Compás').run!();
  busca('Lápiz libre').run!();
  instrumentos(cinta, boton);
  expect([busca('Regla').hint, busca('Puntero').hint, busca('Lápiz libre').hint, menu.at(-1)!.hint]).toEqual([
    'sobre la hoja',
    'mueve, gira y traza junto al borde',
    'en uso',
    '2 sobre la hoja',
  ]);
  // Chosen again, the pencil is put down.
  busca('Lápiz libre').run!();
  menu.at(-1)!.run!();
  expect([capa.modo, capa.hayAlguno()]).toEqual(['puntero', false]);
});

test('a figure is taken up and told how to draw it', () => {
  const poligono: Figura = { id: 'poligono', nombre: 'Polígono', grupo: 'Planas', param: 'lados' };
  const nube: Figura = { id: 'nube', nombre: 'Nube', grupo: 'Formas para clase' };
  const FIGURAS = [poligono, nube];
  TORV.Figuras = { FIGURAS, figura: (id) => FIGURAS.find((f) => f.id === id) ?? null, nombrePoligono: () => '' };
  figuras(cinta, boton);
  expect(menu.map((o) => o.label)).toEqual(['Texto (etiqueta)', 'Polígono', 'Nube']);
  busca('Polígono').run!();
  expect([capa.modo, dicho]).toEqual([
    'figura',
    ['Polígono: arrastra sobre la hoja. Con Mayús sale regular; ↑ ↓ cambian los lados sin soltar.'],
  ]);
});

test('without a layer it says so', () => {
  TORV.Instrumentos = { para: () => null, CLAVES: [] };
  instrumentos(cinta, boton);
  expect([menu, dicho]).toEqual([[], ['Los instrumentos no están cargados.']]);
});
