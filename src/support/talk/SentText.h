// A text that was sent but never answered, so it may or may not have arrived. It has arrived if the
// conversation now contains more copies of it than before.
#pragma once
#include "Message.h"

#include <functional>

namespace support {
struct SentText {
    std::string Text;
    int EarlierCopies = 0;  // copies of the text that the conversation had before it was sent

    bool HasArrivedIn(const Conversation& conversation) const {
        return conversation.CountPlayerMessages(Text) > EarlierCopies;
    }
    void Members(MemberList& m) {
        m("text", Text);
        m("twins", EarlierCopies);
    }
};
}  // namespace support
