/*
 * Declares the visualizer that shows the chosen variation of one piece of furniture at one pivot
 * node. Callers ask for changes and build animations and keep calling Step, while the private
 * routines do the work in fiber_. The flags let a new request see how far the running one has
 * come.
 */
#pragma once
#include "IPropVariationVisualizer.h"
#include "RuntimePropVariationInstantiator.h"
#include "engine/motion/animation_player.h"
#include "foundation/fibers/fiber.h"

#include <map>

struct PropAnimator;

class PropVariationVisualizer final : public IPropVariationVisualizer {
public:
    PropVariationVisualizer(std::string customizableId, Node& parentPivot,
                            RuntimePropVariationInstantiator& instantiator,
                            std::unique_ptr<ISceneObjectAnimationPlayer> animationPlayer,
                            IPropVariationVisualizerEvents& variationVisualizerEvents);

    void Step() override;
    void Initialize(SharedVariation chosenVariation, const ICustomizable& customizable) override;
    void ChangeVariation(SharedVariation newVariation) override;
    void Destroy() override;
    // True for the whole change, including the time in which the template loads.
    bool IsAnimating() const override { return !fiber_.IsTerminated(); }
    SharedVariation ShownVariation() const override;
    bool EnableAnimations() const override { return enableAnimations_; }
    // Only affects the fades and the step in ChangeVariation; StartBuildAnimation plays its
    // animation regardless.
    void SetEnableAnimations(bool enable) override { enableAnimations_ = enable; }
    bool RetainCachedVariations() const override { return retainCachedVariations_; }
    void SetRetainCachedVariations(bool retain) override;
    void StartBuildAnimation() override;

private:
    void StartChange(SharedVariation target, Routine change);
    Routine RunChange(Routine change);
    Routine Change(SharedVariation newVariation);
    Routine CreateVariation(SharedVariation variation);
    Routine PlayBuildAnimation();
    Routine WaitForAnimations();
    void Play(Ref<SceneObjectAnimator> PropAnimator::* animation);
    void RemoveCurrentVariation();
    void CacheInstance();
    void DestroyKeptInstances(const Node* except);

    const std::string customizableId_;
    const Ref<Node> parentPivot_;
    RuntimePropVariationInstantiator& instantiator_;
    const std::unique_ptr<ISceneObjectAnimationPlayer> animationPlayer_;
    IPropVariationVisualizerEvents& variationVisualizerEvents_;

    Ref<Node> currentVariationInstance_;
    SharedVariation currentVariation_;  // shown or being created
    // During a fade-out, currentVariation_ is still the old variation and target_ already the new
    // one.
    SharedVariation target_;            // the goal of the latest change
    // isChanging_ spans a whole change, isCreating_ only the part in CreateVariation.
    bool isChanging_ = false, isCreating_ = false;
    bool isFadingOut_ = false;              // the shown variation is fading out
    bool isBuildAnimationPending_ = false;  // play the build animation after the change
    bool enableAnimations_ = true, retainCachedVariations_ = false;
    // Only used while earlier variations are kept.
    std::map<std::string, Ref<Node>> variationInstances_;
    // Stepped by this class itself, in Step and ChangeVariation. Declared last and so destroyed
    // first, while the members that its routines use still exist.
    Fiber fiber_{FiberBucket::Manual};
};
