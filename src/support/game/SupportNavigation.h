// For commands: walks from the main screen to the support desk and back, as a player would.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>
#include <string>

class Commands;
struct IViewStack;

namespace support {
enum class SupportTask : char { Write, Claim, SendPicture, Restore };

struct SupportNavigation {
    SupportTask task;
    std::string text = {};  // the message, or the picture's path
    bool hasReachedDesk = false;
    bool isDone = false;            // has pressed the button for the task
    std::string errorMessage = {};  // why the task failed, such as the text of the last alert
};

// Ends on the main screen, in front of an unknown view, or with the program.
Routine Navigate(Commands* commands, const IViewStack* viewStack,
                 std::shared_ptr<SupportNavigation> navigation);
}  // namespace support
