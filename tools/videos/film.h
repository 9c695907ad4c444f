// Makes films out of their folders in content/Videos.
#pragma once
#include "film_painter.h"

// Each throws what is wrong as a sentence with the file.
FilmPainter ReadFilm(const std::string& file);  // film.json
std::string MakeFilm(const std::string& file);  // the bytes of an MP4 file

// Another one when the same source makes another film.
extern const std::string filmMaker;
