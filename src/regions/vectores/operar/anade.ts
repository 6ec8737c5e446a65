import { isUnit } from '../../../core/unidades/registro';
import { motivoDe } from '../../../kits/comun';
import type { OperacionVector, TipoOperacion } from '../../../math/vectores/base/modelo';
import { VectoresResultados as Resultados } from '../../../math/vectores/resultados';
import { numero } from '../../../math/vectores/resultados/numeros';
import { VectoresTabla as Tabla } from '../../../math/vectores/tabla';
import { cifrasJustas } from '../../../math/vectores/tarjeta/numeros';
import { TORV } from '../../../torv';
import { avisa } from '../avisa';
import { escalarOk } from '../modelo/piezas';
import { idNuevo } from '../modelo/sanea';
import { puntosOps } from '../pinta/operaciones';
import { aseguraPuntos } from '../plano/vista';
import type { VectoresRegion } from '../region';

export type Pedido = Omit<OperacionVector, 'id' | 'color'>;

const { TITULO, bonito } = Resultados;

const ENTRE: Partial<Record<TipoOperacion, string>> = {
  suma: ' + ',
  resta: ' − ',
  punto: '·',
  cruz: '×',
  angulo: ' y ',
};

const METODOS = {
  puntaCola: 'punta con cola',
  paralelogramo: 'por el paralelogramo',
  componentes: 'por componentes',
};

/** «F_1 + F_2»: the vectors of an operation. */
export function operandos(r: VectoresRegion, { tipo, args }: Pick<Pedido, 'tipo' | 'args'>): string {
  const nombres = args.flatMap((a) => r.modelo.vectores.find((v) => v.id === a)?.nombre ?? []);
  return nombres.map(bonito).join(ENTRE[tipo] ?? ', ');
}

/** What the model has is not drawn twice; a sum may be asked for in another way. */
function repetida(r: VectoresRegion, ya: OperacionVector, { metodo }: Pedido): OperacionVector {
  const quienes = operandos(r, ya);
  const nombre = ya.nombre ? bonito(ya.nombre) : TITULO[ya.tipo];
  if (!metodo || metodo === ya.metodo) {
    avisa(`${quienes} ya está en el dibujo${ya.nombre ? ` como ${nombre}` : ''}: no se repite.`, 'info');
    return ya;
  }
  const otra = { ...ya, metodo };
  const operaciones = r.modelo.operaciones.map((o) => (o === ya ? otra : o));
  r.ponOperaciones(operaciones, `Dibujar ${nombre} ${METODOS[metodo]}`);
  avisa(`La ${TITULO[ya.tipo].toLowerCase()} ${quienes} ya es ${nombre}: ahora se dibuja ${METODOS[metodo]}.`, 'info');
  return otra;
}

function nombreLibre({ modelo: { vectores, operaciones } }: VectoresRegion, tipo: TipoOperacion): string {
  const nombres = [...vectores, ...operaciones].map((x) => x.nombre?.replace(/[{}]/g, ''));
  const base = Tabla.BASES[tipo];
  return base ? Tabla.nombreEnOrden(base, new Set(nombres), isUnit) : '';
}

/** Adds an operation as one step; null when it cannot be computed, which is told. */
export function anade(r: VectoresRegion, pedido: Pedido, etiqueta?: string): OperacionVector | null {
  const { operaciones, vectores } = r.modelo;
  const { tipo, args } = pedido;
  const ya = Tabla.mismaOperacion(operaciones, tipo, args);
  if (ya) return repetida(r, ya, pedido);
  const id = idNuevo('o', new Set(operaciones.map((o) => o.id)));
  const color = Resultados.COLORES.resultante;
  const nueva: OperacionVector = { id, color, ...pedido, nombre: pedido.nombre ?? nombreLibre(r, tipo) };
  const res = Resultados.calcula(nueva, { vectores }, r.opcionesVectores());
  if (!res.ok) {
    avisa(`${TITULO[tipo]}: ${res.error}`);
    return null;
  }
  if (res.avisos[0]) avisa(res.avisos[0], 'info');
  r.ponOperaciones([...operaciones, nueva], etiqueta ?? `Añadir: ${TITULO[tipo].toLowerCase()}`);
  if (r._esp) r._esp.asegura();
  else aseguraPuntos(r, puntosOps(r));
  return nueva;
}

/** Asks for the factor of a multiple. A slider's name is kept, so that the vector follows it. */
export async function pideEscalar(r: VectoresRegion, id: string): Promise<OperacionVector | null> {
  const escrito = await TORV.App?.prompt({
    title: 'Producto por un escalar',
    label: 'k (un número como −2,5, o el nombre de un deslizador de la hoja):',
    value: '2',
    ok: 'Añadir',
  });
  const texto = escrito?.trim();
  if (!texto) return null;
  try {
    Resultados.escalarDe(texto, r.opcionesVectores());
  } catch (error) {
    avisa(motivoDe(error));
    return null;
  }
  // «2,5e3» and «1 000» are saved as plain decimals.
  const k = escalarOk(texto) ?? cifrasJustas(numero(texto), 12);
  return anade(r, { tipo: 'escalar', args: [k, id] });
}
