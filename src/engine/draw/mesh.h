// Triangles in space that stay on the graphics processor until they are written anew.
#pragma once
#include "contents.h"
#include "foundation/values/vector.h"

#include <cstdint>
#include <memory>
#include <span>

class VertexBuffers;

struct MeshVertex {
    Vector3 place, normal{};
    Vector2 texel{};                    // 0 to 1 from the texture's upper left corner
    std::uint32_t colour = 0xFFFFFFFF;  // multiplied by its alpha
};

class Mesh {
public:
    Mesh(std::span<const MeshVertex> vertices, std::span<const std::uint32_t> indices);
    ~Mesh();

    // As many as before: for what bends and flows.
    void Write(std::span<const MeshVertex> vertices);
    int Triangles() const { return indices_ / 3; }
    // The corners of the box around it; none without pixels.
    Vector3 Low() const { return low_; }
    Vector3 High() const { return high_; }
    std::size_t Contents() const { return contents_; }
    void Draw() const;  // with what the renderer has set

private:
    std::unique_ptr<VertexBuffers> buffers_;  // none without pixels
    std::size_t vertices_;
    int indices_;
    std::size_t contents_ = 0;
    Vector3 low_, high_;
};
