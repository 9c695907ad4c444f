#pragma once
#include "RewardMoveEffects.h"
#include "economy/visuals/ISpendItemAnimationAssets.h"

struct SpendItemAnimationAssets : ISpendItemAnimationAssets {
    static constexpr auto path = "SpendItemAnimation/RewardEffectsDatabase";
    const IRewardEffectsDatabase& GetRewardEffectsDatabase() override {
        return Templates::Current().GetData<RewardEffectsDatabase>(path);
    }
};
