// Creates the icon of a whole package.
#pragma once
#include "engine/node/node.h"

struct RewardPackage;

// Each provider is for exactly one class of packages.
struct IRewardPackageIconProvider {
    virtual ~IRewardPackageIconProvider() = default;
    virtual const std::type_info& RewardPackageType() const = 0;
    virtual std::unique_ptr<Node> CreateIcon(const RewardPackage& rewardPackage) = 0;  // or null
};

struct IRewardPackageIconProviderRegistry {
    virtual ~IRewardPackageIconProviderRegistry() = default;
    virtual void Register(IRewardPackageIconProvider& provider) = 0;  // at most one for each class
};

// Creates icons with the registered providers.
struct IRewardPackageIconFactory {
    virtual ~IRewardPackageIconFactory() = default;
    virtual std::unique_ptr<Node> TryCreateIcon(const RewardPackage& rewardPackage) = 0;  // or null
};

// For a component on the top node of an icon that shows the item's category until the reward is
// claimed.
struct IRewardIconWithCategory {
    virtual ~IRewardIconWithCategory() = default;
    virtual void ShowCategory(bool show) = 0;
};
