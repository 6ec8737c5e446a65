// Writes down for `npm test` how many tests passed, and by name what failed.
import { writeFileSync } from 'node:fs';
import { relative, resolve } from 'node:path';

const raiz = resolve(import.meta.dirname, '../..');

export default class {
  onTestRunEnd(modulos, sinCapturar) {
    const cuantas = { passed: 0, failed: 0, skipped: 0, pending: 0 };
    const fallan = [];
    for (const modulo of modulos) {
      const fichero = modulo.relativeModuleId;
      const antes = fallan.length;
      for (const prueba of modulo.children.allTests()) {
        const { state } = prueba.result();
        cuantas[state]++;
        if (state === 'failed') fallan.push({ fichero, prueba: prueba.fullName });
      }
      // it could not be loaded or tidied up, or the browser crashed before it ended
      if (fallan.length === antes && !['passed', 'skipped'].includes(modulo.state())) fallan.push({ fichero });
    }
    const seCayo = modulos.some((modulo) => modulo.state() === 'pending');
    for (const { VITEST_TEST_PATH: ruta, message } of sinCapturar) {
      if (ruta) fallan.push({ fichero: relative(raiz, ruta).replaceAll('\\', '/') });
      // that the browser is gone is told by the files that it left
      else if (!seCayo) fallan.push({ prueba: message.split('\n')[0] });
    }
    writeFileSync(
      process.env.TORV_INFORME,
      JSON.stringify({ bien: cuantas.passed, omitidas: cuantas.skipped, fallan }),
    );
  }
}
