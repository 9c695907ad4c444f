// Draws SVG pictures and packs them into an atlas: a table of names, and pages that the game loads
// as they are.
//
//   atlas OUTPUT FOLDER PICTURE...
//
// writes OUTPUT.json and OUTPUT.pages, and for the build OUTPUT.d, which lists the files that it
// has read. The name of a picture is its path below the folder, without "parts/". Layers that can
// move have the name of their picture and their own: "power/seeker/beak".
#include "../dependency_file.h"
#include "atlas.h"
#include "foundation/records/json_text.h"

#include <cstdio>
#include <filesystem>

int main(int count, char** arguments) {
    if (count < 4) {
        std::fprintf(stderr, "Usage: atlas OUTPUT FOLDER PICTURE...\n");
        return 2;
    }
    try {
        const std::string output = arguments[1];
        std::vector<PictureSource> pictures;
        for (const char* const file : std::vector(arguments + 3, arguments + count))
            pictures.push_back(
                {std::filesystem::path(file).lexically_relative(arguments[2]).string(), file});
        const Atlas atlas = DrawAtlas(pictures);
        WriteDependencies(output + ".d", output + ".json", atlas.read);
        ValueOrThrow(FileSystem::WriteAllBytes(output + ".pages", atlas.pages));
        ValueOrThrow(FileSystem::WriteAllBytes(output + ".json",
                                               JsonSerializer::Encode(atlas.table) + "\n"));
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
