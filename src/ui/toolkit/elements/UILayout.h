// A component beside an element that arranges its children, in place of their anchors.
#pragma once
#include "UIElement.h"

#include <vector>

class UILayout : public Component {
public:
    void OnEnabled() override;
    virtual void Layout() = 0;

    enum class QueryFlags { None = 0, SortByName = 1, NoDisabled = 2, Both = 3 };
    // Right below, in their order.
    std::vector<UIElement*> GetChildElements(QueryFlags flags) const;

protected:
    Vector2 OwnSize() const { return UIElementExtensions::GetElementSize(*this); }
};
