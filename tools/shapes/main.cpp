// Makes the meshes, skeletons and clips of a shape file:
//
//   shapes FILE.txt OUTPUT.mesh
//
// For the build, also writes OUTPUT.mesh.d, which lists the files that it has read.
#include "../dependency_file.h"
#include "mesh_check.h"
#include "mesh_maker.h"

#include <cstdio>

int main(int count, char** arguments) {
    if (count != 3) {
        std::fputs("Usage: shapes FILE.txt OUTPUT.mesh\n", stderr);
        return 2;
    }
    try {
        const std::string output = arguments[2];
        const ShapeSource source = ReadShapes(arguments[1]);
        const MeshFile mesh = MakeMesh(source);
        CheckMesh(source, mesh);
        WriteDependencies(output + ".d", output, source.read);
        ValueOrThrow(FileSystem::WriteAllBytes(output, mesh.Write()));
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
