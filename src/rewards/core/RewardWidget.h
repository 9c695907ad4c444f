// A package, with its items behind it.
#pragma once
#include "IShownReward.h"
#include "RewardPackageWidget.h"
#include "engine/node/layout.h"

class RewardWidget : public Component, public IShownReward {
public:
    static constexpr auto path = "Rewards/RewardWidget";
    void Members(MemberList& m) override;

    Node& Root() override { return Owner(); }
    Node& ItemAnchor() override { return *itemAnchor_; }
    void AnchorWidget(Node& anchor) override;
    void SetupVisualRewards(const VisualReward& visualRewards) override;
    void HideRewardPackage() override { package_->Anchor().SetActive(false); }

private:
    Ref<RewardPackageWidget> package_;
    Ref<Node> itemAnchor_;
};

// Arranges any number of icons in centred, even rows. They are as large as the space and maxScale_
// allow.
class RewardRows : public Component, public IArranger {
public:
    void Members(MemberList& m) override;
    Sizes MeasureChildren(int axis) override;
    void ArrangeChildren(int axis) override;

private:
    struct Table {
        int columns, rows;
        float scale;
    };
    std::vector<Node*> Icons() const;
    Table ComputeTable(int count) const;  // with icons at their original size
    Table FindBestTable(int count) const;

    Vector2 cell_{100, 100};
    float maxScale_ = 1;  // the largest scale of a cell
    int columns_ = 4;     // the maximum, if the node's size depends on its icons
};
