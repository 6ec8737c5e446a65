// Writes down for `npm test` how many tests of the built program passed, and by name what failed.
import { writeFileSync } from 'node:fs';
import { basename } from 'node:path';

export default class {
  sueltos = [];

  onBegin(_, todo) {
    this.todo = todo;
  }

  /** Outside any test, as in a file that can't be loaded. */
  onError({ message }) {
    this.sueltos.push({ prueba: message.split('\n')[0] });
  }

  onEnd() {
    const pruebas = this.todo?.allTests() ?? [];
    const omitida = (prueba) => prueba.expectedStatus === 'skipped';
    const mal = pruebas.filter((prueba) => !omitida(prueba) && prueba.outcome() !== 'expected');
    const omitidas = pruebas.filter(omitida).length;
    const fallan = mal.map(({ location, title }) => ({ fichero: `e2e/${basename(location.file)}`, prueba: title }));
    const informe = { bien: pruebas.length - mal.length - omitidas, omitidas, fallan: [...fallan, ...this.sueltos] };
    writeFileSync(process.env.TORV_INFORME, JSON.stringify(informe));
  }

  printsToStdio = () => false;
}
