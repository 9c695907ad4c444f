// A text that was sent, and of which nobody can say yet whether it has arrived: an answer that got
// lost says nothing. The talk tells, by how many alike are in it.
#pragma once
#include "Message.h"

#include <functional>

namespace support {
struct SentText {
    std::string Text;
    int Twins = 0;  // that the talk had before

    bool IsIn(const Conversation& conversation) const {
        return conversation.CountFromPlayer(Text) > Twins;
    }
    void Members(MemberList& m) {
        m("text", Text);
        m("twins", Twins);
    }
};
}  // namespace support
