// Shows what belongs to things that are this rare, and hides the rest.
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
