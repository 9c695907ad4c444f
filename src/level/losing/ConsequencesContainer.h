// A row of icons for what the player loses along with a level. If there are too many, another icon
// says so. If the view has a tooltip, it shows a few more.
#pragma once
#include "engine/node/node.h"
#include "foundation/values/vector.h"

struct ISimpleTooltipWidget;

class ConsequencesContainer : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    // New ones are added at the front. Those that don't fit into the tooltip either aren't shown.
    void AddConsequence(std::unique_ptr<Node> consequence);

private:
    void AddToTooltip(std::unique_ptr<Node> consequence);
    void InvokeTooltipClicked();

    int consequenceCount_ = 0;
    Ref<Node> layoutGrid_, extraConsequenceIcon_;
    Ref<ISimpleTooltipWidget> tooltipWidget_;
    Vector2 tooltipItemSizeDelta_{70, 70};
    int maxMainConsequenceObjects_ = 4;
    int maxTooltipConsequenceObjects_ = 7;  // including those in the row
};
