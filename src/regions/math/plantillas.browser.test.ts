import 'katex/dist/katex.min.css';
import { beforeAll, expect, test } from 'vitest';
import '../../math/formulas/latex';
import { TEMPLATE_FAMILIES } from '../../datos/simbolos/plantillas';
import {
  ajustaCampo,
  type Campo,
  cargaCampo,
  enfocaCampo,
  inserta,
  irAHueco,
  ponValor,
  teclea,
} from '../../kits/campo';
import { leeFormula } from './lecturas/lectura';

beforeAll(cargaCampo);

const huecos = (mf: Campo): number => mf.value.split('\\placeholder').length - 1;

test('a template of which the user left one hole out gives no answer', () => {
  const mf = document.createElement('math-field') as Campo;
  ajustaCampo(mf);
  document.body.replaceChildren(mf);
  enfocaCampo(mf);
  const mal: string[] = [];
  let llenas = 0;
  for (const [nombre, latex] of TEMPLATE_FAMILIES.flatMap((f) => f.items)) {
    ponValor(mf, '');
    inserta(mf, latex);
    const cuantos = huecos(mf);
    // the last time round all of them are filled
    for (let sin = 0; sin <= cuantos; sin++) {
      ponValor(mf, '');
      inserta(mf, latex);
      for (let i = 0; i < cuantos; i++) {
        if (i !== sin) teclea(mf, '2');
        irAHueco(mf);
      }
      const { sentencia } = leeFormula(`${mf.value}=`, () => false);
      const responde = sentencia && sentencia.type !== 'empty';
      if (sin === cuantos) llenas += responde && cuantos > 0 ? 1 : 0;
      else if (responde) mal.push(`${nombre}, without hole ${sin + 1}: ${mf.value}`);
    }
  }
  expect(mal).toEqual([]);
  expect(llenas).toBeGreaterThan(200);
});
