// For those who know what they use by its id.
#pragma once
#include <string>

struct IProfileInboxConsumer {
    virtual ~IProfileInboxConsumer() = default;
    // Hides the item at once, and tells the service when the disk has this frame, again in each
    // synchronisation until it has heard. The caller gives what is in it in the same frame.
    virtual void ConsumeItem(std::string itemId) = 0;
};
