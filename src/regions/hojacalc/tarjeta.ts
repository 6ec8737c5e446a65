import type { RegionRecord, Tarjeta } from '../../core/documento';

type Registro = Record<string, unknown>;

const lista = (valor: unknown): Registro[] => (Array.isArray(valor) ? (valor as Registro[]) : []);
const texto = (valor: unknown): string => (typeof valor === 'string' ? valor : '');

/** The title of a spreadsheet, and to find it also its sheets, their headings and its published names. */
function dice(datos: RegionRecord): [string, string] {
  const nombre = texto(datos.titulo) || texto(datos.archivo) || 'Hoja de cálculo';
  const hojas = lista((datos.libro as Registro | undefined)?.hojas).map((hoja) => {
    const [cabecera = []] = (hoja.celdas ?? []) as unknown[][];
    const textos = cabecera.map((c) => (Array.isArray(c) && c[0] === 's' ? texto(c[1]) : ''));
    return [texto(hoja.nombre), ...textos].join(' ');
  });
  return [nombre, [nombre, ...hojas, ...lista(datos.enlaces).map((e) => texto(e.nombre))].join(' ')];
}

export const tarjeta: Tarjeta = {
  nombre: 'hoja de cálculo',
  icono: 'fa-solid fa-table',
  cinta: [
    {
      grupo: 'Dibujo y medios',
      orden: 70,
      svg: 'hoja-calculo',
      label: 'Hoja de cálculo',
      title: 'Celdas para escribir datos y fórmulas; también abre archivos de Excel',
      alias: 'excel tabla de datos medidas notas',
      pequeno: true,
    },
  ],
  dice,
};
