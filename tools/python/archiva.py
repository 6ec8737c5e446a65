"""Compiles Python sources and packs them, inside the very runtime that will read them."""

import pathlib
import py_compile
import zipfile

SOBRAN = {"tests", "benchmarks", "__pycache__", "django-stubs"}
# jedi lists this folder and fails without it; what it holds is of no use here.
TYPESHED_AJENO = "jedi/third_party/typeshed/third_party/"
FECHA = (2020, 1, 1, 0, 0, 0)


def mete(paquete, nombre, contenido):
    # One date for everything: the same sources always give the same archive.
    ficha = zipfile.ZipInfo(str(nombre), FECHA)
    ficha.compress_type = zipfile.ZIP_DEFLATED
    paquete.writestr(ficha, contenido, compresslevel=9)


def mete_fichero(paquete, raiz, ruta):
    nombre = ruta.relative_to(raiz)
    if ruta.suffix == ".py":
        modo = py_compile.PycInvalidationMode.UNCHECKED_HASH
        py_compile.compile(str(ruta), "/tmp/compilado", dfile=str(nombre), doraise=True, invalidation_mode=modo)
        ruta, nombre = pathlib.Path("/tmp/compilado"), nombre.with_suffix(".pyc")
    mete(paquete, nombre, ruta.read_bytes())


def biblioteca_estandar(origen, destino):
    raiz = pathlib.Path("/tmp/estandar")
    zipfile.ZipFile(origen).extractall(raiz)
    with zipfile.ZipFile(destino, "w") as paquete:
        for ruta in sorted(raiz.rglob("*")):
            if ruta.is_file():
                mete_fichero(paquete, raiz, ruta)


def bibliotecas(sitio, nombres, destino, parte, partes):
    """Packs one of so many parts, each with as much to compile as the others."""
    sitio = pathlib.Path(sitio)
    rutas = []
    for biblioteca in nombres:
        for ruta in sorted((sitio / biblioteca).rglob("*")):
            nombre = ruta.relative_to(sitio)
            sobra = SOBRAN & set(nombre.parts) or str(nombre).startswith(TYPESHED_AJENO)
            if ruta.is_file() and not sobra:
                rutas.append((ruta, ruta.stat().st_size))
    total = sum(bytes for _, bytes in rutas)
    antes = 0
    with zipfile.ZipFile(destino, "w") as paquete:
        if parte == 0:
            mete(paquete, TYPESHED_AJENO, b"")
        for ruta, bytes in rutas:
            if antes * partes // total == parte:
                mete_fichero(paquete, sitio, ruta)
            antes += bytes
