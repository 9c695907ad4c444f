// Animations that bring rewards into a layout grid, and take them out of it.
#pragma once
#include "ui/views/grids/ILayoutGrid.h"

struct IRewardEffectsDatabase;

// The element pops up in its cell.
struct ScaleIntoGridAnimation : ILayoutGridCellAnimation {
    Routine Animate(std::shared_ptr<const LayoutGridCell> cell) override;
};

// A flight between a grid and another node.
struct GridFlight {
    Ref<Node> other;               // the start or the target
    std::string collectionItemId;  // a key of the inventory, or the text of an item's id
    const IRewardEffectsDatabase& rewardEffects;
    bool reverseCurveDirection = false;
    float delayOther = 0, delaySelf = 0;
    float overrideDuration = 0;  // 0: the effect's own
};

class IconToGridAnimation : public ILayoutGridCellAnimation {
public:
    explicit IconToGridAnimation(GridFlight flight) : flight_(std::move(flight)) {}
    float DelayOtherCellAnimations() const override { return flight_.delayOther; }
    Routine Animate(std::shared_ptr<const LayoutGridCell> cell) override;

private:
    GridFlight flight_;
};

class IconFromGridAnimation : public ILayoutGridCellAnimation {
public:
    explicit IconFromGridAnimation(GridFlight flight) : flight_(std::move(flight)) {}
    float DelayOtherCellAnimations() const override { return flight_.delayOther; }
    Routine Animate(std::shared_ptr<const LayoutGridCell> cell) override;

private:
    GridFlight flight_;
};
