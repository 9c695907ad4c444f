// Uncovers the board when a level begins, and dims it when the level is won or lost.
#pragma once
#include "engine/canvas/shader_image.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"

class GameboardOverlayFader : public Component {
public:
    static void AddShaders();
    void Members(MemberList& m) override;
    void OnUpdate() override;

    void Initialize();  // call this before any fade
    void StartFadeIn() { Start(true); }
    void StartFadeOut() { Start(false); }  // the board stays covered
    bool CanRun() const { return bool(tempFadeMaterial_); }
    bool IsRunning() const { return !boardFadeFiber_.IsTerminated(); }
    Routine FadeBoard(bool fadeIn);

private:
    void Start(bool fadeIn);
    static Routine Fade(Ref<GameboardOverlayFader> fader, bool fadeIn);
    Routine FadeValue(const char* name, const Curve& curve) const;

    SharedMaterial fadeMaterial_;
    Curve fadeInCurve_, fadeOutCurve_, alphaInCurve_, alphaOutCurve_;
    Ref<ShaderImage> fadeImage_;
    SharedMaterial tempFadeMaterial_;
    Fiber boardFadeFiber_{FiberBucket::Manual};
};
