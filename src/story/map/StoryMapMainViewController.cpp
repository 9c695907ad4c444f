/*
 * Runs one visit to the map as a coroutine. Event handlers set flags or update the card and the
 * line-up, and the loop in ShowView acts on the flags step by step. Initialize must come first,
 * because ShowView ends at once if it has no area. A pick in the menu goes into mapIdToSwitch_,
 * which the loop turns into a reload behind a transition, and closing clears isViewOpen_, which
 * ends the loop. Once the view exists, Leave is what takes it down and empties mainView_.
 */
#include "StoryMapMainViewController.h"

#include "engine/assets/asset_loader.h"
#include "story/episodes/IEpisodeDownloads.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/episodes/model/IEpisodeProgressionModel.h"
#include "story/episodes/view/EpisodeInfoWidget.h"
#include "story/episodes/view/EpisodeTextures.h"
#include "story/notes/INotesProvider.h"
#include "story/notes/NoteData.h"
#include "story/rendering/textures/TextureWidget.h"
#include "story/taskrewards/ITaskRewardGetter.h"
#include "story/tasks/model/ITaskTreeFactory.h"
#include "story/tasks/model/TaskProgress.h"
#include "story/transitions/ITransitionController.h"
#include "ui/languages/L.h"
#include "ui/views/stack/IViewStack.h"

// If no area contains the current episode, the map opens with the first one.
void StoryMapMainViewController::Initialize(StoryMapAreaModel& storyMapAreaModel,
                                            std::string currentEpisodeId) {
    // Only a pointer is kept, so the model must outlive the visit: ShowView and ReloadMapArea
    // still read from it.
    storyMapAreaModel_ = &storyMapAreaModel;
    currentEpisodeId_ = std::move(currentEpisodeId);
    progression_ = services_.progressionModel.GetProgression();
    const MapAreaInfo* area = storyMapAreaModel.GetMapAreaInfoByEpisodeId(currentEpisodeId_);
    const auto& areas = storyMapAreaModel.GetStoryMapAreas();
    if (!area && !areas.empty()) area = areas.front().MapAreaInfo;
    // A copy, so ShowLineup can sort the pins without touching the model. Without any areas it
    // stays empty.
    if (area) mapAreaInfo_ = *area;
}

Routine StoryMapMainViewController::ShowView(EnumeratorResult<bool> mapLoadingResult) {
    if (!mapAreaInfo_) co_return;
    mainView_ = CreateView<StoryMapMainView>(StoryMapMainView::path);
    mainView_->ShowEpisodeInfoWidget(false);
    mainView_->ShowLineupView(false);
    ConnectEvents();
    mainView_->UpdateMapMenu(mapAreaInfo_->areaName, storyMapAreaModel_->GetStoryMapAreas());
    mapAreaController_.Initialize(currentEpisodeId_, progression_);
    co_yield mapAreaController_.LoadMapAreaInParent(mapAreaInfo_->areaId,
                                                    mainView_->MapViewContent());
    // The view hasn't been pushed yet, so it is destroyed without a closing animation.
    if (!mapAreaController_.HasMapArea()) co_return Leave();
    co_yield services_.viewStack.PushView(Ref<IView>(mainView_), Animate::Yes);
    mapLoadingResult.value = true;
    // The flag is set only after the push, so EpisodeButtonClicked ignores the card until then.
    // mapIdToSwitch_ is emptied before the reload starts, so a pick made during the reload is kept
    // for the next step. Of several picks, the last one counts.
    for (isViewOpen_ = true; isViewOpen_ && mainView_; co_yield NextStep)
        if (!mapIdToSwitch_.empty()) co_yield ReloadMapArea(std::exchange(mapIdToSwitch_, ""));
    // After an ordinary close the area is still loaded, which gives true; after a failed reload it
    // isn't, which gives false. If the view is already gone, Leave has destroyed the area as well,
    // so its absence doesn't count as a failure.
    mapLoadingResult.value = !mainView_ || mapAreaController_.HasMapArea();
    co_yield CloseAndDestroyView();
}

