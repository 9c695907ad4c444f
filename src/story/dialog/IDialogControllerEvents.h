// Events of the lines that people say.
#pragma once
#include "foundation/events/event.h"

#include <string>

// A line that is being shown. Listeners can end it with Skipped.Raise(), or hide its text with
// DialogToggled.Raise(false) and show it again.
struct DialogControllerEventContext {
    std::string SpeakerId, Text;  // as written, not translated
    int Version = 0;
    bool IsIdle = false;  // the text has been complete for a while, without a touch

    Event<> Skipped;
    Event<bool> DialogToggled;
};

struct IDialogControllerEvents {
    virtual ~IDialogControllerEvents() = default;
    // Every line that has started also ends, even if its scene is cut short.
    Event<DialogControllerEventContext&> DialogStarted;
    Event<> DialogTyped;  // all letters have appeared
    Event<> DialogIdle, DialogEnded;
};
