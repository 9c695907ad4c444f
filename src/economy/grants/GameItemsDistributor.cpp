#include "GameItemsDistributor.h"

#include "GameItemRegistries.h"
#include "GameItemsReceivedEvent.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/text/errors.h"
#include "foundation/text/format.h"

#include <algorithm>

// The package gets an id of its own: who grants one twice is told of twice.
void GameItemsDistributor::Distribute(const GameItemsDistributionPackage& distributionPackage) {
    const std::string& origin = distributionPackage.descriptionOfOrigin;
    std::vector<GameItemAmount> supported;
    GameItemsPackage others;
    for (const GameItemAmount& item : distributionPackage.package.items) {
        GameItemAmount modified = modifiers_.Modify(item);
        (IsSupported(modified) ? supported : others.items).push_back(std::move(modified));
    }
    if (!supported.empty())
        for (ISupportedGameItems* const one : supported_) one->GiveItems(supported, origin);
    HandOver(others, origin);
}

bool GameItemsDistributor::IsSupported(const GameItemAmount& item) const {
    return std::ranges::any_of(
        supported_, [&](const ISupportedGameItems* one) { return one->IsItemSupported(item); });
}

void GameItemsDistributor::HandOver(const GameItemsPackage& package,
                                    const std::string& descriptionOfOrigin) {
    for (const GameItemAmount& item : package.items) {
        IGameItemConsumer* const consumer = consumers_.TryGetConsumer(item.id.domain);
        if (!consumer)
            ReportItemNotConsumed(item, "there is no domain \"" + item.id.domain + "\"");
        else if (const auto taken = consumer->TryConsumeGameItem(item, descriptionOfOrigin); !taken)
            ReportItemNotConsumed(item, taken.error());
    }
    for (const GameItemAmount& item : package.items)
        analytics_.LogEvent(GameItemsReceivedEvent(package.id, item));
}

void GameItemsDistributor::ReportItemNotConsumed(const GameItemAmount& item,
                                                 const std::string& reason) {
    analytics_.LogEvent(ClientErrorEvent(
        Format("GameItem '{0}' was not consumed", item.id.ToString()), CallStack()));
    ItemNotConsumed.Raise(item, reason);
}
