#include "VideoMatchLevelCompletedFlow.h"

#include "IVideoMatchLevels.h"
#include "board/matching/IBoardInput.h"
#include "board/play/IGameboardFacade.h"
#include "level/session/GameboardGetter.h"
#include "level/session/ILevelAttemptViewController.h"
#include "level/session/ILevelSessionData.h"

#include <algorithm>

std::unique_ptr<IVideoMatchLevelCompletedViewController>
VideoMatchLevelCompletedViewControllerFactory::Create(const LevelPlayingContext& context,
                                                      const std::string& id) const {
    const auto found = std::ranges::find_if(
        factories_, [&id](const auto* factory) { return factory->SupportsId(id); });
    return found == factories_.end() ? nullptr : (*found)->Create(context, id);
}

std::unique_ptr<ICompletedLevelFlow> VideoMatchLevelCompletedFlowFactory::Create(
    const LevelPlayingContext&) {
    return std::make_unique<VideoMatchLevelCompletedFlow>(
        levels_.AvailableLevelId(), completedSequencesFactory_, viewControllerFactory_);
}

void VideoMatchLevelCompletedFlow::GiveRewards(const LevelPlayingContext& context) {
    viewController_ = viewControllerFactory_.Create(context, id_);
    if (viewController_) viewController_->HandleRewards();
}

Routine VideoMatchLevelCompletedFlow::Show(
    LevelPlayingContext context, ILevelSessionDataWriter* dataWriter,
    ILevelAttemptViewController* levelAttemptViewController) {
    if (const auto* const board = dataWriter->GetCustomData<GameboardGetter>())
        board->gameboard.BoardInput().DisableInput();
    EnumeratorResult<LevelEndAction> action;
    action.value = LevelEndAction::Home;
    if (viewController_) {
        co_yield levelAttemptViewController->AnimateOut();
        co_yield viewController_->Run(completedSequencesFactory_, context, action);
    }
    SetEndAction(*dataWriter, action);
    if (viewController_) co_yield levelAttemptViewController->CleanUp();
}
