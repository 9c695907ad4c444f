// Creates the display of a grant. Keep to this order: build the package, create its display, grant
// the package, run one of the flows of IRewardFlowFactory.
#pragma once
#include "RewardPackage.h"
#include "rewards/effects/VisualReward.h"

#include <optional>

struct IVisualRewardFactory {
    virtual ~IVisualRewardFactory() = default;
    virtual std::shared_ptr<VisualReward> CreateVisualReward(
        std::shared_ptr<const RewardPackage> rewardPackage) = 0;
};

// For items that turn into others, as boxes do.
struct IVisualRewardItemConverter {
    virtual ~IVisualRewardItemConverter() = default;
    virtual std::string DomainId() const = 0;
    virtual void ConversionWillStart(const GameItemAmount& item) = 0;  // before any TryConvert
    // If this returns nullopt, the item is shown as it is.
    virtual std::optional<std::vector<GameItemAmount>> TryConvert(const GameItemAmount& item) = 0;
};

struct IVisualRewardItemConverterRegistry {
    virtual ~IVisualRewardItemConverterRegistry() = default;
    virtual void Register(IVisualRewardItemConverter& converter) = 0;  // only one for each domain
};
