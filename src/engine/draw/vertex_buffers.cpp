#include "vertex_buffers.h"

#include "renderer.h"

#include <algorithm>
#include <cstdint>
#include <epoxy/gl.h>

static constexpr unsigned bufferKinds[] = {GL_ARRAY_BUFFER, GL_ELEMENT_ARRAY_BUFFER};

VertexBuffers::VertexBuffers(std::size_t sizeOfVertex, std::initializer_list<Part> parts) {
    glGenVertexArrays(1, &vertexArray_);
    glGenBuffers(2, buffers_);
    glBindVertexArray(vertexArray_);
    glBindBuffer(GL_ARRAY_BUFFER, buffers_[0]);
    for (const auto [place, floats, offset] : parts) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, floats ? floats : 4, floats ? GL_FLOAT : GL_UNSIGNED_BYTE,
                              !floats, int(sizeOfVertex), reinterpret_cast<void*>(offset));
    }
}

VertexBuffers::~VertexBuffers() {
    if (!Renderer::Current()) return;  // they were deleted with the window
    glDeleteVertexArrays(1, &vertexArray_);
    glDeleteBuffers(2, buffers_);
}

// Draws in portions, so that the first is drawn while the next is prepared.
void VertexBuffers::Draw(std::size_t firstIndex, int indices) const {
    constexpr int portion = 30000;
    glBindVertexArray(vertexArray_);
    for (int done = 0; done < indices; done += portion) {
        if (done) glFlush();
        glDrawElements(GL_TRIANGLES, std::min(portion, indices - done), GL_UNSIGNED_INT,
                       reinterpret_cast<void*>((firstIndex + done) * sizeof(std::uint32_t)));
    }
}

void VertexBuffers::Write(int buffer, std::span<const std::byte> bytes) {
    const unsigned kind = bufferKinds[buffer];
    glBindVertexArray(vertexArray_);
    glBindBuffer(kind, buffers_[buffer]);
    if (bytes.size() > capacity_[buffer]) {
        capacity_[buffer] = std::max(bytes.size(), capacity_[buffer] * 3 / 2);
        glBufferData(kind, std::ptrdiff_t(capacity_[buffer]), nullptr, GL_STREAM_DRAW);
    }
    glBufferSubData(kind, 0, std::ptrdiff_t(bytes.size()), bytes.data());
}
