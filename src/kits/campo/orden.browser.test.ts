import { afterEach, beforeAll, expect, test } from 'vitest';
import { nuevo, preparaCampo } from './campo.prueba';
import { LUGAR, REVISA, type Regla, teclea } from './teclas';

beforeAll(preparaCampo);

const escritas = [LUGAR, REVISA].map((reglas) => [reglas, [...reglas]] as const);
const pon = (reglas: Regla[], orden: readonly Regla[]): void => void reglas.splice(0, reglas.length, ...orden);

afterEach(() => {
  for (const [reglas, orden] of escritas) pon(reglas, orden);
});

/** From the last to the first, but for what each one needs done before it. */
function alReves(reglas: readonly Regla[]): Regla[] {
  const quedan = [...reglas];
  const orden: Regla[] = [];
  while (quedan.length > 0) {
    const i = quedan.findLastIndex(([, , tras = []]) => !quedan.some(([, hace]) => tras.includes(hace)));
    orden.push(...quedan.splice(i, 1));
  }
  return orden;
}

/** Lines in which several rules have something to do at one key. */
const LINEAS = [
  ['√9 m²+16 m²=', 'log8/log2=', 'e^-d/10 km=', '1/2mx^2+4/3πr^3=', 'm_ac_eΔT+F_xcosα', 'a_0xt+T_1max+E_cA='],
  ['suma(12 500, 1,5)', 'max(2, 1,5, 12,25)', 'mcm(12,8, 4)', '[1,2; 3, 4; 5,6]', '3 1/2+5 7', '6,626 070 10^-34'],
  ['(9 m-3 m)/2 s=', '1 m/9.8 m/s^2 + 1', '12 km/1,5 min=', '2 kg·9,8 m/s^2·3 m=', 'log(1,8*10^-5)', 'x:=(-1,5)+2'],
  ["y''+4y'=0, y(0)=1", 'J/(kg K)*2', '30 m^3/15 min+1=', 'e^-0,5t*cos2t', 'sen 2x/3+1', 'v_0*t+1/2*a*t^2='],
  [
    'ln x/x+1',
    'ln N/N_0+1',
    'e^-0,5·t+1',
    'λ^k·e^-λ/k!=',
    'e^-λ·λ^k=',
    '1/√4-x²+1',
    '√x/x+1',
    '√L/L_0+1',
    'ln x/x^2=',
    'ln V/Vmax=',
    'sen i/sen r=',
    'ln x/ln 2+1',
    '√a/12+√S/4π=',
    'x=√P/R=√9 W/4 Ω=',
  ],
].flat();

const escribe = (texto: string): string => {
  const campo = nuevo();
  teclea(campo, texto);
  return campo.value;
};

test('the rules of a key may run in any order that keeps what each one needs', () => {
  for (const [reglas] of escritas) {
    for (const [i, [, hace, tras = []]] of reglas.entries()) {
      const antes = reglas.slice(0, i).map(([, otra]) => otra);
      expect(antes, hace.name).toEqual(expect.arrayContaining([...tras]));
    }
  }
  const debe = LINEAS.map(escribe);
  for (const [reglas, orden] of escritas) pon(reglas, alReves(orden));
  expect(LINEAS.map(escribe)).toEqual(debe);
});
