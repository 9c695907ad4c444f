#include "EndlessOfferSystem.h"

#include "foundation/console/commands.h"
#include "foundation/flows/full_screen.h"
#include "foundation/text/format.h"

static Routine UpdateWhileCovered(EndlessOfferActivation* activation) {
    activation->Update();
    co_return;
}

EndlessOfferSystem::EndlessOfferSystem(IFullScreenManager& fullScreenManager,
                                       IFeatureManager& featureManager,
                                       IFeatureTimerRegistry& timers, const IMainLevels& mainLevels,
                                       const IConfigGetter<EndlessOfferConfig>& config,
                                       const EndlessOfferSellingServices& selling,
                                       IGameItemConsumerRegistry& consumers, Commands& commands)
    : activation_(featureManager, handler, mainLevels, config),
      endlessOffer(featureManager, handler, activation_, config),
      purchaser(selling, endlessOffer),
      midChange_(fullScreenManager.MidChange.Register(
          [this](const ChangeInfo&) { return UpdateWhileCovered(&activation_); })) {
    featureManager.RegisterFeatureHandler(handler);
    timers.RegisterFeatureTimer(endlessOffer);
    consumers.Register(endlessOffer);
    commands.Add("EndlessOffer.Print",
                 "Prints the endless offer's run, the number of boxes taken and the seconds left, "
                 "then the visible boxes, each with its position in the row",
                 [this] { Print(); });
}

// ---------------------------------------------------------------- EndlessOffer.Print
static std::string BoxLine(int place, const EndlessOfferWidgetTierData& box) {
    using enum EndlessOfferTierPurchaseType;
    const char* const kind = box.PurchaseType == IAP    ? "store"
                             : box.PurchaseType == Coin ? "coins"
                                                        : "free";
    const bool isPaid = box.PurchaseType != Free && !box.PurchaseTypeData.empty();
    std::string line = Format("box {0} {1} {2}", place, kind, isPaid ? box.PurchaseTypeData : "-");
    for (const GameItemAmount& item : box.Rewards)
        line += Format(" {0} {1}", ToText(item.id), item.amount);
    return line;
}

void EndlessOfferSystem::Print() const {
    const auto metaData = endlessOffer.MetaData();
    if (!endlessOffer.IsActive() || !metaData) return PrintLine("row none");
    const int progress = endlessOffer.GetCurrentProgress();
    PrintLine(Format("row {0} {1} {2}", endlessOffer.FeatureId(), progress,
                     endlessOffer.TimeLeftSecondsFeature()));
    for (int i = 0; i < metaData->CustomSettings.OffersShown; ++i)
        if (const auto* const box = metaData->GetTier(progress + i))
            PrintLine(BoxLine(progress + i, *box));
}
