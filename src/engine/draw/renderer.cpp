#include "renderer.h"

#include "appearance.h"
#include "draw_list.h"
#include "driver_memory.h"
#include "engine/draw/pages/letter_pages.h"
#include "engine/draw/pages/pages.h"
#include "engine/images/bitmap.h"
#include "foundation/time/clock.h"
#include "graphics_facts.h"
#include "mesh.h"
#include "quality.h"
#include "screen_area.h"
#include "shaders.h"
#include "target_backups.h"
#include "texture.h"
#include "vertex_buffers.h"
#include "window_idle.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <epoxy/gl.h>
#include <iterator>
#include <optional>
#include <span>
#include <utility>

static Renderer* currentRenderer = nullptr;

namespace {
constexpr double idleAfterSeconds = 0.2;  // short, or a ticking clock would keep the screen awake
constexpr double secondsUntilTidy = 1;
constexpr double secondsBetweenChecks = 0.55;  // while ornaments stand still

double nextCheck = 0,  // when the window's contents must be collected again
    lastMoved = 0;     // when anything except ornaments last moved, or drawing had to be smooth

constexpr double ornamentPixelsPerSecond = 480'000;  // with software rendering
float pixelsOfOrnaments = 0;  // how many pixels of ornaments moved when they were last drawn

// At 60 frames a second, every third frame. With software rendering, every twelfth, or less often
// if the ornaments are large.
double SecondsBetweenOrnaments() {
    if (!graphicsFacts.usesSoftwareRendering) return 0.045;
    return std::clamp(pixelsOfOrnaments / ornamentPixelsPerSecond, 0.195, 0.495);
}

float PixelsOf(std::span<const Rect> parts) {
    float pixels = 0;
    for (const Rect& part : parts) pixels += part.width * part.height;
    return pixels;
}

// A list, and what is cleared before it's drawn.
struct Layer {
    const DrawList* list;
    Clear clear;
    Colour background;
};

// The buffers that a list is drawn from.
struct ListBuffers : VertexBuffers {
    ListBuffers()
        : VertexBuffers(sizeof(Vertex), {{0, 3, offsetof(Vertex, x)},
                                         {1, 3, offsetof(Vertex, u)},
                                         {2, 0, offsetof(Vertex, colour)}}) {}
};

// Without a graphics card, Mesa draws on several threads, and may free a fence while one of them is
// still writing to it. That damages memory, and the game crashes later. Holding the latest fences
// prevents most of this. Mesa draws large pictures in several parts, and holding the fences of all
// parts would take too much time.
class HeldFences {
public:
    ~HeldFences() {
        for (const GLsync fence : fences_) glDeleteSync(fence);
    }

    // Call this before drawing the next picture.
    void HoldLatest() {
        if (!graphicsFacts.usesSoftwareRendering) return;
        const GLsync latest = glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0);
        glDeleteSync(std::exchange(fences_[turn_++ % std::size(fences_)], latest));
    }

private:
    GLsync fences_[128] = {};  // Mesa draws at most 64 pictures at once
    std::size_t turn_ = 0;
};
}  // namespace

struct Renderer::Parts {
    ListBuffers buffers[8];  // used in turn, so that none is written while it's still being drawn
    std::size_t turn = 0;
    HeldFences fences;
    const Target* drawnLast = nullptr;  // null: the window
    Pages pages;
    LetterPages letters{pages};
    Shaders shaders;
    DrawCounts counts;
    std::optional<Texture> white;  // for meshes without a texture
    std::optional<TargetBackups> keptTargets;

    bool frameRuns = false;
    float upwards = 1;          // -1 while the picture is upside down
    DrawList nothing;           // empty; drawn first, so it clears the window
    std::vector<Layer> layers;  // of this frame, from back to front
    Appearance next, shown;
    double lastShown = 0;
    bool isQuiet = false, hasFreedPages = false;
    bool isDrawnOver = false;               // the window may no longer show the last frame
    std::vector<std::size_t> smoothLayers;  // contents of their targets when they were last shown
    // True if the window keeps its picture when it's shown. Graphics cards may bring back an older
    // one.
    const bool keepsPicture = graphicsFacts.usesSoftwareRendering;

