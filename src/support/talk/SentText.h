// A text that was sent but never answered, so it may or may not have arrived. It has arrived if the
// conversation now contains more copies of it than before.
#pragma once
#include "Message.h"

#include <functional>

namespace support {
struct SentText {
    std::string Text;
    int Twins = 0;  // copies of the text that the conversation had before it was sent

    bool IsIn(const Conversation& conversation) const {
        return conversation.CountFromPlayer(Text) > Twins;
    }
    void Members(MemberList& m) {
        m("text", Text);
        m("twins", Twins);
    }
};
}  // namespace support
