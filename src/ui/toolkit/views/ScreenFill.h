// Covers the whole screen with one colour while the views behind it change.
#pragma once
#include "engine/node/object.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/colour.h"

class FrontFillQuad;

class ScreenFill {
public:
    static constexpr float defaultFadeDuration = 0.3f;  // seconds

    // The last fill stays visible as long as there are no views.
    explicit ScreenFill(std::function<bool()> hasViews) : hasViews_(std::move(hasViews)) {}
    ~ScreenFill();

    float FrontFill() const { return color_.a; }
    void SetFrontFill(float alpha);
    const Colour& FrontFillColor() const { return color_; }
    void SetFrontFillColor(const Colour& color);  // keeps the alpha

    void AdjustFadeQuad();  // call this when the screen's shape has changed

    // Toolkit views get no touches during a fade.
    Routine FadeCameraFrontFill(float target, float duration, int pauseFrames);
    void StartFadeUp(float duration) { fadeFiber_.Start(FadeCameraFrontFill(0, duration, 1)); }
    bool IsFading() const { return !fadeFiber_.IsTerminated(); }

private:
    bool IsVisible() const;

    Colour color_{0, 0, 0, 1};
    std::function<bool()> hasViews_;
    Ref<FrontFillQuad> quad_;  // created when it's first needed
    Fiber fadeFiber_;
};
