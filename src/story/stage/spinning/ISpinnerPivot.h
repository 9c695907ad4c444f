// Something that the player can turn: a person, or what a place offers.
#pragma once

class Node;

struct ISpinnerPivot {
    virtual ~ISpinnerPivot() = default;
    virtual Node* Transform() const = 0;  // is turned about its own upright axis; none: it has gone
};
