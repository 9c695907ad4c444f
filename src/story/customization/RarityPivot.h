// Shows the node that belongs to one rarity, and hides the others.
#pragma once
#include "CustomizationItem.h"
#include "engine/node/node.h"

struct PivotInfo {
    Rarity rarity = Rarity::Basic;
    Ref<Node> pivot;

    void Members(MemberList& m);
};

class RarityPivot : public Component {
public:
    void Members(MemberList& m) override;
    void UpdateUI(Rarity rarity);

private:
    std::vector<PivotInfo> pivots_;
};
