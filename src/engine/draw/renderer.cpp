#include "renderer.h"

#include "draw_list.h"
#include "image.h"
#include "letter_pages.h"
#include "mesh.h"
#include "pages.h"
#include "shaders.h"
#include "texture.h"

#include <algorithm>
#include <cstddef>
#include <epoxy/gl.h>
#include <optional>

static Renderer* currentRenderer = nullptr;

struct Renderer::Parts {
    unsigned vertexArray = 0, buffers[2] = {};  // vertices and indices
    Pages pages;
    LetterPages letters{pages};
    Shaders shaders;
    DrawCounts counts;
    std::optional<Texture> white;  // of meshes without a texture

    Parts();
    ~Parts();
    void Upload(const DrawList& list);
    void ClearPart(Clear clear, const Colour& background, bool depth);
    void DrawAll(const DrawList& list, const Projection& toScreen);
    void DrawRun(const DrawList& list, const DrawList::Run& run, const Projection& toScreen);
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
    glEnable(GL_SCISSOR_TEST);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDepthFunc(GL_LEQUAL);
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
                              const Projection& toScreen) {
    static const std::string plain = "Picture";
    const ShaderProgram& program =
        shaders.Find(run.material ? run.material->Shader() : plain, run.mask != 0);
    program.Use();
    program.SetValues(run.material);
    const Matrix& p = run.place;
    const float turn[] = {p.x.x, p.x.y, p.x.z, p.y.x, p.y.y, p.y.z, p.z.x, p.z.y, p.z.z};
    glUniformMatrix3fv(program.PlaceOf("turn"), 1, false, turn);
    glUniformMatrix4fv(program.PlaceOf("toScreen"), 1, true, (toScreen * p).rows[0]);
    const Colour& tint = run.tint;
    glUniform4f(program.PlaceOf("wholeTint"), tint.r * tint.a, tint.g * tint.a, tint.b * tint.a,
                tint.a);
    if (run.mask) {
        const DrawList::Mask& mask = list.MaskOf(run);
        const Matrix m = mask.fromWorld * p;
        glUniform4f(program.PlaceOf("maskAcross"), m.x.x, m.y.x, m.z.x, m.origin.x);
        glUniform4f(program.PlaceOf("maskDown"), m.x.y, m.y.y, m.z.y, m.origin.y);
        glActiveTexture(GL_TEXTURE1);
        glBindTexture(GL_TEXTURE_2D_ARRAY, mask.texture->Id());
        glActiveTexture(GL_TEXTURE0);
    }
    const unsigned usual = run.mesh ? white->Id() : pages.Id();
    glBindTexture(GL_TEXTURE_2D_ARRAY, run.texture ? run.texture->Id() : usual);
    if (run.mesh) {
        run.mesh->Draw();
        glBindVertexArray(vertexArray);
    } else
        glDrawElements(GL_TRIANGLES, int(run.count), GL_UNSIGNED_INT,
                       reinterpret_cast<void*>(run.first * sizeof(std::uint32_t)));
    ++counts.runs;
    counts.triangles += int(run.count / 3);
}

void Renderer::Parts::ClearPart(Clear clear, const Colour& background, bool depth) {
    if (clear == Clear::Nothing) return;
    glClearColor(background.r * background.a, background.g * background.a,
                 background.b * background.a, background.a);
    glDepthMask(true);
    glClear((clear == Clear::Colour ? GL_COLOR_BUFFER_BIT : 0u) |
            (depth ? GL_DEPTH_BUFFER_BIT : 0u));
}

// Solid meshes come first, the nearest before those that it hides. What blends comes after them in
// its order, and hides nothing.
void Renderer::Parts::DrawAll(const DrawList& list, const Projection& toScreen) {
    std::vector<const DrawList::Run*> solids;
    for (const DrawList::Run& run : list.SolidMeshes()) solids.push_back(&run);
    std::ranges::stable_sort(solids, {}, [&](const DrawList::Run* run) {
        return list.SeenFrom().Distance(run->place.origin);
    });
    if (!solids.empty()) {
        glEnable(GL_DEPTH_TEST);
        glDisable(GL_BLEND);
        for (const DrawList::Run* run : solids) DrawRun(list, *run, toScreen);
        glEnable(GL_BLEND);
        glDepthMask(false);
    }
    for (const DrawList::Run& run : list.Runs())
        if (run.count || run.mesh) DrawRun(list, run, toScreen);
    glDisable(GL_DEPTH_TEST);
}

Renderer::Renderer() : parts_(std::make_unique<Parts>()) {
    currentRenderer = this;
    parts_->white.emplace(Image(1, 1, 0xFFFFFFFF));
}

Renderer::~Renderer() {
    ForgetSpareTargets(true);
    parts_.reset();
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
void Renderer::Draw(const DrawList& list, const Target* target, Clear clear, Colour background) {
    if (target)
        target->StartDrawing();
    else
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
    const Rect& pixels = list.SeenFrom().Pixels();
    const int x = int(pixels.x), width = int(pixels.width), height = int(pixels.height);
    const int y = target ? target->Height() - int(pixels.y) - height : int(pixels.y);
    Projection toScreen = list.SeenFrom().FromWorld();
    if (target)
        for (float& part : toScreen.rows[1]) part = -part;
    glViewport(x, y, width, height);
    glScissor(x, y, width, height);
    parts_->ClearPart(clear, background, !list.SolidMeshes().empty());
    parts_->Upload(list);
    parts_->DrawAll(list, toScreen);
    if (target) target->FinishDrawing();
}
