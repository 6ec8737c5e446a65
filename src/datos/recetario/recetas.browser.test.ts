import 'katex/dist/katex.min.css';
import '../../math/formulas/latex';
import { beforeAll, expect, test } from 'vitest';
import { hoja, leido } from '../../core/evaluador/hoja.prueba';
import { latexToPlain } from '../../core/lenguaje/latex';
import { ajustaCampo, type Campo, cargaCampo, enfocaCampo } from '../../kits/campo';
import { RecetarioDatos } from '.';
import { mismaRespuesta } from './compara.prueba';

beforeAll(cargaCampo);

const escritas = RecetarioDatos.recetas.flatMap(({ t, hoja, res }) => (hoja ? [[t, hoja, res] as const] : []));

test.each(escritas)('%s: %s', async (_, escrita, res) => {
  const mf = document.createElement('math-field') as Campo;
  ajustaCampo(mf);
  document.body.replaceChildren(mf);
  enfocaCampo(mf, escrita);
  const plano = latexToPlain(mf.value);
  const responde = leido(hoja()(plano));
  // the algebra engine's answers are another test's
  if (responde === '→') expect(leido(hoja()(escrita))).toBe('→');
  else expect([responde, res], plano).toSatisfy(([a, b]) => mismaRespuesta(a, b));
});
