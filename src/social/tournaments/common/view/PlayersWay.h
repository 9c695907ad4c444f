// Goes the player's way by command: presses what leads on until the main screen is free, begins
// something there, and leads back to it.
#pragma once
#include "foundation/fibers/fiber.h"

#include <functional>
#include <string>

class Commands;
struct IMainViewController;
struct IView;
struct IViewStack;

namespace tournaments {
class PlayersWay {
public:
    // The name of the node to press; empty: nobody knows.
    using FindButton = std::function<std::string(IView& view)>;

    PlayersWay(Commands& commands, const IViewStack& viewStack,
               const IMainViewController& mainViews, FindButton findButton)
        : commands_(commands),
          viewStack_(viewStack),
          mainViews_(mainViews),
          findButton_(std::move(findButton)) {}

    // Asked for what shall begin only when the main screen is free: the way there may have done it.
    Routine Follow(std::function<Routine()> launch);
    // Comes back to the main screen some times: there what is over ends first, on the next return
    // something new begins.
    Routine ReturnUntil(std::function<bool()> isDone);
    Routine LeadTo(std::function<bool()> isThere);
    bool IsOnMainScreen() const;
    // The first of these that can be seen.
    static std::string FirstIn(IView& view, std::initializer_list<const char*> names);

private:
    Commands& commands_;
    const IViewStack& viewStack_;
    const IMainViewController& mainViews_;
    const FindButton findButton_;
    Fiber fiber_;
};
}  // namespace tournaments
