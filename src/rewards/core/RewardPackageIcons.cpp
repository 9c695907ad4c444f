#include "RewardPackageIcons.h"

#include "engine/node/rectangle.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"

#include <stdexcept>

void RewardPackageIconFactory::Register(IRewardPackageIconProvider& provider) {
    if (!providers_.emplace(provider.RewardPackageType(), &provider).second)
        throw std::logic_error(Format("There is already a provider of icons for \"{0}\"",
                                      NameOf(provider.RewardPackageType())));
}

std::unique_ptr<Node> RewardPackageIconFactory::TryCreateIcon(const RewardPackage& rewardPackage) {
    const auto found = providers_.find(typeid(rewardPackage));
    return found == providers_.end() ? nullptr : found->second->CreateIcon(rewardPackage);
}

// ---------------------------------------------------------------- widgets
void RewardPackageWidgetController::InitializeComponent(RewardPackageWidget& widget) {
    Shown& shown = instantiated_[&widget];
    shown.rewardChanged = widget.RewardChanged.Connect([this, &widget] { UpdateVisuals(widget); });
    shown.claimed = widget.Claimed.Connect([&shown, &widget] {
        auto* const category = shown.icon ? shown.icon->Find<IRewardIconWithCategory>() : nullptr;
        if (category) category->ShowCategory(!widget.IsClaimed());
    });
    UpdateVisuals(widget);
}

void RewardPackageWidgetController::TeardownComponent(RewardPackageWidget& widget) {
    const auto shown = instantiated_.find(&widget);
    if (shown == instantiated_.end()) return;
    if (shown->second.icon) shown->second.icon->Destroy();
    instantiated_.erase(shown);
}

void RewardPackageWidgetController::UpdateVisuals(RewardPackageWidget& widget) {
    Ref<Node>& shown = instantiated_.at(&widget).icon;
    if (shown) shown->Destroy();
    shown = {};
    auto icon = widget.Package() ? packageIconFactory_.TryCreateIcon(*widget.Package()) : nullptr;
    widget.Anchor().SetActive(icon != nullptr);
    if (!icon) return;
    icon->GetRectangle().Write({});  // it fills the widget
    shown = widget.Anchor().Add(std::move(icon));
}
