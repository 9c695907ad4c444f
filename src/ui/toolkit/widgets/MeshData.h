// What a widget fills anew: corners from the upper left one of its element, with y upwards, places
// on its texture from 0 to 1, also upwards, and triangles. All widgets share one, so nobody starts
// a fill within a fill.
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

    int numSubmeshes = 1;  // one for each material; fillers raise it
    std::vector<Vector3> verts;
    std::vector<Vector2> uvs;    // as many as corners, or none
    std::vector<Colour> colors;  // … also these
    // Corners of letters, which are drawn on whole pixels. Copies of them move alike.
    struct Letters {
        std::uint32_t first = 0, count = 0;
    } letters;

    Indices& GetIndices(int subMesh);
    Indices& indices() { return GetIndices(0); }
    bool IsEmpty() const { return verts.empty(); }
    void Clear();

    void AddCorner(Vector2 place, Vector2 uv, const Colour& colour);
    void AddTrianglesForQuad(int subMesh);  // of the last four corners
    void AddTrianglesForQuads(int amount, int subMesh);
    void AddTrisAutomatically();  // for corners in fours, unless there are triangles
    void ColorAll();              // white, where a filler leaves that to its material
    // Gives the number of its first corner.
    int AddQuad(Vector3 pos, Vector2 size, const Rect& texCoords, const Colour& colour);

    // Moves all corners by the offset.
    void ApplyToMesh(UIMesh& mesh, Vector3 offset);
    void GetMinMax(Vector2& min, Vector2& max) const;  // both stay as they are without corners

private:
    std::vector<Indices> indicesList_;
};