    // The parts of the window that have changed since it was drawn, or all of it.
    std::vector<Rect> FindChanges(bool isSame, bool isLost);
    // Frees unused pages. The driver's memory follows at a later call, because drivers only release
    // textures once the frames that show them are finished.
    void FreeSpareMemory();
    void DrawWindow(std::span<const Rect> parts);
    void ClearPart(Clear clear, const Colour& background, bool depth);
    void DrawAll(const DrawList& list, const Projection& toScreen, const Rect& part);
    void SetInputs(const ShaderProgram& program, const DrawList& list, const DrawList::Run& run,
                   const Projection& toScreen) const;
    void DrawRun(const DrawList& list, const DrawList::Run& run, const Projection& toScreen);
    void DrawInto(const Target* target, float scale, const Layer& layer,
                  std::span<const Rect> parts);
    // Smooths the edges of solid meshes, for targets that have no samples of their own.
    void DrawSmoothly(const Target* target, float scale, const Layer& layer,
                      std::span<const Rect> parts);
    // Draws only what has changed, if the target still holds the layer as it was shown.
    void DrawChanges(const Layer& layer, std::size_t& asShown, const Target& target, float scale,
                     std::span<const Rect> parts);
    // Does nothing if the target already shows the same.
    void DrawOver(std::span<const Layer> layers, const Target& target);
};

void Renderer::Parts::SetInputs(const ShaderProgram& program, const DrawList& list,
                                const DrawList::Run& run, const Projection& toScreen) const {
    const Matrix& p = run.transform;
    const float axes[] = {p.x.x, p.x.y, p.x.z, p.y.x, p.y.y, p.y.z, p.z.x, p.z.y, p.z.z};
    glUniformMatrix3fv(program.FindLocation("turn"), 1, false, axes);
    glUniformMatrix4fv(program.FindLocation("toScreen"), 1, true, (toScreen * p).rows[0]);
    if (const int up = program.FindLocation("upwards"); up >= 0) glUniform1f(up, upwards);
    if (const int eye = program.FindLocation("eye"); eye >= 0) {
        const Vector3 place = p.Inverse()(list.GetView().Eye());
        glUniform3f(eye, place.x, place.y, place.z);
    }
    const Colour& tint = run.tint;
    glUniform4f(program.FindLocation("wholeTint"), tint.r * tint.a, tint.g * tint.a,
                tint.b * tint.a, tint.a);
    if (const Fog& fog = list.GetFog(); fog.isOn) {
        const Colour& hides = fog.colour;
        glUniform4f(program.FindLocation("fogColour"), hides.r, hides.g, hides.b, hides.a);
        glUniform2f(program.FindLocation("fogReach"), fog.start,
                    1 / std::max(fog.end - fog.start, 1e-3f));
    }
    const auto lay = [&](const DrawList::Mask& mask, unsigned unit, const char* across,
                         const char* down) {
        const Matrix m = mask.fromWorld * p;
        glUniform4f(program.FindLocation(across), m.x.x, m.y.x, m.z.x, m.origin.x);
        glUniform4f(program.FindLocation(down), m.x.y, m.y.y, m.z.y, m.origin.y);
        glActiveTexture(unit);
        glBindTexture(GL_TEXTURE_2D_ARRAY, mask.texture->Id());
        glActiveTexture(GL_TEXTURE0);
    };
    if (run.mask) lay(list.MaskOf(run), GL_TEXTURE1, "maskAcross", "maskDown");
    if (run.light) lay(list.LightOf(run), GL_TEXTURE2, "lightAcross", "lightDown");
}

void Renderer::Parts::DrawRun(const DrawList& list, const DrawList::Run& run,
                              const Projection& toScreen) {
    static const std::string plain = "Picture";
    const ShaderProgram& program =
        shaders.Find(run.material ? run.material->Shader() : plain,
                     {.mask = run.mask != 0, .fog = list.GetFog().isOn, .light = run.light != 0});
    program.Use();
    program.SetValues(run.material);
    SetInputs(program, list, run, toScreen);
    const auto usual = [&] {
        if (run.mesh) return white->Id();
        return pages.IdOf(Pages::TextureOf(list.Vertices()[list.Indices()[run.first]].page));
    };
    glBindTexture(GL_TEXTURE_2D_ARRAY, run.texture ? run.texture->Id() : usual());
    const bool isDarkest =
        run.material && KindOfShader(run.material->Shader()) == ShaderKind::Darkest;
    if (isDarkest) glBlendEquation(GL_MIN);
    if (run.mesh)
        run.mesh->Draw();
    else
        buffers[turn].Draw(run.first, int(run.count));
    if (isDarkest) glBlendEquation(GL_FUNC_ADD);
    ++counts.runs;
    counts.triangles += run.mesh ? run.mesh->TriangleCount() : int(run.count / 3);
}

