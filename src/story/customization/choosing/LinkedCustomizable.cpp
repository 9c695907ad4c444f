#include "LinkedCustomizable.h"

#include "engine/node/node.h"
#include "foundation/records/members.h"
#include "story/customization/core/ICustomizableVisualizer.h"
#include "story/customization/core/ICustomizationModel.h"

#include <algorithm>

void LinkedVariation::Members(MemberList& m) {
    m("linkId", LinkId);
    m("destId", DestId);
}

void LinkedCustomizable::Members(MemberList& m) {
    m("linkedCustomizableId", LinkedCustomizableId);
    m("linkedVariations", LinkedVariations);
}

OptionalId LinkedCustomizable::DestCustomizableId() const {
    const auto* const dest = Owner().Find<ICustomizableVisualizer>();
    return dest ? OptionalId(dest->CustomizableId()) : std::nullopt;
}

LinkedCustomizableController::LinkedCustomizableController(ICustomizationModel& customizationModel)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      customizationModel_(customizationModel),
      variationChanged_(customizationModel.VariationChanged.Connect(
          [this](const std::string& id, const OptionalId&, const OptionalId& now) {
              UpdateLinked(id, now);
          })) {}

void LinkedCustomizableController::InitializeComponent(LinkedCustomizable& component) {
    if (!component.LinkedCustomizableId.empty())
        linkedCustomizables_[component.LinkedCustomizableId].push_back(&component);
}

void LinkedCustomizableController::TeardownComponent(LinkedCustomizable& component) {
    const auto list = linkedCustomizables_.find(component.LinkedCustomizableId);
    if (list != linkedCustomizables_.end()) std::erase(list->second, &component);
}

std::vector<std::string> LinkedCustomizableController::IterateLinkedCustomizableIDs(
    const std::string& customizableId) const {
    std::vector<std::string> ids;
    const auto list = linkedCustomizables_.find(customizableId);
    if (list != linkedCustomizables_.end())
        for (const LinkedCustomizable* const linked : list->second)
            if (OptionalId id = linked->DestCustomizableId()) ids.push_back(std::move(*id));
    return ids;
}

// Only goes one step: followers of a follower don't change, so cycles can't cause endless loops.
void LinkedCustomizableController::UpdateLinked(const std::string& customizableId,
                                                const OptionalId& newVariationId) {
    const auto list = linkedCustomizables_.find(customizableId);
    if (list == linkedCustomizables_.end() || isUpdatingLinked_) return;
    isUpdatingLinked_ = true;
    const std::vector<LinkedCustomizable*> followers = list->second;
    for (const LinkedCustomizable* const linked : followers) {
        const OptionalId dest = linked->DestCustomizableId();
        if (!dest) continue;
        const auto partner = std::ranges::find_if(
            linked->LinkedVariations,
            [&](const LinkedVariation& one) { return one.LinkId == newVariationId; });
        customizationModel_.SetVariation(*dest, partner != linked->LinkedVariations.end()
                                                    ? OptionalId(partner->DestId)
                                                    : std::nullopt);
    }
    isUpdatingLinked_ = false;
}
