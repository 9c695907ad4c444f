#include "mesh.h"

#include "renderer.h"
#include "vertex_buffers.h"

#include <algorithm>
#include <cstddef>
#include <stdexcept>

Mesh::Mesh(std::span<const MeshVertex> vertices, std::span<const std::uint32_t> indices)
    : vertices_(vertices.size()), indices_(int(indices.size())) {
    for (const std::uint32_t index : indices)
        if (index >= vertices.size())
            throw std::invalid_argument("A mesh has an index without a vertex");
    if (!Renderer::Current()) return;
    buffers_.reset(new VertexBuffers(sizeof(MeshVertex), {{0, 3, offsetof(MeshVertex, position)},
                                                          {1, 2, offsetof(MeshVertex, texel)},
                                                          {2, 0, offsetof(MeshVertex, colour)},
                                                          {3, 3, offsetof(MeshVertex, normal)}}));
    buffers_->WriteIndices(std::as_bytes(indices));
    Write(vertices);
}

Mesh::~Mesh() = default;

void Mesh::Write(std::span<const MeshVertex> vertices) {
    if (vertices.size() != vertices_)
        throw std::invalid_argument("The number of vertices in a mesh can't change");
    contents_ = NewContents();
    if (!buffers_ || vertices.empty()) return;
    buffers_->WriteVertices(std::as_bytes(vertices));
    low_ = high_ = vertices[0].position;
    for (const MeshVertex& vertex : vertices) {
        const Vector3& p = vertex.position;
        low_ = {std::min(low_.x, p.x), std::min(low_.y, p.y), std::min(low_.z, p.z)};
        high_ = {std::max(high_.x, p.x), std::max(high_.y, p.y), std::max(high_.z, p.z)};
    }
}

void Mesh::Draw() const { buffers_->Draw(0, indices_); }