void Renderer::Parts::ClearPart(Clear clear, const Colour& background, bool depth) {
    if (clear == Clear::Nothing) return;
    glClearColor(background.r * background.a, background.g * background.a,
                 background.b * background.a, background.a);
    glDepthMask(true);
    glClear((clear == Clear::Colour ? GL_COLOR_BUFFER_BIT : 0u) |
            (depth ? GL_DEPTH_BUFFER_BIT : 0u));
}

// Skips the far side of closed meshes, which is never visible. Mirroring a mesh turns its faces
// around.
static void SetFaceCulling(const DrawList::Run& run) {
    if (run.material->IsClosed())
        glEnable(GL_CULL_FACE);
    else
        glDisable(GL_CULL_FACE);
    const Matrix& place = run.transform;
    glCullFace(Dot(Cross(place.x, place.y), place.z) < 0 ? GL_FRONT : GL_BACK);
}

// Solid meshes are drawn first, from front to back, so that hidden pixels aren't computed.
// Everything that blends follows in its own order, without writing any depth.
void Renderer::Parts::DrawAll(const DrawList& list, const Projection& toScreen, const Rect& part) {
    std::vector<const DrawList::Run*> solids;
    for (const DrawList::Run& run : list.SolidMeshes())
        if (PixelBoundsOf(list, run).Intersects(part)) solids.push_back(&run);
    std::ranges::stable_sort(solids, {}, [&](const DrawList::Run* run) {
        return list.GetView().Distance(run->transform.origin);
    });
    if (!list.SolidMeshes().empty()) {
        glEnable(GL_DEPTH_TEST);
        glDisable(GL_BLEND);
        for (const DrawList::Run* run : solids) {
            SetFaceCulling(*run);
            DrawRun(list, *run, toScreen);
        }
        glDisable(GL_CULL_FACE);
        glEnable(GL_BLEND);
        glDepthMask(false);
    }
    for (const DrawList::Run& run : list.Runs())
        if (run.count || run.mesh) DrawRun(list, run, toScreen);
    glDisable(GL_DEPTH_TEST);
}

Renderer::Renderer() {
    graphicsFacts = GraphicsFacts::Query();
    nextCheck = lastMoved = 0;
    parts_ = std::make_unique<Parts>();
    currentRenderer = this;
    parts_->white.emplace(Bitmap(1, 1, 0xFFFFFFFF));
    glEnable(GL_SCISSOR_TEST);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDepthFunc(GL_LEQUAL);
    if (graphicsFacts.losesTargets) parts_->keptTargets.emplace();
}

Renderer::~Renderer() {
    globalShaderValues = {};  // it holds textures
    DeleteSpareTargets(true);
    parts_.reset();
    graphicsFacts = {};
    currentRenderer = nullptr;
}

Renderer* Renderer::Current() { return currentRenderer; }
ILetterPages& Renderer::Letters() { return parts_->letters; }
const DrawCounts& Renderer::Counts() const { return parts_->counts; }

static View WholeScreen() {
    return {{}, Projection::Orthographic(2, 2, -1, 1), {0, 0, screenSize.x, screenSize.y}};
}

// ---------------------------------------------------------------- frames
// Starts with black, so that the last frame doesn't show through where no camera draws.
void Renderer::StartFrame() {
    parts_->counts = {};
    parts_->fences.HoldLatest();
    DeleteSpareTargets(false);
    if (parts_->keptTargets) parts_->isDrawnOver |= parts_->keptTargets->RestoreLostTargets();
    if (parts_->isQuiet) parts_->FreeSpareMemory();
    parts_->layers.clear();
    parts_->frameRuns = true;
    parts_->nothing.Start(WholeScreen());
    Draw(parts_->nothing, nullptr, Clear::Colour, {0, 0, 0, 1});
}

std::vector<Rect> Renderer::Parts::FindChanges(bool isSame, bool isLost) {
    for (const Layer& layer : layers) next.AddOrnaments(*layer.list);
    const Rect whole = WholeScreen().Pixels();
    const bool mayBeParts = isSame || (keepsPicture && next.HasSameView(shown));
    if (isLost || !mayBeParts) return {whole};
    if (!isSame)
        for (const Layer& layer : layers) next.AddPieces(*layer.list);
    return next.ChangesSince(shown, whole);
}

