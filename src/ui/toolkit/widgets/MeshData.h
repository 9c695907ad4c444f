// The mesh that a widget fills: corners relative to the upper left one of its element, with y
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
    std::vector<Vector2> uvs;    // as many as corners, or none
    std::vector<Colour> colors;  // as many as corners, or none
    // Corners of letters, which are aligned to whole pixels. Copies of a letter, such as its
    // shadow, move by the same distance.
    struct Letters {
        std::uint32_t first = 0, count = 0;
    } letters;

    Indices& GetIndices(int subMesh);
    Indices& indices() { return GetIndices(0); }
    bool IsEmpty() const { return verts.empty(); }
    void Clear();

    void AddCorner(Vector2 place, Vector2 uv, const Colour& colour);
    void AddTrianglesForQuad(int subMesh);  // for the last four corners
    void AddTrianglesForQuads(int amount, int subMesh);
    void AddTrisAutomatically();  // a quad for every four corners, unless there are triangles
    void ColorAll();              // white, if OnFill hasn't set colours
    // Returns the index of its first corner.
    int AddQuad(Vector3 pos, Vector2 size, const Rect& texCoords, const Colour& colour);

    // Moves all corners by the offset first.
    void ApplyToMesh(UIMesh& mesh, Vector3 offset);
    void GetMinMax(Vector2& min, Vector2& max) const;  // without corners, doesn't change them

private:
    std::vector<Indices> indicesList_;
};
