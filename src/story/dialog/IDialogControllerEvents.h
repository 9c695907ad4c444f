// What others hear of the lines that people say.
#pragma once
#include "foundation/events/event.h"

#include <string>

// One line, as long as it is shown. Whoever listens may end it (Skipped.Raise()), or hide its text
// and show it again (DialogToggled.Raise(false)).
struct DialogControllerEventContext {
    std::string SpeakerId, Text;  // as written, not translated
    int Version = 0;
    bool IsIdle = false;  // it has been there for a while, and nobody has touched it

    Event<> Skipped;
    Event<bool> DialogToggled;
};

struct IDialogControllerEvents {
    virtual ~IDialogControllerEvents() = default;
    // Each line that has started also ends, however its scene does.
    Event<DialogControllerEventContext&> DialogStarted;
    Event<> DialogTyped;  // all its letters are there
    Event<> DialogIdle, DialogEnded;
};
