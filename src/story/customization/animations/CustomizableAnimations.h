// How something appears that the player has chosen, and how it answers when it is selected: for
// templates, as all animations are. Its shade comes and goes along.
#pragma once
#include "engine/motion/animation_logic.h"

// Its clip, once.
struct CustomizableBuildAnimation final : SceneObjectAnimation {
    std::string clip;  // of the ClipPlayer beside the target
    Curve lightmapAlphaCurve;
    void Members(MemberList& m) override;
};

// All of its models bob at once. The curves go over 0 to 1.
struct CustomizableSelectAnimation final : SceneObjectAnimation {
    float duration = 0.4f, particlesDelay = 0;
    Curve scaleCurve, movementYCurve, lightmapAlphaCurve;
    void Members(MemberList& m) override;
};

// Its models grow one after another out of nothing.
struct ScaleChildTransformAnimation final : SceneObjectAnimation {
    Curve scaleCurve, lightmapAlphaCurve;
    float delayBetweenObjects = 0;
    void Members(MemberList& m) override;
};

// How models stood before they were moved. Whatever ends the movement puts them back, and so does
// the next one.
class MovedModels {
public:
    struct Model {
        Ref<Node> node;
        Vector3 position, scale;
        bool active;
    };
    using Shared = std::shared_ptr<std::vector<Model>>;  // empty as soon as it has ended

    Shared Begin(Node& target, const std::vector<Node*>& models);
    void End(const Shared& moved);

private:
    static void PutBack(std::vector<Model>& moved);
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
