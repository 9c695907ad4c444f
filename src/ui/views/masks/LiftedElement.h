// As long as this exists, an element of one view is visible in front of another view's veil. Its
// touches still go to its own view.
#pragma once
#include "engine/node/component.h"

class LiftedElement {
public:
    LiftedElement() = default;
    // `veil` can be any node of the view that has the veil.
    LiftedElement(Node& element, Node& veil);
    LiftedElement(LiftedElement&& other) noexcept;
    LiftedElement& operator=(LiftedElement&& other) noexcept;
    ~LiftedElement() { Restore(); }

    void Restore();

private:
    Ref<Node> camera_;
};
