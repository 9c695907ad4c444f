#include "PlayMainProgressionMinigameFlow.h"

#include "IMinigameMainProgressionPregameView.h"
#include "LastCompletedIndexModel.h"
#include "MinigameMainProgressionReward.h"
#include "foundation/flows/run_flow.h"
#include "level/next/IMainProgressionModel.h"
#include "minigames/frame/IMinigame.h"
#include "minigames/frame/IMinigameAnalytics.h"
#include "minigames/frame/IMinigamesModel.h"
#include "minigames/frame/view/ILumoraMinigamesFlowsFactory.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/ShowUntil.h"

PlayMainProgressionMinigameFlow::PlayMainProgressionMinigameFlow(
    const PlayMainProgressionMinigameServices& services, PlayMainProgressionMinigameData data)
    : services_(services),
      data_(std::move(data)),
      levelIndex_(data_.OptionalLevelIndex ? *data_.OptionalLevelIndex
                                           : services_.minigames.GetProgress(data_.Minigame)),
      mainProgression_(services_.mainProgression.GetProgress()) {}

Routine PlayMainProgressionMinigameFlow::Run() {
    if (!data_.Minigame->AssetsReady()) co_yield data_.Minigame->LoadAssets();
    if (data_.Minigame->AssetsReady()) {
        EnumeratorResult<Answer> answer;
        answer.value = Answer::Play;
        co_yield data_.ShowPreGameView ? ShowPreGameView(answer) : CoverScreen();
        if (answer.value != Answer::Play) co_return;
        co_yield PlayLevel();
    } else
        data_.OnCantBePlayed();
    data_.EndTransitionStarted();
    co_yield NextStep;
    co_yield services_.transitionController.RemoveAllTransitionViews(Animate::Yes);
}

Routine PlayMainProgressionMinigameFlow::CoverScreen() {
    return services_.transitionController.ShowTransitionView(data_.TransitionEffect, "", "",
                                                             Animate::Yes);
}

// If the player plays, the view stays until the screen is covered. A skip counts before the view
// closes, so that the play button behind it already leads to the next main level.
Routine PlayMainProgressionMinigameFlow::ShowPreGameView(EnumeratorResult<Answer> answer) {
    const Ref<IMinigameMainProgressionPregameView> view =
        services_.assetModel.CreateMinigameMainProgressionPreGameView();
    view->Init(*data_.Minigame);
    view->ShowReward(*services_.rewardResolver.GetReward(*data_.Minigame, levelIndex_));
    const ViewAnswer<Answer> said{{view->PlayClicked, Answer::Play},
                                  {view->SkipClicked, Answer::Skip},
                                  {view->ExitClicked, Answer::Exit}};
    co_yield CloseAtExit(services_.viewStack, view);
    co_yield services_.viewStack.PushView(Ref<IView>(view), Animate::Yes);
    co_yield WaitUntilAnswered(view, said);
    answer.value = said.ValueOr(Answer::Exit);
    if (answer.value == Answer::Skip) SkipLevel();
    if (answer.value == Answer::Play)
        co_yield CoverScreen();
    else if (view)
        co_yield services_.viewStack.PopView(Ref<IView>(view), Animate::Yes);
}

// The screen is covered when this starts and when it ends.
Routine PlayMainProgressionMinigameFlow::PlayLevel() {
    if (data_.TakesScreen) co_yield services_.fullScreenManager.Push(shared_from_this());
    PlayLevelData level;
    level.LevelIndex = levelIndex_;
    level.ShowPauseButton = data_.ShowPauseButton;
    level.MinigameID = data_.Minigame->Id();
    if (PaysReward()) {
        level.RewardFlow = GiveRewards();
        level.Won = [this] { Win(); };
    }
    level.OnCantBePlayed = data_.OnCantBePlayed;
    co_yield RunFlow(
        services_.minigamesFlowsFactory.CreatePlayLevelFlow(*data_.Minigame, std::move(level)));
    if (data_.TakesScreen) co_yield services_.fullScreenManager.Pop();
}

// ---------------------------------------------------------------- the result
bool PlayMainProgressionMinigameFlow::PaysReward() const {
    return data_.SceneId.empty() || !services_.lastCompleted.HasPaidInScene(data_.SceneId);
}

// Everything happens in the same frame, so that it's saved completely or not at all. In a scene,
// the reward has a common name, so that it only counts once if the player wins on two devices.
// Between levels each win pays, as with main levels.
void PlayMainProgressionMinigameFlow::Win() {
    const bool isInScene = !data_.SceneId.empty();
    if (isInScene) services_.lastCompleted.SetPaidInScene(data_.SceneId);
    reward_ = services_.rewardFlowFactory.Create(
        services_.rewardResolver.GetReward(*data_.Minigame, levelIndex_),
        isInScene ? "scene " + data_.SceneId : "");
    CompleteLevel();
}

Routine PlayMainProgressionMinigameFlow::GiveRewards() {
    if (reward_) co_yield RunFlow(reward_);
}

void PlayMainProgressionMinigameFlow::CompleteLevel() {
    const bool isSameSlot = services_.lastCompleted.LastCompletedIndex() == mainProgression_;
    if (!isSameSlot) services_.lastCompleted.SetLastCompletedIndex(mainProgression_);
    services_.lastCompleted.SetLastCompletedCounter(
        isSameSlot ? services_.lastCompleted.LastCompletedCounter() + 1 : 1);
}

void PlayMainProgressionMinigameFlow::SkipLevel() {
    services_.lastCompleted.SetLastCompletedIndex(mainProgression_);
    services_.lastCompleted.SetLastCompletedCounter(ILastCompletedIndexModel::skipped);
    services_.analytics.LevelSkipped(data_.Minigame->Id(), levelIndex_);
}
