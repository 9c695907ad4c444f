// Makes films from folders such as content/Videos/feast.
#pragma once
#include "film_painter.h"

// These throw an error if a source is wrong.
FilmPainter ReadFilm(const std::string& file);  // film.json
std::string MakeFilm(const std::string& file);  // the bytes of an MP4 file

// A digest of the code that makes films. If it changes, all films are made again.
extern const std::string filmToolVersion;
