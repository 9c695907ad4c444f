#pragma once
#include "IBoosterFreeTokens.h"

struct BoostersMetaData;

class BoosterFreeTokens : public IBoosterFreeTokens {
public:
    BoosterFreeTokens(IInventoryService& inventory, const BoostersMetaData& boosters)
        : inventory_(inventory), boosters_(boosters) {}

    static std::string GetTokenId(const std::string& boosterTypeId) {
        return boosterTypeId + "_Free";
    }

    bool HasToken(const std::string& boosterTypeId) const override;
    bool HasAnyOfType(Tokens type) const override;
    bool TrySpendToken(const std::string& boosterTypeId, AnalyticsTag analyticsTag) override;
    void AddTokens(const std::string& boosterTypeId, int amount,
                   AnalyticsTag analyticsTag) override;
    void AddTokensForAllOfType(Tokens type, int amount, AnalyticsTag analyticsTag) override;
    void RemoveAllTokensForType(Tokens type, AnalyticsTag analyticsTag) override;
    void HandleTokensBasedOnPlayFlowInfo(const ILevelInfo& playFlowInfo) override;

private:
    std::vector<std::string> BoostersOfType(Tokens type) const;

    IInventoryService& inventory_;
    const BoostersMetaData& boosters_;
};
