// Puts a copy of a template below its node. The copy gets the size of the element on that node, and
// resizes with it. If the element has no size yet, it gets the copy's.
#pragma once
#include "UIElement.h"
#include "engine/assets/instantiator.h"

class UIInstantiator : public Instantiator {
public:
    UIElement& Element() const;
    Vector2 Size() const { return Element().Size(); }
    void SetSize(Vector2 size) { Element().SetSize(size); }

    void CreateInstance() override;
};
