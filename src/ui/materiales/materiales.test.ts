import { punto } from '../../core/comun/texto';
import '../../math/formulas/latex';
import { expect, test } from 'vitest';
import { hoja, leido } from '../../core/evaluador/hoja.prueba';
import { latexToPlain } from '../../core/lenguaje/latex';
import { type ClavePropiedad, TORV_MATERIALES } from '../../datos/materiales';
import { alFinal, enHoja } from '../../regions/math/hoja.prueba';
import { notasDe } from '../../regions/math/vista';
import { latexNombre, latexValor, nombreVariable, texto, valorEnHoja } from './escribe';
import { busca, ordena } from './lista';

const { PROPS, MATERIALES } = TORV_MATERIALES;
const prop = (k: ClavePropiedad) => PROPS.find((p) => p.k === k)!;
const sustancia = (nombre: string) => MATERIALES.find((m) => m.nombre === nombre)!;

test('the sheet reads every value as what the table says, under its own name', () => {
  const nombres = new Set<string>();
  const mal = MATERIALES.flatMap((m) =>
    PROPS.flatMap((p) => {
      if (m[p.k] === null) return [];
      const corre = hoja();
      const nombre = nombreVariable(m, p);
      const repetido = nombres.has(nombre);
      nombres.add(nombre);
      const { error, writes } = corre(latexToPlain(`${latexNombre(m, p)} \\coloneq ${latexValor(m, p)}`));
      const da = leido(corre(`${nombre}=`));
      const dice = texto(m, p);
      const bien = !error && writes === nombre && !repetido && numeros(da) === numeros(dice);
      return bien ? [] : [`${nombre}: ${writes} ${error} ${da} / ${dice}`];
    }),
  );
  expect(mal).toEqual([]);
});

/** The figure that is read, to four digits. */
function numeros(leida: string): string {
  const [mantisa, exponente] = leida.split(' ')[0]!.split('×10');
  const llano = exponente?.replace('^', '').replace(/[⁻⁰¹²³⁴-⁹]/g, (c) => '-0123456789'['⁻⁰¹²³⁴⁵⁶⁷⁸⁹'.indexOf(c)]!);
  return Number(`${punto(mantisa!)}e${llano ?? 0}`).toPrecision(4);
}

test.each<[string, ClavePropiedad, string, string, string]>([
  ['Cobre', 'rho', 'rho_Cu', '\\rho_{\\mathrm{Cu}}', '8960\\,\\mathrm{kg/m^{3}}'],
  ['Cobre', 'Tf', 'T_f_Cu', 'T_{f,\\mathrm{Cu}}', '1084.62\\,\\mathrm{°C}'],
  ['Cobre', 'rhoe', 'rho_e_Cu', '\\rho_{e,\\mathrm{Cu}}', '1.68\\times 10^{-8}\\,\\mathrm{\\Omega\\cdot m}'],
  ['Diamante', 'mohs', 'dureza_diamante', '\\text{dureza}_{\\mathrm{diamante}}', '10'],
])('%s, %s is defined as %s', (nombre, k, variable, latex, valor) => {
  const [m, p] = [sustancia(nombre), prop(k)];
  expect([nombreVariable(m, p), latexNombre(m, p), latexValor(m, p)]).toEqual([variable, latex, valor]);
});

test.each([[[]], [['t\\coloneq2{,}5s']], [['t\\coloneq2.5s']]])('below %j no value looks like thousands', (encima) => {
  for (const [m, p] of [[sustancia('Agua'), prop('n')] as const, [sustancia('Aire'), prop('rho')] as const]) {
    const valor = valorEnHoja(m, p, alFinal([...encima, '1='], true));
    const definida = `${latexNombre(m, p)}\\coloneq${valor}`;
    const avisos = [
      alFinal([...encima, `n\\coloneq${valor}`], true),
      alFinal([...encima, definida], true),
      enHoja([definida, 't\\coloneq2.5s'], true)[0]!,
    ].map((e) => notasDe(e).avisos);
    expect(avisos).toEqual([[], [], []]);
  }
});

test('what has no value comes last whatever the order, and formulas are found as people type them', () => {
  const gases = busca('Gases', '');
  for (const asc of [true, false]) {
    const orden = ordena(gases, prop('Tf'), { orden: 'valor', asc }).map((m) => m.Tf ?? null);
    const con = orden.filter((v) => v !== null);
    expect(orden.slice(con.length).every((v) => v === null)).toBe(true);
    expect(con).toEqual(con.toSorted((a, b) => (asc ? a - b : b - a)));
  }
  expect(busca('', 'h2o').map((m) => m.nombre)).toContain('Agua');
  expect(busca('Metales', 'CINC').map((m) => m.nombre)).toEqual(['Cinc']);
});
