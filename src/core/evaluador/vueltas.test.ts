import { expect, test } from 'vitest';
import { hoja } from './hoja.prueba';
import { isQuantity } from './valores';

const N = 'n := 1450 rpm';
const GIRO = (1450 * Math.PI) / 30;

test.each<[lineas: string[], si: number, unidad?: string]>([
  // cutting and feed
  [['d := 12 mm', 'n := 800 rpm', 'pi*d*n ='], (0.012 * Math.PI * 800) / 60],
  [['d := 12 mm', 'n := 800 rpm', 'v := (pi*d*n)/1000'], (0.012 * Math.PI * 800) / 60],
  [['d := 12 mm', 'v(n) := pi*d*n', 'v(800 rpm) ='], (0.012 * Math.PI * 800) / 60],
  [['v_c := 25 m/min', 'D := 40 mm', 'v_c/(pi*D) ='], 25 / 60 / (0.04 * Math.PI), 'Hz'],
  [['v_c := 25 m/min', 'D := 40 mm', 'n := (1000*v_c)/(pi*D)'], (25 / 60 / 0.04) * 2, 'rpm'],
  [['f_z := 0.1 mm', 'z := 4', N, 'f_z*z*n ='], (0.0004 * 1450) / 60],
  [['f := 0.2 mm', 'L := 100 mm', N, 't := L/(f*n)'], 500 / (1450 / 60)],
  // motors
  [[N, '(pi*n)/30 ='], GIRO],
  [[N, 'omega := (2*pi*n)/60', 'P := 5.5 kW', 'P/omega ='], 5500 / GIRO],
  [['P := 5.5 kW', N, 'M := (9550*P)/n'], 5500 / GIRO],
  [['f := 50 Hz', 'p := 2', 'n := f/p', 'n = rpm'], 50 * Math.PI, 'rpm'],
  [['f := 50 Hz', 'p := 2', 'n := (60*f)/p'], 50 * Math.PI, 'rpm'],
  [[N, 'p := 2', 'f := (p*n)/60'], 1450 / 30, 'Hz'],
  // circles and waves
  [['omega := 10 rad/s', 'f := omega/(2*pi)', 'f = Hz'], 5 / Math.PI, 'Hz'],
  [['f := 33 rpm', 'T := 1/f'], 60 / 33],
  [['n := 30 rpm', 'r := 2 m', '4*pi^2*n^2*r ='], Math.PI ** 2 * 2],
  [['T := 0.5 s', '1/T = rpm'], 4 * Math.PI, 'rpm'],
  [['Deltaalpha := 6', 't := 4 s', 'Deltaalpha/t = rpm'], 1.5, 'rpm'],
  [['psi := 6', 't := 4 s', 'psi/t = rpm'], 1.5, 'rpm'],
  [['N := 6', 't := 4 s', 'N/t = rpm'], 3 * Math.PI, 'rpm'],
  [['N := 120', 't := 1 min', 'n := N/t = rpm'], 4 * Math.PI, 'rpm'],
  [[N, 'n/60 = Hz'], 1450 / 60, 'Hz'],
  [['f := 50 Hz', 'n := 1500 rpm', '60*f/n ='], 2],
  [['f := 50 Hz', 'n := 1500 rpm', 'f/n ='], 2],
  // an angular speed has its frequency, however it was found
  [['T := 4 s', '(2*pi)/T = Hz'], 0.25, 'Hz'],
  [['T := 4 s', 'omega := (2*pi)/T', 'omega = Hz'], 0.25, 'Hz'],
  [['k := 100 N/m', 'm := 4 kg', 'sqrt(k/m) = Hz'], 2.5 / Math.PI, 'Hz'],
  [['k := 100 N/m', 'm := 4 kg', 'sqrt(k/m)/6.28 = Hz'], 5 / 6.28, 'Hz'],
  [['v := 3 m/s', 'r := 2 m', 'v/r = Hz'], 0.75 / Math.PI, 'Hz'],
  [['v := 3 m/s', 'lambda := 2 m', 'v/lambda = Hz'], 1.5, 'Hz'],
  [['T := 4 s', '(2*pi)/T = rpm'], Math.PI / 2, 'rpm'],
  // turns are a number where a formula multiplies them, and an angle where they turn
  [['phi := 600 rad', 'N := phi/(2*pi)'], 300 / Math.PI],
  [['phi := 600 rad', 'phi/(2*pi) = rev'], 600, 'rev'],
  [['alpha := 3 rad/s^2', '1/2*alpha*(4 s)^2/(2*pi) = rev'], 24, 'rev'],
  [['alpha := 3 rad/s^2', 't := 4 s', 'n := alpha*t^2/(4*pi)'], 12 / Math.PI],
  [['alpha := 3 rad/s^2', 'omega := 12 rad/s', 'omega^2/(2*alpha)/(2*pi) = rev'], 24, 'rev'],
  [['phi := 600 rad', 'phi/(2*3.14) = rev'], (300 / 3.14) * 2 * Math.PI, 'rev'],
  [['d := 3 m', 'd/(2*pi*0.3 m) = rev'], 10, 'rev'],
  [['N := 50 vueltas', 'r := 0.3 m', '2*pi*r*N ='], 30 * Math.PI],
  [['N := 500 vueltas', 'A := 4 cm^2', 'L := (mu_0*N^2*A)/(0.2 m)'], 2e-4 * Math.PI],
  [['N_1 := 500 vueltas', 'N_2 := N_1*(12 V)/(230 V)'], (12000 * Math.PI) / 230, 'rev'],
  [['N := 5 vueltas', 'N*2*pi rad/vuelta ='], 10 * Math.PI],
  [['N := 5 vueltas', 'M := 20 N*m', 'M*N ='], 200 * Math.PI],
  [['phi := 2 vueltas', 'phi*0.3 m ='], 1.2 * Math.PI],
  // what is an angular speed stays one
  [['theta := 3', 't := 2 s', 'theta/t = rpm'], 1.5, 'rpm'],
  [['v := 3 m/s', 'r := 2 m', 'v/r = rpm'], 1.5, 'rpm'],
  [[N, 'r := 0.2 m', 'n*r ='], GIRO * 0.2],
  [[N, 'P := 5.5 kW', 'P/n ='], 5500 / GIRO],
  [['omega := 300 rpm', '(2*pi)/omega ='], 0.2],
  [[N, 'n_2 := (n*20)/60'], GIRO / 3, 'rpm'],
  [['omega := 300 rpm', 'I := 2 kg*m^2', '1/2*I*omega^2 ='], (10 * Math.PI) ** 2],
])('%j counts its turns as books do', (lineas, si, unidad) => {
  const v = lineas.map(hoja()).at(-1)!.value;
  if (!isQuantity(v)) throw new Error('no es una magnitud');
  expect(v.si / si).toBeCloseTo(1, 9);
  if (unidad) expect(v.unit?.texto).toBe(unidad);
});

test('a plain n is no number of turns where it is asked for in rpm', () => {
  expect(['n := 4', 'n = rpm'].map(hoja()).at(-1)!.error).toContain('convertir 4 [sin unidades] a «rpm»');
});
