import { expect, test } from 'vitest';
import '.';
import { Document } from '../../core/documento';
import type { ObjetoPlano, ResultadoLab } from '../../regions/lab';
import { resultado } from '../comun/revisa.prueba';
import type { ElectronicaLab } from '.';

const calcula = (campos: Record<string, string | number>): ResultadoLab =>
  resultado('lab-electronica', 'opamp', campos);
const hay = (r: ResultadoLab, id: string): ObjetoPlano | undefined => r.objetos!.find((o) => o.id === id);

test('each circuit comes with an input that shows what it does', () => {
  const doc = new Document();
  const r = { type: 'lab-electronica', id: 'r', x: 0, y: 0, pestana: 'opamp', campos: { off: '2' } };
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [r] });
  const lab = doc.regions.get('r') as unknown as ElectronicaLab;
  for (const [cfg, forma, A] of [
    ['schmitt', 'seno', '3'],
    ['integrador', 'cuadrada', '1'],
  ] as const) {
    lab.pon('cfg', cfg);
    lab.alCambiarCampo('cfg', 'inversor');
    expect([lab.val('forma'), lab.val('A'), lab.val('off')]).toEqual([forma, A, '0']);
  }
});

test('a negative voltage stands in parentheses where it is multiplied', () => {
  const { pasos } = calcula({ cfg: 'sumador', V2: -2 });
  expect(pasos?.at(-1)?.tex).toContain('\\cdot (\\text{−}2\\ \\mathrm{V})');
});

test('parts that are not there are not drawn', () => {
  expect(hay(calcula({ cfg: 'integrador' }), 'pRfb0')).toBeUndefined();
  expect(hay(calcula({ cfg: 'integrador', Rfi: '100 kΩ' }), 'tpRf')).toMatchObject({ txt: 'R_f = 100 kΩ' });
  expect(hay(calcula({ cfg: 'comparador' }), 'tvr')).toMatchObject({ txt: 'V_ref = 0' });
  expect(hay(calcula({ cfg: 'comparador', Vref: 1 }), 'tpvr')).toMatchObject({ txt: 'V_ref = 1 V' });
});

test.each([
  [{ cfg: 'inversor', A: 2 }, 'se recorta en ±12 V'],
  [{ cfg: 'seguidor', modo: 'real', A: 5, f: 50000 }, 'no puede cambiar más deprisa que 0,5 V/µs'],
  [{ cfg: 'schmitt', A: 1 }, 'no llega a los dos umbrales'],
])('%o is warned of', (campos, dice) => {
  expect(calcula(campos).aviso).toContain(dice);
});

test.each(['seguidor', 'inversor', 'integrador', 'derivador', 'comparador', 'schmitt'])(
  'a constant input of a real %s is shown as long as it takes',
  (cfg) => {
    const { grafica, error } = calcula({ cfg, modo: 'real', forma: 'continua', off: 1 });
    expect(error).toBeUndefined();
    const sale = (grafica!.objetos!.find((o) => o.id === 'vo') as { pts: [number, number][] }).pts;
    expect(sale.every(([x, y]) => Number.isFinite(x) && Number.isFinite(y))).toBe(true);
    expect(sale.at(-1)![0]).toBeGreaterThan(0);
  },
);

test.each(['seno', 'triangular', 'cuadrada'])(
  'the top of a wave (%s) is told whole, though no sample meets it',
  (forma) => {
    const { resultados = [] } = calcula({ cfg: 'inversor', forma, A: 0.05, f: 1000 });
    expect(resultados.find((c) => c.rot === 'la salida llega a')?.tex).toBe('500\\ \\mathrm{mV}');
  },
);
