/**
 * What the program relies on of modules that may be missing from a page. Each is reached through `TORV` at call time;
 * the module itself registers an object that satisfies the type given here.
 */
import type { Documento, Enlazado, Region } from './documento/tipos';
import type { Sentencia } from './lenguaje/tipos';
import type { VistaHoja } from './servicios';

export interface PaletaColor {
  /** The ink that reads well on a background, or null when the colour cannot be read. */
  contraste(fondo: string): string | null;
  RE_COLOR: RegExp;
}

export interface Cuadros {
  /** A clean copy of a coloured box, or null when it is not one. */
  sanea(cuadro: unknown): Record<string, unknown> | null;
}

export type SaneaHTML = (html: string, opciones?: { recorta?: (nota: string) => void; externo?: boolean }) => string;

export interface EncabezadoPie {
  /** A clean header and footer record with defaults for what is missing. */
  sanea(hf: unknown): Record<string, unknown> & { num: { activo: boolean } };
}

export interface Encabezados {
  pinta(hoja: unknown, capa: HTMLElement, medidas: { pages: number; ph: number; W: number }): boolean;
  zonaEn(hoja: unknown, punto: { x: number; y: number }): 'enc' | 'pie' | null;
  paginaEn(hoja: unknown, punto: { x: number; y: number }): number;
  editar(zona: 'enc' | 'pie', pagina: number, tercio: 'izq' | 'centro' | 'der'): boolean;
  abrir(o: { zona: 'enc' | 'pie' }): void;
  conservar(): HTMLElement | null;
  /** Menus at a point of the window. */
  menuZona(zona: 'enc' | 'pie', x: number, y: number): void;
  menuNumero(x: number, y: number): void;
  /** Moves regions out of the bands, as one undo step, and tells. */
  encajar(doc?: Documento, o?: { callado?: boolean }): unknown;
}

export interface Fondo {
  id: string;
  paso: number;
  color: string | null;
  opacidad: number;
}

export interface Margenes {
  arriba: number;
  abajo: number;
  izq: number;
  der: number;
}

export interface DisenoPagina {
  tamano: string;
  orientacion: 'vertical' | 'apaisada';
  anchoCm: number;
  altoCm: number;
  /** In millimetres. */
  margenes: Margenes;
  numeracion: boolean;
  saltos: boolean;
  hf?: Record<string, unknown>;
}

export interface OpcionesPagina {
  /** Label of the undo step. */
  label?: string;
  /** Apply without an undo step. */
  silencioso?: boolean;
}

/** Page design: size, margins, numbering and background of the paper. */
export interface Pagina {
  doc: Documento | null;
  PX_CM: number;
  MIN_CM: number;
  MAX_CM: number;
  FONDOS: { id: string; nombre: string; icono: string }[];
  init(hoja: VistaHoja): void;
  normaliza(): DisenoPagina;
  medidas(): { w: number; h: number; wpx: number; hpx: number };
  margenesPx(): Margenes;
  get(): DisenoPagina & { fondo: Fondo };
  fondo(): Fondo;
  /** One margin may change alone. */
  set(parche: Partial<Omit<DisenoPagina, 'margenes'>> & { margenes?: Partial<Margenes> }, o?: OpcionesPagina): void;
  setAnchoCm(cm: number, o?: OpcionesPagina): void;
  anchoEstandar(): void;
  setFondo(id: string, o?: Partial<Fondo> & { silencioso?: boolean }): void;
  aplicar(): void;
  pintaMargenes(): void;
  /** The patterns that are drawn, when the paper's size changed. */
  pintaFondo(): void;
  menuFondos(x?: number, y?: number): void;
  abrirModal(): Promise<void>;
}

/** Left, centred, right and decimal. */
export type TipoTabulador = 'L' | 'C' | 'R' | '.';

export interface Tabulador {
  /** From the left margin. */
  cm: number;
  tipo: TipoTabulador;
}

export interface AjustesRegla {
  tabs: Tabulador[];
  /** First line, from the left indent, in cm. */
  primera: number;
  /** Left indent, from the left margin, in cm. */
  sangria: number;
  /** Kind of the next tab stop. */
  tipo: TipoTabulador;
}

/** In centimetres and in paper pixels. */
export type MargenesRegla = Margenes & { izqPx: number; derPx: number; arribaPx: number; abajoPx: number };

export type EstadoRegla = AjustesRegla & { margenes: MargenesRegla };

