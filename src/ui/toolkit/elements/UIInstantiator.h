// Puts a copy of a template below its node. The element on its node and the copy always have the
// same size.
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
