/*
 * Draws the place, or the level, into a texture, blurs and darkens it over several frames and
 * hands it to the registered widgets. Enabling a widget that wants a new picture, or calling
 * GeneratePauseImage, starts Update in updateFiber_; it renders, blurs and then watches the
 * window's size for as long as there are widgets. The texture is kept after the last widget has
 * gone, so a later one can show it again. Pausing follows the list of widgets: on when one is
 * added, off when the list is empty.
 */
#include "PauseBlur.h"

#include "diagnostics/tier/IDeviceTier.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/graphics_facts.h"
#include "engine/draw/material.h"
#include "engine/draw/texture.h"
#include "engine/images/bitmap.h"
#include "engine/node/node.h"
#include "foundation/time/clock.h"
#include "story/cameras/ILocationCamera.h"
#include "story/cameras/RenderLayers.h"
#include "story/cutscenes/IPauseController.h"

#include <algorithm>

namespace {
constexpr float darkenPercent = 0.1f;

// Each of the four samples lies between pixels, so that it's an average of four itself. The grain
// lets many tiny steps towards black add up. If they were just rounded, each colour would stop at a
// different shade.
constexpr const char* blurCode = R"(
uniform float _BlurOffset, _ColourMultiplier, _Grain;
vec4 Shade(vec4 c) {
    vec2 way = (_BlurOffset - 0.5) / vec2(textureSize(picture, 0));
    vec3 sum = vec3(0);
    for (int corner = 0; corner < 4; ++corner) {
        vec2 side = vec2(corner & 1, corner >> 1) * 2.0 - 1.0;
        sum += texture(picture, vec3(uv.xy + side * way, uv.z)).rgb;
    }
    float grain = fract(sin(dot(gl_FragCoord.xy + _Grain, vec2(12.9898, 78.233))) * 43758.5453) - 0.5;
    return vec4(sum / 4.0 * _ColourMultiplier + grain / 255.0, 1);
}
)";

std::shared_ptr<const Texture> OnePixel(std::uint32_t colour) {
    return std::make_shared<const Texture>(Bitmap(1, 1, colour));
}
}  // namespace

void PauseBlurWidget::Members(MemberList& m) {
    m("image", image);
    m("generateNewImage", generateNewImage);
}

void PauseBlurWidget::Show(const std::shared_ptr<const Texture>& texture) {
    if (image) image->texture = texture;
}

// Without a graphics card, blurring a whole screen thirty times takes seconds.
static bool IsFast(const IDeviceTier& deviceTier) {
    return deviceTier.CurrentTier() == TierType::High && !graphicsFacts.usesSoftwareRendering;
}

// The choice is made once, here. A fast device blurs at full size, with one pass per frame for 30
// frames; others do 5 passes on a picture with a quarter of the width and height.
PauseBlurSystem::PauseBlurSystem(ILocationCamera& locationCamera, IPauseController& pauseController,
                                 const IDeviceTier& deviceTier)
    : pauseBlurController(locationCamera, pauseController, IsFast(deviceTier) ? 30 : 5,
                          IsFast(deviceTier) ? 1 : 4) {}

PauseBlurWidgetController::PauseBlurWidgetController(ILocationCamera& locationCamera,
                                                     IPauseController& pauseController,
                                                     int numBlurPasses, int downScaleAmount)
    : ComponentLifecycleHandler(InitializationTiming::EnableDisable),
      locationCamera_(locationCamera),
      pauseController_(pauseController),
      numBlurPasses_(numBlurPasses),
      downScaleAmount_(downScaleAmount) {
    // Blur() builds its material from this name, so the two must match.
    AddShader("PauseBlur", blurCode);
}

// ---------------------------------------------------------------- widgets
void PauseBlurWidgetController::InitializeComponent(PauseBlurWidget& widget) {
    if (!std::ranges::count(widgets_, &widget)) widgets_.push_back(&widget);
    // The last picture bridges the frames until a new one is drawn, even if it's outdated. A
    // widget that wants no new one, and finds none, is left as it is until an update shows
    // something.
    if (renderTexture_)
        widget.Show(renderTexture_);
    else if (widget.generateNewImage)
        widget.Show(OnePixel(0xFF000000));
    if (widget.generateNewImage) updateFiber_.Start(Update(ForceRender::No, ExcludeCharacter::Yes));
    pauseController_.SetPaused(true);
}

void PauseBlurWidgetController::TeardownComponent(PauseBlurWidget& widget) {
    std::erase(widgets_, &widget);
    // This also ends a blur that's still under way.
    if (widgets_.empty()) updateFiber_.Terminate();
    // With two widgets, closing one keeps the place paused.
    pauseController_.SetPaused(!widgets_.empty());
}

void PauseBlurWidgetController::Show(const std::shared_ptr<const Texture>& texture) const {
    for (PauseBlurWidget* const widget : widgets_) widget->Show(texture);
}

// Works without widgets too: Update then draws and blurs one picture and ends, and the texture is
// kept for a widget to come.
void PauseBlurWidgetController::GeneratePauseImage(ExcludeCharacter excludeCharacter) {
    updateFiber_.Start(Update(ForceRender::Yes, excludeCharacter));
}

