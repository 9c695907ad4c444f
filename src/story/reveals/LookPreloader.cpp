#include "LookPreloader.h"

#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"
#include "story/customization/choosing/ICustomizationTransitionController.h"
#include "story/customization/choosing/LinkedCustomizable.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/props/IPropVariationVisualizer.h"
#include "story/props/IPropVisualizerController.h"
#include "story/props/Prop.h"

static constexpr double maxSeconds = 5;

std::vector<std::string> LookPreloader::WithFollowers(const std::string& customizableId) const {
    std::vector<std::string> ids = linked_.IterateLinkedCustomizableIDs(customizableId);
    ids.insert(ids.begin(), customizableId);
    return ids;
}

// Only includes furniture, because other looks are loaded with their person or place.
std::vector<SharedVariation> LookPreloader::FindNeededVariations(
    const CustomizationTransition& transition) const {
    std::vector<SharedVariation> looks;
    for (const OptionalId& id : {transition.fromVariation, transition.toVariation})
        looks.push_back(id ? transition.customizable->GetVariation(*id)
                           : transition.customizable->DefaultVariation());
    for (const std::string& id :
         linked_.IterateLinkedCustomizableIDs(transition.customizable->Id()))
        if (const SharedCustomizable follower = customizables_.TryGetCustomizableFromId(id))
            for (SharedVariation& look : follower->Variations()) looks.push_back(std::move(look));
    std::erase_if(looks, [](const SharedVariation& look) {
        return !dynamic_cast<const PropVariation*>(look.get());
    });
    return looks;
}

Routine LookPreloader::Load(CustomizationTransition transition, EnumeratorResult<bool> areThere) {
    const double end = frameClock.unscaledTime + maxSeconds;
    areThere.value = false;
    co_yield FiberHelper::RunWhile(LoadAll(FindNeededVariations(transition), areThere),
                                   [end] { return frameClock.unscaledTime < end; });
}

// There is no need to keep the templates, because their archives stay open.
Routine LookPreloader::LoadAll(std::vector<SharedVariation> looks,
                               EnumeratorResult<bool> areThere) {
    for (SharedVariation& look : looks) {
        const EnumeratorResult<PropTemplate> loaded;
        co_yield loader_.LoadVariationTemplate(std::move(look), loaded);
        if (!loaded.value) co_return;
    }
    areThere.value = true;
}

std::shared_ptr<void> LookPreloader::SuppressAnimations(const std::string& customizableId) const {
    std::vector<std::string> animated;
    for (const std::string& id : WithFollowers(customizableId))
        for (IPropVariationVisualizer* const one : props_.IterateVariationVisualizers(id))
            if (one->EnableAnimations()) {
                one->SetEnableAnimations(false);
                one->SetRetainCachedVariations(true);
                animated.push_back(id);
            }
    return {
        nullptr, [&props = props_, animated](void*) {
            for (const std::string& id : animated)
                for (IPropVariationVisualizer* const one : props.IterateVariationVisualizers(id)) {
                    one->SetRetainCachedVariations(false);
                    one->SetEnableAnimations(true);
                }
        }};
}
