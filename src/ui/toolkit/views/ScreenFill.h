// Covers the whole screen with one colour while what lies behind it changes.
#pragma once
#include "engine/node/object.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/colour.h"

class FrontFillQuad;

class ScreenFill {
public:
    static constexpr float defaultFadeDuration = 0.3f;  // seconds

    // Without any view the last fill stays.
    explicit ScreenFill(std::function<bool()> hasViews) : hasViews_(std::move(hasViews)) {}
    ~ScreenFill();

    float FrontFill() const { return color_.a; }
    void SetFrontFill(float alpha);
    const Colour& FrontFillColor() const { return color_; }
    void SetFrontFillColor(const Colour& color);  // keeps how much it covers

    void AdjustFadeQuad();  // the screen has another shape

    // Screens of the toolkit take no touches meanwhile.
    Routine FadeCameraFrontFill(float target, float duration, int pauseFrames);
    void StartFadeUp(float duration) { fadeFiber_.Start(FadeCameraFrontFill(0, duration, 1)); }
    bool IsFading() const { return !fadeFiber_.IsTerminated(); }

private:
    bool IsSeen() const;

    Colour color_{0, 0, 0, 1};
    std::function<bool()> hasViews_;
    Ref<FrontFillQuad> quad_;  // made when it is first seen
    Fiber fadeFiber_;
};
