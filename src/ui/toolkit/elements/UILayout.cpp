#include "UILayout.h"

#include "CompareNames.h"

#include <algorithm>

void UILayout::OnEnabled() {
    if (UIElement* const element = UIElementExtensions::GetElement(*this))
        element->ExpectLayoutBelow();
}

std::vector<UIElement*> UILayout::GetChildElements(QueryFlags flags) const {
    const auto has = [flags](QueryFlags flag) { return int(flags) & int(flag); };
    std::vector<UIElement*> found;
    for (const Node* const child : Owner().Children())
        if (UIElement* const element = child->Find<UIElement>();
            element && (child->Active() || !has(QueryFlags::NoDisabled)))
            found.push_back(element);
    if (has(QueryFlags::SortByName))
        std::ranges::stable_sort(found, [](const UIElement* a, const UIElement* b) {
            return CompareNames(a->Owner().name, b->Owner().name) < 0;
        });
    return found;
}
