// Lets the player turn a person, if the view has a SpinnerDragArea or buttons for it. The caller
// must remove each pivot that it creates, which also turns the person back.
#pragma once

class Character;
class Node;
struct ISpinnerPivot;

struct ICharacterSpinnerController {
    virtual ~ICharacterSpinnerController() = default;
    // Null if the person isn't placed, has no rig, or already has a SpinnerPivot. Don't create two
    // for one person, because neither would work.
    virtual ISpinnerPivot* TryCreateSpinnerPivot(Node& character) = 0;
    virtual ISpinnerPivot* TryCreateSpinnerPivot(const Character& character) = 0;
    virtual void RemoveSpinnerPivot(const ISpinnerPivot* pivot) = 0;  // null is ignored
};
