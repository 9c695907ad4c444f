// The player's way into the special episode, and what happens when it is over.
#pragma once
#include "foundation/flows/flow.h"
#include "liveops/outreach/IDeepLinkHandlersRegistry.h"
#include "liveops/placements/IPlacementRunnable.h"
#include "liveops/specialepisodes/ISpecialEpisodes.h"

class SpecialEpisodesClientAssets;
struct IEpisodeModel;
struct IEpisodesDownloader;
struct IRewardFlowFactory;
struct ISpecialEpisodesPersistedState;
struct IViewPresentation;
struct IVisualRewardFactory;

struct SpecialEpisodesFlowServices {
    ISpecialEpisodes& specialEpisodes;
    ISpecialEpisodesSwitcher& switcher;
    ISpecialEpisodesPersistedState& persistedState;
    const ISpecialEpisodesDownloadStarter& downloads;
    SpecialEpisodesClientAssets& assets;
    IEpisodesDownloader& episodesDownloader;
    const IEpisodeModel& episodeModel;
    IViewPresentation& viewPresentation;
    IVisualRewardFactory& visualRewardFactory;
    IRewardFlowFactory& rewardFlowFactory;
};

// Takes the player into the special episode. If it's still being downloaded, shows the progress.
class SpecialEpisodesSwitchAttemptFlow : public IFlow {
public:
    explicit SpecialEpisodesSwitchAttemptFlow(const SpecialEpisodesFlowServices& services)
        : services_(services) {}
    Routine Run() override;

private:
    Routine ShowDownload() const;

    const SpecialEpisodesFlowServices& services_;
};

// ---------------------------------------------------------------- pop-ups
class SpecialEpisodesIntroPlacement : public IPlacementRunnableCanBreak {
public:
    explicit SpecialEpisodesIntroPlacement(const SpecialEpisodesFlowServices& services)
        : services_(services) {}
    std::string ID() const override { return "SpecialEpisodesIntro"; }
    Routine Run(IPlacementViewMediator&, EnumeratorResult<bool> breakFlow) override;
    // Shows the intro, even to players who have seen it. Without a special episode, waits for one.
    // Players who are already in the episode don't get it.
    void RequestShow() { showRequested_ = !services_.specialEpisodes.IsCurrentEpisodeSpecial(); }

    Event<> IntroViewShownEvent;

private:
    bool ShouldShow() const;
    Routine Show(EnumeratorResult<bool> breakFlow);

    const SpecialEpisodesFlowServices& services_;
    bool showRequested_ = false;
};

// In "Placements", this must come before SpecialEpisodesIntro. Otherwise, players who follow the
// link before they've seen the intro get it twice.
class SpecialEpisodesDeepLinkPlacement : public IPlacementRunnableCanBreak,
                                         public IDeepLinkHandler {
public:
    explicit SpecialEpisodesDeepLinkPlacement(SpecialEpisodesIntroPlacement& intro)
        : intro_(intro) {}
    std::string ID() const override { return "SpecialEpisodesDeepLink"; }
    Routine Run(IPlacementViewMediator& views, EnumeratorResult<bool> breakFlow) override;

    std::string GetDomain() const override { return "special-episodes"; }
    void Handle(const DeepLink&) override { showRequested_ = true; }

private:
    SpecialEpisodesIntroPlacement& intro_;
    bool showRequested_ = false;
};

class SpecialEpisodesEndPlacement : public IPlacementRunnableNoBreak {
public:
    explicit SpecialEpisodesEndPlacement(const SpecialEpisodesFlowServices& services)
        : services_(services) {}
    std::string ID() const override { return "SpecialEpisodesEnd"; }
    Routine Run(IPlacementViewMediator&) override;

private:
    Routine ConvertCurrencyAndShowRewards() const;

    const SpecialEpisodesFlowServices& services_;
};
