import { escapaXml } from '../../../kits/dom';
import { CatalogoComandos } from '../../../math/formulas/catalogo-comandos';
import { c, capitulo, k, tabla, tambien } from './piezas';

/** What can be typed by name, out of the catalogue that also completes it. */
const areas = (): string[] =>
  CatalogoComandos.AREAS.flatMap(({ id, nombre }) => {
    const suyas = CatalogoComandos.escribibles().filter((f) => f.area === id);
    const filas = suyas.map((f) => [c(f.ej), `<b>${escapaXml(f.rot)}</b>. ${escapaXml(f.desc)}${tambien(f.alias)}`]);
    return filas.length > 0 ? [`<h3>${escapaXml(nombre)}</h3>${tabla(['Por ejemplo', 'Qué hace'], ...filas)}`] : [];
  });

export const CONSULTA = capitulo('Para consultar', [
  'comandos',
  'fa-list',
  'Todas las funciones',
  () =>
    `<p>Al teclear las primeras letras en una fórmula, la hoja ofrece las que empiezan así. ${k('Ctrl', 'K')} también las encuentra.</p>${tambien('permutación número primo números primos imaginario')}${areas().join('')}`,
]);
