// For commands: walks from the main screen to the support desk and back, as a player would.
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
    std::string text = {};     // the message, or the picture's path
    bool isThere = false;      // has reached the desk
    bool isDone = false;       // has pressed the button for the errand
    std::string refusal = {};  // why the errand failed, such as the last alert
};

// Ends on the main screen, in front of an unknown view, or with the program.
Routine Walk(Commands* commands, const IViewStack* viewStack, std::shared_ptr<SupportWalk> walk);
}  // namespace support
