// The command "Reveal.Follow". In changes that players make by hand, it moves the finger for them.
#pragma once
#include "foundation/fibers/routine.h"

#include <optional>
#include <string>

class Commands;
class InteractiveTransitionView;
struct IViewStack;

class ByHandCommands {
public:
    ByHandCommands(Commands& commands, const IViewStack& viewStack);

    // The view in which the player works right now, or null.
    static InteractiveTransitionView* FindView(const IViewStack& viewStack);
    // The percentage of work left; "-" without a view.
    static std::string PercentLeft(const IViewStack& viewStack);

private:
    Routine Follow();

    Commands& commands_;
    const IViewStack& viewStack_;
};
