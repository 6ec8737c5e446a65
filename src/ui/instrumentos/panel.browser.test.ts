import { beforeAll, expect, test } from 'vitest';
import type { CapaInstrumentos, CuentasFigura } from '../../core/ajenos';
import type { ApiPanel } from '../../core/paneles';
import { TORV } from '../../torv';
import { PanelInstrumentos } from './panel';

const host = document.createElement('div');
const fuera = new Set<string>();
let avisa = (): void => undefined;
let hechas = 0;
let plegado = 0;

/** The layer as far as the panel knows it. */
const capa: { figuraId: string; figuraLados: number; [otra: string]: unknown } = {
  modo: 'puntero',
  figuraId: 'rect',
  figuraLados: 6,
  figuraPuntas: 5,
  figuraDientes: 12,
  lapiz: { color: 'tinta', grosor: 2 },
  hay: (k: string) => fuera.has(k),
  alterna: (k: string) => void (fuera.delete(k) || fuera.add(k)),
  angulo: () => (fuera.has('transportador') ? 29.96 : null),
  setModo: (modo: string) => void Object.assign(capa, { modo }),
  radioCompas: () => (fuera.has('compas') ? 3.456 : null),
  on: (_: string, fn: () => void) => {
    avisa = fn;
  },
  setFigura(figuraId: string, _: unknown, { lados = capa.figuraLados }: Partial<CuentasFigura> = {}) {
    Object.assign(capa, { figuraId, figuraLados: lados, modo: 'figura' });
  },
};

const boton = (nombre: string): HTMLButtonElement =>
  [...host.querySelectorAll('button')].find((b) => (b.ariaLabel ?? b.textContent) === nombre)!;
const lee = (id: string): string => host.querySelector<HTMLOutputElement>(`#${id}`)!.value;

beforeAll(() => {
  document.body.append(host);
  const app: { _instrumentos?: CapaInstrumentos } = {};
  TORV.Figuras = {
    FIGURAS: [{ id: 'rect', nombre: 'Rectángulo', grupo: 'Básicas' }],
    figura: () => null,
    nombrePoligono: (n) => `Polígono de ${n}`,
  };
  TORV.Instrumentos = {
    CLAVES: [],
    para: () => {
      hechas++;
      app._instrumentos = capa as unknown as CapaInstrumentos;
      return app._instrumentos;
    },
  };
  const pal = { el: document.body, toggleCollapsed: () => plegado++ };
  PanelInstrumentos.pinta(host, { app, aviso: () => undefined, pal } as unknown as ApiPanel);
});

test('looking makes no layer; what is taken out is lit and measured', () => {
  expect([hechas, lee('torv-inst-ang'), boton('Puntero').ariaPressed]).toEqual([0, '—', 'true']);
  boton('Transportador').click();
  boton('Compás').click();
  expect([boton('Compás').ariaPressed, lee('torv-inst-ang'), lee('torv-inst-rad')]).toEqual(['true', '30°', '3,46 cm']);
  fuera.clear();
  avisa();
  expect([boton('Compás').ariaPressed, lee('torv-inst-rad')]).toEqual(['false', '—']);
});

test('the counts stay within their limits and take up their figure', () => {
  const lados = host.querySelector<HTMLInputElement>('input[aria-label="Lados"]')!;
  const pon = (texto: string): number => {
    lados.value = texto;
    lados.dispatchEvent(new Event('change'));
    return capa.figuraLados;
  };
  expect([pon('100'), pon('2'), pon('7.9')]).toEqual([60, 3, 7]);
  boton('Menos lados').click();
  expect([capa.figuraId, lados.value]).toEqual(['poligono', '6']);
  expect(host.textContent).toContain('Polígono de 6 · ángulo interior 120,0° · estrella de 5 puntas');
});

test('on a phone the panel leaves the paper free for what goes on there', () => {
  fuera.clear();
  const pulsa = (nombre: string): number => {
    plegado = 0;
    boton(nombre).click();
    return plegado;
  };
  expect(innerWidth).toBeLessThan(700);
  expect(['Regla', 'Lápiz libre', 'Rectángulo'].map(pulsa)).toEqual([1, 1, 1]);
  expect(['Regla', 'Puntero', 'Más lados'].map(pulsa)).toEqual([0, 0, 0]);
});
