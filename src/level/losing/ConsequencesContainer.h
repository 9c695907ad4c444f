// A row of icons for what the player loses along with a level. If there are too many, another icon
// shows that there are more. If the view has a tooltip, it contains some of those.
#pragma once
#include "engine/node/node.h"
#include "foundation/values/vector.h"

struct ISimpleTooltipWidget;

class ConsequencesContainer : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    // Adds the icon at the front of the row. If the row is full, adds it to the tooltip instead. If
    // there's no tooltip or it's full too, the icon isn't shown.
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
