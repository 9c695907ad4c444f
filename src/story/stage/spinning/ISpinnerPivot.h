// Something that the player can turn: a person, or a thing in a place.
#pragma once

class Node;

struct ISpinnerPivot {
    virtual ~ISpinnerPivot() = default;
    virtual Node* Transform() const = 0;  // turned about its upright axis; null if it's gone
};
