// Whether it's the player's turn in a view. Commands, pictures and tests wait until it is.
// GenericView always returns true. Views that sometimes work by themselves override AwaitsAnswer().
#pragma once

struct IAwaitsAnswer {
    virtual ~IAwaitsAnswer() = default;
    virtual bool AwaitsAnswer() const = 0;
};
