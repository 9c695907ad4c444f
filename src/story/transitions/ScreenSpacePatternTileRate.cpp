#include "ScreenSpacePatternTileRate.h"

#include "engine/draw/cameras/camera.h"
#include "foundation/records/members.h"

// Looks like the paper of sewing patterns: dashed lines around each tile, and a cross in it.
void ScreenSpacePatternTileRate::AddShaders() {
    AddShader("PatternPaper", R"(
uniform vec4 _TileRate;

float Line(float away, float width, float soft) { return 1 - smoothstep(width, width + soft, away); }

vec4 Shade(vec4 c) {
    vec2 place = uv.xy * _TileRate.xy, toMiddle = abs(fract(place) - 0.5), toEdge = 0.5 - toMiddle;
    float soft = fwidth(place.x);
    vec2 dashes = smoothstep(0.2, 0.3, abs(fract(place.yx * 6) - 0.5));
    vec2 edges = vec2(Line(toEdge.x, 0.006, soft), Line(toEdge.y, 0.006, soft)) * dashes;
    float thin = min(toMiddle.x, toMiddle.y), far = max(toMiddle.x, toMiddle.y);
    float inside = Line(thin, 0.006, soft) * Line(far, 0.06, soft);
    return c * max(inside, max(edges.x, edges.y));
})");
}

void ScreenSpacePatternTileRate::Members(MemberList& m) {
    m("target", target);
    m("aspect", aspect, "A tile's width divided by its height");
    m("size", size, "A tile's height in pixels");
}

void ScreenSpacePatternTileRate::OnEnabled() {
    if (!target || !target->material) return;
    originalMaterial_ = target->material;
    material_ = target->material = std::make_shared<Material>(*originalMaterial_);
    ApplyTileRate();
}

void ScreenSpacePatternTileRate::ApplyTileRate() {
    previousScreen_ = screenSize;
    if (material_)
        material_->Set("_TileRate", Vector2(screenSize.x / aspect / size, screenSize.y / size));
}

void ScreenSpacePatternTileRate::OnUpdate() {
    if (screenSize != previousScreen_) ApplyTileRate();
}

void ScreenSpacePatternTileRate::OnDisabled() {
    if (!material_) return;
    material_ = nullptr;
    if (target) target->material = std::move(originalMaterial_);
}
