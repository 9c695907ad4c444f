// The one door through which the player gets anything.
#pragma once

struct GameItemsDistributionPackage;

struct IGameItemsDistributor {
    virtual ~IGameItemsDistributor() = default;
    // All is there when this returns. What nobody takes is reported, and the rest arrives. Whoever
    // shows the grant makes its display before: see IVisualRewardFactory.
    virtual void Distribute(const GameItemsDistributionPackage& distributionPackage) = 0;
};
