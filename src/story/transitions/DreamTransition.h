// Dissolves a place in waves into what it looks like a second later, when the scene has changed it.
#pragma once
#include "engine/canvas/shader_image.h"
#include "foundation/values/curve.h"
#include "story/actions/ActionLogic.h"
#include "ui/views/stack/GenericView.h"

class Target;
struct ICharacterAnimationController;
struct ILocationCamera;
struct IViewStack;

class DreamTransitionView final : public GenericView {
public:
    static void AddShaders();

    void Members(MemberList& m) override;
    void OnCreated() override;
    bool AwaitsAnswer() const override { return false; }

    void Setup(const SharedTexture& texture, const SharedTexture& endTexture);
    void SetTextures(const SharedTexture& texture, const SharedTexture& endTexture);
    void SetWave(float interp) { material_->Set("_WaveTransition", interp); }
    void SetBlend(float interp) { material_->Set("_TextureBlend", interp); }
    Routine DoAnimation();
    Routine WaveAnimation();
    Routine BlendAnimation();

private:
    Ref<ShaderImage> image_;
    SharedMaterial material_;
    Curve waveAnimation_, blendAnimation_;
};

DreamTransitionView& CreateDreamTransitionView();

struct DreamTransitionActionData final : ParallelActionData {};

class DreamTransitionActionLogic final : public ActionLogic<DreamTransitionActionData> {
public:
    DreamTransitionActionLogic(ILocationCamera& locationCamera, IViewStack& viewStack,
                               ICharacterAnimationController& characterAnimationController)
        : locationCamera_(locationCamera),
          viewStack_(viewStack),
          characterAnimationController_(characterAnimationController) {}

    Routine Run(const DreamTransitionActionData& data, ActionRun& run) override;
    void OnSkip(const DreamTransitionActionData& data, ActionRun& run) override;

private:
    Routine PlayTransition() const;
    Routine TakeSecondScreenShot(std::shared_ptr<Target> endTexture) const;

    ILocationCamera& locationCamera_;
    IViewStack& viewStack_;
    ICharacterAnimationController& characterAnimationController_;
};