/** The rulers of the paper: margins, indents and tab stops. */
export interface Regla {
  /** Null until there is a sheet view. */
  sheet: VistaHoja | null;
  init(hoja: VistaHoja): void;
  normaliza(): AjustesRegla;
  margenes(): MargenesRegla;
  /** Tab stops in paper pixels from the left margin, ascending. */
  tabs(): number[];
  /** In paper pixels; the first line counts from the left indent. */
  sangrias(): { primeraPx: number; izquierdaPx: number };
  tipoActivo(): TipoTabulador;
  /** The kind of the next tab stops; without one, the next kind in turn. */
  cambiarTipo(tipo?: TipoTabulador): TipoTabulador;
  /** Entries are records in cm, or positions in paper pixels. */
  setTabs(lista: (number | (Partial<Tabulador> & { x?: number }))[], label?: string): void;
  reset(): void;
  dibujar(): void;
  estado(): EstadoRegla;
  /** Margins, indents or tab stops changed. The answer takes the listener away. */
  on(ev: 'cambio', fn: (estado: EstadoRegla) => void): () => void;
}

export type ClaveInstrumento = 'regla' | 'transportador' | 'escuadra' | 'cartabon' | 'compas';
export type HerramientaDibujo = 'puntero' | 'lapiz' | 'pluma' | 'borrador' | 'figura' | 'emoji' | 'texto';

/** Sides of a polygon, points of a star and teeth of a gear. */
export interface CuentasFigura {
  lados: number;
  puntas: number;
  dientes: number;
}

/** The drawing instruments' layer, made the first time one is taken out. */
export interface CapaInstrumentos {
  /** The tool held. */
  readonly modo: HerramientaDibujo;
  setModo(modo: HerramientaDibujo): void;
  hay(clave: ClaveInstrumento): boolean;
  hayAlguno(): boolean;
  abiertos(): ClaveInstrumento[];
  /** Takes an instrument out or puts it away. */
  alterna(clave: ClaveInstrumento): void;
  cierraTodo(): void;
  /** The tool, the figure or the open instruments changed. */
  on(ev: 'cambio', fn: (abiertos: ClaveInstrumento[]) => void): unknown;
  /** An angle or an opening is being measured. */
  on(ev: 'medida', fn: () => void): unknown;
  /** Takes up the figure tool with a figure; a fill that is given, and the counts, serve for the next figures too. */
  setFigura(id: string, relleno?: string | null, cuentas?: Partial<CuentasFigura>): void;
  readonly figuraId: string;
  readonly figuraLados: number;
  readonly figuraPuntas: number;
  readonly figuraDientes: number;
  /** Colour by its name in the palette of drawings; thickness in pixels. */
  readonly lapiz: { color: string; grosor: number };
  setLapiz(cambios: Partial<CapaInstrumentos['lapiz']>): void;
  /** What the protractor reads, in degrees. */
  angulo(): number | null;
  /** The opening of the compass, in cm. */
  radioCompas(): number | null;
  /** Puts a physics piece on the sheet; false when it could not. */
  ponePieza(id: string): boolean;
  seleccionados(): string[];
  haySeleccion(): boolean;
  enCaja(x: number, y: number, w: number, h: number): string[];
  selecciona(claves: string[], anade?: boolean): unknown;
  deselecciona(): void;
  mueveSeleccionados(dx: number, dy: number): void;
  /** Puts the selected instruments away; nothing to undo. */
  cierraSeleccionados(): void;
}

export interface Figura {
  id: string;
  nombre: string;
  grupo: string;
  /** The word for what the arrows change: sides, points, teeth. */
  param?: string;
  /** "solido" for solids. */
  tipo?: string;
  /** Search keywords. */
  clave?: string;
  /** Vector markup of the catalogue's own, or the class of an icon of the font. */
  icono?: string;
}

/** An example of a block program, with the values it is tried with. */
export interface EjemploPrograma {
  titulo: string;
  d: string;
  area: string;
  prog: { cuerpo: { id?: string }[] } & Record<string, unknown>;
  prueba?: Record<string, unknown>;
}

/** A paragraph style with a name; its id is also its class. */
export interface EstiloParrafo {
  id: string;
  nombre: string;
  tag: string;
}

