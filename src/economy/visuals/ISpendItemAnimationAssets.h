// The icons that fly when something is paid, each found by the key of its item.
#pragma once

struct IRewardEffectsDatabase;

struct ISpendItemAnimationAssets {
    virtual ~ISpendItemAnimationAssets() = default;
    virtual const IRewardEffectsDatabase& GetRewardEffectsDatabase() = 0;
};
