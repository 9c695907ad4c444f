#include "CustomizablesRegistry.h"

#include "ICustomizable.h"

#include <algorithm>

// ---------------------------------------------------------------- lists of ids
void CustomizableIdList::Register(const std::string& customizableId,
                                  std::string otherCustomizable) {
    customizableIdLists_[customizableId].push_back(std::move(otherCustomizable));
}

void CustomizableIdList::Remove(const std::string& customizableId,
                                const std::string& otherCustomizable) {
    const auto list = customizableIdLists_.find(customizableId);
    if (list == customizableIdLists_.end()) return;
    const auto found = std::ranges::find(list->second, otherCustomizable);
    if (found != list->second.end()) list->second.erase(found);
    if (list->second.empty()) customizableIdLists_.erase(list);
}

const std::vector<std::string>* CustomizableIdList::TryGet(
    const std::string& customizableId) const {
    const auto list = customizableIdLists_.find(customizableId);
    return list != customizableIdLists_.end() ? &list->second : nullptr;
}

// ---------------------------------------------------------------- customizables
SharedCustomizable CustomizablesRegistry::TryGetCustomizableFromId(const std::string& id) const {
    const auto found = std::ranges::find(customizables_, id, &Registered::first);
    return found != customizables_.end() ? found->second : nullptr;
}

void CustomizablesRegistry::RegisterCustomizable(SharedCustomizable customizable) {
    std::string id = customizable->Id();
    const auto known = std::ranges::find(customizables_, id, &Registered::first);
    if (known != customizables_.end())
        known->second = std::move(customizable);
    else
        customizables_.emplace_back(std::move(id), std::move(customizable));
}

void CustomizablesRegistry::RemoveCustomizable(const ICustomizable& customizable) {
    std::erase_if(customizables_,
                  [id = customizable.Id()](const Registered& one) { return one.first == id; });
}

std::vector<SharedCustomizable> CustomizablesRegistry::IterateAllCustomizables() const {
    std::vector<SharedCustomizable> all;
    for (const auto& [id, customizable] : customizables_) all.push_back(customizable);
    return all;
}

void CustomizablesRegistry::AddPreferredVariationIds(const std::string& id,
                                                     const std::vector<std::string>& variationIds) {
    for (const std::string& variationId : variationIds)
        preferredVariationIds_.Register(id, variationId);
}

void CustomizablesRegistry::RemovePreferredVariationIds(
    const std::string& id, const std::vector<std::string>& variationIds) {
    for (const std::string& variationId : variationIds)
        preferredVariationIds_.Remove(id, variationId);
}

// ---------------------------------------------------------------- visualizers
void CustomizableVisualizerRegistry::Add(ICustomizableVisualizer& visualizer) {
    visualizers_[visualizer.CustomizableId()].push_back(&visualizer);
    Changed.Raise();
}

void CustomizableVisualizerRegistry::Remove(ICustomizableVisualizer& visualizer) {
    const auto list = visualizers_.find(visualizer.CustomizableId());
    if (list == visualizers_.end()) return;
    std::erase(list->second, &visualizer);
    if (list->second.empty()) visualizers_.erase(list);
    Changed.Raise();
}

ICustomizableVisualizer* CustomizableVisualizerRegistry::TryGetVisualizer(
    const std::string& id) const {
    const auto list = visualizers_.find(id);
    return list != visualizers_.end() ? list->second.front() : nullptr;
}

std::vector<ICustomizableVisualizer*> CustomizableVisualizerRegistry::IterateAll() const {
    std::vector<ICustomizableVisualizer*> all;
    for (const auto& [id, list] : visualizers_) all.push_back(list.front());
    return all;
}