// ---------------------------------------------------------------- the picture
static std::pair<int, int> ScaledWindowSize(int parts) {
    // A window of 1920 by 1080 in 4 parts gives 480 by 270. A width of 3 would give 0, hence the
    // lower limit of 1.
    return {std::max(int(screenSize.x) / parts, 1), std::max(int(screenSize.y) / parts, 1)};
}

bool PauseBlurWidgetController::FitsWindow() const {
    return renderTexture_ && ScaledWindowSize(downScaleAmount_) ==
                                 std::pair(renderTexture_->Width(), renderTexture_->Height());
}

// Returns the last picture if it still fits the window, otherwise a plain shade.
std::shared_ptr<const Texture> PauseBlurWidgetController::Current() const {
    static const std::uint32_t shade = 0x4D000000;
    return FitsWindow() ? renderTexture_ : OnePixel(shade);
}

Routine PauseBlurWidgetController::Update(ForceRender forceRender,
                                          ExcludeCharacter excludeCharacter) {
    while (widgets_.empty() && forceRender == ForceRender::No) co_yield NextStep;
    // One round draws a picture if it may, and shows it until it no longer fits. If the place is
    // hidden and nothing was forced, it only shows Current(). While that's the plain shade, a
    // round takes one frame, so the place is drawn soon after it becomes active.
    do {
        Camera* const camera = locationCamera_.TryGetCamera();
        // Without a camera, the whole update ends, and the widgets keep what they have.
        if (!camera) co_return;
        const bool showsPlace = camera->Owner().Active();
        if (showsPlace || forceRender == ForceRender::Yes) {
            if (showsPlace)
                Render(*camera, excludeCharacter);
            else
                RenderLevel();
            // Waits until the next frame before blurring, because this fiber may be stepped twice
            // in this one.
            for (const auto drawn = frameClock.frame; frameClock.frame == drawn;) co_yield NextStep;
            co_yield Blur();
        }
        const std::shared_ptr<const Texture> current = Current();
        do {
            Show(current);
            co_yield NextStep;
        } while (!widgets_.empty() && FitsWindow());
    } while (!widgets_.empty());  // again, because no picture fits the window
}

void PauseBlurWidgetController::MakePictureFitWindow() {
    const auto [width, height] = ScaledWindowSize(downScaleAmount_);
    if (!FitsWindow())
        renderTexture_ = std::make_shared<Target>(width, height, TargetOptions{.depth = true});
}

// In a level, the place isn't visible, so this draws what the window shows. At the beginning of a
// level, that's its background.
void PauseBlurWidgetController::RenderLevel() {
    MakePictureFitWindow();
    Clear clear = Clear::Colour;
    for (Camera* const camera : Camera::AllInOrder()) {
        // Cameras with a target of their own don't draw to the window. The check also means that
        // setting the target to null below restores it.
        if (camera->target) continue;
        // The first camera clears the colour and later ones only the depth, so each draws over
        // those before it. The inner exchange hands out Colour once and Depth from then on; the
        // outer one returns the camera's own setting, to be put back.
        const Clear usually = std::exchange(camera->clear, std::exchange(clear, Clear::Depth));
        camera->target = renderTexture_;
        camera->DrawNow();
        camera->target = nullptr;
        camera->clear = usually;
    }
    Show(renderTexture_);
}

void PauseBlurWidgetController::Render(Camera& camera, ExcludeCharacter excludeCharacter) {
    MakePictureFitWindow();
    // The camera isn't ours, so each setting changed for the picture is saved and put back after
    // DrawNow.
    const std::uint32_t layers = camera.layers;
    const Clear clear = std::exchange(camera.clear, Clear::Colour);
    const auto target = std::exchange(camera.target, renderTexture_);
    if (excludeCharacter == ExcludeCharacter::Yes)
        camera.layers &= ~RenderLayers::Mask(RenderLayers::Characters);
    camera.DrawNow();
    camera.layers = layers;
    camera.clear = clear;
    camera.target = target;
    Show(renderTexture_);
}

// One pass per frame: to the other target and back.
Routine PauseBlurWidgetController::Blur() {
    Material material("PauseBlur");
    material.Set("_ColourMultiplier", 1 - darkenPercent / float(numBlurPasses_));
    const TemporaryTarget other = TakeTarget(renderTexture_->Width(), renderTexture_->Height());
    // Stops if the window's size changes, because the picture no longer fits; while there are
    // widgets, Update then draws a new one.
    for (int pass = 0; pass < numBlurPasses_ && FitsWindow(); ++pass) {
        // Without a current renderer, the frame still uses up its pass.
        if (Renderer* const renderer = Renderer::Current()) {
            // The shader turns 2 into 1.5 pixels each way. From the centre of a pixel, that's a
            // corner where four meet.
            material.Set("_BlurOffset", 2);
            material.Set("_Grain", float(2 * pass));
            renderer->Copy(*renderTexture_, *other, &material);
            // At full size, the copy back samples 3.5 pixels away, for a wider blur. In the
            // reduced picture, 1.5 pixels already span 6 of the window's.
            material.Set("_BlurOffset", downScaleAmount_ == 1 ? 4 : 2);
            // Pass 3 uses 6 and 7, for example, so no two copies within a blur get the same value.
            material.Set("_Grain", float(2 * pass + 1));
            renderer->Copy(*other, *renderTexture_, &material);
        }
        co_yield NextStep;
    }
}
