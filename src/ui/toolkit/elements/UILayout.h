// Arranges the children of the element on its node. Their anchors are then ignored.
#pragma once
#include "UIElement.h"

#include <vector>

class UILayout : public Component {
public:
    void OnEnabled() override;
    virtual void Layout() = 0;

    enum class QueryFlags { None = 0, SortByName = 1, NoDisabled = 2, Both = 3 };
    // Direct children only, in their own order unless SortByName is set.
    std::vector<UIElement*> GetChildElements(QueryFlags flags) const;

protected:
    Vector2 OwnSize() const { return UIElementExtensions::GetElementSize(*this); }
};
