/*
 * Loads a variation's template and adds a copy of it to the place, with patched materials and its
 * clips posed.
 */
#include "RuntimePropVariationInstantiator.h"

#include "PropVisualizer.h"
#include "PropsLoading.h"
#include "engine/motion/clip_player.h"
#include "story/rendering/IBundledShaderMaterialPatcher.h"

// Furniture with a build animation is posed as at the end of its clips, all other furniture as at
// their start.
static void PoseClips(const Node& instance) {
    auto* const clips = instance.Find<ClipPlayer>();
    if (!clips) return;
    const auto* const animator = instance.Find<PropAnimator>();
    // Without a PropAnimator there is no build animation, so the pose is 0.
    clips->PoseAll(animator && animator->build ? 1 : 0);
}

Routine RuntimePropVariationInstantiator::CreateInstance(SharedVariation variation,
                                                         Ref<Node> parent,
                                                         EnumeratorResult<Ref<Node>> result) {
    ++PropsLoading::NumPropsLoading;
    // Registered before the load, so that the count goes down again however the routine ends.
    co_yield OnExit([] { --PropsLoading::NumPropsLoading; });
    const EnumeratorResult<PropTemplate> loaded;
    co_yield loader_.LoadVariationTemplate(std::move(variation), loaded);
    if (!loaded.value || !parent) co_return;
    // Adds a copy, so the loaded template itself isn't placed.
    Node& instance = parent->Add(loaded.value->Copy());
    result.value = instance;
    shaderMaterialPatcher_.PatchMaterials(&instance);
    PoseClips(instance);
}
