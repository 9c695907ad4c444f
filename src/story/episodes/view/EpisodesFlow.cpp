/*
 * Runs the screen of episodes from opening to cleaning up. Run creates the view and its tabs,
 * shows a first card, and then steps two fibers until the player closes the screen or chooses a
 * cached episode. A press on a tab restarts the card change in one of these fibers. A press on a
 * card ends the loop or starts a download. If another episode was chosen, Run goes on to the flow
 * that switches to it.
 */
#include "EpisodesFlow.h"

#include "story/episodes/IEpisodeDownloads.h"
#include "story/episodes/ISwitchEpisodeFlowFactory.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/episodes/model/IEpisodeProgressionModel.h"
#include "ui/views/canvas/ViewStackWidget.h"
#include "ui/views/stack/IViewStack.h"

#include <stdexcept>

Routine EpisodesFlow::Run() {
    const auto self = shared_from_this();
    // The handler owns a pointer to the flow, so the object still exists when Leave runs.
    co_yield OnExit([self] { self->Leave(); });
    const std::string currentEpisodeId =
        services_.episodeModel.CurrentEpisode() ? services_.episodeModel.CurrentEpisode()->id : "";
    // Comes before the first card is set up, so that the card can already show the running
    // download.
    if (!autoSelectEpisode_.empty() &&
        !services_.episodesDownloader.IsEpisodeCached(autoSelectEpisode_))
        services_.episodesDownloader.DownloadEpisodeAsPriority(autoSelectEpisode_, nullptr);

    view_ = CreateView<EpisodesView>(EpisodesView::path);
    const Connection closed = view_->Closed.Connect([this] { isOpen_ = false; });
    // Tested once here because SwapCards uses Cards() without a test.
    if (!Cards()) throw std::runtime_error("Could not find embedded view stack");
    progressionResult_ = services_.progressionModel.GetProgression();
    CreateTabs();
    openingFiber_.Start(services_.viewStack.PushView(Ref<IView>(view_), Animate::Yes));
    openingFiber_.Step();
    ShowFirstCard();
    // If the player closes the screen early, this still waits for the opening to end, so PopView
    // doesn't meet a push that is still running.
    for (; view_ && (isOpen_ || !openingFiber_.IsTerminated()); co_yield NextStep) {
        openingFiber_.Step();
        embeddedViewFiber_.Step();
    }
    if (!view_) co_return;

    // Choosing the current episode just closes the screen: with "a" as the current one, "a" gives
    // false and "b" gives true.
    const bool goesOn = !newEpisodeIdToGoto_.empty() && newEpisodeIdToGoto_ != currentEpisodeId;
    co_yield FadeViewOut(goesOn ? Animate::No : Animate::Yes);
    if (goesOn) co_yield ::Run(services_.switchEpisodeFlowFactory.CreateFlow(newEpisodeIdToGoto_));
}

Routine EpisodesFlow::FadeViewOut(Animate animate) {
    // A card change works on the stack inside the view, so it has to stop before the view goes.
    embeddedViewFiber_.Terminate();
    co_yield services_.viewStack.PopView(Ref<IView>(view_), animate);
    if (view_) view_->Root().Destroy();
}

// Removes everything, however the flow ends.
void EpisodesFlow::Leave() {
    // Comes first, as it needs the view to reach the stack of cards.
    DropArrivingCard();
    openingFiber_.Terminate();
    cardConnections_.clear();
    tabButtons_.clear();
    if (!view_) return;
    services_.viewStack.RemoveView(*view_);
    view_->Root().Destroy();
}

IViewStack* EpisodesFlow::Cards() const {
    return view_ ? services_.viewStackWidgetController.TryGetViewStack(view_->StackWidget())
                 : nullptr;
}

// ---------------------------------------------------------------- tabs
void EpisodesFlow::CreateTabs() {
    for (const Episode* const episode : progressionResult_->IterateAllExceptSpecials())
        CreateTabButton(view_->tabButtonPrefab, view_->episodeInfoViewPrefab, episode);
    CreateTabButton(view_->tabButtonPrefabDefault, view_->episodeInfoViewPrefabDefault, nullptr);
}

void EpisodesFlow::CreateTabButton(const TemplatePath& tabLook, const TemplatePath& cardLook,
                                   const Episode* episode) {
    auto& button = Assets::Create<EpisodeTabButton>(tabLook, view_->ItemHolder());
    // Taken before the tab is added, so the names start at "0".
    button.Owner().name = std::to_string(tabButtons_.size());
    if (episode) button.ShowEpisode(episode->id);
    tabButtons_.push_back({episode, button, button.Clicked.Connect([this, cardLook, episode] {
                               ShowEpisodeInfoView(cardLook, episode);
                           })});
}

