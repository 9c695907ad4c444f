// Makes the meshes, skeletons and clips of a shape file:
//
//   shapes FILE.txt OUTPUT.mesh
//
// writes for the build OUTPUT.mesh.d too: the files that it has read.
#include "foundation/files/file_system.h"
#include "mesh_maker.h"

#include <cstdio>
#include <stdexcept>

static void Write(const std::string& file, std::string_view bytes) {
    if (const auto written = FileSystem::WriteAllBytes(file, bytes); !written)
        throw std::runtime_error(written.error());
}

int main(int count, char** arguments) {
    if (count != 3) {
        std::fputs("Usage: shapes FILE.txt OUTPUT.mesh\n", stderr);
        return 2;
    }
    try {
        const std::string output = arguments[2];
        const ShapeSource source = ReadShapes(arguments[1]);
        const std::string mesh = MakeMesh(source).Write();
        std::string read = output + ":";
        for (const std::string& file : source.read) read += " " + file;
        Write(output + ".d", read + "\n");
        Write(output, mesh);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
