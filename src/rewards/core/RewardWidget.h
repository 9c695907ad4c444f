// A package, and behind it the items that it holds.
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

// Lines up any number of icons around the middle, in even rows and as large as there is room.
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
    Table Measured(int count) const;  // at the icons' own size
    Table BestFor(int count) const;

    Vector2 cell_{100, 100};
    float largest_ = 1;  // factor of the cell
    int columns_ = 4;    // at most, where nothing but the icons gives the size
};
