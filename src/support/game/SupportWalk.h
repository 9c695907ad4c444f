// The player's way from the main screen to the desk and back, for commands.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>
#include <string>

class Commands;
struct IViewStack;

namespace support {
enum class Errand : char { Write, Claim, SendPicture, Restore };

struct SupportWalk {
    Errand errand;
    std::string text = {};     // what is written, or the picture's path
    bool isThere = false;      // has been at the desk
    bool isDone = false;       // has pressed what the errand is about
    std::string refusal = {};  // what the player has read last
};

// Ends where the way does: on the main screen, before something unknown, or with the program.
Routine Walk(Commands* commands, const IViewStack* viewStack, std::shared_ptr<SupportWalk> walk);
}  // namespace support
