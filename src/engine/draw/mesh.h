// Triangles in space that stay on the graphics processor until they are written anew.
#pragma once
#include "foundation/values/vector.h"

#include <cstdint>
#include <span>

struct MeshVertex {
    Vector3 place, normal{};
    Vector2 texel{};                    // 0 to 1 from the texture's upper left corner
    std::uint32_t colour = 0xFFFFFFFF;  // multiplied by its alpha
};

class Mesh {
public:
    Mesh(std::span<const MeshVertex> vertices, std::span<const std::uint32_t> indices);
    ~Mesh();
    Mesh(const Mesh&) = delete;

    // As many as before: for what bends and flows.
    void Write(std::span<const MeshVertex> vertices);
    void Draw() const;  // with what the renderer has set

private:
    unsigned vertexArray_ = 0, buffers_[2] = {};  // vertices and indices
    int vertices_, indices_;
};
