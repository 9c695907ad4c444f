#include "EndlessOfferClientSystem.h"

#include "cloud/themes/AssetSyncEvents.h"
#include "foundation/console/commands.h"

EndlessOfferClientSystem::EndlessOfferClientSystem(const EndlessOfferFlowServices& services,
                                                   const EndlessOfferFeatureHandler& handler,
                                                   IFeatureManager& featureManager,
                                                   ThemedFeatureAssetsGenerator& themes,
                                                   const EndlessOfferEntryPoints& entries,
                                                   Commands& commands)
    : services_(services),
      theme_(featureManager, handler),
      assets_(themes.SetupFeatureAssets<EndlessOfferAssetModel>("EndlessOffer", theme_, handler)),
      query_(services.endlessOffer, *assets_),
      sideButton_(query_, *assets_),
      placement_(services.endlessOffer, query_,
                 [this](IViewPresentation& views) { return CreateFlow(views); }),
      pressed_(sideButton_.Pressed.Connect([this, entries] {
          if (query_.CanPresent() && !entries.flowStack.IsFlowInStack<EndlessOfferFlow>())
              entries.flowStack.Push(CreateFlow(entries.viewPresentation));
      })),
      ended_(sideButton_.Ended.Connect(
          [&refresher = entries.sideButtonsRefresher] { refresher.RefreshActiveContainers(); })),
      assetsSynced_(entries.assetSyncEvents.AssetsSynced.Connect(
          [&refresher = entries.sideButtonsRefresher] { refresher.RefreshActiveContainers(); })) {
    services.endlessOffer.Require(*this);
    entries.sideButtons.Register(sideButton_);
    entries.placements.Register(placement_);
    commands.Add("EndlessOffer.Take", "Takes the first box of the open offer", [this, &commands] {
        const auto visit = latestFlow_.lock();
        if (!visit || !visit->PressFirstBox())
            commands.Fail("The endless offer isn't open, or its first box can't be taken now");
    });
}

std::shared_ptr<IFlow> EndlessOfferClientSystem::CreateFlow(IViewPresentation& viewPresentation) {
    const auto visit = std::make_shared<EndlessOfferFlow>(services_, *assets_, viewPresentation);
    latestFlow_ = visit;
    return visit;
}
