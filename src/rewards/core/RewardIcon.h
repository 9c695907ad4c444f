// Shows an item with its amount and a badge. Put this component on the top node of an icon's
// template.
#pragma once
#include "economy/visuals/GameItemWidget.h"
#include "engine/canvas/text.h"

class RewardIcon : public Component {
public:
    void Members(MemberList& m) override;
    // text is the amount: "5", "+5" or "2h".
    void Show(const GameItemId& item, std::string text) const;

    Ref<GameItemWidget> itemWidget;
    Ref<Text> amountLabel;
    Ref<Node> unlimitedBadge;  // only shown for unlimited items of the inventory; may be null
    bool hidesTime = false;    // for unlimited boosters, if a clock next to them shows it
};
