import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '../../../../math/formulas/latex';
import '../remedios';
import '../..';
import { Document } from '../../../../core/documento';
import { scalar } from '../../../../core/unidades/magnitud';
import { esperaTurno, ponAlDia } from '../../../base/turno';
import { escribeEncima, escribeOtra } from '../../definiciones/definir';
import type { MathRegion } from '../../region';
import { notasDe, vistaDe } from '../../vista';

beforeEach(() => vi.stubGlobal('requestAnimationFrame', () => 0));
afterEach(() => vi.unstubAllGlobals());

test('what was chosen among the answers of an equation says so once that has others', () => {
  const doc = new Document();
  const pon = (latex: string, y: number) => doc.add({ type: 'math', x: 100, y, latex }) as unknown as MathRegion;
  const ecuacion = pon('x^2-5x+6=0', 0);
  const halla = (...valores: number[]): void => {
    const hallazgo = { nombres: ['x'], soluciones: valores.map((x) => ({ x: scalar(x) })) };
    ecuacion._symbolicPedido = ecuacion.latex;
    ecuacion.onSymbolic({ ok: true, latex: 'x=2', texto: 'x = 2', hallazgo });
    doc.recompute();
  };
  const pregunta = pon('2x=', 100);
  doc.recompute();
  halla(2, 3);
  const { letras } = vistaDe(pregunta, { hayMotor: true } as never)!;
  escribeEncima(pregunta, letras![0]!.cambia as never);
  doc.recompute();
  const elegida = [...doc.regions.values()].find((r) => r.data.elegida) as unknown as MathRegion;
  const dice = () => notasDe(elegida).avisos;
  expect([elegida.latex, pregunta.lastResult!.display!.texto, dice()]).toEqual(['x\\coloneq 3', '6', []]);

  ponAlDia();
  halla(1, 4);
  expect(dice()).toEqual(['«x²-5x+6 = 0» da ahora x = 1 o x = 4.']);
  // who counts with it has another word beside its value
  expect(esperaTurno(pregunta)).toBe(true);
  escribeOtra(elegida, notasDe(elegida).otra!);
  doc.recompute();
  expect([elegida.latex, pregunta.lastResult!.display!.texto, dice()]).toEqual(['x\\coloneq 1', '2', []]);
  halla(2, 3);
  expect(dice()).toHaveLength(1);
  // another datum, by hand
  elegida.commit({ latex: 'x\\coloneq7' });
  doc.recompute();
  expect(dice()).toEqual([]);
});

test('a system has the equations that a press joined, and says so once another one stands above it', () => {
  const doc = new Document();
  const [arriba, sistema] = ['2x+3y=12', 'x-y=1'].map(
    (latex, i) => doc.add({ type: 'math', x: 100, y: 50 * i, latex }) as unknown as MathRegion,
  ) as [MathRegion, MathRegion];
  const pon = (latex: string): void => {
    arriba.commit({ latex });
    doc.recompute();
  };
  const dice = () => notasDe(sistema).avisos;
  doc.recompute();
  escribeOtra(sistema, notasDe(sistema).otra!);
  expect([sistema.latex, dice()]).toEqual(['\\begin{cases}2x+3y=12\\\\x-y=1\\end{cases}', []]);

  ponAlDia();
  pon('2x+3y=22');
  expect(dice()).toEqual(['Arriba pone ahora «2x+3y = 22».']);
  expect(esperaTurno(sistema)).toBe(true);
  escribeOtra(sistema, notasDe(sistema).otra!);
  expect([sistema.latex, dice()]).toEqual(['\\begin{cases}2x+3y=22\\\\x-y=1\\end{cases}', []]);
  // other exercises, and a system that somebody has changed by hand
  for (const otro of ['2a+3b=12', 'y=2x+1', 'x+y=']) {
    pon(otro);
    expect(dice()).toEqual([]);
  }
  pon('2x+3y=5');
  expect(dice()).toHaveLength(1);
  sistema.commit({ latex: '\\begin{cases}2x+3y=22\\\\x-y=4\\end{cases}' });
  doc.recompute();
  expect(dice()).toEqual([]);
});
