import type { OpcionMenu } from '../../core/documento/tipos';
import { colLetras } from '../../math/hojacalc/libro/notacion';
import { descargaCsv, descargaXlsx, eligeArchivo } from './archivo';
import { dialogoEnlace } from './enlaces';
import { alternaTitulos, nombraColumna, opcionesEje } from './estructura';
import { alterna, alternaCinta, borraFormato, decimales, formato, tipoNumero } from './formato';
import { opcionesGrafico } from './inserta-grafico';
import { anchoJusto, cambiaMedida, pideMedida } from './medidas';
import { autosumaSel, ordenaSel } from './orden';
import { opcionesHoja } from './pestanas';
import { borraRangos, copia, pega } from './portapapeles';
import type { HojaCalcRegion } from './region';

const deFormato = (r: HojaCalcRegion): OpcionMenu[] => [
  { label: 'Negrita', icon: 'fa-solid fa-bold', hint: 'Ctrl+N', run: () => alterna(r, 'b') },
  { label: 'Cursiva', icon: 'fa-solid fa-italic', hint: 'Ctrl+K', run: () => alterna(r, 'i') },
  { label: 'Subrayado', icon: 'fa-solid fa-underline', hint: 'Ctrl+U', run: () => alterna(r, 'u') },
  { sep: true },
  {
    label: 'Número con 2 decimales',
    run: () => formato(r, (fmt) => ({ ...fmt, nf: 'num', d: 2 }), 'Formato de número'),
  },
  { label: 'Porcentaje', run: () => tipoNumero(r, 'pct') },
  { label: 'Científica (1,2E+03)', run: () => tipoNumero(r, 'cien') },
  { label: 'Más decimales', run: () => decimales(r, 1) },
  { label: 'Menos decimales', run: () => decimales(r, -1) },
  { sep: true },
  { label: 'Borrar el formato', icon: 'fa-solid fa-text-slash', run: () => borraFormato(r) },
  {
    label: r.data.cinta ? 'Ocultar la cinta de formato' : 'Mostrar la cinta de formato',
    icon: 'fa-solid fa-paintbrush',
    run: () => alternaCinta(r),
  },
];

const deCeldas = (r: HojaCalcRegion): OpcionMenu[] => [
  { label: 'Copiar', icon: 'fa-regular fa-copy', hint: 'Ctrl+C', run: () => copia(r, false) },
  { label: 'Cortar', icon: 'fa-solid fa-scissors', hint: 'Ctrl+X', run: () => copia(r, true) },
  { label: 'Pegar', icon: 'fa-regular fa-paste', hint: 'Ctrl+V', run: () => void pega(r) },
  {
    label: 'Borrar',
    icon: 'fa-solid fa-eraser',
    hint: 'Supr',
    sub: [
      { label: 'El contenido (deja el formato)', hint: 'Supr', run: () => borraRangos(r, r.rangos()) },
      { label: 'El formato (deja el contenido)', run: () => borraFormato(r) },
      { label: 'Todo', run: () => borraRangos(r, r.rangos(), 'Borrar todo', true) },
    ],
  },
  { label: 'Formato de celdas', icon: 'fa-solid fa-paintbrush', sub: deFormato(r) },
  { label: 'Insertar (filas, columnas o celdas)', icon: 'fa-regular fa-square-plus', sub: opcionesEje(r, true) },
  { label: 'Eliminar (filas, columnas o celdas)', icon: 'fa-regular fa-square-minus', sub: opcionesEje(r, false) },
  {
    label: 'Ordenar',
    icon: 'fa-solid fa-arrow-down-a-z',
    sub: [
      { label: 'De menor a mayor (A→Z)', icon: 'fa-solid fa-arrow-down-a-z', run: () => ordenaSel(r, true) },
      { label: 'De mayor a menor (Z→A)', icon: 'fa-solid fa-arrow-down-z-a', run: () => ordenaSel(r, false) },
    ],
  },
  { label: 'Autosuma (Σ)', icon: 'fa-solid fa-plus', hint: 'Alt+=', run: () => autosumaSel(r) },
  { label: 'Insertar gráfico', icon: 'fa-solid fa-chart-column', sub: opcionesGrafico(r) },
  {
    label: 'Tamaño',
    icon: 'fa-solid fa-left-right',
    sub: [
      { label: 'Ancho de columna…', run: () => void pideMedida(r, 'col') },
      {
        label: 'Ajustar el ancho al contenido',
        hint: 'doble clic en el borde',
        run: () => cambiaMedida(r, 'col', r.sel.ac, anchoJusto(r, r.sel.ac)),
      },
      { label: 'Alto de fila…', run: () => void pideMedida(r, 'fila') },
    ],
  },
  {
    label: r.hoja().titulos ? 'Quitar la fila de títulos' : 'Fila 1 = títulos (fija arriba)',
    icon: 'fa-solid fa-heading',
    run: () => alternaTitulos(r),
  },
  {
    label: `Nombre de la columna ${colLetras(r.sel.ac)}…`,
    icon: 'fa-solid fa-tag',
    hint: 'doble clic en la letra',
    run: () => void nombraColumna(r, r.sel.ac),
  },
  { label: 'Hojas del libro', icon: 'fa-solid fa-table-list', sub: opcionesHoja(r, r.data.activa) },
];

/** What the region offers before what the sheet does. */
export function acciones(r: HojaCalcRegion): OpcionMenu[] {
  const abre: OpcionMenu = {
    label: 'Abrir otro archivo…',
    icon: 'fa-solid fa-folder-open',
    disabled: r.locked,
    run: () => eligeArchivo(r),
  };
  if (!r.data.libro) return [abre];
  return [
    ...deCeldas(r),
    abre,
    {
      label: 'Enlazar el rango elegido…',
      icon: 'fa-solid fa-link',
      disabled: r.locked,
      run: () => void dialogoEnlace(r),
    },
    { label: 'Guardar como .xlsx', icon: 'fa-solid fa-file-excel', run: () => void descargaXlsx(r) },
    { label: 'Guardar la pestaña como .csv', icon: 'fa-solid fa-file-csv', run: () => descargaCsv(r) },
  ];
}
