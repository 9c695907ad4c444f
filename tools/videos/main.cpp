// Makes a film from its source, or a single picture of it:
//
//   videos content/Videos/feast/film.json feast.mp4
//   videos content/Videos/feast/film.json picture.png SECOND
#include "film.h"
#include "foundation/files/file_system.h"
#include "foundation/text/errors.h"

#include <cstdio>
#include <cstdlib>
#include <exception>

int main(int count, char** arguments) {
    if (count != 3 && count != 4) {
        std::fputs("videos FILM.json OUTPUT.mp4\nvideos FILM.json OUTPUT.png SECOND\n", stderr);
        return 2;
    }
    try {
        const std::string made =
            count == 3 ? MakeFilm(arguments[1])
                       : WritePng(ReadFilm(arguments[1]).Paint(std::strtof(arguments[3], nullptr)));
        ValueOrThrow(FileSystem::WriteAllBytes(arguments[2], made));
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
