// The corners and triangles that a widget keeps, and how they get to the screen.
#pragma once
#include "MeshData.h"
#include "UIMaterial.h"
#include "engine/draw/draw_list.h"

#include <array>
#include <span>

class UIMesh {
public:
    void Clear();
    // What is no number never gets here: such a corner has no triangles.
    void SetCorners(std::span<const Vector3> verts, std::span<const Vector2> uvs,
                    std::span<const Colour> colors, MeshData::Letters letters);
    void SetColors(std::span<const Colour> colors);
    void SetSubMeshCount(int count) { triangles_.resize(std::size_t(count)); }
    void SetTriangles(int subMesh, std::span<const std::uint32_t> indices);

    struct Corner {
        Vector3 place;
        Vector2 uv;
        Colour colour;
    };
    const std::vector<Corner>& Corners() const { return corners_; }
    const std::vector<MeshData::Indices>& Triangles() const { return triangles_; }
    Rect Bounds() const { return bounds_; }

    // A material for each sub-mesh; without one it isn't seen.
    void Draw(DrawList& list, std::span<const UIMaterial> materials);

private:
    // Quads that are drawn at once.
    struct Part {
        UISource source;
        const Material* shader;
        std::size_t first;  // among the drawn corners
        Rect shown;         // the part of the page that was written there last
        float page = -1;
    };
    using Quad = std::array<std::uint32_t, 4>;

    void Prepare(std::span<const UIMaterial> materials);
    void AddQuad(const Quad& quad, const UIMaterial& material, UISource& source);
    void WritePlaces(const Part& part, std::span<Vertex> corners, std::size_t first) const;
    void PutOnPixels(const PixelGrid& grid);
    std::uint32_t LetterOf(std::uint32_t corner) const;

    std::vector<Corner> corners_;
    std::vector<std::uint32_t> broken_;  // corners that are no numbers
    std::vector<MeshData::Indices> triangles_;
    MeshData::Letters letters_;
    Rect bounds_;

    bool isPrepared_ = false;
    std::vector<Part> parts_;
    std::vector<Vertex> drawn_;          // four for each quad
    std::vector<std::uint32_t> origin_;  // of each of them, among the corners
    PixelGrid grid_{{}, 0, false};       // on which the letters stand
};
