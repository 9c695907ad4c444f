#include "MainLevelCompletedFlow.h"

#include "Aftermath.h"
#include "LevelCompletedBreakerView.h"
#include "LevelCompletedViewController.h"
#include "LevelPayment.h"
#include "board/matching/IBoardInput.h"
#include "board/play/IGameboardFacade.h"
#include "board/play/IVisualGameboardFacade.h"
#include "board/view/board/VisualBoard.h"
#include "engine/host/host.h"
#include "foundation/fibers/fiber_helper.h"
#include "level/session/GameboardGetter.h"
#include "level/session/ILevelAttemptViewController.h"
#include "level/session/ILevelSessionData.h"
#include "liveops/events/ICollectionEventRewards.h"
#include "liveops/outreach/IHapticFeedback.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "ui/views/stack/IViewPresentation.h"

void MainLevelCompletedFlow::GiveRewards(const LevelPlayingContext& context) {
    preAftermathCoins_ = services_.payment.GiveBaseRewards(context);
    services_.eventRewards.Give();
}

void MainLevelCompletedFlow::AddFinalRewards(const LevelPlayingContext& context,
                                             int finalCoinReward) {
    services_.payment.AddCoins(finalCoinReward);
    services_.payment.Multiply(context);
    KorvanePlayerPrefs::WriteAtFrameEnd();
}

// ---------------------------------------------------------------- the views
Routine MainLevelCompletedFlow::Run(LevelPlayingContext context,
                                    ILevelSessionDataWriter& dataWriter,
                                    ILevelAttemptViewController& levelAttemptViewController) {
    return ShowEnd(std::move(context), &dataWriter, &levelAttemptViewController);
}

// A tap ends the animations, but doesn't cost the player any coins. The animations use the board's
// pieces, so they also end if the level does.
Routine MainLevelCompletedFlow::Celebrate(Aftermath* aftermath) const {
    auto& shown = CreateView<LevelCompletedBreakerView>(LevelCompletedBreakerView::path);
    const Ref<LevelCompletedBreakerView> view = shown;
    services_.viewPresentation.ShowView(shown);
    const auto visuals = std::make_shared<Fiber>();
    co_yield OnExit([view, visuals, presentation = &services_.viewPresentation] {
        visuals->Terminate();
        if (view) presentation->CloseAndDestroyView(*view, Animate::Yes);
    });
    std::vector<Routine> feast;
    feast.push_back(view->PlayBreakerAnimation());
    feast.push_back(aftermath->Run(preAftermathCoins_));
    visuals->Start(FiberHelper::RunSerial(std::move(feast)));
    const Connection skipped = view->Skipped.Connect([visuals, this] {
        services_.hapticFeedback.StartHapticFeedback(HapticFeedbackType::Medium);
        visuals->Terminate();
    });
    while (view && !visuals->IsTerminated()) co_yield NextStep;
}

Routine MainLevelCompletedFlow::ShowEnd(LevelPlayingContext context,
                                        ILevelSessionDataWriter* dataWriter,
                                        ILevelAttemptViewController* levelAttemptViewController) {
    IGameboardFacade& gameboard = dataWriter->GetCustomData<GameboardGetter>()->gameboard;
    gameboard.BoardInput().DisableInput();
    {
        Aftermath aftermath(gameboard, *levelAttemptViewController);
        aftermath.PrecalculatePiecesToSpawn();
        const auto pay = [&] { AddFinalRewards(context, aftermath.FinalCoinReward()); };
        {
            // Closing the game now has the same effect as skipping the celebration.
            const Connection ends = Host::Current().Quitting.Connect(pay);
            co_yield Celebrate(&aftermath);
        }
        pay();
    }
    // If the player has skipped the celebration, its rest would still be heard behind the rewards.
    gameboard.Visuals()->VisualBoard()->Find<VisualBoard>()->SetEnabled(false);
    co_yield levelAttemptViewController->AnimateOut();
    const auto controller = services_.completedViewControllerFactory.Create(context);
    EnumeratorResult<LevelEndAction> action;
    co_yield controller->Run(services_.completedSequencesFactory, context, action);
    SetEndAction(*dataWriter, action);
}
