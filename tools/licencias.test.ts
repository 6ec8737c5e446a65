import { expect, test } from 'vitest';
import { licencias } from './licencias';

/** What the program would ship with a package in it. */
function textosCon(paquete: string): string {
  let texto = '';
  const construccion = {
    getModuleIds: () => [`${process.cwd()}/node_modules/${paquete}/x.js`],
    getWatchFiles: () => [],
    emitFile: ({ source }: { source: string }) => (texto = source),
  };
  (licencias().generateBundle as unknown as (this: typeof construccion) => void).call(construccion);
  return texto;
}

test('a package ships with the text of its licence, or the build fails', () => {
  expect(textosCon('katex')).toContain('Permission is hereby granted');
  // it brings none: the text is ours
  expect(textosCon('@fontsource/dseg7')).toContain('SIL OPEN FONT LICENSE');
  expect(() => textosCon('pyodide')).toThrow('pyodide ships without');
});
