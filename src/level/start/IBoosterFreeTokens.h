// A token makes a booster free: it's already picked in the view before a level, and the token isn't
// used up. Tokens are items in the inventory, such as "BoosterBomb_Free".
#pragma once
#include "economy/items/IInventoryService.h"

struct ILevelInfo;

struct IBoosterFreeTokens {
    enum class Tokens { PreGame, InGame };  // the boosters picked before a level, and all others

    virtual ~IBoosterFreeTokens() = default;
    virtual bool HasToken(const std::string& boosterTypeId) const = 0;
    virtual bool HasAnyOfType(Tokens type) const = 0;
    // Returns false and spends nothing if there is no token, or no such booster.
    virtual bool TrySpendToken(const std::string& boosterTypeId, AnalyticsTag analyticsTag) = 0;
    virtual void AddTokens(const std::string& boosterTypeId, int amount,
                           AnalyticsTag analyticsTag) = 0;
    virtual void AddTokensForAllOfType(Tokens type, int amount, AnalyticsTag analyticsTag) = 0;
    virtual void RemoveAllTokensForType(Tokens type, AnalyticsTag analyticsTag) = 0;
    // At level 7, gives the player three each of BoosterRocket, BoosterBomb and BoosterMagic.
    virtual void HandleTokensBasedOnPlayFlowInfo(const ILevelInfo& playFlowInfo) = 0;
};
