#include "PhysicsSceneRenderer.h"

#include "SlimeMaterial.h"
#include "engine/draw/graphics_facts.h"
#include "engine/draw/renderer.h"
#include "engine/images/bitmap.h"
#include "engine/node/node.h"
#include "foundation/collections/contains.h"
#include "foundation/random/noise.h"
#include "foundation/time/clock.h"
#include "ui/views/masks/MaskOverlayResources.h"

#include <algorithm>
#include <cmath>

// A stretched square is drawn as its two halves with a band between them.
static void AddSquare(std::vector<Vertex>& corners, Vector2 centre, float size,
                      std::uint32_t colour, float stretch = 0) {
    const float half = size / 2, middle = centre.y + stretch;
    const auto add = [&](float low, float high, float lowInPicture, float highInPicture) {
        corners.push_back({centre.x - half, high, 0, 0, highInPicture, 0, colour});
        corners.push_back({centre.x + half, high, 0, 1, highInPicture, 0, colour});
        corners.push_back({centre.x + half, low, 0, 1, lowInPicture, 0, colour});
        corners.push_back({centre.x - half, low, 0, 0, lowInPicture, 0, colour});
    };
    if (stretch <= 0) return add(centre.y - half, centre.y + half, 1, 0);
    add(centre.y - half, centre.y, 1, 0.5f);
    add(centre.y, middle, 0.5f, 0.5f);
    add(middle, middle + half, 0.5f, 0);
}

// ---------------------------------------------------------------- balls
void SimplePhysicsRender::Members(MemberList& m) {
    m("particleSprite", particleSprite_);
    m("particleColourPool", particleColourPool_);
}

Colour SimplePhysicsRender::ColourOf(const ShownDrop& drop) const {
    if (particleColourPool_.empty()) return {0, 0, 1, 1};
    const std::uint32_t value = NoiseRNGMath::Value(std::uint32_t(drop.number), 1);
    return particleColourPool_[value % particleColourPool_.size()];
}

void SimplePhysicsRender::ApplyBaseRender(const WaterPicture& water) {
    corners_.clear();
    if (!particleSprite_) return AddDiscs(water);
    const float scale = 1 / particleSprite_->size.x;
    for (const ShownDrop& drop : water.drops) {
        const float size = drop.size * scale;
        AppendPicture(corners_, *particleSprite_, Matrix::From(drop.position, {}, {size, size, 1}),
                      ColourOf(drop));
    }
}

void SimplePhysicsRender::AddDiscs(const WaterPicture& water) {
    if (!disc_) disc_ = MaskOverlayResources::LoadBlobTexture();
    for (const ShownDrop& drop : water.drops)
        AddSquare(corners_, drop.position, drop.size, Premultiplied(ColourOf(drop)));
}

void SimplePhysicsRender::Draw(DrawList& list) {
    if (!corners_.empty() && fade_ > 0) list.Quads(corners_, disc_.get());
}

// ---------------------------------------------------------------- liquids
// In the offscreen image, blue is the amount of liquid, and red marks solid cells. At the border of
// a solid cell, both are blended, so the amount next to it is calculated back. The liquid then ends
// there without foam.
void WaterRenderer::AddShaders() {
    const std::string start = R"(
uniform vec4 _WaterColor, _FoamColor;
uniform float _Fade;
vec4 Liquid(vec4 c, vec4 water) {
    float amount = c.b / max(1.0 - c.r, 0.01);
    float inside = smoothstep(0.3, 0.38, amount) * (1.0 - smoothstep(0.45, 0.55, c.r));
    float rim = 1.0 - smoothstep(0.36, 0.6, amount);
    vec4 colour = mix(water, _FoamColor, rim * _FoamColor.a);
    float alpha = inside * mix(water.a, 1.0, rim * 0.5) * _Fade;
    return vec4(colour.rgb * alpha, alpha);
}
)";
    AddShader("Liquid", start + "vec4 Shade(vec4 c) { return Liquid(c, _WaterColor); }");
    AddShader("Slime", start + R"(
uniform sampler2DArray _NoiseTexOne, _NoiseTexTwo;
uniform vec4 _NoiseOffsetOne, _NoiseOffsetTwo, _MoveDirection;
uniform float _NoiseLerpFactor, _NoiseStrength, _Speed;
vec3 Mirrored(vec2 place) { return vec3(abs(fract(place / 2.0) * 2.0 - 1.0), 0); }  // without a seam
vec4 Shade(vec4 c) {
    vec2 place = gl_FragCoord.xy / 256.0 + _MoveDirection.xy * _Speed;
    float one = texture(_NoiseTexOne, Mirrored(place + _NoiseOffsetOne.xy)).r;
    float two = texture(_NoiseTexTwo, Mirrored(place + _NoiseOffsetTwo.xy)).r;
    float cloud = mix(one, two, _NoiseLerpFactor) * _NoiseStrength;
    return Liquid(c, vec4(_WaterColor.rgb * (1.0 - cloud), _WaterColor.a));
}
)");
}

WaterRenderer::WaterRenderer() : WaterRenderer("Liquid") {}
WaterRenderer::WaterRenderer(const char* shader)
    : waterMaterial(std::make_shared<Material>(shader)) {
    SetFade(1);
}

void WaterRenderer::Members(MemberList& m) {
    m("waterColor", waterColor_);
    m("foamColor", foamColor_);
}

