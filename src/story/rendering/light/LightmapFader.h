// An animation that fades the shade of a thing in or out. The thing needs a LightmappedScene.
#pragma once
#include "LightmappedScene.h"
#include "engine/motion/animation_logic.h"

struct LightmapFader final : SceneObjectAnimation {
    Curve fadeCurve;
    void Members(MemberList& m) override { m("fadeCurve", fadeCurve); }
};

struct LightmapFaderLogic final : SceneObjectAnimationLogicBase<LightmapFader> {
    Routine AnimateLogic(AnimationContext context, Ref<LightmapFader> fader) override {
        const Ref<LightmappedScene> scene = context.target->Find<LightmappedScene>();
        if (!scene) co_return;
        co_yield AnimateCurve(context, 0, fader->fadeCurve, [scene](float alpha) {
            if (scene) scene->SetAlpha(alpha);
        });
    }
};
