// The icons that fly when something is paid, by the key of their item.
#pragma once

struct IRewardEffectsDatabase;

struct ISpendItemAnimationAssets {
    virtual ~ISpendItemAnimationAssets() = default;
    virtual const IRewardEffectsDatabase& GetRewardEffectsDatabase() = 0;
};
