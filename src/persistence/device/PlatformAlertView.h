// A notice or a question for which the game's own views aren't needed. Each routine ends with the
// answer.
#pragma once
#include "foundation/fibers/routine.h"

#include <functional>
#include <string>

struct PlatformAlertView {
    static Routine Show(std::string title, std::string message, std::string button0Text);
    // Called with 1 for the button with button1Text; the other one and the back key are 0.
    static Routine Show(std::string title, std::string message, std::string button0Text,
                        std::string button1Text, std::function<void(int)> callback);
};