/** The rich text region, as the ribbon formats what is chosen in it. Each step can be undone. */
export interface RegionTexto extends Region {
  /** The editable body. */
  readonly cuerpo: HTMLElement;
  /** Remembers the chosen text, which the next operation takes up again. */
  guardaRango(): void;
  cmd(orden: string, valor?: string): void;
  aplicaInline(propiedad: string, valor: string): void;
  aplicaEstiloNombre(id: string): void;
  abrePaleta(clase: 'color' | 'fondo', ancla: HTMLElement): void;
  abreSelectorListas(ancla: HTMLElement): void;
  pideFormula(clase?: 'block'): void;
  pideValorVivo(ancla: HTMLElement): void;
  abreRejillaTabla(ancla: HTMLElement): void;
  ponColumnas(cuantas: number, hueco?: number, raya?: boolean): void;
  limpiaFormato(): void;
  togglePanel(abierto?: boolean): void;
}

/** What the text region shares with the controls that format it. */
export interface TextKit {
  /** What each list of fonts offers: the value, the caption, and what only the font picker reads. */
  FAMILIAS: readonly (readonly [valor: string, rotulo: string, ...resto: unknown[]])[];
  /** "12px" … */
  TAMANOS: readonly string[];
  ESTILOS: readonly EstiloParrafo[];
  /** Values of those lists; empty when none fits. */
  fuenteEnCursor(r: Region): { familia: string; tamano: string };
}

/** A laboratory, known before its code is loaded. */
export interface EntradaLab {
  /** The region type. */
  type: string;
  titulo: string;
  largo?: string;
  desc?: string;
  icono?: string;
  grupo: string;
  /** Everything that its fields and tabs are called. */
  busca: string;
  pestanas: { id: string; nombre: string; busca: string }[];
}

/** The file the sheet is linked to, and everything that reads or writes files. */
export interface Archivo {
  readonly actual: Enlazado | null;
  init(app: unknown): unknown;
  vincula(origen: Enlazado | null): void;
  guardar(): Promise<boolean>;
  guardarComo(): Promise<boolean>;
  abrir(): Promise<unknown>;
  abrirArchivo(): Promise<boolean>;
  abreFile(file: File, handle?: FileSystemFileHandle): Promise<boolean>;
  abrirReciente(entrada: { id: string; title: string }): Promise<boolean>;
  bienvenida(caja: HTMLElement | null, cierra: () => void): unknown;
  exportar(): Promise<unknown>;
  imprimir(): Promise<unknown>;
}

/** What an export to text could not carry. */
export interface InformeExport {
  formato: string;
  /** Names of the regions left out. */
  omitidas: string[];
  /** Names of those that went without their picture. */
  sinDibujo: string[];
}

/** Writes the sheet in other formats. `nombre` is a file name without its extension. */
export interface Exportador {
  /** "fiel": a picture of every page, downloaded. "texto": a window to print from. `avisos`: what does not look the same. */
  toPDF(doc: Documento, o: { modo: 'fiel' | 'texto'; nombre: string }): Promise<{ avisos?: string[] }>;
  toPNG(doc: Documento, o: { nombre: string }): Promise<{ avisos?: string[] }>;
  /** `taller`: a handout, with questions and without results. */
  toHTML(doc: Documento, o?: { taller?: boolean; autoprint?: boolean }): string;
  toLatex(doc: Documento): string;
  toMarkdown(doc: Documento): string;
  download(nombre: string, texto: string, tipo?: string): void;
  /** Of the last export to text. */
  ultimoInforme(): InformeExport;
  /** The report in words; empty when nothing is missing. */
  avisoOmitidas(informe: InformeExport, donde: string): string;
}

/** The window to choose a unit. */
export interface SelectorUnidades {
  abre(o: {
    ancla?: HTMLElement;
    /** The current unit's symbol. */
    valor?: string;
    /** False takes "Sin unidad" away. */
    sinUnidad?: boolean;
    titulo?: string;
    onElige(sym: string): void;
    alCerrar?(): void;
  }): HTMLElement | null;
  cierra(): void;
}

/** The bridge of the Android shell; `activo` only inside it. */
export interface PuenteAndroid {
  activo: boolean;
  /** Immersive full screen is on. */
  inmersiva: boolean;
  pantalla(on?: boolean): Promise<unknown>;
  guarda(nombre: string, datos: Blob): Promise<{ ok: boolean; nombre?: string }>;
  guardaTexto(nombre: string, texto: string, mime: string): Promise<{ ok: boolean; nombre?: string }>;
  /** The address of the copy of a library file that the shell carries. */
  local(url: string): string;
}

type Registro = Record<string, unknown>;

export interface ImagenLeida {
  src: string;
  w: number;
  h: number;
}

