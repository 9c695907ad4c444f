// Lets the player type in a field, and tells what they do there. Its events carry all of the text.
#pragma once
#include "engine/node/object.h"
#include "foundation/events/event.h"

#include <string>

class InputField;

class GenericKeyboardHandler {
public:
    void Show(InputField& field);  // in place of the one before
    void Hide();                   // as a touch elsewhere does
    std::string GetInput() const;

    Event<const std::string&> Input;  // with each letter
    // Once for each time it was shown: the player has confirmed, or has left. What was typed stays
    // in the field either way.
    Event<const std::string&> Done, Cancelled;

private:
    Ref<InputField> field_;
    Connection typed_, closed_;
};