void EpisodesFlow::ShowFirstCard() {
    const Episode* const asked = progressionResult_->TryGetEpisodeFromId(autoSelectEpisode_);
    const Episode* const current =
        progressionResult_->TryGetEpisodeFromId(services_.episodeModel.GetCurrentEpisodeId());
    // The episode that was asked for comes before the current one. If neither is found, this is
    // null, which matches the tab without an episode.
    const Episode* const first = asked ? asked : current;
    ShowEpisodeInfoView(
        !asked && current ? view_->episodeInfoViewPrefab : view_->episodeInfoViewPrefabDefault,
        first);
    for (const Tab& tab : tabButtons_)
        if (tab.episode == first) view_->FocusEpisodeButton(tab.button->Owner());
}

// ---------------------------------------------------------------- cards
void EpisodesFlow::ShowEpisodeInfoView(const TemplatePath& look, const Episode* episode) {
    if (!view_) return;
    // Has to come before arrivingCard_ is overwritten, or an unfinished card would be left behind.
    DropArrivingCard();
    auto& card = CreateView<EpisodeInfoView>(look);
    arrivingCard_ = card;
    // From here on the old card's buttons do nothing, though it can still be seen while it leaves.
    cardConnections_.clear();
    if (episode) SetUpCard(card.InfoWidget(), *episode);
    card.Root().SetActive(false);
    embeddedViewFiber_.Start(SwapCards());
    for (const Tab& tab : tabButtons_) tab.button->SetSelected(tab.episode == episode);
}

void EpisodesFlow::SetUpCard(EpisodeInfoWidget& card, const Episode& episode) {
    card.Initialize(episode.id, services_.episodesDownloader);
    card.ShowCloseButton(false);
    card.ShowTexts(episode);
    cardConnections_.push_back(card.ButtonClicked.Connect(
        [this, &card, &episode](const std::string&) { SelectEpisode(card, episode); }));
    cardConnections_.push_back(card.RequestRefresh.Connect(
        [this, &card, &episode](const std::string&) { RefreshState(card, episode); }));
    RefreshState(card, episode);
}

Routine EpisodesFlow::SwapCards() {
    IViewStack& cards = *Cards();
    // Asks for the top card again after each pop, so the stack is empty before the new card comes.
    while (IView* const shown = cards.TopView()) {
        const Ref<IView> old = shown;
        co_yield cards.PopView(old, Animate::Yes);
        if (old) old->Root().Destroy();
    }
    arrivingCard_->Root().SetActive(true);
    co_yield cards.PushView(Ref<IView>(arrivingCard_), Animate::Yes);
    // The card now belongs to the stack. DropArrivingCard leaves it alone, and the next SwapCards
    // removes it.
    arrivingCard_ = {};
}

// Cancels a card change that is still running, and removes the new card. SwapCards removes the old
// one.
void EpisodesFlow::DropArrivingCard() {
    embeddedViewFiber_.Terminate();
    const Ref<EpisodeInfoView> card = std::exchange(arrivingCard_, {});
    if (!card) return;
    // The card may be on the stack already if its push was interrupted, so it's taken off before
    // it's destroyed.
    if (IViewStack* const cards = Cards()) cards->RemoveView(*card);
    card->Root().Destroy();
}

void EpisodesFlow::RefreshState(EpisodeInfoWidget& card, const Episode& episode) const {
    using enum EpisodeVisualState;
    const std::string& id = episode.id;
    const bool isUnlocked = progressionResult_->IsEpisodeUnlocked(id);
    const bool isCached = services_.episodesDownloader.IsEpisodeCached(id);
    // The first match counts. The current episode gives Return even if it isn't cached. One that
    // is cached and can be started but isn't unlocked yet gives StartNewEpisode.
    card.SetVisualState(id == services_.episodeModel.GetCurrentEpisodeId()               ? Return
                        : !isUnlocked && !services_.progressionModel.CanStartEpisode(id) ? Locked
                        : !isCached && services_.episodesDownloader.IsDownloading(id) ? Downloading
                        : !isCached                                                   ? Download
                        : isUnlocked                                                  ? Go
                                     : StartNewEpisode);
}

void EpisodesFlow::SelectEpisode(EpisodeInfoWidget& card, const Episode& episode) {
    // The cards stay pressable while the screen closes. This keeps the first choice.
    if (!isOpen_) return;
    if (services_.episodesDownloader.IsEpisodeCached(episode.id)) {
        newEpisodeIdToGoto_ = episode.id;
        isOpen_ = false;
        return;
    }
    services_.episodesDownloader.DownloadEpisodeAsPriority(episode.id, nullptr);
    // Shows the new state at once. RequestRefresh updates the card again when the download has
    // ended.
    RefreshState(card, episode);
}