/** What pasting and dropping use of modules that read foreign content. */
export interface LectoresAjenos {
  ImageRegion: { fromFile(file: Blob): Promise<ImagenLeida> };
  WebRegion: { analiza(direccion: string): { tipo: string; medio?: string } | null };
  GeoGebraRegion: { leeArchivo(file: File): Promise<string> };
  HojaCalcRegion: {
    libroVacio(): { hojas: (Registro & { nombre?: string })[] };
    leePegado(texto: string): unknown[][] & { ambiguos?: number };
    conCeldas(hoja: Registro, fila: number, columna: number, celdas: unknown[][]): Registro;
    conHoja(libro: unknown, indice: number, hoja: Registro): unknown;
    recalcula?(libro: unknown): unknown;
    leeArchivo(file: File): Promise<Registro & { avisos?: string[] }>;
  };
  DibujoRegion: {
    papelConFiguras(doc: Documento): { copiaFiguras(cortar: boolean): { texto: string; n: number } | null } | null;
    hayFiguras(): boolean;
    paqueteFiguras(): string;
    fijaPortapapeles(figuras: unknown[], texto: string, origen: string | null): void;
    desempaqueta(texto: string): unknown[] | null;
    pegaFigurasEnHoja(app: unknown): boolean;
    abreSelectorEmojis(ancla?: HTMLElement): void;
    /** Puts an emoji in the middle of what is seen of the paper. */
    ponEmoji(capa: CapaInstrumentos | null, emoji: string): boolean;
  };
  PegadoAjeno: {
    origen(html: string): 'word' | 'docs' | 'excel' | 'sheets' | 'libreoffice' | 'web' | null;
    prepara(html: string, o?: { decimal?: string }): { html: string; web: number };
  };
  OmmlLatex: { convierte(xml: string, o?: { decimal?: string }): { latex: string } };
  ImportarDetecta: {
    detecta(nombre: string, bytes: Uint8Array | null): { tipo: string; que: string; abre: boolean; aviso: string };
    porNombre(nombre: string): { tipo: string };
  };
  ImportarPdf: { abre(file: File, app: unknown): Promise<unknown> };
  ImportarDocx: { abre(file: File, app: unknown): Promise<unknown> };
}

export type EstadoMotor = 'apagado' | 'cargando' | 'listo' | 'fallo';

/** A step of an exact answer. */
export interface Paso {
  nombre: string;
  latex: string;
}

/** What the algebra engine delivers to a region, first while it waits and then once. */
export type RespuestaSimbolica =
  | { pending: true; msg: string; pct: number }
  | {
      ok: true;
      pending?: undefined;
      latex: string;
      /** The part after "=", when the question is already written. */
      latex_corto?: string | null;
      /** The engine's plain text. */
      texto: string;
      pasos: Paso[];
      nota?: string | null;
      avisos?: string[] | null;
      numero?: number | null;
      soluciones?: Record<string, number | null>[] | null;
      operacion?: string;
      variable?: string | null;
    }
  | { ok: false; pending?: undefined; error: string };

/** The algebra engine, as regions and the shell use it. */
export interface MotorSimbolico {
  estado(): EstadoMotor;
  escucha(fn: (estado: EstadoMotor, msg: string, pct: number) => void): () => void;
  solveStatement(sentencia: Sentencia, region: Region): Promise<RespuestaSimbolica>;
  partePegadas(sentencia: Sentencia, region: Region | null): { st: Sentencia; avisos: string[] };
  pruebaAislada(o?: {
    /** The runtime's folder; the program's own when missing. */
    indexURL?: string;
    paquetes?: string[];
    ms?: number;
    alProgreso?: (msg: string, pct: number) => void;
  }): Promise<{
    ok: boolean;
    ms: number;
    msg?: string;
    factor?: string;
    derivada?: string;
    latexFactor?: string;
    latexDerivada?: string;
    fallosPaquetes?: string[];
    paquetes?: string[];
  }>;
}

/** An operation that a Resolver region asks and answers. */
export interface Operacion {
  id: string;
  nombre: string;
  /** One line. */
  descripcion: string;
  /** Other names, separated by spaces. */
  alias?: string;
  /** Its input fields, in the order in which they are shown. */
  campos?: readonly { nombre: string; etiqueta?: string; ayuda?: string }[];
  /** Field name → text: a worked example. */
  ejemplo?: Readonly<Record<string, string>>;
}

/** The catalogue of operations, by areas in the order in which they are shown. */
export interface CatalogoOperaciones {
  AREAS: readonly { id: string; nombre: string; icono?: string }[];
  lista(area: string): readonly Operacion[];
  get(id: string): Operacion | null | undefined;
}

/** The laser and highlighter of a class. */
export interface PunteroClase {
  activo: boolean;
  activa(modo: 'laser' | 'resaltador'): void;
  apaga(): void;
}

