// Fills the widgets that show a package as one icon.
#pragma once
#include "IRewardPackageIconProvider.h"
#include "RewardPackageWidget.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"

#include <map>
#include <typeindex>

class RewardPackageIconFactory : public IRewardPackageIconFactory,
                                 public IRewardPackageIconProviderRegistry {
public:
    void Register(IRewardPackageIconProvider& provider) override;
    std::unique_ptr<Node> TryCreateIcon(const RewardPackage& rewardPackage) override;

private:
    std::map<std::type_index, IRewardPackageIconProvider*> providers_;
};

class RewardPackageWidgetController : public ComponentLifecycleHandler<RewardPackageWidget> {
public:
    explicit RewardPackageWidgetController(IRewardPackageIconFactory& packageIconFactory)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          packageIconFactory_(packageIconFactory) {}

private:
    struct Shown {
        Connection rewardChanged, claimed;
        Ref<Node> icon;
    };

    void InitializeComponent(RewardPackageWidget& widget) override;
    void TeardownComponent(RewardPackageWidget& widget) override;
    void UpdateVisuals(RewardPackageWidget& widget);

    IRewardPackageIconFactory& packageIconFactory_;
    std::map<const RewardPackageWidget*, Shown> instantiated_;
};
