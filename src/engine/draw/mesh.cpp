#include "mesh.h"

#include "renderer.h"

#include <cstddef>
#include <epoxy/gl.h>
#include <stdexcept>

Mesh::Mesh(std::span<const MeshVertex> vertices, std::span<const std::uint32_t> indices)
    : vertices_(int(vertices.size())), indices_(int(indices.size())) {
    for (const std::uint32_t index : indices)
        if (index >= vertices.size())
            throw std::invalid_argument("A mesh names a vertex that it doesn't have");
    if (!Renderer::Current()) return;
    glGenVertexArrays(1, &vertexArray_);
    glBindVertexArray(vertexArray_);
    glGenBuffers(2, buffers_);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers_[1]);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, std::ptrdiff_t(indices.size_bytes()), indices.data(),
                 GL_STATIC_DRAW);
    Write(vertices);
    const auto part = [](unsigned at, int size, unsigned type, std::size_t offset) {
        glEnableVertexAttribArray(at);
        glVertexAttribPointer(at, size, type, type == GL_UNSIGNED_BYTE, sizeof(MeshVertex),
                              reinterpret_cast<void*>(offset));
    };
    part(0, 3, GL_FLOAT, offsetof(MeshVertex, place));
    part(1, 2, GL_FLOAT, offsetof(MeshVertex, texel));
    part(2, 4, GL_UNSIGNED_BYTE, offsetof(MeshVertex, colour));
    part(3, 3, GL_FLOAT, offsetof(MeshVertex, normal));
}

Mesh::~Mesh() {
    if (!vertexArray_ || !Renderer::Current()) return;
    glDeleteVertexArrays(1, &vertexArray_);
    glDeleteBuffers(2, buffers_);
}

void Mesh::Write(std::span<const MeshVertex> vertices) {
    if (int(vertices.size()) != vertices_)
        throw std::invalid_argument("A mesh is written with another number of vertices");
    if (!vertexArray_) return;
    glBindBuffer(GL_ARRAY_BUFFER, buffers_[0]);
    glBufferData(GL_ARRAY_BUFFER, std::ptrdiff_t(vertices.size_bytes()), vertices.data(),
                 GL_DYNAMIC_DRAW);
}

void Mesh::Draw() const {
    glBindVertexArray(vertexArray_);
    glDrawElements(GL_TRIANGLES, indices_, GL_UNSIGNED_INT, nullptr);
}