declare module '../torv' {
  interface Modulos extends LectoresAjenos {
    PaletaColor: PaletaColor;
    Cuadros: Cuadros;
    sanitizeHTML: SaneaHTML;
    EncabezadoPie: EncabezadoPie;
    Encabezados: Encabezados;
    PunteroClase: PunteroClase;
    Operaciones: CatalogoOperaciones;
    /** The help card of a command, beside an element; false when the name is unknown. */
    AyudaComando: { abre(nombre: string, ancla?: Element | null): boolean; cierra(): void };
    Pagina: Pagina;
    Archivo: Archivo;
    Android: PuenteAndroid;
    Export: Exportador;
    /** Things that follow what the user types; each starts with the application object. */
    GuiaFormula: { sigue(app: unknown): void; apagada?: boolean };
    /** Completion of names while a formula is typed, in the fields that are handed to it. */
    AutoFormula: { conecta(campo: HTMLElement): void; abierta(): boolean; cierra(): void };
    AutoUnidades: { sigue(app: unknown): void; abierta(): boolean };
    SelectorUnidades: SelectorUnidades;
    Manual: {
      abrir(seccion?: string): void;
      SECCIONES?: readonly { id: string; titulo: string; html: string | (() => string) }[];
      EJEMPLOS?: { id: string; nombre: string; icono: string; resumen: string; nuevo?: boolean }[];
      /** Opens an example sheet; asks before replacing unsaved work. */
      carga?(id: string): void;
      /** The menu of example sheets at a point of the window. */
      ejemplos?(x: number, y: number): void;
    };
    Recetario: { abre(app: unknown, o?: { celda?: Region }): void };
    Instrumentos: { para(app: unknown): CapaInstrumentos | null; CLAVES: readonly ClaveInstrumento[] };
    Figuras: {
      FIGURAS: readonly Figura[];
      figura(id: string): Figura | null;
      /** Spanish name of the polygon with so many sides. */
      nombrePoligono(lados: number): string;
    };
    FigurasFisica: { PIEZAS: readonly { id: string; nombre: string; grupo: string; clave?: string }[] };
    /** Every emoji, with its name and its keywords. */
    Emojis: { TODOS: readonly { ch: string; n: string; k: string }[] };
    ProgramaEjemplos: readonly EjemploPrograma[];
    ProgramaPython: {
      /** A block program as Python text; with `soloDef`, only the definition of its function. Throws when it has none. */
      traduce(prog: unknown, o?: { soloDef?: boolean; isFunction?(nombre: string): boolean }): { codigo: string };
    };
    Programa: {
      nuevoId(): string;
      /** Calls the function for every block, those inside others too. */
      recorre(bloques: EjemploPrograma['prog']['cuerpo'], fn: (bloque: { id?: string }) => void): void;
    };
    /** Spanish name of each spreadsheet function and its English one. */
    HojaFormulas: { ES: Readonly<Record<string, string>> };
    /** The kinds of chart of spreadsheet data. */
    GraficoDatos: { TIPOS: readonly { id: string; nombre: string }[] };
    CuadrosGaleria: {
      /** Gives the chosen text a coloured box, or inserts a new one. */
      desdeCinta(app: unknown, boton: HTMLElement): void;
      convierte(app: unknown, boton: HTMLElement): void;
    };
    TextKit: TextKit;
    TablaDisenno: { reabre(): void };
    TablaUnicode: { abre(app: unknown): void };
    /** The cards of all Unicode symbols; throws when their table is missing. */
    SimbolosUnicode: { todas(): readonly { c: string; hex: string; es: string; tex: string }[] };
    LabRegion: { CATALOGO: readonly EntradaLab[] };
    MatrixRegion: {
      nombresDeMatrices(doc: Documento): string[];
      esFuncionDeLaHoja(doc: Documento, nombre: string): boolean;
      nombreLibre(usados: string[], esFuncion: (nombre: string) => boolean): string;
    };
    VideoTutorial: { abrir(): void };
    SinRedUI: { abre(app: unknown): void; ofrece(mensaje: string): void };
    OrtografiaUI: { abre(app: unknown): void };
    BuscarUI: { abre(app: unknown, o?: { reemplazar?: boolean }): void; hayTextos(app: unknown): boolean };
    ModoClase: { encendido: boolean; entrar(): void };
    Compartir: { abre(app: unknown): void };
    Regla: Regla;
    /** Run with the sheet once it exists: modules that load before it queue here. */
    _uiPend: ((hoja: never) => void)[];
  }
}
