import { expect } from 'vitest';
import { AST } from '../lenguaje';
import { isUnit } from '../unidades/registro';
import { Evaluator } from '.';
import { isFn, type Valor } from './valores';

/** A sheet for tests: lines one under the other, each seeing the definitions above it. */
export function hoja(): (linea: string) => ReturnType<typeof Evaluator.runStatement> {
  const valores = new Map<string, Valor>();
  const ambito = { get: (n: string) => valores.get(n) };
  const isFunction = (n: string) => isFn(valores.get(n));
  return (linea) => {
    const r = Evaluator.runStatement(AST.parse(linea, { isUnit, isFunction }), ambito, { sinPolar: true });
    if (isFn(r.value)) r.value.scope ??= ambito;
    if (typeof r.writes === 'string' && r.value) valores.set(r.writes, r.value);
    return r;
  };
}

/** What the user reads: the value, "→" for the algebra engine, or "✗" and the error. */
export function leido({ error, needsSymbolic, display, value }: ReturnType<ReturnType<typeof hoja>>): string {
  if (error) return `✗ ${error}`;
  if (needsSymbolic) return '→';
  return display?.texto ?? (value ? Evaluator.valueText(value, {}) : '');
}

/**
 * Runs a sheet written as "line ⟶ what is read", with definitions on lines of their own. An error is given by a part of
 * it after "✗", a notice by a part of it after "⚠".
 */
export function compruebaHoja(texto: string): void {
  const corre = hoja();
  for (const renglon of texto.split('\n').map((l) => l.trim())) {
    if (!renglon) continue;
    const [linea, resto] = renglon.split('⟶').map((t) => t.trim()) as [string, string?];
    const resultado = corre(linea);
    const lee = leido(resultado);
    if (resto === undefined) {
      expect(resultado.error, linea).toBeNull();
      continue;
    }
    const [esperado, ...avisos] = resto.split('⚠').map((t) => t.trim()) as [string, ...string[]];
    if (esperado.startsWith('✗')) {
      expect(lee, linea).toMatch(/^✗/);
      expect(lee, linea).toContain(esperado.slice(1).trim());
    } else expect(lee, linea).toBe(esperado);
    const todos = (resultado.avisos ?? []).map((a) => a.texto).join('\n');
    for (const aviso of avisos) {
      if (aviso === 'nada') expect(todos, linea).toBe('');
      else expect(todos, linea).toContain(aviso);
    }
  }
}
