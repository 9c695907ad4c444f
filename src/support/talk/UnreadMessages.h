// Messages from support that the player hasn't seen, as last reported by the service.
#pragma once
#include "Message.h"
#include "foundation/events/event.h"

#include <algorithm>

namespace support {
struct IUnreadMessages {
    virtual ~IUnreadMessages() = default;
    Event<const std::vector<Message>&> NewMessagesAvailable;

    virtual const std::vector<Message>& GetNewMessagesAvailableOnServer() const = 0;
    virtual void SetNewMessagesAvailable(std::vector<Message> messages) = 0;

    int GetNumberOfUnreadMessagesAvailableOnServer() const {
        return int(GetNewMessagesAvailableOnServer().size());
    }
    std::vector<Message> GetMessagesWithContext(std::string_view context) const {
        std::vector<Message> found;
        std::ranges::copy_if(GetNewMessagesAvailableOnServer(), std::back_inserter(found),
                             [context](const Message& one) { return one.Context == context; });
        return found;
    }
    bool HasMessageWithContext(std::string_view context) const {
        return !GetMessagesWithContext(context).empty();
    }
    // Messages without a context count as well.
    bool HasMessageWithDifferentContext(std::string_view context) const {
        return std::ranges::any_of(
            GetNewMessagesAvailableOnServer(),
            [context](const Message& one) { return one.Context != context; });
    }
};

class UnreadMessages final : public IUnreadMessages {
public:
    const std::vector<Message>& GetNewMessagesAvailableOnServer() const override {
        return messages_;
    }
    void SetNewMessagesAvailable(std::vector<Message> messages) override {
        messages_ = std::move(messages);
        NewMessagesAvailable.Raise(messages_);
    }

private:
    std::vector<Message> messages_;
};
}  // namespace support
