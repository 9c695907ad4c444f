// An item on its way to the target that counts it: the icon flies, and the number goes up.
#pragma once
#include "IRewardTransactionTarget.h"
#include "economy/grants/GameItemId.h"
#include "economy/visuals/TransactionEffect.h"

struct GameItemTransactionData : TransactionEffectData<GameItemTransactionData> {
    GameItemId itemId;
    Ref<IRewardTransactionTarget> target;
    int startValue = 0, endValue = 0;  // what the target shows before and after
    int sorting = 0;                   // higher ones fly in front

    // Splits a large amount into several icons, which leave within this time; the last one gets the
    // remainder. Returns an empty list if the amount doesn't rise. The callbacks are called once
    // for each icon.
    std::vector<std::shared_ptr<const ITransactionEffectData>> Split(int count,
                                                                     float totalSpawnTime) const;
};
