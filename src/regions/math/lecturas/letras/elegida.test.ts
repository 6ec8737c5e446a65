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
