// Whether the player is reading the chat, and whether its list may change at the moment.
#pragma once
#include "foundation/events/event.h"

#include <memory>

namespace teams {
class ViewChatState {
public:
    Event<> StateChanged;
    bool IsBeingViewed() const { return isBeingViewed_; }
    void SetIsBeingViewed(bool isBeingViewed) {
        if (isBeingViewed_ == isBeingViewed) return;
        isBeingViewed_ = isBeingViewed;
        StateChanged.Raise();
    }

    // While a caller keeps a Hold, the list isn't refreshed, unless the player sends or reports
    // something.
    using Hold = std::shared_ptr<const void>;
    Hold HoldRefresh() const { return hold_; }
    bool DoesAllowRefresh() const { return hold_.use_count() == 1; }

private:
    bool isBeingViewed_ = false;
    const Hold hold_ = std::make_shared<int>();
};
}  // namespace teams
