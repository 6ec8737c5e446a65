/*
 * Checks that the aliases, signatures and total of the Python catalogue agree with each other, and
 * that template places come out numbered.
 */
import { expect, test } from 'vitest';
import { CatalogoPython } from '.';

const { MODULOS, BUILTINS, PLANTILLAS, miembrosDe, cuantas } = CatalogoPython;

test('each alias has its members, written with its own name, and each list counts once', () => {
  expect(miembrosDe('numpy')).toBe(miembrosDe('np'));
  // Plain objects inherit toString, so this shows that only own keys count as aliases.
  expect([miembrosDe('toString'), miembrosDe('q')]).toEqual([[], []]);
  for (const [alias, { firma }] of Object.entries(MODULOS)) {
    const malas = miembrosDe(alias).filter((e) => !e.f.startsWith(`${firma}.${e.n}`));
    expect(malas).toEqual([]);
  }
  // Aliases of one module return the same array, which the Set therefore keeps once.
  const listas = new Set(Object.keys(MODULOS).map(miembrosDe));
  const miembros = [...listas].reduce((suma, lista) => suma + lista.length, 0);
  expect(cuantas()).toBe(miembros + BUILTINS.length + PLANTILLAS.length + CatalogoPython.PALABRAS.length);
});

test('the places of a template are numbered from 1 and keep their text', () => {
  const { c } = PLANTILLAS.find(({ n }) => n === 'función')!;
  expect(c).toBe(['def ${', '1:f}(${', '2:x}):\n    return ${', '3:x**2 + 1}\n$0'].join(''));
});