bool Renderer::FinishFrame(Redraw least) {
    Parts& p = *parts_;
    p.frameRuns = false;
    p.next.Start();
    for (const auto& [list, clear, background] : p.layers) p.next.AddRest(*list, clear, background);

    const double now = frameClock.unscaledTime;
    nextCheck = now + (least == Redraw::WithoutOrnaments ? secondsBetweenChecks
                                                         : SecondsBetweenOrnaments());
    const bool isSame = p.next.DiffersOnlyInOrnaments(p.shown);
    const bool isLost = least == Redraw::All || p.isDrawnOver, isWaiting = isSame && !isLost;
    p.isQuiet = isWaiting && now > lastMoved + secondsUntilTidy;
    if (!isSame || least > Redraw::Changes) lastMoved = now;
    const bool isEarly = now < p.lastShown + SecondsBetweenOrnaments();
    if (isWaiting && isEarly && least == Redraw::Changes) return false;
    if (isWaiting && least == Redraw::WithoutOrnaments) return false;

    const std::vector<Rect> changed = p.FindChanges(isSame, isLost);
    if (changed.empty()) return false;
    p.DrawWindow(p.keepsPicture ? changed : std::vector{WholeScreen().Pixels()});
    if (isSame) p.next.TakePieces(p.shown);
    if (isWaiting) pixelsOfOrnaments = PixelsOf(changed);
    std::swap(p.shown, p.next);
    p.lastShown = now;
    p.isDrawnOver = least == Redraw::All;
    return true;
}

bool IsWindowIdle() {
    const double now = frameClock.unscaledTime;
    return now > lastMoved + idleAfterSeconds && now < nextCheck;
}

void Renderer::Parts::FreeSpareMemory() {
    if (pages.FreeSpare())
        hasFreedPages = true;
    else if (std::exchange(hasFreedPages, false))
        DriverMemory::ReleaseFreeMemory();
}

void Renderer::Parts::DrawWindow(std::span<const Rect> parts) {
    const float scale = drawQuality.renderScale;
    if (scale >= 1) {
        for (const Layer& layer : layers) DrawSmoothly(nullptr, 1, layer, parts);
        return;
    }
    const TemporaryTarget small =
        TakeTarget(std::max(int(ceilf(screenSize.x * scale)), 1),
                   std::max(int(ceilf(screenSize.y * scale)), 1), {.depth = true});
    const Rect whole{0, 0, screenSize.x, screenSize.y};
    for (const Layer& layer : layers) DrawSmoothly(small.get(), scale, layer, {&whole, 1});
    DrawList list;
    list.Start(WholeScreen());
    list.Quad({-1, -1, 2, 2}, *small);
    DrawInto(nullptr, 1, {&list, Clear::Colour, {}}, parts);
}

// Draws the layer into a target, which is then shown as a picture. The pool returns the same target
// in the next frame, so anything that stands still isn't drawn again.
void Renderer::Parts::DrawSmoothly(const Target* target, float scale, const Layer& layer,
                                   std::span<const Rect> parts) {
    static const Material smoothEdges("SmoothEdges");
    const int samples = drawQuality.Samples();
    if (!drawQuality.HasSmoothEdges() || layer.clear == Clear::Nothing ||
        layer.list->SolidMeshes().empty())
        return DrawInto(target, scale, layer, parts);
    const TemporaryTarget smooth = TakeTarget(std::max(int(ceilf(screenSize.x * scale)), 1),
                                              std::max(int(ceilf(screenSize.y * scale)), 1),
                                              {.depth = true, .samples = samples});
    const auto number = std::size_t(&layer - layers.data());
    if (smoothLayers.size() <= number) smoothLayers.resize(number + 1);
    DrawChanges({layer.list, Clear::Colour, {0, 0, 0, 0}}, smoothLayers[number], *smooth, scale,
                parts);

    const Rect& pixels = layer.list->GetView().Pixels();
    const float unitX = 1 / screenSize.x, unitY = 1 / screenSize.y;
    DrawList picture;
    picture.Start({{}, Projection::Orthographic(2, 2, -1, 1), pixels});
    picture.SetMaterial(drawQuality.SmoothsFinishedPictures() ? &smoothEdges : nullptr);
    picture.Quad({-1, -1, 2, 2}, *smooth, {},
                 {pixels.x * unitX, 1 - pixels.High().y * unitY, pixels.width * unitX,
                  pixels.height * unitY});
    DrawInto(target, scale, {&picture, layer.clear, layer.background}, parts);
}

static Rect AreaOf(const Target& target) {
    return {0, 0, float(target.Width()), float(target.Height())};
}

void Renderer::Copy(const Texture& from, const Target& to, const Material* material) {
    DrawList list;
    list.Start({{}, Projection::Orthographic(2, 2, -1, 1), AreaOf(to)});
    list.SetMaterial(material);
    list.Quad({-1, -1, 2, 2}, from);
    Draw(list, &to);
}

