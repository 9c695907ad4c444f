// The name of a film in the same archive as the template, such as film: "FuseFilm".
#pragma once
#include "foundation/records/members.h"

struct FilmPath {
    std::string path;
    std::string Id() const { return path.substr(path.rfind('/') + 1); }  // for the cache
};

inline std::string ToText(const FilmPath& film) { return film.path; }
bool FromText(std::string_view text, FilmPath& film, MemberList& list);
