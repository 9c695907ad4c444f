// Outfits as items that can be granted: "Outfits.wrenna-gala".
#pragma once
#include "economy/grants/IGameItemAmountGetter.h"
#include "economy/grants/IGameItemConsumer.h"
#include "economy/grants/IGameItemInfoProvider.h"
#include "economy/visuals/IGameItemVisualsFactory.h"
#include "rewards/core/IRewardIconFactory.h"

class OutfitsCustomizationModel;

class OutfitsCustomizationGameItemConsumer final : public IGameItemConsumer,
                                                   public IGameItemAmountGetter,
                                                   public IGameItemInfoProvider {
public:
    static constexpr auto DOMAIN_ID = "Outfits";

    OutfitsCustomizationGameItemConsumer(OutfitsCustomizationModel& outfitsCustomizationModel,
                                         IGameItemConsumerRegistry& consumers,
                                         IGameItemAmountGetterRegistry& amountGetters,
                                         IGameItemInfoProviderRegistry& infoProviders)
        : outfitsCustomizationModel_(outfitsCustomizationModel) {
        consumers.Register(*this);
        amountGetters.Register(*this);
        infoProviders.Register(*this);
    }
    std::string DomainId() const override { return DOMAIN_ID; }
    std::expected<void, std::string> CanConsumeGameItem(
        const GameItemAmount& itemAmount) const override;
    // Gives the player the outfit, whatever the amount is.
    std::expected<void, std::string> TryConsumeGameItem(
        const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin) override;
    std::string Domain() const override { return DOMAIN_ID; }
    std::optional<int> TryGetAmount(const GameItemId& gameItemId) const override;  // 0 or 1
    std::vector<GameItemInfo> GetItemInfos() const override;

private:
    OutfitsCustomizationModel& outfitsCustomizationModel_;
};

class OutfitsRewardIconFactory final : public IRewardIconFactory {
public:
    OutfitsRewardIconFactory(const OutfitsCustomizationModel& outfitsCustomizationModel,
                             IRewardIconFactoryRegistry& icons)
        : outfitsCustomizationModel_(outfitsCustomizationModel) {
        icons.Register(*this);
    }
    std::unique_ptr<Node> TryCreateIcon(RewardIconContext context,
                                        const GameItemAmount& gameItemAmount) override;
    std::optional<std::string> TryGetItemName(const GameItemAmount& gameItemAmount) const override;

private:
    const OutfitsCustomizationModel& outfitsCustomizationModel_;
};

class OutfitsGameItemVisualsFactory final : public IGameItemVisualsFactory {
public:
    OutfitsGameItemVisualsFactory(const OutfitsCustomizationModel& outfitsCustomizationModel,
                                  IGameItemVisualsFactoryRegistry& visuals)
        : outfitsCustomizationModel_(outfitsCustomizationModel) {
        visuals.Register(*this);
    }
    std::unique_ptr<Node> TryCreateVisuals(const GameItemId& gameItemId) override;

private:
    const OutfitsCustomizationModel& outfitsCustomizationModel_;
};
