/*
 * Looks up the widget that currently shows an item, and picks the factory that can animate it.
 */
#include "VisualItems.h"

#include <algorithm>

// Finds the list by the widget's id, so the id has to be the same as when it was registered. An
// unregistered widget changes nothing.
void VisualItemsWidgets::Unregister(IVisualItemWidget& widget) {
    auto& widgets = widgets_[widget.Id()];
    if (const auto place = std::ranges::find(widgets, &widget); place != widgets.end())
        widgets.erase(place);
}

IVisualItemWidget* VisualItemsWidgets::TryFindActiveWidgetWithId(std::string_view id) const {
    const auto widgets = widgets_.find(id);
    return widgets == widgets_.end() || widgets->second.empty() ? nullptr : widgets->second.back();
}

std::unique_ptr<IAnimateVisualItem> VisualItemsAnimationFactory::Create(
    std::string_view id, const std::type_info& type) const {
    for (IVisualItemTypeAnimationFactory* const factory : factories_)
        if (factory->SupportsType(type) && factory->SupportsId(id))
            return factory->CreateFromId(id);
    return nullptr;
}
