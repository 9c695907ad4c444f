// Handles points and passes, which are granted as items. If players pay for them while no season is
// on, the next season grants them.
#pragma once
#include "ISeasonPassFeature.h"
#include "economy/grants/IGameItemAmountGetter.h"
#include "economy/grants/IGameItemConsumer.h"
#include "economy/grants/IGameItemInfoProvider.h"

class SeasonPassPurchaser;
struct ISeasonPassLockedTierStorage;
struct ISeasonPassPointsWriter;
struct ISeasonPassStageResolver;
struct SeasonPassPayment;

struct SeasonPassItemServices {
    ISeasonPassPointsWriter& points;
    const ISeasonPassStageResolver& stages;
    ISeasonPassLockedTierStorage& lockedTiers;
    const ISeasonPassActiveFeatureQuerier& querier;
    const ISeasonPassActiveFeatureRetriever& season;
    SeasonPassPurchaser& purchaser;
    ISeasonPassFeatureEvents& events;
};

class SeasonPassGameItemConsumer : public IGameItemConsumer,
                                   public IGameItemAmountGetter,
                                   public IGameItemInfoProvider,
                                   public ISeasonPassFeatureInitializer {
public:
    explicit SeasonPassGameItemConsumer(const SeasonPassItemServices& services)
        : services_(services) {}

    std::string DomainId() const override;
    std::string Domain() const override { return DomainId(); }
    std::expected<void, std::string> CanConsumeGameItem(
        const GameItemAmount& itemAmount) const override;
    std::expected<void, std::string> TryConsumeGameItem(
        const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin) override;
    std::optional<int> TryGetAmount(const GameItemId& gameItemId) const override;
    std::vector<GameItemInfo> GetItemInfos() const override;

    // Grants what is owed, now and after each merge.
    void Initialize() override;
    void Teardown() override { merged_ = {}; }

private:
    void Consume(const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin);
    void ReachStage(int stageNumber) const;
    bool CanPassStillPay(const std::string& descriptionOfOrigin) const;
    void KeepForNextSeason(const GameItemAmount& itemAmount,
                           const std::string& descriptionOfOrigin);
    bool AddPointsToArrivingPass(const GameItemAmount& itemAmount,
                                 const std::string& descriptionOfOrigin) const;
    void UsePass(SeasonPassPayment pass) const;
    void UnlockRowOf(const SeasonPassPayment& pass) const;
    void UnlockPaidRows() const;
    bool CanBeUsed(const SeasonPassPayment& owed) const;
    void GrantOwedPayments();  // grants what is owed, if this season can use it

    const SeasonPassItemServices services_;
    std::string arrivingPassId_;  // its stages follow in the same frame
    Connection merged_;
};
