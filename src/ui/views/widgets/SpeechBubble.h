// Puts a sheet next to a point, and a tip between them that points there. If the sheet is as large
// as its content, it grows away from the point. Near the edge of the screen, the sheet moves aside
// to stay visible. While the tip is on the screen, the sheet stays attached to it.
#pragma once
#include "engine/node/node.h"
#include "foundation/records/members.h"

NAMED_ENUM(TipSide, Below, Above, Left, Right)  // where the tip is, seen from the sheet

class SpeechBubble : public Component {
public:
    void Members(MemberList& m) override;
    void OnMembersRead() override;
    void OnEndOfFrame() override;

private:
    Ref<Node> sheet_, tip_;  // the tip's picture must point down
    TipSide side_ = TipSide::Below;
};
