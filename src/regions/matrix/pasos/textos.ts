import { copiaTexto, el } from '../../../kits/dom';
import { avisa } from '../edita';
import type { MatrixRegion } from '../region';
import { sistemaLatex } from './escribe';
import { Vista } from './vista';

/** The equations as they were typed, empty cells and expressions too. */
export function verSistema(r: MatrixRegion): void {
  new Vista(r, 'El sistema que representa')
    .parrafo(
      'Cada fila de la matriz ampliada es una ecuación: los coeficientes multiplican a las incógnitas y lo que hay tras la raya es el término independiente.',
    )
    .bloque('El sistema', sistemaLatex(r.ahora.cells, r.doc.graph))
    .abre();
}

function copiaRegistro(lineas: readonly string[]): void {
  void copiaTexto(lineas.join('\n')).then((hecho) => {
    if (hecho) avisa('Registro copiado.', 'ok');
  });
}

/** The row operations, in the order in which they were made. */
export function verBitacora(r: MatrixRegion): void {
  const lineas = r.bitacora.map((t, k) => `${k + 1}) ${t}`);
  new Vista(r, 'Registro de operaciones')
    .parrafo(
      'Estas son las operaciones elementales que se han hecho sobre la matriz, en orden. Deshacer (Ctrl+Z) las va quitando de la matriz, pero el registro se queda para poder copiarlo al cuaderno.',
    )
    .pon(
      el(
        'ol',
        null,
        r.bitacora.map((t) => el('li', null, t)),
      ),
    )
    .pon(
      el('button', { type: 'button', class: 'torv-btn', onclick: () => copiaRegistro(lineas) }, 'Copiar el registro'),
    )
    .abre();
}
