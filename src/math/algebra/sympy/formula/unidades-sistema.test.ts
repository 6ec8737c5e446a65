import { expect, test } from 'vitest';
import { recorre } from '../../../../core/lenguaje/arbol';
import { toText } from '../../../../core/lenguaje/imprime';
import { parse } from '../../../../core/lenguaje/sentencia';
import type { NodoCmp } from '../../../../core/lenguaje/tipos';
import { isUnit, parseUnit } from '../../../../core/unidades/lee';
import { Quantity } from '../../../../core/unidades/tipos';
import { nodoDe } from '../texto/aPython';
import { unidadesDelSistema } from './unidades-sistema';

const ecuacion = (t: string): NodoCmp => nodoDe(parse(t, { isUnit, isFunction: () => false })) as NodoCmp;

/** The names that were read as units, equation by equation. */
function unidades(sistema: string, pedidas: string[] = [], hoja: Record<string, string> = {}): string {
  const ambito = {
    get: (n: string) =>
      hoja[n] === undefined ? undefined : new Quantity(parseUnit(hoja[n]).factor, parseUnit(hoja[n]).dim),
  };
  const { ecuaciones } = unidadesDelSistema(sistema.split('; ').map(ecuacion), pedidas, ambito);
  return ecuaciones
    .map((e) => {
      const son: string[] = [];
      recorre(
        e,
        (n) => void (n.type === 'id' && n.unitHint && son.push(toText({ ...n, unitHint: undefined } as never))),
      );
      return son.join(' ');
    })
    .join('; ');
}

test.each<[sistema: string, son: string, pedidas?: string[], hoja?: Record<string, string>]>([
  ['F = m*a; F = 20N; m = 4kg', '; N; kg'],
  ['F = m*a; F = 20N; m = 4', '; N; '],
  // a mass m beside metres
  ['E = (1/2)m*v^2; h = 5m; m = 4kg', '; m; kg'],
  ['v = h/t; h = 5m; t = 2s', '; m; s', ['v'], { m: 'kg' }],
  ['V = I*R; V = 12V; R = 4ohm', '; V; ohm', [], { V: 'L' }],
  ['x = (80km)/(h)*t; x = 300km - (70km)/(h)*t', 'km h; km km h'],
  ['x = (20m)/(s)*t; x = 600m - (10m)/(s)*t', 'm s; m m s'],
  ['x = (20m)/(s)*t; x = 600m - (10m)/(s)*t', 'm s; m m s', [], { x: 'm', t: '' }],
  // behind a mass and a dot stands an acceleration, not a year
  ['T - 2kg*((9.8m)/(s^2)) = 2kg*a; 3kg*((9.8m)/(s^2)) - T = 3kg*a', 'kg m s kg; kg m s kg'],
  ['F - 5N = 2kg*a; F = 3kg*a', 'N kg; kg', ['F', 'a'], { a: 'm', F: 'K' }],
  ['I*R = 12; I = 50mA', '; mA'],
  ['q = C*V; C = 3uF; V = 5', '; uF; '],
  // a product of two letters of the system
  ['x = m + A; y = 50mA; m = 2', '; ; '],
  ['P*V = n*R*T; R = 0.082atm*L/(mol*K); T = 300K', '; atm L mol K; K'],
  ['h = (1/2)g*t^2; h = 45m; g = 10m/s^2', '; m; m s'],
  // numbers, whatever their letters could be
  ['a + b = 48; b = 3a', '; '],
  ['l*a = 50m^2; l = 2a', 'm; '],
  ['2l + 2a = 36; l = 2a', '; '],
  ['x + y = 3; y = 2m', '; '],
  ['1/f = 1/s + 1/d; f = 20cm; s = 30cm', '; cm; cm'],
  ['x = 5t + 2t^2; x = 18cm', '; cm'],
  ['x + t = 8; x = 3t', '; ', ['x']],
])('%s: the units are %s', (sistema, son, pedidas, hoja) => {
  expect(unidades(sistema, pedidas, hoja)).toBe(son);
});
