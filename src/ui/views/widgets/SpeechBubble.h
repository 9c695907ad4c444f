// Puts a sheet beside a point, and between them a tip that points there. The sheet may be as large
// as what is in it: it grows away from the point. Near the edge of the screen it moves along that,
// as far as its tip allows.
#pragma once
#include "engine/node/node.h"
#include "foundation/records/members.h"

NAMED_ENUM(TipSide, Below, Above, Left, Right)  // of the sheet

class SpeechBubble : public Component {
public:
    void Members(MemberList& m) override;
    void OnMembersRead() override;
    void OnEndOfFrame() override;

private:
    Ref<Node> sheet_, tip_;  // the tip is drawn downwards
    TipSide side_ = TipSide::Below;
};
