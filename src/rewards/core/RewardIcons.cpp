#include "RewardIcons.h"

#include "RewardIcon.h"
#include "economy/items/UnlimitedItemsProvider.h"
#include "ui/languages/TimeFormattingUtility.h"

#include <algorithm>

void RewardIconEntry::Members(MemberList& m) {
    m("context", context);
    m("iconTemplate", iconTemplate);
}

const TemplatePath* RewardIconDatabase::TryGetIconTemplate(RewardIconContext context) const {
    const auto entry = std::ranges::find(icons, context, &RewardIconEntry::context);
    return entry == icons.end() ? nullptr : &entry->iconTemplate;
}

std::optional<std::string> RewardIconAmountTextProviderRegistry::TryGetAmountText(
    const GameItemAmount& gameItemAmount) const {
    for (const IRewardIconAmountTextProvider* const provider : providers_)
        if (auto text = provider->TryGetAmountText(gameItemAmount)) return text;
    return {};
}

std::optional<std::string> UnlimitedAmountTextProvider::TryGetAmountText(
    const GameItemAmount& gameItemAmount) const {
    if (!UnlimitedItemsProvider::IsUnlimitedType(gameItemAmount.id)) return {};
    return TimeFormattingUtility::GetShorthandTimeWithNoZeroValues(gameItemAmount.amount);
}

std::unique_ptr<Node> RewardIconFactory::TryCreateIcon(RewardIconContext context,
                                                       const GameItemAmount& gameItemAmount) {
    for (IRewardIconFactory* const factory : factories_)
        if (auto icon = factory->TryCreateIcon(context, gameItemAmount)) return icon;

    Templates& templates = Templates::Current();
    const auto* const database = templates.FindData<RewardIconDatabase>(RewardIconDatabase::path);
    const TemplatePath* const path = database ? database->TryGetIconTemplate(context) : nullptr;
    if (!path) return nullptr;
    auto node = templates.GetOriginal(*path).Copy();
    node->Find<RewardIcon>()->Show(gameItemAmount.id,
                                   amountTexts_.TryGetAmountText(gameItemAmount)
                                       .value_or(std::to_string(gameItemAmount.amount)));
    return node;
}

std::optional<std::string> RewardIconFactory::TryGetItemName(
    const GameItemAmount& gameItemAmount) const {
    for (const IRewardIconFactory* const factory : factories_)
        if (auto name = factory->TryGetItemName(gameItemAmount)) return name;
    return {};
}
