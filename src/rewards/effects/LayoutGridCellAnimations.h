// How rewards get into a layout grid, and out of it.
#pragma once
#include "ui/views/grids/ILayoutGrid.h"

struct IRewardEffectsDatabase;

// Pops up in its cell.
struct ScaleIntoGridAnimation : ILayoutGridCellAnimation {
    Routine Animate(std::shared_ptr<const LayoutGridCell> cell) override;
};

// What flies between a grid and something else.
struct GridFlight {
    Ref<Node> other;               // where it comes from, or goes to
    std::string collectionItemId;  // a key of the inventory, or the text of an item's id
    const IRewardEffectsDatabase& rewardEffects;
    bool reverseCurveDirection = false;
    float delayOther = 0, delaySelf = 0;
    float overrideDuration = 0;  // 0: as long as the effect says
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
