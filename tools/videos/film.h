// Makes films from folders such as content/Videos/feast.
#pragma once
#include "film_painter.h"

// These throw errors that name the file.
FilmPainter ReadFilm(const std::string& file);  // film.json
std::string MakeFilm(const std::string& file);  // the bytes of an MP4 file

// Changes whenever this code would make a different film from the same source.
extern const std::string filmToolVersion;
