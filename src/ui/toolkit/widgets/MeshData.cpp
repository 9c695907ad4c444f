/*
 * Collects vertices and one triangle list per submesh, then hands them to a UIMesh. A fill appends
 * corners and may add triangles itself; otherwise ApplyToMesh makes quads from each four vertices
 * before the upload. Clear empties the lists but keeps their storage for the next fill.
 */
#include "MeshData.h"

#include "UIMesh.h"
#include "ui/toolkit/elements/SameValue.h"
#include "ui/toolkit/elements/UIBounds.h"

MeshData::MeshData() {
    verts.reserve(initialCapacity);
    uvs.reserve(initialCapacity);
    colors.reserve(initialCapacity);
}

MeshData::Indices& MeshData::GetIndices(int subMesh) {
    // Adds lists up to the requested one. This can move the existing lists, so a reference from an
    // earlier call may no longer be valid.
    while (int(indicesList_.size()) <= subMesh)
        indicesList_.emplace_back().reserve(initialCapacity);
    return indicesList_[std::size_t(subMesh)];
}

void MeshData::Clear() {
    numSubmeshes = 1;
    for (Indices& list : indicesList_) list.clear();
    verts.clear();
    uvs.clear();
    colors.clear();
    letters = {};
}

void MeshData::AddVertex(Vector2 place, Vector2 uv, const Colour& colour) {
    verts.emplace_back(place);
    uvs.push_back(uv);
    colors.push_back(colour);
}

static void AddQuadAt(MeshData::Indices& indices, std::uint32_t first) {
    indices.insert(indices.end(), {first, first + 1, first + 2, first + 2, first + 3, first});
}

void MeshData::AddTrianglesForQuad(int subMesh) { AddTrianglesForQuads(1, subMesh); }

void MeshData::AddTrianglesForQuads(int amount, int subMesh) {
    const auto count = std::uint32_t(verts.size());
    // Counts back from the end: with 12 vertices and an amount of 2, the quads start at 4 and 8.
    for (std::uint32_t first = count - 4 * std::uint32_t(amount); first < count; first += 4)
        AddQuadAt(GetIndices(subMesh), first);
}

void MeshData::AddTrisAutomatically() {
    if (!indices().empty()) return;
    // Vertices that don't complete a quad get no triangles: 10 vertices make two quads.
    for (std::uint32_t first = 0; first + 4 <= verts.size(); first += 4)
        AddQuadAt(indices(), first);
}

void MeshData::ColorAll() {
    if (colors.empty()) colors.resize(verts.size());
}

int MeshData::AddQuad(Vector3 pos, Vector2 size, const Rect& texCoords, const Colour& colour) {
    static constexpr Vector2 quadCorners[] = {
        {-0.5f, -0.5f}, {0.5f, -0.5f}, {0.5f, 0.5f}, {-0.5f, 0.5f}};
    // The corners above run counterclockwise, so this order turns the triangles clockwise, as
    // AddQuadAt does for clockwise corners.
    static constexpr std::uint32_t quadTriangles[] = {0, 2, 1, 0, 3, 2};
    const auto first = std::uint32_t(verts.size());
    for (const Vector2 corner : quadCorners) {
        verts.push_back(pos + Vector3(corner * size));
        // Shifts the corner from -0.5..0.5 to 0..1, so it picks the matching corner of the texture
        // rectangle.
        uvs.push_back(texCoords.Low() + (corner + Vector2{0.5f, 0.5f}) * texCoords.Size());
        colors.push_back(colour);
    }
    for (const std::uint32_t corner : quadTriangles) indices().push_back(first + corner);
    return int(first);
}

void MeshData::ApplyToMesh(UIMesh& mesh, Vector3 offset) {
    mesh.Clear();
    if (verts.empty()) return;
    // Changes the stored vertices themselves, so a second call would move them again.
    if (Dot(offset, offset) >= minSquaredDifference)
        for (Vector3& corner : verts) corner += offset;
    AddTrisAutomatically();
    mesh.SetVertices(verts, uvs, colors, letters);
    mesh.SetSubMeshCount(numSubmeshes);
    for (int i = 0; i < numSubmeshes; ++i) mesh.SetTriangles(i, GetIndices(i));
}

void MeshData::GetMinMax(Vector2& min, Vector2& max) const {
    if (verts.empty()) return;
    UIBounds bounds;
    for (const Vector3& corner : verts) bounds.Encapsulate(Vector2(corner));
    min = bounds.min;
    max = bounds.max;
}