// The handlers use mainView_ without checking it, so connections_ must be cleared before mainView_
// is emptied. A refresh of the card takes the same path as a press on a pin: the card is filled
// again from the start.
void StoryMapMainViewController::ConnectEvents() {
    StoryMapMainView& view = *mainView_;
    EpisodeInfoWidget& card = view.InfoWidget();
    const auto hideCard = [this] { mainView_->ShowEpisodeInfoWidget(false); };
    const auto showCard = [this](const std::string& id) { ShowInfoWidget(id); };
    connections_.push_back(view.BackButtonPressed.Connect([this] { GoBack(); }));
    connections_.push_back(view.LocationChangeButtonPressed.Connect(
        [this](const std::string& areaName) { mapIdToSwitch_ = areaName; }));
    connections_.push_back(view.LineupButtonPressed.Connect([this] { ShowLineup(); }));
    connections_.push_back(
        view.Lineup().BackButtonPressed.Connect([this] { mainView_->ShowLineupView(false); }));
    connections_.push_back(
        card.ButtonClicked.Connect([this](const std::string& id) { EpisodeButtonClicked(id); }));
    connections_.push_back(card.CloseButtonClicked.Connect(hideCard));
    connections_.push_back(card.RequestRefresh.Connect(showCard));
    connections_.push_back(mapAreaController_.MapPinPressed.Connect(showCard));
}

// First closes whatever covers the back button, because the back key presses the button even then.
void StoryMapMainViewController::GoBack() {
    // Each press removes one layer. With the line-up and the card both open, the first press
    // closes the line-up, the second the card, and the third the map.
    if (mainView_->Lineup().Owner().ActiveSelf())
        mainView_->ShowLineupView(false);
    else if (mainView_->InfoWidget().Owner().ActiveSelf())
        mainView_->ShowEpisodeInfoWidget(false);
    else
        CloseView();
}

// Takes the name by value, so that the coroutine owns it while it's suspended.
Routine StoryMapMainViewController::ReloadMapArea(std::string areaName) {
    co_yield services_.transitionController.ShowTransitionView(TransitionViewType::Pivot, "", "",
                                                               Animate::Yes);
    const MapAreaInfo* const area = storyMapAreaModel_->GetMapAreaInfoByMapId(areaName);
    // Checked after the wait, because the view may have gone while the transition appeared. If the
    // name is unknown, the old area stays.
    if (area && mainView_) {
        mapAreaInfo_ = *area;
        mainView_->ShowEpisodeInfoWidget(false);
        mainView_->ClearMapViewContent();
        co_yield mapAreaController_.LoadMapAreaInParent(mapAreaInfo_->areaId,
                                                        mainView_->MapViewContent());
        // The menu is updated only once the new area is there. If loading failed, the old area has
        // already been cleared and there is nothing left to show, so the map closes.
        if (mapAreaController_.HasMapArea())
            mainView_->UpdateMapMenu(mapAreaInfo_->areaName,
                                     storyMapAreaModel_->GetStoryMapAreas());
        else
            CloseView();
    }
    // Outside the condition, so that the transition is also removed when nothing was loaded.
    co_yield services_.transitionController.RemoveTransitionView(
        TransitionViewType::Pivot, Animate::Yes, ITransitionController::MoveToFront::No);
}

Routine StoryMapMainViewController::CloseAndDestroyView() {
    // Disconnects before the closing animation, so that presses during it have no effect.
    connections_.clear();
    if (mainView_) co_yield services_.viewStack.PopView(Ref<IView>(mainView_), Animate::Yes);
    Leave();
}

// Can be called repeatedly, as the destructor does after a normal close: the second call finds
// mainView_ empty and returns early. The area goes first, because it was loaded into a node of the
// view.
void StoryMapMainViewController::Leave() {
    connections_.clear();
    mapAreaController_.Destroy();
    const Ref<StoryMapMainView> view = std::exchange(mainView_, {});
    if (!view) return;
    services_.viewStack.RemoveView(*view);
    view->Root().Destroy();
}

// ---------------------------------------------------------------- the line-up
void StoryMapMainViewController::ShowLineup() {
    mainView_->ShowLineupView(false);
    // The order decides the places, since SetCharacters puts the first one in the middle.
    services_.progressionModel.SortEpisodeIds(mapAreaInfo_->episodePinIds);
    std::vector<StoryMapLineupCharacter*> characters;
    for (const std::string& id : mapAreaInfo_->episodePinIds) {
        auto& character = Assets::Create<StoryMapLineupCharacter>(
            StoryMapLineupCharacter::path, mainView_->Lineup().CharactersContainer());
        character.Owner().name = id;
        character.ShowTexture(EpisodeTextureDatabase::GetLineupTexture(id));
        // Episodes that aren't completed appear as silhouettes.
        character.SetIsHighlighted(progression_->IsEpisodeCompleted(id));
        characters.push_back(&character);
    }
    mainView_->Lineup().SetCharacters(characters);
    mainView_->ShowLineupView(true);
}

