// A text that was sent without getting an answer, so it is unknown whether it has arrived. The
// conversation shows that: it then has more texts like this one than before.
#pragma once
#include "Message.h"

#include <functional>

namespace support {
struct SentText {
    std::string Text;
    int Twins = 0;  // texts like this one that were there before

    bool IsIn(const Conversation& conversation) const {
        return conversation.CountFromPlayer(Text) > Twins;
    }
    void Members(MemberList& m) {
        m("text", Text);
        m("twins", Twins);
    }
};
}  // namespace support
