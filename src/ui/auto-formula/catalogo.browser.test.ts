import 'katex/dist/katex.min.css';
import '../../math/formulas/latex';
import { beforeAll, expect, test } from 'vitest';
import { Evaluator } from '../../core/evaluador';
import { AST } from '../../core/lenguaje';
import type { NodoCall, Sentencia } from '../../core/lenguaje/tipos';
import { isUnit } from '../../core/unidades/lee';
import { ajustaCampo, type Campo, cargaCampo, inserta, irAHueco, teclea } from '../../kits/campo';
import { CatalogoComandos, leeForma } from '../../math/formulas/catalogo-comandos';
import { leeFormula } from '../../regions/math/lecturas/lectura';

let mf: Campo;

beforeAll(async () => {
  await cargaCampo();
  mf = document.createElement('math-field') as Campo;
  ajustaCampo(mf);
  document.body.append(mf);
});

const ninguna = (): boolean => false;

/** What a statement gives, as the user reads it. */
function lee(sentencia: Sentencia | null, error: string | null = null): string {
  if (!sentencia) return `✗ ${error}`;
  const r = Evaluator.runStatement(sentencia, null, {});
  if (r.error) return `✗ ${r.error}`;
  // the field writes parentheses of its own
  if (r.needsSymbolic && sentencia.type === 'eval') return AST.toText(sentencia.expr).replace(/[()]/g, '');
  return r.display?.texto ?? 'definida';
}

const escrita = (): string => {
  const { sentencia, error } = leeFormula(mf.value, ninguna);
  return lee(sentencia, error);
};

test('every example, typed key by key, gives what the card says', () => {
  const leidas = CatalogoComandos.escribibles().map(({ ej }) => {
    mf.value = '';
    teclea(mf, ej);
    return [ej, escrita()];
  });
  const esperadas = CatalogoComandos.escribibles().map(({ ej }) => [
    ej,
    lee(AST.parse(ej, { isUnit, isFunction: ninguna })),
  ]);
  expect(leidas).toEqual(esperadas);
});

test('every template, with its holes filled, is a call of its card', () => {
  for (const { n, ej, tex, relleno } of CatalogoComandos.escribibles()) {
    const { casillas } = leeForma(relleno ? `f(${relleno})` : ej);
    const huecos = tex.split('#?').length - 1;
    mf.value = '';
    inserta(mf, tex);
    for (const casilla of casillas.slice(0, huecos)) {
      teclea(mf, casilla);
      irAHueco(mf);
    }
    const { sentencia, error } = leeFormula(mf.value, ninguna);
    expect(error, `${n}: ${mf.value}`).toBeNull();
    const { expr } = sentencia as { expr: NodoCall };
    expect([expr.name, expr.args?.length], `${n}: ${mf.value}`).toEqual([AST.ALIAS.get(n) ?? n, huecos]);
  }
});
