// A line that somebody says in a scene.
#pragma once
#include "foundation/records/marks.h"
#include "story/actions/CutsceneData.h"

NAMED_ENUM(DialogNameTagPosition, Off, Left, Right)

struct DialogActionData : ActionData {
    std::string Text;       // as written; it's translated when it is shown
    std::string SpeakerId;  // if this person isn't in the place, the line has no name
    DialogNameTagPosition NameTagPosition = DialogNameTagPosition::Off;
    int Version = 0;  // passed on to listeners

    void Members(MemberList& m) override {
        ActionData::Members(m);
        m("m", Text, Mark::SourceText);
        m("sid", SpeakerId);
        m("t", NameTagPosition);
        m("v", Version);
    }
};
