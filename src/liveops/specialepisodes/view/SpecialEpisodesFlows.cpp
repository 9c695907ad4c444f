#include "SpecialEpisodesFlows.h"

#include "SpecialEpisodesAssets.h"
#include "SpecialEpisodesViews.h"
#include "foundation/flows/run_flow.h"
#include "foundation/log/log.h"
#include "liveops/specialepisodes/SpecialEpisodesFeature.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "story/episodes/IEpisodeDownloads.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/episodes/view/EpisodeInfoWidget.h"
#include "ui/languages/L.h"
#include "ui/views/stack/ShowUntil.h"

static constexpr LogCategory specialEpisodesLog{"SpecialEpisodes"};

// ---------------------------------------------------------------- into the episode
Routine SpecialEpisodesSwitchAttemptFlow::Run() {
    if (!services_.downloads.IsSpecialEpisodeCached())
        co_yield ShowDownload();
    else if (!services_.specialEpisodes.IsCurrentEpisodeSpecial())
        services_.switcher.ToggleSpecialEpisode();
}

// Restarts a failed download as long as the player waits.
static void ShowDownloadProgress(const SpecialEpisodesFlowServices& s, const std::string& episodeId,
                                 SpecialEpisodesDownloadingView& view) {
    const bool isHere = s.episodesDownloader.IsEpisodeCached(episodeId);
    if (!isHere && !s.episodesDownloader.IsDownloading(episodeId))
        s.episodesDownloader.DownloadEpisodeAsPriority(episodeId, nullptr);
    view.InfoWidget().SetVisualState(isHere ? EpisodeVisualState::Go
                                            : EpisodeVisualState::Downloading);
    view.ShowContentReady(isHere);
}

Routine SpecialEpisodesSwitchAttemptFlow::ShowDownload() const {
    const std::string episodeId = services_.downloads.EpisodeId();
    const Episode* const episode = services_.episodeModel.GetEpisodeFromId(episodeId);
    if (!episode || !services_.assets.AreAssetsAvailable()) co_return;
    const Ref<SpecialEpisodesDownloadingView> view =
        services_.assets.AssetModel().CreateDownloadingView();
    EpisodeInfoWidget& card = view->InfoWidget();
    card.Initialize(episodeId, services_.episodesDownloader);
    card.ShowTexts(*episode);
    card.ShowCloseButton(false);
    const Connection refreshes =
        card.RequestRefresh.Connect([this, episodeId, view](const std::string&) {
            ShowDownloadProgress(services_, episodeId, *view);
        });
    ShowDownloadProgress(services_, episodeId, *view);

    ViewAnswer<bool> goesOn{{view->ButtonClicked, true}, {view->CloseClicked, false}};
    co_yield ShowUntil(services_.viewPresentation, view, goesOn);
    if (goesOn.ValueOr(false) && services_.episodesDownloader.IsEpisodeCached(episodeId))
        services_.switcher.ToggleSpecialEpisode();
}

// ---------------------------------------------------------------- the intro
bool SpecialEpisodesIntroPlacement::ShouldShow() const {
    return services_.specialEpisodes.IsFeatureAvailable() &&
           services_.assets.AreAssetsAvailable() &&
           (showRequested_ || !services_.persistedState.IntroViewShown());
}

Routine SpecialEpisodesIntroPlacement::Run(IPlacementViewMediator&,
                                           EnumeratorResult<bool> breakFlow) {
    return ShouldShow() ? Show(std::move(breakFlow)) : Routine();
}

// The intro counts as seen, however the player leaves it.
Routine SpecialEpisodesIntroPlacement::Show(EnumeratorResult<bool> breakFlow) {
    co_yield OnExit([this] {
        showRequested_ = false;
        services_.persistedState.SetIntroViewShown();
        IntroViewShownEvent.Raise();
    });
    const Ref<SpecialEpisodesIntroView> view = services_.assets.AssetModel().CreateIntroView();
    const ViewAnswer<bool> plays{{view->PlayClicked, true}, {view->CloseClicked, false}};
    co_yield ShowUntil(services_.viewPresentation, view, plays);
    if (!plays.ValueOr(false)) co_return;
    co_yield RunFlow(std::make_shared<SpecialEpisodesSwitchAttemptFlow>(services_));
    breakFlow.value = true;
}

Routine SpecialEpisodesDeepLinkPlacement::Run(IPlacementViewMediator& views,
                                              EnumeratorResult<bool> breakFlow) {
    if (!std::exchange(showRequested_, false)) return {};
    intro_.RequestShow();
    return intro_.Run(views, std::move(breakFlow));
}

// ---------------------------------------------------------------- the end
Routine SpecialEpisodesEndPlacement::Run(IPlacementViewMediator&) {
    co_yield ConvertCurrencyAndShowRewards();
    if (services_.specialEpisodes.IsFeatureAvailable() ||
        !services_.specialEpisodes.IsCurrentEpisodeSpecial())
        co_return;
    Log::Warning(specialEpisodesLog,
                 "Special episodes is no longer available, switching back to normal episode");
    services_.switcher.PushFlowForLastNormalEpisode();
    // Keeps other pop-ups waiting until the player has arrived.
    while (services_.switcher.IsRunningWithSpecialEpisodeInvolved()) co_yield NextStep;
}

Routine SpecialEpisodesEndPlacement::ConvertCurrencyAndShowRewards() const {
    std::shared_ptr<VisualReward> reward;
    services_.specialEpisodes.ConvertSpecialCurrencyAndGiveRewards(
        [&](const GameItemsPackage& package) {
            const auto present = std::make_shared<PresentsRewardPackage>();
            present->gameItemsPackage = package;
            reward = services_.visualRewardFactory.CreateVisualReward(present);
        });
    if (!reward) co_return;
    reward->viewSetup = {.title = L::Get("Special Episodes Rewards"),
                         .subtitle = L::Get("We converted your leftover event coupons! Here are "
                                            "your rewards."),
                         .blurBackground = true};
    co_yield RunFlow(services_.rewardFlowFactory.CreateAutoOpenClaimFlow(reward));
}
