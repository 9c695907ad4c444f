// How each kind of animation is played. A new kind needs a component class and its logic:
//
//   struct FaderLogic : SceneObjectAnimationLogicBase<Fader> {
//       Routine AnimateLogic(AnimationContext context, Ref<Fader> fader) override {
//           const auto set = [group = fader->group](float alpha) { group->alpha = alpha; };
//           co_yield AnimateCurve(context, 0, fader->curve, set);
//       }
//   };
#pragma once
#include "foundation/fibers/routine.h"
#include "foundation/records/members.h"
#include "foundation/values/curve.h"
#include "scene_object_animation.h"

struct AnimationContext {
    Ref<Node> target;
    // Of this frame, but at most 0.05 s, so that animations don't jump. This is a frame at the
    // lowest rate that DynamicFrameRate chooses. At any lower one, animations would fall behind.
    float DeltaTime() const;
};

struct ISceneObjectAnimationLogic {
    virtual ~ISceneObjectAnimationLogic() = default;
    virtual const std::type_info& AnimationType() const = 0;
    virtual Routine Animate(AnimationContext context, Ref<SceneObjectAnimation> animation) = 0;
};

// Stops when the target is destroyed, whatever the logic is doing.
template <class T> struct SceneObjectAnimationLogicBase : ISceneObjectAnimationLogic {
    const std::type_info& AnimationType() const override { return typeid(T); }
    Routine Animate(AnimationContext context, Ref<SceneObjectAnimation> animation) override;
    virtual Routine AnimateLogic(AnimationContext context, Ref<T> animation) = 0;
};

// Calls "set" with the curve's values from its start to its last key, or with 0 to 1 if it has no
// keys. The first call is in the first step. Without a duration, it takes as long as the curve, or
// 0.25 s if the curve is empty.
Routine AnimateCurve(AnimationContext context, float duration, Curve curve,
                     std::function<void(float)> set);

struct ISceneObjectAnimationLogicRegistry {
    virtual ~ISceneObjectAnimationLogicRegistry() = default;
    virtual void RegisterLogic(std::unique_ptr<ISceneObjectAnimationLogic> logic) = 0;
    // Throws if there is no logic for exactly this class. Base classes don't count.
    virtual ISceneObjectAnimationLogic& GetLogicForAnimation(
        const SceneObjectAnimation& animation) const = 0;
};

// ----------------------------------------------------------------
Routine RunWhileTargetLives(AnimationContext context, Routine logic);

template <class T>
Routine SceneObjectAnimationLogicBase<T>::Animate(AnimationContext context,
                                                  Ref<SceneObjectAnimation> animation) {
    return RunWhileTargetLives(context, AnimateLogic(context, dynamic_cast<T&>(*animation)));
}
