#include "DreamTransition.h"

#include "engine/draw/cameras/camera.h"
#include "engine/draw/texture.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "story/cameras/ILocationCamera.h"
#include "story/characters/animation/ICharacterAnimationController.h"
#include "ui/views/stack/IViewStack.h"

// Waves spread from the middle, in a light that is warmer than daylight.
void DreamTransitionView::AddShaders() {
    AddShader("DreamTransition", R"(
uniform sampler2DArray _MainTex, _SecondTex;
uniform float _WaveTransition, _TextureBlend;
vec4 Shade(vec4 c) {
    float strength = clamp(_WaveTransition, 0, 1);
    vec2 fromMiddle = uv.xy - 0.5;
    float phase = length(fromMiddle) * 26 - _TextureBlend * 14;
    vec2 wave = vec2(sin(phase + uv.y * 9), cos(phase + uv.x * 7)) * 0.022 * strength;
    vec3 place = vec3(clamp(uv.xy + wave, 0, 1), 0);
    vec3 seen = mix(texture(_MainTex, place).rgb, texture(_SecondTex, place).rgb,
                    clamp(_TextureBlend, 0, 1));
    float glow = strength * (0.25 + 0.45 * dot(fromMiddle, fromMiddle) * 2);
    return vec4(mix(seen, vec3(1, 0.93, 0.8), glow), 1) * c;
})");
}

// ---------------------------------------------------------------- the view
void DreamTransitionView::Members(MemberList& m) {
    m("image", image_);
    m("waveAnimation", waveAnimation_);
    m("blendAnimation", blendAnimation_);
}

void DreamTransitionView::OnCreated() {
    material_ = std::make_shared<Material>("DreamTransition");
    image_->material = material_;
    image_->Owner().SetActive(false);
}

void DreamTransitionView::SetTextures(const SharedTexture& texture,
                                      const SharedTexture& endTexture) {
    material_->Set("_MainTex", texture);
    material_->Set("_SecondTex", endTexture);
}

void DreamTransitionView::Setup(const SharedTexture& texture, const SharedTexture& endTexture) {
    image_->Owner().SetActive(true);
    SetTextures(texture, endTexture);
    SetWave(0);
    SetBlend(0);
}

Routine DreamTransitionView::DoAnimation() {
    image_->Owner().SetActive(true);
    SetBlend(0);
    SetWave(0);
    std::vector<Routine> both;
    both.push_back(WaveAnimation());
    both.push_back(BlendAnimation());
    co_yield FiberHelper::RunParallel(std::move(both));
}

Routine DreamTransitionView::WaveAnimation() {
    return FiberAnimation::Animate(0, waveAnimation_, [self = Ref(*this)](float value) {
        if (self) self->SetWave(value);
    });
}
Routine DreamTransitionView::BlendAnimation() {
    return FiberAnimation::Animate(0, blendAnimation_, [self = Ref(*this)](float value) {
        if (self) self->SetBlend(value);
    });
}

DreamTransitionView& CreateDreamTransitionView() {
    return CreateView<DreamTransitionView>("Transitions/DreamTransitionView");
}

// ---------------------------------------------------------------- in scenes
// Shows nothing if the scene is being skipped, or if there is no camera.
Routine DreamTransitionActionLogic::Run(const DreamTransitionActionData&, ActionRun& run) {
    if (run.isSkipping || !locationCamera_.TryGetCamera()) co_return;
    Fiber& fiber = run.State<Fiber>();
    fiber.Start(PlayTransition());
    while (!fiber.IsTerminated()) co_yield NextStep;
}

void DreamTransitionActionLogic::OnSkip(const DreamTransitionActionData&, ActionRun& run) {
    run.State<Fiber>().Terminate();
}

Routine DreamTransitionActionLogic::PlayTransition() const {
    const auto picture = [] {
        return std::make_shared<Target>(std::max(int(screenSize.x), 1),
                                        std::max(int(screenSize.y), 1),
                                        TargetOptions{.depth = true});
    };
    const std::shared_ptr<Target> start = picture(), end = picture();
    for (const auto& target : {start, end}) locationCamera_.TryGetCamera()->DrawOnto(*target);
    const Ref<DreamTransitionView> view = CreateDreamTransitionView();
    view->Setup(start, end);
    co_yield OnExit([&stack = viewStack_, &people = characterAnimationController_, view] {
        people.PauseAllAnimators(false);
        if (!view) return;
        stack.RemoveView(*view);
        view->Root().Destroy();
    });
    co_yield viewStack_.PushView(Ref<IView>(view), Animate::No);
    if (!view) co_return;
    std::vector<Routine> together;
    together.push_back(TakeSecondScreenShot(end));
    together.push_back(view->DoAnimation());
    co_yield FiberHelper::RunParallel(std::move(together));
}

// The transition isn't in this picture, because the place's camera draws no views. From here on
// people are paused, or they would jump when they become visible again.
Routine DreamTransitionActionLogic::TakeSecondScreenShot(std::shared_ptr<Target> endTexture) const {
    // Scenes make their changes within this second. Until it's over, blendAnimation in
    // DreamTransitionView.json must be 0, otherwise the new picture appears with a jerk.
    co_yield FiberHelper::Wait(1);
    characterAnimationController_.PauseAllAnimators(true);
    if (Camera* const camera = locationCamera_.TryGetCamera()) camera->DrawOnto(*endTexture);
}
