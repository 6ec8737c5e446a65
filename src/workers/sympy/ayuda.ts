import type { Pregunta } from '../../math/algebra/sympy/celdas/tipos';
import { BIBLIOTECAS, type Interprete } from './arranque';
import { llama } from './puerta';

// jedi and parso read files that lie beside their code.
const DESPLIEGA = `
import site, zipfile
with zipfile.ZipFile('${BIBLIOTECAS}') as _libs:
    _libs.extractall(site.getsitepackages()[0], [n for n in _libs.namelist() if n.startswith(('jedi/', 'parso/'))])
del _libs
`;

/** Answers a question of the code editor. The first one prepares the assistant; what fails then is not tried again. */
export function ayuda(interprete: Interprete, pregunta: Pregunta, texto: string): unknown {
  if (interprete.asistente === undefined) {
    interprete.asistente = false;
    interprete.py.runPython(DESPLIEGA);
    interprete.py.runPython(texto);
    interprete.asistente = true;
  }
  if (!interprete.asistente) throw new Error('falta el ayudante de Python');
  return llama(interprete, '_torv_jedi_responde', pregunta);
}
