// Lets a view say whether it's the player's turn. Commands, pictures and tests wait until it is.
// Views derived from GenericView always say yes; those that sometimes work by themselves override
// AwaitsAnswer().
#pragma once

struct IAwaitsAnswer {
    virtual ~IAwaitsAnswer() = default;
    virtual bool AwaitsAnswer() const = 0;
};
