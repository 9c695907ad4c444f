// Shows a notice or a question without the game's own views. Each routine ends when the player has
// answered.
#pragma once
#include "foundation/fibers/routine.h"

#include <functional>
#include <string>

struct PlatformAlertView {
    static Routine Show(std::string title, std::string message, std::string button0Text);
    // Calls back with 1 for the button with button1Text, otherwise with 0, even for the back key.
    static Routine Show(std::string title, std::string message, std::string button0Text,
                        std::string button1Text, std::function<void(int)> callback);
};
