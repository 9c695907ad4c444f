#include "renderer.h"

#include "bitmap.h"
#include "draw_list.h"
#include "letter_pages.h"
#include "mesh.h"
#include "pages.h"
#include "shaders.h"
#include "texture.h"

#include <algorithm>
#include <cstddef>
#include <epoxy/gl.h>
#include <iterator>
#include <optional>

static Renderer* currentRenderer = nullptr;

namespace {
// Where a list lies while it is drawn. The memory is kept, since asking for it anew costs more than
// filling it.
class ListBuffers {
public:
    ListBuffers();
    ~ListBuffers();
    ListBuffers(const ListBuffers&) = delete;
    void Fill(const DrawList& list);
    void Use() const { glBindVertexArray(vertexArray_); }

private:
    template <class T> void Fill(int buffer, unsigned kind, const std::vector<T>& all);

    unsigned vertexArray_ = 0, buffers_[2] = {};  // vertices and indices
    std::size_t room_[2] = {};
};

ListBuffers::ListBuffers() {
    glGenVertexArrays(1, &vertexArray_);
    Use();
    glGenBuffers(2, buffers_);
    glBindBuffer(GL_ARRAY_BUFFER, buffers_[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers_[1]);
    const auto part = [](unsigned at, int size, unsigned type, std::size_t offset) {
        glEnableVertexAttribArray(at);
        glVertexAttribPointer(at, size, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                              reinterpret_cast<void*>(offset));
    };
    part(0, 3, GL_FLOAT, offsetof(Vertex, x));
    part(1, 3, GL_FLOAT, offsetof(Vertex, u));
    part(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, colour));
}

ListBuffers::~ListBuffers() {
    glDeleteVertexArrays(1, &vertexArray_);
    glDeleteBuffers(2, buffers_);
}

template <class T> void ListBuffers::Fill(int buffer, unsigned kind, const std::vector<T>& all) {
    const std::size_t size = all.size() * sizeof(T);
    glBindBuffer(kind, buffers_[buffer]);
    if (size > room_[buffer]) {
        room_[buffer] = size + size / 2;
        glBufferData(kind, std::ptrdiff_t(room_[buffer]), nullptr, GL_STREAM_DRAW);
    }
    glBufferSubData(kind, 0, std::ptrdiff_t(size), all.data());
}

void ListBuffers::Fill(const DrawList& list) {
    Use();
    Fill(0, GL_ARRAY_BUFFER, list.Vertices());
    Fill(1, GL_ELEMENT_ARRAY_BUFFER, list.Indices());
}
}  // namespace

struct Renderer::Parts {
    ListBuffers buffers[8];  // by turns: what is still being drawn is never written
    std::size_t turn = 0;
    Pages pages;
    LetterPages letters{pages};
    Shaders shaders;
    DrawCounts counts;
    std::optional<Texture> white;  // of meshes without a texture

    void ClearPart(Clear clear, const Colour& background, bool depth);
    void DrawAll(const DrawList& list, const Projection& toScreen);
    void DrawRun(const DrawList& list, const DrawList::Run& run, const Projection& toScreen);
};

void Renderer::Parts::DrawRun(const DrawList& list, const DrawList::Run& run,
                              const Projection& toScreen) {
    static const std::string plain = "Picture";
    const ShaderProgram& program =
        shaders.Find(run.material ? run.material->Shader() : plain, run.mask != 0);
    program.Use();
    program.SetValues(run.material);
    const Matrix& p = run.place;
    const float axes[] = {p.x.x, p.x.y, p.x.z, p.y.x, p.y.y, p.y.z, p.z.x, p.z.y, p.z.z};
    glUniformMatrix3fv(program.PlaceOf("turn"), 1, false, axes);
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
        buffers[turn].Use();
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
    parts_->white.emplace(Bitmap(1, 1, 0xFFFFFFFF));
    glEnable(GL_SCISSOR_TEST);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDepthFunc(GL_LEQUAL);
}

Renderer::~Renderer() {
    globalShaderValues = {};  // it holds textures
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

void Renderer::Copy(const Texture& from, const Target& to, const Material* material) {
    const Rect whole{0, 0, float(to.Width()), float(to.Height())};
    DrawList list;
    list.Start({{}, Projection::Flat(2, 2, -1, 1), whole});
    list.SetMaterial(material);
    list.Quad({-1, -1, 2, 2}, from);
    Draw(list, &to);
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
    parts_->turn = (parts_->turn + 1) % std::size(parts_->buffers);
    parts_->buffers[parts_->turn].Fill(list);
    parts_->pages.UseCopies(list.SeenFrom().SeesFromAfar());
    parts_->DrawAll(list, toScreen);
    if (target) target->FinishDrawing();
}
