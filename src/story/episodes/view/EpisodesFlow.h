// Lets the player look at the episodes, go to another one, or download it first.
#pragma once
#include "EpisodeInfoWidget.h"
#include "EpisodesView.h"
#include "foundation/fibers/fiber.h"
#include "foundation/flows/flow.h"
#include "story/episodes/IEpisodesFlowFactory.h"

// Declares the flow behind the screen of episodes, and the factory that makes a new one for each
// request. The services are shared by reference. The view, the tabs, the cards and the player's
// choice belong to a single flow, so nothing is carried over to the next opening.
struct EpisodeProgressionResult;
struct IEpisodeModel;
struct IEpisodeProgressionModel;
struct ISwitchEpisodeFlowFactory;
struct IViewStack;
struct IViewStackWidgetController;

// Holds references only, so the services have to outlive the flows that use them.
struct EpisodesFlowServices {
    const IEpisodeModel& episodeModel;
    IViewStack& viewStack;
    const IViewStackWidgetController& viewStackWidgetController;
    ISwitchEpisodeFlowFactory& switchEpisodeFlowFactory;
    const IEpisodeProgressionModel& progressionModel;
    IEpisodesDownloader& episodesDownloader;
};

// Has to be owned by a shared_ptr before Run starts, because Run calls shared_from_this.
class EpisodesFlow final : public IFlow, public std::enable_shared_from_this<EpisodesFlow> {
public:
    EpisodesFlow(const EpisodesFlowServices& services, std::string autoSelectEpisode)
        : services_(services), autoSelectEpisode_(std::move(autoSelectEpisode)) {}
    Routine Run() override;

private:
    // The last tab has no episode.
    struct Tab {
        const Episode* episode;
        Ref<EpisodeTabButton> button;
        Connection clicked;
    };

    void CreateTabs();
    void CreateTabButton(const TemplatePath& tabLook, const TemplatePath& cardLook,
                         const Episode* episode);
    void ShowFirstCard();
    void ShowEpisodeInfoView(const TemplatePath& look, const Episode* episode);
    void SetUpCard(EpisodeInfoWidget& card, const Episode& episode);
    Routine SwapCards();
    void DropArrivingCard();
    void RefreshState(EpisodeInfoWidget& card, const Episode& episode) const;
    void SelectEpisode(EpisodeInfoWidget& card, const Episode& episode);
    IViewStack* Cards() const;  // null once the view is closed
    Routine FadeViewOut(Animate animate);
    void Leave();

    const EpisodesFlowServices& services_;
    const std::string autoSelectEpisode_;
    // Set once in Run, so the tabs and the states of the cards rest on the same result.
    std::shared_ptr<const EpisodeProgressionResult> progressionResult_;
    Ref<EpisodesView> view_;
    std::vector<Tab> tabButtons_;
    // The new card until its push has ended, otherwise empty.
    Ref<EpisodeInfoView> arrivingCard_;
    std::vector<Connection> cardConnections_;  // listen to the newest card
    // Stays empty unless a cached episode is chosen.
    std::string newEpisodeIdToGoto_;
    bool isOpen_ = true;
    // Separate, so that a press on a tab can restart the card change without disturbing the
    // opening of the view.
    Fiber openingFiber_{FiberBucket::Manual}, embeddedViewFiber_{FiberBucket::Manual};
};

class EpisodesFlowFactory final : public IEpisodesFlowFactory {
public:
    explicit EpisodesFlowFactory(const EpisodesFlowServices& services) : services_(services) {}
    std::shared_ptr<IFlow> CreateEpisodesFlow(std::string autoSelectEpisode) override {
        return std::make_shared<EpisodesFlow>(services_, std::move(autoSelectEpisode));
    }

private:
    const EpisodesFlowServices& services_;
};
