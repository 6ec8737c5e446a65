/*
 * Turns hand gestures on the plot into edits of the lab's text fields, so the text stays the only
 * store of the data. A point's index goes through _mapa to find its line in 'pares', so _mapa must
 * match the current text. Adding and removing return a label, or null when nothing was done.
 */
import { LabRegion } from '../../regions/lab';
import type { RegresionLab } from '.';

const { cifCampo } = LabRegion;

/** The handles of the game stand on multiples of it. */
const REJILLA = 0.05;

const alPaso = (v: number, paso: number): string => cifCampo(Math.round(v / paso) * paso, 12);

const par = ({ _rango: [rx, ry] }: RegresionLab, x: number, y: number): string => `${alPaso(x, rx)}, ${alPaso(y, ry)}`;

/** The lines of the field stay as they are, but for the one that was touched. */
const lineas = (lab: RegresionLab): string[] => lab.val('pares').split(/\r\n?|\n/);

const esEditable = (lab: RegresionLab): boolean =>
  lab.pestana === 'ajuste' || (lab.pestana === 'correlacion' && lab.val('cfuente') === 'datos');

export function arrastra(lab: RegresionLab, id: string, k: number, x: number, y: number): void {
  if (id === 'jA' || id === 'jB') {
    lab.pon(id, [x, y].map((v) => cifCampo(Math.round(v / REJILLA) * REJILLA, 6)).join(', '));
    return;
  }
  const linea = id === 'pts' ? lab._mapa[k] : undefined;
  // No source line is known for this point, so the text stays untouched.
  if (linea === undefined) return;
  lab.pon(
    'pares',
    lineas(lab)
      .with(linea, par(lab, x, y))
      .join('\n'),
  );
  if (lab.pestana !== 'correlacion') lab.pon('ejemplo', '');
}

export function anade(lab: RegresionLab, x: number, y: number): string | null {
  if (!esEditable(lab)) return null;
  const antes = lab.val('pares').trimEnd();
  // The newline goes in only after existing text: an empty field gets the pair as its first line,
  // with no blank one above.
  lab.pon('pares', `${antes}${antes && '\n'}${par(lab, x, y)}`);
  lab.pon('ejemplo', '');
  return 'Añadir un dato';
}

export function quita(lab: RegresionLab, id: string, k: number): string | null {
  const linea = id === 'pts' && esEditable(lab) ? lab._mapa[k] : undefined;
  if (linea === undefined) return null;
  lab.pon('pares', lineas(lab).toSpliced(linea, 1).join('\n'));
  lab.pon('ejemplo', '');
  return 'Quitar un dato';
}
