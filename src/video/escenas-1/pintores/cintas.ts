import { CAMPOS } from '../../../datos/constantes-clase';
import { FAMILIAS, PREFIJOS } from '../../../datos/unidades-clase';
import { F } from '../../kit/escenario';
import { box } from '../../kit/formas';
import { anchoFormula, formula } from '../../kit/formula';
import { icono } from '../../kit/iconos';
import type { Paleta } from '../../kit/paletas';
import { ancho, txt } from '../../kit/texto';
import type { PintaZona } from '../../kit/tipos';
import { cierraGrupo } from '../../kit/ventana';
import type { Lienzo, Zonas } from '../../tipos';
import { simbolo } from './valores';

function teclita(c: Lienzo, s: string, x: number, y: number, w: number, P: Paleta): void {
  box(c, x, y, w, 15, { r: 3, fill: P.key, stroke: P.keyLine, lw: 1 });
  txt(c, s, x + w / 2, y + 8, { size: 8.5, w: 400, font: F.main, color: P.ink, align: 'center' });
}

const ICONOS: Readonly<Record<string, string>> = {
  longitud: 'regla',
  masa: 'fa-solid fa-weight-hanging',
  tiempo: 'fa-solid fa-stopwatch',
  temperatura: 'fa-solid fa-temperature-half',
  angulo: 'angulo',
  area: 'fa-solid fa-vector-square',
  volumen: 'volumen',
  velocidad: 'fa-solid fa-gauge-high',
  fuerza: 'fa-solid fa-arrow-right',
  presion: 'fa-solid fa-gauge',
  energia: 'fa-solid fa-fire',
  potencia: 'fa-solid fa-plug',
  electricidad: 'fa-solid fa-bolt',
  frecuencia: 'fa-solid fa-wave-square',
  otras: 'fa-solid fa-atom',
};

const grande = (c: Lienzo, ic: string, s: string, x: number, y: number, w: number, P: Paleta): void => {
  icono(c, ic, x + w / 2, y + 14, 13, P.ink2);
  txt(c, s, x + w / 2, y + 30, { size: 8.5, w: 500, color: P.ink2, align: 'center' });
};

/** The ribbon of units. */
export const cintaUnidades: PintaZona = (c, [x, y], P, z) => {
  let gx = x + 8;
  const grupo = (nombre: string, w: number): void => {
    z.grupo[nombre] = [gx - 3, y + 2, w + 1, 46];
    gx = cierraGrupo(c, nombre, gx, y, w, P) + 4;
  };
  grande(c, 'lupa', 'Buscar unidad', gx, y, 62, P);
  z.cintaBoton['Buscar unidad'] = [gx, y + 3, 62, 33];
  grupo('Catálogo', 62);
  for (const [i, [s]] of PREFIJOS.entries()) {
    teclita(c, s === 'u' ? 'µ' : s, gx + 19 * (i % 5), y + 4 + 17 * Math.floor(i / 5), 17, P);
  }
  grupo('Prefijo', 93);
  for (const nombre of new Set(FAMILIAS.map((f) => f.grupo))) {
    const suyas = FAMILIAS.filter((f) => f.grupo === nombre);
    for (const [i, f] of suyas.entries()) {
      icono(c, ICONOS[f.id], gx + 34 * i + 16, y + 13, 13, P.ink2);
      txt(
        c,
        f.principal.replace('degC', '°C').replace('deg', '°').replace('^2', '²').replace('^3', '³'),
        gx + 34 * i + 14,
        y + 30,
        {
          size: 8.5,
          w: 500,
          color: P.ink2,
          align: 'center',
        },
      );
      icono(c, 'fa-solid fa-caret-down', gx + 34 * i + 28, y + 30, 6, P.ink3);
    }
    grupo(nombre, Math.max(34 * suyas.length - 2, ancho(c, nombre.toUpperCase(), 7, 500) + 8));
  }
};

const VISTOS = ['Universales', 'Cinemática y gravitación', 'Calor y termodinámica', 'Electricidad'];
const MAS: readonly (readonly [string, string])[] = [
  ['Densidades', 'materiales'],
  ['Ondas', 'frecuencia'],
  ['Óptica', 'luz'],
  ['Magnetismo', 'electro'],
  ['Partículas', 'particulas'],
  ['Moderna', 'universales'],
  ['Planck', 'astronomia'],
  ['Cosmología', 'astronomia'],
];

/** The ribbon of constants: a gallery for each field. */
export const cintaConstantes: PintaZona = (c, [x, y], P, z) => {
  let gx = x + 8;
  const grupo = (nombre: string, w: number): void => {
    z.grupo[nombre] = [gx - 3, y + 2, w + 1, 46] as const satisfies Zonas[string];
    gx = cierraGrupo(c, nombre, gx, y, w, P) + 4;
  };
  grande(c, 'lupa', 'Buscar constante', gx, y, 72, P);
  z.cintaBoton['Buscar constante'] = [gx, y + 3, 72, 33];
  grupo('Catálogo', 72);
  grande(c, 'griego', 'Símbolos Unicode', gx, y, 72, P);
  grupo('Símbolos', 72);
  for (const nombre of VISTOS) {
    const suyas = CAMPOS.find(([campo]) => campo === nombre)![1];
    for (const [i, s] of suyas.slice(0, 9).entries()) {
      const [kx, ky] = [gx + 25 * (i % 5), y + 3 + 18 * Math.floor(i / 5)];
      box(c, kx, ky, 23, 16, { r: 3, fill: P.key, stroke: P.keyLine, lw: 1 });
      const piezas = simbolo(s);
      const tam = Math.min(9.5, (9.5 * 21) / anchoFormula(c, piezas, 9.5));
      formula(c, piezas, kx + 11.5, ky + 11, { tam, color: P.ink, align: 'center' });
    }
    if (suyas.length > 9) {
      box(c, gx + 100, y + 21, 23, 16, { r: 3, fill: P.key, stroke: P.keyLine, lw: 1 });
      icono(c, 'fa-solid fa-chevron-down', gx + 111.5, y + 29, 7, P.ink2);
    }
    grupo(nombre, Math.max(123, ancho(c, nombre.toUpperCase(), 7, 500) + 8));
  }
  for (const [i, [s, ic]] of MAS.entries()) {
    const [kx, ky] = [gx + 60 * (i % 4), y + 11 + 18 * Math.floor(i / 4)];
    icono(c, ic, kx + 5, ky, 9, P.ink2);
    txt(c, s, kx + 12, ky + 0.5, { size: 8, w: 500, color: P.ink2 });
  }
  grupo('Más campos', 238);
};
