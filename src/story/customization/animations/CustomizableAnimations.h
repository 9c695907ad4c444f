// Animations for things in a place: how they appear after a choice, and how they react when they're
// selected. They also fade the thing's baked shade.
#pragma once
#include "engine/motion/animation_logic.h"

// Plays a clip once.
struct CustomizableBuildAnimation final : SceneObjectAnimation {
    std::string clip;  // a clip of the target's ClipPlayer
    Curve lightmapAlphaCurve;
    void Members(MemberList& m) override;
};

// Makes all models of the target bob at the same time. In its curves, time runs from 0 to 1.
struct CustomizableSelectAnimation final : SceneObjectAnimation {
    float duration = 0.4f, particlesDelay = 0;
    Curve scaleCurve, movementYCurve, lightmapAlphaCurve;
    void Members(MemberList& m) override;
};

// Makes the target's models grow from nothing, one after another.
struct ScaleChildTransformAnimation final : SceneObjectAnimation {
    Curve scaleCurve, lightmapAlphaCurve;
    float delayBetweenObjects = 0;
    void Members(MemberList& m) override;
};

// Remembers where models were before they were moved. They're put back when the movement ends, or
// before the next one begins.
class MovedModels {
public:
    struct Model {
        Ref<Node> node;
        Vector3 position, scale;
        bool active;
    };
    using Shared = std::shared_ptr<std::vector<Model>>;  // emptied when the movement ends

    Shared Begin(Node& target, const std::vector<Node*>& models);
    void End(const Shared& moved);

private:
    static void RestoreModels(std::vector<Model>& moved);
    std::vector<std::pair<Ref<Node>, Shared>> running_;
};

struct CustomizableBuildAnimationLogic final
    : SceneObjectAnimationLogicBase<CustomizableBuildAnimation> {
    Routine AnimateLogic(AnimationContext context,
                         Ref<CustomizableBuildAnimation> animation) override;
};

struct CustomizableSelectAnimationLogic final
    : SceneObjectAnimationLogicBase<CustomizableSelectAnimation> {
    Routine AnimateLogic(AnimationContext context,
                         Ref<CustomizableSelectAnimation> animation) override;

private:
    MovedModels moved_;
};

struct ScaleChildTransformAnimationLogic final
    : SceneObjectAnimationLogicBase<ScaleChildTransformAnimation> {
    Routine AnimateLogic(AnimationContext context,
                         Ref<ScaleChildTransformAnimation> animation) override;

private:
    MovedModels moved_;
};
