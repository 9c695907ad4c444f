// Uses up inbox items by their ids.
#pragma once
#include <string>

struct IProfileInboxConsumer {
    virtual ~IProfileInboxConsumer() = default;
    // Hides the item at once. The caller must give the player its contents in the same frame. The
    // service is notified once that frame is saved, and again in each synchronisation until it has
    // confirmed this.
    virtual void ConsumeItem(std::string itemId) = 0;
};
