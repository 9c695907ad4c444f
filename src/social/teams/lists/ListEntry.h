// The events of a row in a list.
#pragma once
#include "engine/node/component.h"
#include "foundation/events/event.h"
#include "foundation/records/members.h"

namespace teams {
class ListEntry : public Component {
public:
    void Actions(ActionList& a) override {
        a("EntryPressRegistered", [this] { EntryPressed.Raise(); });
        a("ButtonPressRegistered", [this] { ButtonPressed.Raise(); });
    }
    Event<> EntryPressed, ButtonPressed;
};
}  // namespace teams
