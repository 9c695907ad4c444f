/*
 * Draws the second camera's picture over the screen and wipes it in or out along a mask.
 * SetupAnimationElements chooses the mask for an animation, and Animate then moves a single
 * number, _Blend, from which the shader works out how much of each pixel is left. Both directions
 * use the same masks and differ only in the start and end of _Blend. The texture is fetched again
 * at each frame start, independently of the animation.
 */
#include "RevealOverlayView.h"

#include "engine/draw/cameras/camera.h"
#include "engine/draw/quality.h"
#include "engine/draw/texture.h"
#include "engine/images/bitmap.h"
#include "foundation/fibers/fiber_animation.h"
#include "story/cameras/ISecondaryLocationCamera.h"
#include "story/cameras/rig/SmoothNoise.h"

#include <algorithm>
#include <cmath>
#include <functional>

// The darkest parts of the mask disappear first. A golden thread may run along the edge. Smooths
// the edges in the picture of the old place if the game does so in its finished pictures.
void RevealOverlayView::AddShaders() {
    // At _Blend -0.5, gone is 0 and even a black mask gives inside = 0.036 / 0.018 = 2, so
    // everything is seen. At 1, gone is 1.036 and even white gives 0, so nothing is. Halfway, at
    // 0.25, gone is 0.518: a mask value of 0.5 is still just fully seen, and 0.482 has just
    // vanished. The thread is brightest where inside is 0.5. Without isGoing, half of it would
    // remain on white parts at the end, where inside is 0.
    const std::string code = R"(
uniform sampler2DArray _MainTex, _GradientTexture;
uniform float _Blend, _FLIPX, _FLIPY, _Thread;
vec4 Shade(vec4 c) {
    const float soft = 0.018;
    vec2 place = mix(uv.xy, 1 - uv.xy, vec2(_FLIPX, _FLIPY));
    float gone = (_Blend + 0.5) / 1.5 * (1 + 2 * soft);
    float inside = (texture(_GradientTexture, vec3(place, 0)).r + 2 * soft - gone) / soft;
    float isGoing = step(0.0001, gone) * step(_Blend, 0.9999);
    float thread = clamp(1 - abs(inside - 0.5), 0, 1) * isGoing * _Thread;
    vec3 before = Before(_MainTex, vec3(uv.xy, 0)).rgb;
    float seen = max(clamp(inside, 0, 1), thread);
    return vec4(mix(before, vec3(1, 0.87, 0.5), thread * 0.85) * seen, seen) * tint;
})";
    AddShader("RevealOverlay", "#define Before texture" + code);
    AddShader("SmoothRevealOverlay", "#define Before SmoothEdges" + code);
}

// ---------------------------------------------------------------- masks
// valueAt gets positions from 0 to 1, from the upper left corner, and returns values from 0 to 1.
static SharedTexture CreateMask(int width, int height,
                                const std::function<float(float, float)>& valueAt) {
    Bitmap mask(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            // Samples the middle of each pixel, so with 256 steps the values run from about 0.002
            // to 0.998.
            const float value =
                valueAt((float(x) + 0.5f) / float(width), (float(y) + 0.5f) / float(height));
            // The multiplication repeats one byte in all four channels: 0.5 becomes 128, or 0x80,
            // and then 0x80808080. Without the clamp, a value above 1 would spill over into the
            // next channel.
            mask.At(x, y) = std::uint32_t(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f) * 0x01010101u;
        }
    return std::make_shared<Texture>(mask);
}

const SharedTexture& RevealOverlayView::DissolveTexture() {
    constexpr float cells = 10;  // from top to bottom; cells are square
    // At least one pixel each way, because the height is a divisor below.
    const int width = std::max(int(screenSize.x) / 2, 1),
              height = std::max(int(screenSize.y) / 2, 1);
    // For a screen of 1920 by 1080 the mask is 960 by 540, which gives 10 * 960 / 540, or about
    // 17.8 cells across.
    const float across = cells * float(width) / float(height);
    if (!dissolveTexture_)
        dissolveTexture_ = CreateMask(width, height, [=](float x, float y) {
            return SmoothNoise(double(x * across), double(y * cells));
        });
    return dissolveTexture_;
}