// ---------------------------------------------------------------- the card
// Unlike EpisodesFlow, offers to download the next episode even while it's locked.
void StoryMapMainViewController::ShowInfoWidget(const std::string& episodeId) {
    using enum EpisodeVisualState;
    const Episode* const episode = services_.episodeModel.GetEpisodeFromId(episodeId);
    // An unknown episode leaves the card as it was.
    if (!episode) return;
    const bool isCompleted = progression_->IsEpisodeCompleted(episodeId);
    const bool isUnlocked = progression_->IsEpisodeUnlocked(episodeId);
    const bool isCached = services_.episodesDownloader.IsEpisodeCached(episodeId);
    EpisodeInfoWidget& card = mainView_->InfoWidget();
    card.Initialize(episodeId, services_.episodesDownloader);
    card.ShowCloseButton(true);
    card.ShowTexts(*episode);
    const NoteData& note = services_.notesProvider.GetNoteDataByEpisodeId(episodeId);
    card.ShowNote(L::Get(note.text), L::Get(note.signOffText));
    card.CompletedSignature().SetTextureId(EpisodeTextureDatabase::GetSignatureTexture(episodeId));
    card.SetCompleted(isCompleted);
    // Progress is shown only for an episode that is unlocked but not finished.
    ShowProgress(*episode, isUnlocked && !isCompleted);
    // The first match wins, so the order matters. The current episode gets Return even if it isn't
    // cached. A locked episode that could be started gets Download while it isn't cached,
    // Downloading while it's on its way, and StartNewEpisode once it's there. Locked remains for
    // cached episodes that can't be started yet.
    card.SetVisualState(episodeId == currentEpisodeId_ ? Return
                        : !isCached && services_.episodesDownloader.IsDownloading(episodeId)
                            ? Downloading
                        : !isCached                                             ? Download
                        : isUnlocked                                            ? Go
                        : services_.progressionModel.CanStartEpisode(episodeId) ? StartNewEpisode
                                                                                : Locked);
    mainView_->ShowEpisodeInfoWidget(true);
}

// Shows the last reward, which is the best one.
void StoryMapMainViewController::ShowProgress(const Episode& episode, bool isShown) {
    EpisodeInfoWidget& card = mainView_->InfoWidget();
    card.SetProgressbar(isShown && episode.story);
    if (!isShown || !episode.story) return;
    // One tree serves both the progress value and the rewards.
    const auto taskTree = services_.taskTreeFactory.CreateFromAsset(*episode.story);
    card.SetProgress(
        services_.taskProgressionCalculator.Calculate(*taskTree).Last().NormalizedValue());
    const auto rewards = services_.rewardGetter.TryGetRewardsFromEpisode(episode.id, *taskTree);
    // Stays null if there is no reward, and is passed on even then, so that the card doesn't keep
    // the reward of the episode shown before.
    std::shared_ptr<PresentsRewardPackage> present;
    if (rewards && !rewards->progressRewards.empty())
        if (const auto& last = rewards->progressRewards.back().rewardPackage) {
            present = std::make_shared<PresentsRewardPackage>();
            present->gameItemsPackage = last->gameItemsPackage;
        }
    card.SetProgressReward(std::move(present));
}

void StoryMapMainViewController::EpisodeButtonClicked(const std::string& episodeId) {
    // CloseView clears this flag, so a second click while the map is closing can't raise
    // SwitchEpisode again.
    if (!isViewOpen_) return;
    if (services_.episodesDownloader.IsEpisodeCached(episodeId)) {
        // Only ends the loop in ShowView at its next check; the view still exists while
        // SwitchEpisode is raised.
        CloseView();
        SwitchEpisode.Raise(episodeId);
    } else {
        services_.episodesDownloader.DownloadEpisodeAsPriority(episodeId, nullptr);
        // Fills the card again, so that its button reflects the download just requested.
        ShowInfoWidget(episodeId);
    }
}
