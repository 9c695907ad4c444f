// Stands on the top node of each template of a reward's icon.
#pragma once
#include "economy/visuals/GameItemWidget.h"
#include "engine/canvas/text.h"

class RewardIcon : public Component {
public:
    void Members(MemberList& m) override {
        m("item", itemWidget);
        m("amount", amountLabel);
        m("unlimited", unlimitedBadge);
    }

    Ref<GameItemWidget> itemWidget;
    Ref<Text> amountLabel;
    Ref<Node> unlimitedBadge;  // only for boosters that are free for a while
};
