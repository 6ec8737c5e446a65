import '../../math/formulas/latex';
import { beforeAll, beforeEach, describe, expect, test } from 'vitest';
import { Evaluator } from '../../core/evaluador';
import { isQuantity } from '../../core/evaluador/valores';
import { Units } from '../../core/unidades';
import { type Campo, cargaCampo, conoceValores, enfocaCampo, inserta } from '../../kits/campo';
import { nuevo, pulsa } from '../../kits/campo/campo.prueba';
import { configuraCampo } from './campo';
import { leeFormula } from './lecturas/lectura';

let mf: Campo;

beforeAll(cargaCampo);
beforeEach(() => {
  mf = nuevo();
  configuraCampo(mf);
  enfocaCampo(mf);
});

const r = String.raw;

/** Types, with the unit of a key between «⟦⟧». */
async function escribe(texto: string): Promise<void> {
  for (const trozo of texto.split(/(⟦.*?⟧)/)) {
    if (trozo.startsWith('⟦')) inserta(mf, Units.unitLatex(trozo.slice(1, -1)));
    else if (trozo) await pulsa(trozo.replaceAll('›', '⟨ArrowRight⟩').replaceAll('⌫', '⟨Backspace⟩'));
  }
}

describe('what belongs below the stroke stands there', () => {
  test.each([
    // a unit behind a unit, as every table writes it
    ['8,314 J/mol·K=', 8.314, 'J/(mol*K)'],
    ['0,082 atm·L/mol K=', 0.082, 'atm*L/(mol*K)'],
    ['2 cal/g·ºC=', 2, 'cal/(g*K)'],
    ['2 kcal/m·h·ºC=', 2, 'kcal/(m*h*K)'],
    ['9·10^9› C^2/N·m^2=', 9e9, 'C^2/(N*m^2)'],
    ['5⟦J/mol⟧·K=', 5, 'J/(mol*K)'],
    ['5 J/mol·L⌫K=', 5, 'J/(mol*K)'],
    // and nothing else
    ['4180 J/kg·K·30 K=', 125400, 'J/kg'],
    ['8 J/mol·K/2=', 4, 'J/(mol*K)'],
    ['8 J/mol·K=⌫⌫5=', 40, 'J/mol'],
    ['8 J/mol›·K=', 8, 'J*K/mol'],
    ['8 J/kg·K›·3 K=', 24, 'J/kg'],
    ['20 m/s·5 s=', 100, 'm'],
    ['2 kg·9,8 m/s^2·3 m=', 58.8, 'J'],
    ['10⟦m/s^2⟧(5)=', 50, 'm/s^2'],
    // a quantity by another
    ['30 m^3/15 min=', 2, 'm^3/min'],
    ['6·10^3› J/20 min+1 W=', 6, 'W'],
    ['(80 ºC-20 ºC)/4 min=', 15, 'K/min'],
    ['6 N/3·10^-4› m^2=', 20000, 'Pa'],
    ['540⟦g⟧/200 cm^3=', 2.7, 'g/cm^3'],
    ['100 km/2 h/4=', 12.5, 'km/h'],
    ['2 kW·h/4 h=', 0.5, 'kW'],
    ['(6 m/s)^2/3 m/s^2=', 12, 'm'],
    ['ln 2/5730 año·5730 año=', Math.LN2.toPrecision(9), '1'],
    ['1/0,02 s=', 50, 'Hz'],
    ['10/2,5 s=', 4, 's'],
  ] as const)('%s %s %s', async (texto, numero, unidad) => {
    await escribe(texto);
    const { sentencia } = leeFormula(mf.value, () => false);
    const valor = Evaluator.runStatement(sentencia!, null, {}).value;
    const { factor, dim } = Units.parseUnit(unidad);
    expect(isQuantity(valor) && [valor.dim.join(), Number((valor.si / factor).toPrecision(9))]).toEqual([
      dim.join(),
      Number(numero),
    ]);
  });

  test.each([
    ['4π rad/s', r`4\pi\,\frac{rad}{s}`],
    ['25π m^2›', r`25\pi\,m^2`],
    ['2πm', r`2\pi m`],
    ['2π r', r`2\pi r`],
  ])('a blank behind a multiple of π stays as behind a number: %s', async (texto, latex) => {
    await escribe(texto);
    expect(mf.value).toBe(latex);
  });

  test('letters with a value go below where that measures something', async () => {
    conoceValores((latex) => /^[msgKLhVdv]$/.test(latex));
    for (const [texto, final] of [
      ['8 J/mol·K=', r`{mol\cdot K}=`],
      ['5 kg/m·s=', r`{m\cdot s}=`],
      ['9 m/s^2·m=', r`{s^2}\cdot m=`],
      ['334 J/g·m=', r`{g}\cdot m=`],
      ['9 kg/m^3·g·h=', r`{m^3}\cdot g\cdot h=`],
      ['d/90 km/h=', r`\frac{d}{90\frac{km}{h}}=`],
      ['v^2/2 g=', r`{2}g=`],
      ['12 m^2/3 m=', r`{3m}=`],
      ['W/m·K=', r`{m}\cdot K=`],
      ['5 m·10 N/2 s=', r`5m\cdot\frac{10N}{2s}=`],
      ['10 J/2 v=', r`{2}v=`],
    ] as const) {
      mf.value = '';
      await escribe(texto);
      expect(mf.value.replaceAll('\\,', '').slice(-final.length), texto).toBe(final);
    }
  });
});
