#include "BoosterFreeTokens.h"

#include "BoostersMetaData.h"
#include "economy/items/InventoryItem.h"
#include "level/next/ILevelInfo.h"

#include <algorithm>

std::vector<std::string> BoosterFreeTokens::BoostersOfType(Tokens type) const {
    std::vector<std::string> ids;
    for (const BoosterMetaData& booster : boosters_.metaData)
        if (booster.preGame == (type == Tokens::PreGame)) ids.push_back(booster.id);
    return ids;
}

bool BoosterFreeTokens::HasToken(const std::string& boosterTypeId) const {
    return inventory_.GetAmount(GetTokenId(boosterTypeId)) > 0;
}

bool BoosterFreeTokens::HasAnyOfType(Tokens type) const {
    return std::ranges::any_of(BoostersOfType(type),
                               [this](const std::string& id) { return HasToken(id); });
}

bool BoosterFreeTokens::TrySpendToken(const std::string& boosterTypeId, AnalyticsTag analyticsTag) {
    if (!boosters_.Get(boosterTypeId) || !HasToken(boosterTypeId)) return false;
    inventory_.Consume(GetTokenId(boosterTypeId), 1, analyticsTag);
    return true;
}

void BoosterFreeTokens::AddTokens(const std::string& boosterTypeId, int amount,
                                  AnalyticsTag analyticsTag) {
    inventory_.Add(GetTokenId(boosterTypeId), amount, analyticsTag);
}

void BoosterFreeTokens::AddTokensForAllOfType(Tokens type, int amount, AnalyticsTag analyticsTag) {
    for (const std::string& id : BoostersOfType(type)) AddTokens(id, amount, analyticsTag);
}

void BoosterFreeTokens::RemoveAllTokensForType(Tokens type, AnalyticsTag analyticsTag) {
    for (const std::string& id : BoostersOfType(type)) {
        const std::string token = GetTokenId(id);
        inventory_.Consume(token, inventory_.GetAmount(token), analyticsTag);
    }
}

void BoosterFreeTokens::HandleTokensBasedOnPlayFlowInfo(const ILevelInfo& playFlowInfo) {
    if (!playFlowInfo.Context().IsFlowContextAFullMatch(PlayFlowIdentifiers::Main) ||
        playFlowInfo.LumoraLevel().LevelNumber() != 7)
        return;
    for (const char* const booster :
         {InventoryItem::BoosterRocket, InventoryItem::BoosterBomb, InventoryItem::BoosterMagic})
        inventory_.Add(booster, 3, "freeBoosters");
}
