// Vertices and indices in the graphics card's memory. The buffers are reused, because allocating
// them costs more than filling them.
#pragma once
#include <cstddef>
#include <initializer_list>
#include <span>

class VertexBuffers {
public:
    // Where a vertex holds one of the shader's inputs: as floats, or as four bytes that stand for 0
    // to 1.
    struct Part {
        unsigned place;
        int floats;  // 0: four bytes
        std::size_t offset;
    };
    VertexBuffers(std::size_t sizeOfVertex, std::initializer_list<Part> parts);
    ~VertexBuffers();
    VertexBuffers(const VertexBuffers&) = delete;

    void WriteVertices(std::span<const std::byte> vertices) { Write(0, vertices); }
    void WriteIndices(std::span<const std::byte> indices) { Write(1, indices); }
    void Draw(std::size_t firstIndex, int indices) const;

private:
    void Write(int buffer, std::span<const std::byte> bytes);

    unsigned vertexArray_ = 0, buffers_[2] = {};  // vertices and indices
    std::size_t capacity_[2] = {};
};
