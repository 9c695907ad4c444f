// Triangles that stay in the graphics card's memory until they are rewritten.
#pragma once
#include "contents.h"
#include "foundation/values/vector.h"

#include <cstdint>
#include <memory>
#include <span>

class VertexBuffers;

struct MeshVertex {
    Vector3 position, normal{};
    Vector2 texel{};                    // 0 to 1 from the texture's upper left corner
    std::uint32_t colour = 0xFFFFFFFF;  // premultiplied
};

class Mesh {
public:
    Mesh(std::span<const MeshVertex> vertices, std::span<const std::uint32_t> indices);
    ~Mesh();

    // For meshes that bend or flow. The number of vertices must stay the same.
    void Write(std::span<const MeshVertex> vertices);
    int TriangleCount() const { return indices_ / 3; }
    // Opposite corners of the box around the mesh. Zero in the back end without pixels.
    Vector3 Low() const { return low_; }
    Vector3 High() const { return high_; }
    std::size_t ContentsId() const { return contents_; }
    void Draw() const;  // with the state that the renderer has set

private:
    std::unique_ptr<VertexBuffers> buffers_;  // null without pixels
    std::size_t vertices_;
    int indices_;
    std::size_t contents_ = 0;
    Vector3 low_, high_;
};
