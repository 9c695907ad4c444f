// The spoken lines that have a recording, from content/Speech/Lines.json.
#pragma once
#include "foundation/records/members.h"

#include <vector>

struct SpeechLine {
    std::string voice, text;
    int version = 1;

    void Members(MemberList& m) {
        m("voice", voice);
        m("text", text);
        m("version", version);
    }
};

struct SpeechLines {
    static constexpr auto path = "Speech/Lines";
    std::vector<SpeechLine> lines;

    void Members(MemberList& m) { m("lines", lines); }
};
