// Lets a command do what a player would: press buttons until the main screen is free, start
// something there, and return to it.
#pragma once
#include "foundation/fibers/fiber.h"

#include <functional>
#include <string>

class Commands;
struct IMainViewController;
struct IView;
struct IViewStack;

namespace tournaments {
class MainScreenNavigator {
public:
    // Returns the name of the node to press; empty if there is none.
    using FindButton = std::function<std::string(IView& view)>;

    MainScreenNavigator(Commands& commands, const IViewStack& viewStack,
                        const IMainViewController& mainViews, FindButton findButton)
        : commands_(commands),
          viewStack_(viewStack),
          mainViews_(mainViews),
          findButton_(std::move(findButton)) {}

    // Leads to the main screen, calls launch there, and returns to the main screen. launch should
    // check whether there is still something to do, because the way there may have done it.
    Routine RunFromMainScreen(std::function<Routine()> launch);
    // Returns to the main screen up to 4 times. Features that are over end on the first return, and
    // new ones begin on the next.
    Routine ReturnToMainScreenUntil(std::function<bool()> isDone);
    Routine PressButtonsUntil(std::function<bool()> isThere);
    bool IsOnMainScreen() const;
    // Returns the name of the first of these nodes that is active; empty if there is none.
    static std::string FindFirstActive(IView& view, std::initializer_list<const char*> names);

private:
    Commands& commands_;
    const IViewStack& viewStack_;
    const IMainViewController& mainViews_;
    const FindButton findButton_;
    Fiber fiber_;
};
}  // namespace tournaments
