import { VectoresFisicaHoja } from '../../../../math/fisica/fuerzas-hoja';
import { ponCopia } from '../../../base/copias';
import { nombresDeOtros } from '../../../base/filas';
import { avisa } from '../../avisa';
import { FISICA } from '../../copias';
import type { VectoresRegion } from '../../region';

/** Writes the solution of the drawn problem below the region, in five steps that calculate. */
export function escribe(r: VectoresRegion, enLugarDe?: readonly string[]): string[] | null {
  if (!r.modelo.fisica) {
    avisa('Ponga antes una plantilla de física (Física › Plantillas).', 'info');
    return null;
  }
  const bloque = VectoresFisicaHoja.bloque(r.modelo, {
    valores: r.leidosSI(),
    ocupados: nombresDeOtros(r, enLugarDe).definidos,
  });
  if (!bloque.ok) {
    avisa(`Resolver en la hoja: ${bloque.error}`);
    return null;
  }
  const ids = ponCopia(r, [FISICA], bloque.filas, 'Resolver la física en la hoja', enLugarDe);
  if (enLugarDe) return ids;
  const conLetra = bloque.sufijo
    ? `, con la letra «${bloque.sufijo}» en los nombres porque la hoja ya usaba algunos`
    : '';
  avisa(
    `Escrito debajo, en cinco pasos (Datos, Incógnita, Fórmulas, Procedimiento y Validación)${conLetra}. Si arrastra una fuerza, todo se recalcula. Ctrl+Z lo quita.`,
    'ok',
    7000,
  );
  return ids;
}