void Renderer::CopyOver(const Texture& from, const Target& to, const Rect& area,
                        const Material* material) {
    DrawList list;
    list.Start({{}, Projection::Orthographic(2, 2, -1, 1), AreaOf(to)});
    list.SetMaterial(material);
    list.Quad({area.x * 2 - 1, area.y * 2 - 1, area.width * 2, area.height * 2}, from);
    Draw(list, &to, Clear::Nothing);
    to.SetContents(NewContents());
}

void Renderer::Draw(const DrawList& list, const Target* target, Clear clear, Colour background) {
    const Layer layer{&list, clear, background};
    if (!target && parts_->frameRuns) return parts_->layers.push_back(layer);
    if (target && clear == Clear::Colour) return parts_->DrawOver({&layer, 1}, *target);
    const Rect whole = list.GetView().Pixels();
    parts_->DrawInto(target, 1, layer, {&whole, 1});
}

void Renderer::Draw(std::span<const DrawList* const> lists, const Target& target) {
    DrawList ground;
    ground.Start({{}, Projection::Orthographic(2, 2, -1, 1), AreaOf(target)});
    std::vector<Layer> layers{{&ground, Clear::Colour, {0, 0, 0, 0}}};
    for (const DrawList* const list : lists) layers.push_back({list, Clear::Depth, {}});
    parts_->DrawOver(layers, target);
}

void Renderer::Parts::DrawChanges(const Layer& layer, std::size_t& asShown, const Target& target,
                                  float scale, std::span<const Rect> parts) {
    Appearance look;
    look.Start();
    look.Add(*layer.list, layer.clear, layer.background);
    if (target.ContentsId() == look.Digest()) return;
    const Rect whole = layer.list->GetView().Pixels();
    const bool isAsShown = target.ContentsId() == asShown;
    DrawInto(&target, scale, layer, isAsShown ? parts : std::span(&whole, 1));
    asShown = look.Digest();
    target.SetContents(asShown);
}

void Renderer::Parts::DrawOver(std::span<const Layer> layers, const Target& target) {
    Appearance look;
    look.Start();
    for (const auto& [list, clear, background] : layers) look.Add(*list, clear, background);
    if (target.ContentsId() == look.Digest()) return;
    for (const Layer& layer : layers) {
        const Rect whole = layer.list->GetView().Pixels();
        DrawInto(&target, 1, layer, {&whole, 1});
    }
    target.SetContents(look.Digest());
}

// A window starts with its lowest row, a texture with the top one, so pictures are drawn upside
// down into targets.
void Renderer::Parts::DrawInto(const Target* target, float scale, const Layer& layer,
                               std::span<const Rect> parts) {
    const DrawList& list = *layer.list;
    if (std::exchange(drawnLast, target) != target) fences.HoldLatest();
    if (target)
        target->StartDrawing();
    else
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
    Projection toScreen = list.GetView().FromWorld();
    upwards = target ? -1 : 1;
    if (target)
        for (float& part : toScreen.rows[1]) part = -part;
    const auto place = [&](const Rect& area, auto set) {
        const int x = int(area.x * scale), width = int(ceilf(area.High().x * scale)) - x;
        const int low = int(area.y * scale), height = int(ceilf(area.High().y * scale)) - low;
        if (target)
            set(x, target->Height() - low - height, width, height);
        else
            set(x + int(screenOrigin.x), low + int(screenOrigin.y), width, height);
    };
    const Rect& pixels = list.GetView().Pixels();
    place(pixels, glViewport);

    turn = (turn + 1) % std::size(buffers);
    buffers[turn].WriteVertices(std::as_bytes(std::span(list.Vertices())));
    buffers[turn].WriteIndices(std::as_bytes(std::span(list.Indices())));
    pages.UseMipmaps(list.UsesMipmaps());
    glFrontFace((target != nullptr) != list.GetView().IsMirrored() ? GL_CCW : GL_CW);
    for (const Rect& part : parts) {
        const Rect seen = part.Intersection(pixels);
        if (seen.width <= 0 || seen.height <= 0) continue;
        place(seen, glScissor);
        ClearPart(layer.clear, layer.background, !list.SolidMeshes().empty());
        DrawAll(list, toScreen, seen);
    }
    if (!target) return;
    for (const Rect& part : parts) {
        const Rect seen = part.Intersection(pixels);
        if (seen.width <= 0 || seen.height <= 0) continue;
        place(seen, glScissor);
        target->FinishDrawing();
    }
}