// Draws the texture, unless it still exists. alphaAt gets places from 0 to 1.
static SharedTexture GetOrDraw(std::weak_ptr<const Texture>& made, auto alphaAt) {
    constexpr int size = 32;
    if (SharedTexture known = made.lock()) return known;
    Bitmap image(size, size);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            const Vector2 place{(float(x) + 0.5f) / size, (float(y) + 0.5f) / size};
            image.At(x, y) = std::uint32_t(alphaAt(place) * 255) * 0x01010101u;
        }
    const auto texture = std::make_shared<const Texture>(image);
    made = texture;
    return texture;
}

static SharedTexture GetSoftDiscTexture() {
    static std::weak_ptr<const Texture> made;
    return GetOrDraw(made, [](Vector2 place) {
        const Vector2 fromMiddle = place * 2 - Vector2{1, 1};
        const float inside = std::max(1 - Dot(fromMiddle, fromMiddle), 0.0f);
        return inside * inside;
    });
}

// What a round corner cuts off. The corner is at the place 1, 1.
static SharedTexture GetCornerTexture() {
    static std::weak_ptr<const Texture> made;
    return GetOrDraw(made, [](Vector2 place) {
        constexpr float softness = 0.1f;
        return std::clamp((Length(place) - 1) / softness + 0.5f, 0.0f, 1.0f);
    });
}

// A few pixels per drop are enough, because only the surface is visible. If the CPU does the
// drawing, each of them costs time.
void WaterRenderer::ApplyBaseRender(const WaterPicture& water) {
    area_ = water.drops.empty() ? Rect() : water.area;
    if (area_.width <= 0 || area_.height <= 0 || !Renderer::Current()) return;
    const float most = graphicsFacts.usesSoftwareRendering ? 28 : 64;
    const float scale = std::min(water.pixelsPerCell, most);
    const int width = std::max(int(area_.width * scale), 1),
              height = std::max(int(area_.height * scale), 1);
    if (!completeTexture_ || completeTexture_->Width() != width ||
        completeTexture_->Height() != height)
        completeTexture_ = std::make_shared<Target>(width, height);
    waterMaterial->Set("_WaterColor", waterColor_);
    waterMaterial->Set("_FoamColor", foamColor_);
    if (!disc_) disc_ = GetSoftDiscTexture();
    if (!corner_) corner_ = GetCornerTexture();
    DrawDiscs(water, *completeTexture_);
}

// How far the pictures of the board's cells are from the edges of the cells.
constexpr float wallMargin = 0.023f;

void WaterRenderer::DrawDiscs(const WaterPicture& water, const Target& target) {
    // Discs are wide and faint, so that each drop also fills the gaps next to its neighbours. The
    // limits in the shader function Liquid are chosen for these two values.
    constexpr std::uint32_t blue = 0x00A60000;
    constexpr float reach = 2.6f;  // size of a disc, relative to its drop
    DrawList list;
    const Vector2 middle = area_.Low() + area_.Size() / 2;
    list.Start({Matrix::From(Vector3(middle, -1)),
                Projection::Orthographic(area_.width, area_.height, 0, 2),
                {0, 0, float(target.Width()), float(target.Height())}});
    list.StartElement({});
    corners_.clear();
    for (const ShownDrop& drop : water.drops)
        AddSquare(corners_, drop.position + Vector2{0, std::min(drop.lift, 0.0f)},
                  drop.size * reach, blue, std::max(drop.lift, 0.0f));
    list.SetBlend(Blend::Add);
    list.Quads(corners_, disc_.get());
    list.SetBlend(Blend::Over);
    for (const Coord at : water.solidCells) {
        const Vector2 low = Vector2(at) - Vector2{0.5f + wallMargin, 0.5f + wallMargin};
        DrawFill(list, {low.x, low.y, 1 + 2 * wallMargin, 1 + 2 * wallMargin}, {1, 0, 0, 1});
    }
    RoundCorners(water);
    list.Quads(corners_, corner_.get());
    Renderer::Current()->Draw(list, &target, Clear::Colour, {0, 0, 0, 0});
}

// Fills the corners between two solid cells, so that the liquid has the shape of the board's cells.
void WaterRenderer::RoundCorners(const WaterPicture& water) {
    constexpr std::uint32_t red = 0xFF0000FF;
    constexpr float radius = 0.2f, edge = 0.5f - wallMargin;
    const auto isSolid = [&](Coord at) { return Contains(water.solidCells, at); };
    corners_.clear();
    for (const Coord wall : water.solidCells)
        for (const int side : {-1, 1})
            for (const int up : {-1, 1}) {
                const Coord at = wall + Coord{side, 0};
                if (isSolid(at) || !isSolid(at + Coord{0, up})) continue;
                const float outer = float(at.x) - float(side) * edge,
                            inner = outer + float(side) * radius,
                            end = float(at.y) + float(up) * edge, start = end - float(up) * radius;
                corners_.push_back({inner, start, 0, 0, 0, 0, red});
                corners_.push_back({outer, start, 0, 1, 0, 0, red});
                corners_.push_back({outer, end, 0, 1, 1, 0, red});
                corners_.push_back({inner, end, 0, 0, 1, 0, red});
            }
}

void WaterRenderer::Draw(DrawList& list) {
    if (area_.width <= 0 || !completeTexture_) return;
    list.SetMaterial(waterMaterial.get());
    list.Quad(area_, *completeTexture_);
}

// ---------------------------------------------------------------- slime
SlimeRenderer::SlimeRenderer() : WaterRenderer("Slime") {}

void SlimeRenderer::OnFirstRun() {
    if (auto* const slime = Owner().Find<SlimeMaterial>()) slime->Init(waterMaterial);
}

void SlimeRenderer::OnUpdate() {
    if (auto* const slime = Owner().Find<SlimeMaterial>()) slime->Tick(frameClock.step);
}
