// Shows one element of a view in front of a veil that another view lays over it, while this lives.
// Its touches stay with its own view.
#pragma once
#include "engine/node/component.h"

class LiftedElement {
public:
    LiftedElement() = default;
    // The second one is anything on the view that has the veil.
    LiftedElement(Node& element, Node& veil);
    LiftedElement(LiftedElement&& other) noexcept;
    LiftedElement& operator=(LiftedElement&& other) noexcept;
    ~LiftedElement() { PutBack(); }

    void PutBack();

private:
    Ref<Node> camera_;
};
