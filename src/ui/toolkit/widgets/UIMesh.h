// Keeps the vertices and triangles of a widget, and draws them.
#pragma once
#include "MeshData.h"
#include "UIMaterial.h"
#include "engine/draw/draw_list.h"

#include <array>
#include <span>

class UIMesh {
public:
    void Clear();
    // Vertices with infinite or NaN values are set to 0, and their triangles are left out.
    void SetVertices(std::span<const Vector3> verts, std::span<const Vector2> uvs,
                     std::span<const Colour> colors, MeshData::Letters letters);
    void SetColors(std::span<const Colour> colors);
    void SetSubMeshCount(int count) { triangles_.resize(std::size_t(count)); }
    void SetTriangles(int subMesh, std::span<const std::uint32_t> indices);

    struct Corner {
        Vector3 position;
        Vector2 uv;
        Colour colour;
    };
    const std::vector<Corner>& Corners() const { return corners_; }
    const std::vector<MeshData::Indices>& Triangles() const { return triangles_; }
    Rect Bounds() const { return bounds_; }

    // Needs a material for each sub-mesh. Those without one aren't drawn.
    void Draw(DrawList& list, std::span<const UIMaterial> materials);

private:
    // Quads that are drawn together.
    struct Part {
        UISource source;
        const Material* shader;
        std::size_t first;  // index in drawn_
        Rect shown;         // the part of the page for which drawn_ was last updated
        float page = -1;
    };
    using Quad = std::array<std::uint32_t, 4>;

    void Prepare(std::span<const UIMaterial> materials);
    void AddQuad(const Quad& quad, const UIMaterial& material, UISource& source);
    void WritePositions(const Part& part, std::span<Vertex> corners, std::size_t first) const;
    void AlignLettersToPixels(const PixelGrid& grid);
    std::uint32_t LetterOf(std::uint32_t corner) const;

    std::vector<Corner> corners_;
    std::vector<std::uint32_t> broken_;  // vertices with infinite or NaN values
    std::vector<MeshData::Indices> triangles_;
    MeshData::Letters letters_;
    Rect bounds_;

    bool isPrepared_ = false;
    std::vector<Part> parts_;
    std::vector<Vertex> drawn_;          // four for each quad
    std::vector<std::uint32_t> origin_;  // their indices in corners_
    PixelGrid grid_{{}, 0, false};       // to which the letters are aligned
};