void RevealOverlayView::SetupAnimationElements(RevealOverlayAnimation animation) {
    using enum RevealOverlayAnimation;
    constexpr int steps = 256;
    // 0 in the middle and 1 at both ends; a quarter of the way across gives 0.5. As dark parts
    // disappear first, FromMiddle uses it as it is and FromSides inverts it.
    const auto fromMiddle = [](float x) { return fabsf(2 * x - 1); };
    const auto set = [this](const SharedTexture& mask) {
        material_->Set("_GradientTexture", mask);
    };
    switch (animation) {
        case None: break;
        // Black is on the left, so that side disappears first. When the picture appears, _Blend
        // runs the other way and the left side comes last. The second variant uses the same mask,
        // mirrored by _FLIPX.
        case HorizontalMask:
        case HorizontalMaskLeft: set(CreateMask(steps, 1, [](float x, float) { return x; })); break;
        case VerticalMask:
        case VerticalMaskDown:
            set(CreateMask(1, steps, [](float, float y) { return 1 - y; }));
            break;
        case Dissolve: set(DissolveTexture()); break;
        case FromMiddle:
            set(CreateMask(steps, 1, [&](float x, float) { return fromMiddle(x); }));
            break;
        case FromSides:
            set(CreateMask(steps, 1, [&](float x, float) { return 1 - fromMiddle(x); }));
    }
    // Both are set each time, because the material is kept between animations and a flip from the
    // last one would otherwise remain.
    material_->Set("_FLIPX", float(animation == HorizontalMaskLeft));
    material_->Set("_FLIPY", float(animation == VerticalMaskDown));
}

// ---------------------------------------------------------------- the picture
void RevealOverlayView::OnCreated() {
    material_ = std::make_shared<Material>(
        drawQuality.SmoothsFinishedPictures() ? "SmoothRevealOverlay" : "RevealOverlay");
    // Starts out hidden, because the view is pushed onto the stack before its animation begins.
    material_->Set("_Blend", fullyHidden);
    image_->material = material_;
}

void RevealOverlayView::SetOverlayTexture(const SharedTexture& texture) {
    // Without a texture there is nothing to draw, so the image is switched off until there is one.
    image_->SetEnabled(bool(texture));
    material_->Set("_MainTex", texture);
}

void RevealOverlayView::ShowViewOf(const ISecondaryLocationCamera& camera) {
    SetOverlayTexture(camera.RenderTexture());
    // The camera may have a different texture in a later frame, so it's asked again each time.
    // It's captured by reference and must exist as long as the connection does.
    frameStarts_ =
        Camera::FrameStarts.Connect([this, &camera] { SetOverlayTexture(camera.RenderTexture()); });
}

Routine RevealOverlayView::AnimateOn(RevealOverlayAnimation animation, float duration) {
    return Animate(animation, duration, RevealEdge::Thread, fullyHidden, fullyVisible);
}
Routine RevealOverlayView::AnimateOff(RevealOverlayAnimation animation, float duration,
                                      RevealEdge edge) {
    return Animate(animation, duration, edge, fullyVisible, fullyHidden);
}

Routine RevealOverlayView::Animate(RevealOverlayAnimation animation, float duration,
                                   RevealEdge edge, float from, float to) {
    SetupAnimationElements(animation);
    // The sound goes with a moving thread, so it's left out if there is no thread or no animation.
    if (edge == RevealEdge::Thread && animation != RevealOverlayAnimation::None)
        Owner().Call("Play");  // plays its sound
    material_->Set("_Thread", float(edge == RevealEdge::Thread));
    // Holds the material itself and not the view, so a step of the animation can still set it
    // after the view has gone.
    const auto set = [material = material_](float blend) { material->Set("_Blend", blend); };
    // None sets the end value at once and doesn't wait. Otherwise progress is clamped, so that
    // _Blend can't go past either end.
    if (animation == RevealOverlayAnimation::None)
        set(to);
    else
        co_yield FiberAnimation::Animate(duration, [=](float progress) {
            set(std::lerp(from, to, std::clamp(progress, 0.0f, 1.0f)));
        });
}
