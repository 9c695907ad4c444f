// A row of what a lost level costs. An icon says that there is more; a bubble shows it, if the view
// has one.
#pragma once
#include "engine/node/node.h"
#include "foundation/values/vector.h"

struct ISimpleTooltipWidget;

class ConsequencesContainer : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    // The latest comes first. What has no place in the bubble either isn't shown.
    void AddConsequence(std::unique_ptr<Node> consequence);

private:
    void AddToTooltip(std::unique_ptr<Node> consequence);
    void InvokeTooltipClicked();

    int consequenceCount_ = 0;
    Ref<Node> layoutGrid_, extraConsequenceIcon_;
    Ref<ISimpleTooltipWidget> tooltipWidget_;
    Vector2 tooltipItemSizeDelta_{70, 70};
    int maxMainConsequenceObjects_ = 4;
    int maxTooltipConsequenceObjects_ = 7;  // with those in the row
};
