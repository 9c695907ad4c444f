#include "renderer.h"

#include "draw_list.h"
#include "letter_pages.h"
#include "pages.h"
#include "shaders.h"
#include "texture.h"

#include <cstddef>
#include <epoxy/gl.h>

static Renderer* currentRenderer = nullptr;

struct Renderer::Parts {
    unsigned vertexArray = 0, buffers[2] = {};  // vertices and indices
    Pages pages;
    LetterPages letters{pages};
    Shaders shaders;
    DrawCounts counts;

    Parts();
    ~Parts();
    void Upload(const DrawList& list);
    void DrawRun(const DrawList& list, const DrawList::Run& run, const float (&toScreen)[4][4]);
};

Renderer::Parts::Parts() {
    glGenVertexArrays(1, &vertexArray);
    glBindVertexArray(vertexArray);
    glGenBuffers(2, buffers);
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    const auto part = [](unsigned at, int size, unsigned type, std::size_t offset) {
        glEnableVertexAttribArray(at);
        glVertexAttribPointer(at, size, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                              reinterpret_cast<void*>(offset));
    };
    part(0, 3, GL_FLOAT, offsetof(Vertex, x));
    part(1, 3, GL_FLOAT, offsetof(Vertex, u));
    part(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, colour));
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

Renderer::Parts::~Parts() {
    glDeleteVertexArrays(1, &vertexArray);
    glDeleteBuffers(2, buffers);
}

void Renderer::Parts::Upload(const DrawList& list) {
    const auto fill = [](unsigned kind, const auto& all) {
        glBufferData(kind, std::ptrdiff_t(all.size() * sizeof all[0]), all.data(), GL_STREAM_DRAW);
    };
    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    fill(GL_ARRAY_BUFFER, list.Vertices());
    fill(GL_ELEMENT_ARRAY_BUFFER, list.Indices());
}

void Renderer::Parts::DrawRun(const DrawList& list, const DrawList::Run& run,
                              const float (&toScreen)[4][4]) {
    static const std::string plain = "Picture";
    const ShaderProgram& program =
        shaders.Find(run.material ? run.material->Shader() : plain, run.mask != 0);
    program.Use();
    program.SetValues(run.material);
    glUniformMatrix4fv(program.PlaceOf("toScreen"), 1, true, toScreen[0]);
    if (run.mask) {
        const DrawList::Mask& mask = list.MaskOf(run);
        const Matrix& m = mask.fromWorld;
        glUniform4f(program.PlaceOf("maskAcross"), m.x.x, m.y.x, m.z.x, m.origin.x);
        glUniform4f(program.PlaceOf("maskDown"), m.x.y, m.y.y, m.z.y, m.origin.y);
        glActiveTexture(GL_TEXTURE1);
        glBindTexture(GL_TEXTURE_2D_ARRAY, mask.texture->Id());
        glActiveTexture(GL_TEXTURE0);
    }
    glBindTexture(GL_TEXTURE_2D_ARRAY, run.texture ? run.texture->Id() : pages.Id());
    glDrawElements(GL_TRIANGLES, int(run.count), GL_UNSIGNED_INT,
                   reinterpret_cast<void*>(run.first * sizeof(std::uint32_t)));
    ++counts.runs;
    counts.triangles += int(run.count / 3);
}

Renderer::Renderer() : parts_(std::make_unique<Parts>()) { currentRenderer = this; }

Renderer::~Renderer() {
    ForgetSpareTargets(true);
    currentRenderer = nullptr;
}

Renderer* Renderer::Current() { return currentRenderer; }
ILetterPages& Renderer::Letters() { return parts_->letters; }
const DrawCounts& Renderer::Counts() const { return parts_->counts; }

void Renderer::StartFrame() {
    parts_->counts = {};
    ForgetSpareTargets(false);
}

// In the window the lowest row comes first, in a texture the top one: there the picture is turned
// over.
void Renderer::Draw(const DrawList& list, const Target* target, const Colour* clear) {
    if (target)
        target->StartDrawing();
    else
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
    const Rect& pixels = list.SeenFrom().Pixels();
    const int x = int(pixels.x), width = int(pixels.width), height = int(pixels.height);
    const int y = target ? target->Height() - int(pixels.y) - height : int(pixels.y);
    glViewport(x, y, width, height);
    if (clear) {
        glEnable(GL_SCISSOR_TEST);
        glScissor(x, y, width, height);
        glClearColor(clear->r * clear->a, clear->g * clear->a, clear->b * clear->a, clear->a);
        glClear(GL_COLOR_BUFFER_BIT);
        glDisable(GL_SCISSOR_TEST);
    }
    Projection toScreen = list.SeenFrom().FromWorld();
    if (target)
        for (float& part : toScreen.rows[1]) part = -part;
    parts_->Upload(list);
    for (const DrawList::Run& run : list.Runs())
        if (run.count) parts_->DrawRun(list, run, toScreen.rows);
    if (target) target->FinishDrawing();
}
