// Creates the displays of grants, in which boxes are replaced by their contents.
#pragma once
#include "IVisualRewardFactory.h"

#include <map>

struct IGameItemAmountGetter;

// Uses the converter that is registered for the item's domain.
class VisualRewardItemConverterRegistry : public IVisualRewardItemConverterRegistry,
                                          public IVisualRewardItemConverter {
public:
    void Register(IVisualRewardItemConverter& converter) override;

    std::string DomainId() const override { return {}; }
    void ConversionWillStart(const GameItemAmount& item) override;
    std::optional<std::vector<GameItemAmount>> TryConvert(const GameItemAmount& item) override;

private:
    std::map<std::string, IVisualRewardItemConverter*> converters_;  // by their domain
};

class VisualRewardFactory : public IVisualRewardFactory {
public:
    VisualRewardFactory(const IGameItemAmountGetter& held, IVisualRewardItemConverter& converter)
        : ownedAmounts_(held), converter_(converter) {}
    std::shared_ptr<VisualReward> CreateVisualReward(
        std::shared_ptr<const RewardPackage> rewardPackage) override;

private:
    const IGameItemAmountGetter& ownedAmounts_;
    IVisualRewardItemConverter& converter_;
};
