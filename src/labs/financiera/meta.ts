import { Financiera } from '../../math/estadistica/financiera';
import type { MetaLab } from '../../regions/lab/tipos';

const CAPITALIZA = Financiera.PERIODOS.map(([m, nombre]) => [String(m), nombre] as const);
const PAGOS = [
  ['12', 'cada mes'],
  ['24', 'cada quincena'],
  ['52', 'cada semana'],
  ['6', 'cada dos meses'],
  ['4', 'cada trimestre'],
  ['2', 'cada semestre'],
  ['1', 'cada año'],
] as const;
const TASA = [
  ['nominal', 'nominal anual'],
  ['efectiva', 'efectiva anual (TAE)'],
  ['periodica', 'de cada periodo'],
] as const;

export const meta = {
  id: 'financiera',
  titulo: 'Matemática financiera',
  corto: 'Financiera',
  desc: 'Interés simple y compuesto, tasas equivalentes, ahorro con cuotas, préstamos con su tabla de amortización, VAN y TIR, y el crecimiento comparado',
  icono: 'fa-solid fa-coins',
  grupo: 'Datos',
  orden: 18,
  w: 660,
  pestanas: [
    {
      id: 'simple',
      nombre: 'Interés simple',
      ayuda:
        'Deja en blanco el dato que buscas: el capital, la tasa, el tiempo o el montante. Los intereses se calculan siempre sobre el capital inicial, I = C·i·t.',
      busca: 'capital tasa montante intereses dinero despejar',
      dibujo: 'plano',
      iguales: false,
      campos: [
        { k: 'sC', rot: 'capital C', def: '1000', ph: 'lo que se busca' },
        { k: 'si', rot: 'tasa anual i (%)', def: '5', ph: 'lo que se busca' },
        { k: 'st', rot: 'tiempo t', def: '3', ph: 'lo que se busca' },
        {
          k: 'sund',
          rot: 'en',
          tipo: 'sel',
          def: 'anos',
          opciones: [
            ['anos', 'años'],
            ['semestres', 'semestres'],
            ['cuatrimestres', 'cuatrimestres'],
            ['trimestres', 'trimestres'],
            ['bimestres', 'bimestres'],
            ['meses', 'meses'],
            ['quincenas', 'quincenas'],
            ['semanas', 'semanas'],
            ['dias', 'días (año de 365)'],
            ['dias360', 'días (año de 360)'],
          ],
        },
        { k: 'sM', rot: 'montante M', ph: 'lo que se busca' },
      ],
    },
    {
      id: 'compuesto',
      nombre: 'Interés compuesto',
      ayuda:
        'Los intereses de cada periodo se suman al capital y ganan intereses también. Deja en blanco el dato que buscas: el capital, la tasa, el tiempo o el montante.',
      busca: 'capitalización montante valor futuro valor presente logaritmo',
      dibujo: 'plano',
      iguales: false,
      campos: [
        { k: 'cC', rot: 'capital C', def: '1000', ph: 'lo que se busca' },
        { k: 'ci', rot: 'tasa (%)', def: '12', ph: 'lo que se busca' },
        { k: 'ctt', rot: 'que es', tipo: 'sel', def: 'nominal', opciones: TASA },
        { k: 'cm', rot: 'capitalización', tipo: 'sel', def: '12', opciones: CAPITALIZA },
        { k: 'ct', rot: 'años t', def: '5', ph: 'lo que se busca' },
        { k: 'cM', rot: 'montante M', ph: 'lo que se busca' },
      ],
    },
    {
      id: 'tasas',
      nombre: 'Tasas equivalentes',
      ayuda:
        'La misma tasa dicha de todas las maneras. Dos tasas son equivalentes cuando dan la misma efectiva anual, que es lo único que se puede comparar entre dos bancos.',
      busca: 'nominal efectiva periódica anticipada continua TAE EA conversión de tasas convertir',
      dibujo: 'plano',
      iguales: false,
      campos: [
        { k: 'tv', rot: 'tasa (%)', def: '24' },
        {
          k: 'tt',
          rot: 'que es',
          tipo: 'sel',
          def: 'nominal',
          opciones: [
            ['nominal', 'nominal anual'],
            ['periodica', 'de cada periodo'],
            ['efectiva', 'efectiva anual (TAE)'],
            ['anticipada', 'nominal anual anticipada'],
            ['continua', 'continua (fuerza de interés)'],
          ],
        },
        { k: 'tm', rot: 'capitalización', tipo: 'sel', def: '12', opciones: CAPITALIZA },
        { k: 'tC', rot: 'capital (opcional)', ph: 'para ver los montantes' },
        { k: 'tanos', rot: 'años (opcional)', ph: 'para ver los montantes' },
      ],
    },
    {
      id: 'ahorro',
      nombre: 'Ahorro con cuotas',
      ayuda:
        'Una cantidad igual cada mes en una cuenta que da intereses. Deja en blanco lo que buscas: la cuota, los años o lo que se junta al final.',
      busca: 'anualidades rentas imposiciones aportes plan de pensiones jubilación valor futuro cuánto ahorrar al mes',
      dibujo: 'plano',
      iguales: false,
      campos: [
        { k: 'aR', rot: 'cuota', def: '100', ph: 'lo que se busca' },
        { k: 'am', rot: 'se aporta', tipo: 'sel', def: '12', opciones: PAGOS },
        {
          k: 'acu',
          rot: 'al',
          tipo: 'sel',
          def: 'fin',
          opciones: [
            ['fin', 'final de cada periodo'],
            ['ini', 'principio de cada periodo'],
          ],
        },
        { k: 'ai', rot: 'tasa (%)', def: '6' },
        { k: 'att', rot: 'que es', tipo: 'sel', def: 'nominal', opciones: TASA },
        { k: 'a0', rot: 'ya ahorrado', def: '0' },
        { k: 'at', rot: 'años', def: '10', ph: 'lo que se busca' },
        { k: 'aS', rot: 'al final', ph: 'lo que se busca' },
      ],
    },
    {
      id: 'prestamo',
      nombre: 'Préstamo',
      ayuda:
        'Qué parte de cada cuota son intereses y qué parte devuelve lo prestado. La tabla va redondeada al céntimo, como la del banco, y la última cuota la cuadra.',
      busca: 'amortización cuota hipoteca crédito sistema francés alemán americano saldo intereses totales',
      dibujo: 'plano',
      iguales: false,
      grafica: true,
      campos: [
        { k: 'pC', rot: 'préstamo', def: '10000' },
        { k: 'pi', rot: 'tasa (%)', def: '12' },
        { k: 'ptt', rot: 'que es', tipo: 'sel', def: 'nominal', opciones: TASA },
        { k: 'pm', rot: 'se paga', tipo: 'sel', def: '12', opciones: PAGOS },
        { k: 'pn', rot: 'número de cuotas', def: '24' },
        {
          k: 'psis',
          rot: 'sistema',
          tipo: 'sel',
          def: 'frances',
          ancho: 'medio',
          opciones: [
            ['frances', 'francés: cuota constante'],
            ['aleman', 'alemán: se devuelve siempre lo mismo'],
            ['americano', 'americano: todo el capital al final'],
          ],
        },
        {
          k: 'pver',
          rot: 'tabla',
          deVista: true,
          tipo: 'sel',
          def: 'auto',
          opciones: [
            ['auto', 'la que quepa'],
            ['cuotas', 'cuota a cuota'],
            ['anos', 'año por año'],
          ],
        },
      ],
    },
    {
      id: 'proyecto',
      nombre: 'VAN y TIR',
      ayuda:
        'Lo que se pone y lo que se recibe, un flujo por periodo: el primero es el de hoy, y lo que se paga va con signo menos. El VAN trae todo a hoy con la tasa que se exige; la TIR es la tasa que lo deja en cero.',
      busca:
        'valor actual neto valor presente neto VPN tasa interna de retorno inversión flujo de caja payback rentabilidad',
      dibujo: 'plano',
      iguales: false,
      campos: [
        { k: 'vf', rot: 'flujos', tipo: 'lista', dinero: true, def: '-1000; 300; 400; 400; 300', ancho: 'largo' },
        { k: 'vi', rot: 'tasa exigida (%)', def: '10' },
      ],
    },
    {
      id: 'comparar',
      nombre: 'Simple y compuesto',
      ayuda:
        'El mismo capital a la misma tasa, con interés simple, compuesto y continuo. Alarga el tiempo y mira cómo la curva deja atrás a la recta.',
      busca: 'crecimiento exponencial regla del 72 duplicar capital continuo número e',
      dibujo: 'plano',
      iguales: false,
      campos: [
        { k: 'mC', rot: 'capital C', def: '1000' },
        { k: 'mi', rot: 'tasa nominal anual (%)', def: '10' },
        { k: 'mt', rot: 'años t', def: '20' },
        { k: 'mm', rot: 'capitalización', tipo: 'sel', def: '1', opciones: CAPITALIZA },
      ],
    },
  ],
} as const satisfies MetaLab;
