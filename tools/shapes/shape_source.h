// Reads shape files, which have a line for each solid, bone or clip. docs/models.md describes them.
#pragma once
#include "engine/models/mesh_file.h"
#include "solid.h"

#include <map>

struct SourcePart {
    std::string name, colour, pattern;
    Body body;
    std::map<std::string, Body> changed;  // by the name of the change
    Colour defaultColour, defaultPatternColour;
    float cell = 1.6f;    // side of the grid's cubes
    float error = 0.27f;  // centimetres that the surface may move to save triangles
    float gloss = 0;
    bool sways = false;           // a skirt that the legs push
    bool onlyCastsShade = false;  // it belongs to another file and only shades this one
    std::string line;             // "FILE:LINE", for messages
};

struct SourcePatch {
    std::string name, on;
    int bone = 0;
    Vector2 middle, size;
    bool flipped = false;
    std::string line;
};

struct ShapeSource {
    std::map<std::string, Colour, std::less<>> colours;
    MeshFile file;  // with bones, clips and whatever else needs no conversion
    std::vector<SourcePart> parts;
    std::vector<SourcePatch> patches;
    std::vector<std::string> read;  // all files that were read

    const SourcePart* FindPart(std::string_view name) const;
    // The distance to the nearest visible part, even if it belongs to another file.
    float DistanceToParts(Vector3 place) const;
};

// If a line is wrong, throws a std::runtime_error that begins with the file and the line.
ShapeSource ReadShapes(const std::string& file);
