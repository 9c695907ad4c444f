// Lets the player turn somebody, by the finger or the buttons of whatever view has them. Whoever
// makes a pivot also removes it: then she stands as before.
#pragma once

class Character;
class Node;
struct ISpinnerPivot;

struct ICharacterSpinnerController {
    virtual ~ICharacterSpinnerController() = default;
    // None for who isn't placed, has no rig, or can be turned by her place already. With two pivots
    // on one body neither turns.
    virtual ISpinnerPivot* TryCreateSpinnerPivot(Node& character) = 0;
    virtual ISpinnerPivot* TryCreateSpinnerPivot(const Character& character) = 0;
    virtual void RemoveSpinnerPivot(const ISpinnerPivot* pivot) = 0;  // none is fine
};
