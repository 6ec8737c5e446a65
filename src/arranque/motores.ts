import { alPedir } from '../torv';

/**
 * Engines and tools that no start needs: each comes with the first `await pide('Riemann')`, or with the module that imports it. To
 * add one, add its line.
 */
alPedir({
  Complejos: () => import('../math/complejos'),
  Conjuntos: () => import('../math/conjuntos'),
  ControlesUtil: () => import('../math/controles'),
  Cuadros: () => import('../math/cuadros'),
  DocxLector: () => import('../math/docx'),
  EdoMetodos: () => import('../math/edo-metodos'),
  Estadistica: () => import('../math/estadistica'),
  Eulerianas: () => import('../math/eulerianas'),
  Financiera: () => import('../math/financiera'),
  FuncionesEspeciales: () => import('../math/funciones-especiales'),
  GaussJordan: () => import('../math/gauss-jordan'),
  GraficoDatos: () => import('../math/grafico-datos'),
  GeoGebra: () => import('../math/geogebra'),
  HojaCalc: () => import('../math/hojacalc'),
  HojaFormulas: () => import('../math/hojaformulas'),
  Imagen: () => import('../math/imagen'),
  ImportarDetecta: () => import('../math/importar-detecta'),
  Inecuaciones: () => import('../math/inecuaciones'),
  Interpolacion: () => import('../math/interpolacion'),
  Matrices: () => import('../math/matrices'),
  MtefLatex: () => import('../math/mtef'),
  Muestreo: () => import('../math/muestreo'),
  OleLector: () => import('../math/ole'),
  OmmlLatex: () => import('../math/omml'),
  Ortografia: () => import('../math/ortografia'),
  PdfPaginas: () => import('../math/pdf-paginas'),
  PolinomiosOrtogonales: () => import('../math/polinomios-ortogonales'),
  PythonAyuda: () => import('../math/python-ayuda'),
  Regresion: () => import('../math/regresion'),
  Riemann: () => import('../math/riemann'),
  SimbolosUnicode: () => import('../math/simbolos-unicode'),
  Vectores: () => import('../math/vectores'),
  WmfSvg: () => import('../math/wmf'),
  ZipLector: () => import('../math/zip'),
  TablaDisenno: () => import('../ui/tabla-disenno'),
  TablaWord: () => import('../ui/tabla-word'),
});
