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

    // A large amount flies as several icons, spread over this time; the last one takes what can't
    // be shared. None when nothing is added. Callbacks come once for each.
    std::vector<std::shared_ptr<const ITransactionEffectData>> Split(int count,
                                                                     float totalSpawnTime) const;
};
