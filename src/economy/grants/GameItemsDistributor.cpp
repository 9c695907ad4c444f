#include "GameItemsDistributor.h"

#include "GameItemRegistries.h"
#include "GameItemsReceivedEvent.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/text/errors.h"
#include "foundation/text/format.h"

#include <algorithm>

void GameItemsDistributor::Distribute(const GameItemsDistributionPackage& distributionPackage) {
    const bool isCommon = !distributionPackage.commonName.empty();
    if (isCommon) CommonPresentBegins.Raise();
    Give(distributionPackage);
    if (isCommon) CommonPresentGiven.Raise(distributionPackage.commonName);
}

// The new package has an id of its own, so a package that is granted twice is reported as two.
void GameItemsDistributor::Give(const GameItemsDistributionPackage& distributionPackage) {
    const std::string& origin = distributionPackage.descriptionOfOrigin;
    std::vector<GameItemAmount> supported;
    GameItemsPackage others;
    for (const GameItemAmount& item : distributionPackage.package.items) {
        GameItemAmount modified = modifiers_.Modify(item);
        (IsSupported(modified) ? supported : others.items).push_back(std::move(modified));
    }
    if (!supported.empty())
        for (ISupportedGameItems* const one : supported_) one->GiveItems(supported, origin);
    PassToConsumers(others, origin);
}

bool GameItemsDistributor::IsSupported(const GameItemAmount& item) const {
    return std::ranges::any_of(
        supported_, [&](const ISupportedGameItems* one) { return one->IsItemSupported(item); });
}

// Checks what the items become after the modifiers.
std::string GameItemsDistributor::FindProblem(const std::vector<GameItemAmount>& items) const {
    for (const GameItemAmount& item : items) {
        if (item.amount < 1)
            return Format("The amount of \"{1}\" must be at least 1, not {0}", item.amount,
                          ToText(item.id));
        const GameItemAmount modified = modifiers_.Modify(item);
        if (IsSupported(modified)) continue;
        const IGameItemConsumer* const consumer = consumers_.TryGetConsumer(modified.id.domain);
        const auto taken = consumer ? consumer->CanConsumeGameItem(modified)
                                    : std::unexpected("there is no such domain");
        if (!taken) return Format("\"{0}\" can't be given: {1}", ToText(item.id), taken.error());
    }
    return "";
}

void GameItemsDistributor::PassToConsumers(const GameItemsPackage& package,
                                           const std::string& descriptionOfOrigin) {
    for (const GameItemAmount& item : package.items) {
        IGameItemConsumer* const consumer = consumers_.TryGetConsumer(item.id.domain);
        if (!consumer)
            ReportItemNotConsumed(*this, analytics_, item,
                                  "there is no domain \"" + item.id.domain + "\"");
        else if (const auto taken = consumer->TryConsumeGameItem(item, descriptionOfOrigin); !taken)
            ReportItemNotConsumed(*this, analytics_, item, taken.error());
    }
    for (const GameItemAmount& item : package.items)
        analytics_.LogEvent(GameItemsReceivedEvent(package.id, item));
}

void ReportItemNotConsumed(IGameItemsDistributor& distributor, IAnalytics& analytics,
                           const GameItemAmount& item, const std::string& reason) {
    analytics.LogEvent(ClientErrorEvent(
        Format("GameItem '{0}' was not consumed", item.id.ToString()), CallStack()));
    distributor.ItemNotConsumed.Raise(item, reason);
}
