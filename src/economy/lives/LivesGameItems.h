// Lives as items that can be granted: "LivesManager.UnlimitedLives". Single lives are granted as
// "Inventory.Life".
#pragma once
#include "economy/grants/IGameItemConsumer.h"
#include "economy/grants/IGameItemInfoProvider.h"
#include "foundation/types/constants.h"

struct IInventoryService;
struct ILivesFiller;

TEXT_CONSTANTS(LivesItem, UNLIMITED_LIVES = "UnlimitedLives",  // the amount is in seconds
               EXTRA_LIVES = "ExtraLives")                     // all lives, whatever the amount

class LivesGameItems : public IGameItemConsumer, public IGameItemInfoProvider {
public:
    static constexpr auto DOMAIN_ID = "LivesManager";

    LivesGameItems(IInventoryService& inventory, ILivesFiller& filler,
                   IGameItemConsumerRegistry& consumers,
                   IGameItemInfoProviderRegistry& infoProviders);

    std::string DomainId() const override { return DOMAIN_ID; }
    std::expected<void, std::string> CanConsumeGameItem(
        const GameItemAmount& itemAmount) const override;
    std::expected<void, std::string> TryConsumeGameItem(
        const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin) override;
    std::vector<GameItemInfo> GetItemInfos() const override;

private:
    IInventoryService& inventory_;
    ILivesFiller& filler_;
};
