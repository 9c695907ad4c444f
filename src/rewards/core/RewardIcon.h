// An item with its amount and a badge. Every template that shows one has it on its top node.
#pragma once
#include "economy/visuals/GameItemWidget.h"
#include "engine/canvas/text.h"

class RewardIcon : public Component {
public:
    void Members(MemberList& m) override;
    // The text says how many, for how long or how much more.
    void Show(const GameItemId& item, std::string text) const;

    Ref<GameItemWidget> itemWidget;
    Ref<Text> amountLabel;
    Ref<Node> unlimitedBadge;  // only for boosters that are free for a while; may be missing
    bool hidesTime = false;    // of those boosters, where a clock beside them tells it
};
