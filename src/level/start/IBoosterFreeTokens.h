// Who has a token of a booster picks it for nothing, and keeps the token. Tokens are items of the
// inventory, too: "BoosterBomb_Free".
#pragma once
#include "economy/items/IInventoryService.h"

struct ILevelInfo;

struct IBoosterFreeTokens {
    enum class Tokens { PreGame, InGame };  // the boosters picked before a level, and all others

    virtual ~IBoosterFreeTokens() = default;
    virtual bool HasToken(const std::string& boosterTypeId) const = 0;
    virtual bool HasAnyOfType(Tokens type) const = 0;
    // False, and nothing is spent, also for what is no booster.
    virtual bool TrySpendToken(const std::string& boosterTypeId, AnalyticsTag analyticsTag) = 0;
    virtual void AddTokens(const std::string& boosterTypeId, int amount,
                           AnalyticsTag analyticsTag) = 0;
    virtual void AddTokensForAllOfType(Tokens type, int amount, AnalyticsTag analyticsTag) = 0;
    virtual void RemoveAllTokensForType(Tokens type, AnalyticsTag analyticsTag) = 0;
    // Three boosters of each kind at the seventh level.
    virtual void HandleTokensBasedOnPlayFlowInfo(const ILevelInfo& playFlowInfo) = 0;
};
