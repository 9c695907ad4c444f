// On a view: whether the player is the next to do something. Commands, pictures and tests go on as
// soon as the view on top awaits them. Views built on GenericView have it already and await an
// answer all the time; those that also work by themselves say when they do.
#pragma once

struct IAwaitsAnswer {
    virtual ~IAwaitsAnswer() = default;
    virtual bool AwaitsAnswer() const = 0;
};
