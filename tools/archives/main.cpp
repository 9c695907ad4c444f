// Packs content into archives:
//
//   archives SOURCES FOLDER
//
// Writes all archives into FOLDER/served, and those that ship also into FOLDER/shipped. Prints the
// names of those that had to be written. With a third argument, prints nothing, but writes a file
// with this name that tells the build what was read.
#include "../dependency_file.h"
#include "Packer.h"
#include "engine/files/roots.h"

#include <cstdio>
#include <exception>

int main(int count, char** arguments) {
    if (count < 3 || count > 4) {
        std::fputs("Usage: archives SOURCES FOLDER [DEPENDENCY FILE]\n", stderr);
        return 2;
    }
    try {
        fileRoots.content = arguments[1];
        Packer packer(arguments[1], arguments[2]);
        const auto packed = packer.Run();
        if (count == 4)  // part of a build
            WriteDependencies(arguments[3], arguments[3], packer.Read());
        else
            for (const std::string& name : packed) std::puts(name.c_str());
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
