// The mesh that a widget fills: vertices relative to the upper left corner of its element, with y
// upwards; texture coordinates from 0 to 1, also upwards; and triangles. All widgets share one
// MeshData, so a fill must never start another one.
#pragma once
#include "foundation/values/colour.h"
#include "foundation/values/rect.h"

#include <cstdint>
#include <vector>

class UIMesh;

class MeshData {
public:
    using Indices = std::vector<std::uint32_t>;
    static constexpr std::size_t initialCapacity = 1024;

    MeshData();

    int numSubmeshes = 1;  // one for each material; set in OnFill
    std::vector<Vector3> verts;
    std::vector<Vector2> uvs;    // one for each vertex, or none
    std::vector<Colour> colors;  // one for each vertex, or none
    // The vertices of letters, which are aligned to whole pixels. Copies of a letter, such as its
    // shadow, move by the same distance.
    struct Letters {
        std::uint32_t first = 0, count = 0;
    } letters;

    Indices& GetIndices(int subMesh);
    Indices& indices() { return GetIndices(0); }
    bool IsEmpty() const { return verts.empty(); }
    void Clear();

    void AddVertex(Vector2 place, Vector2 uv, const Colour& colour);
    void AddTrianglesForQuad(int subMesh);  // for the last four vertices
    void AddTrianglesForQuads(int amount, int subMesh);
    void AddTrisAutomatically();  // a quad for every four vertices, unless there are triangles
    void ColorAll();              // white, if OnFill hasn't set colours
    // Returns the index of its first vertex.
    int AddQuad(Vector3 pos, Vector2 size, const Rect& texCoords, const Colour& colour);

    // Moves all vertices by the offset first.
    void ApplyToMesh(UIMesh& mesh, Vector3 offset);
    void GetMinMax(Vector2& min, Vector2& max) const;  // unchanged if there are no vertices

private:
    std::vector<Indices> indicesList_;
};
