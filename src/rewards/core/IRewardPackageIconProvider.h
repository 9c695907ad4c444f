// Makes the icon that stands for a whole package, for exactly one class of packages.
#pragma once
#include "engine/node/node.h"

struct RewardPackage;

struct IRewardPackageIconProvider {
    virtual ~IRewardPackageIconProvider() = default;
    virtual const std::type_info& RewardPackageType() const = 0;
    virtual std::unique_ptr<Node> CreateIcon(const RewardPackage& rewardPackage) = 0;  // or null
};

struct IRewardPackageIconProviderRegistry {
    virtual ~IRewardPackageIconProviderRegistry() = default;
    virtual void Register(IRewardPackageIconProvider& provider) = 0;  // one for each class
};
