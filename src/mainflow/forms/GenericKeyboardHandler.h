// Lets the player type in a field. Its events carry the whole text.
#pragma once
#include "engine/node/object.h"
#include "foundation/events/event.h"

#include <string>

class InputField;

class GenericKeyboardHandler {
public:
    void Show(InputField& field);  // replaces the previous field
    void Hide();                   // like a touch elsewhere
    std::string GetInput() const;

    Event<const std::string&> Input;  // raised after each change
    // Raised when typing ends: Done if the player has confirmed, otherwise Cancelled. The text
    // stays in the field either way.
    Event<const std::string&> Done, Cancelled;

private:
    Ref<InputField> field_;
    Connection typed_, closed_;
};
