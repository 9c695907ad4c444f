#include "TutorialStepBoosterLogic.h"

#include "board/boosters/IBoosterSystem.h"
#include "board/systems/IGameBoard.h"

namespace {
// Remembers what the player has done, even while the step was still appearing.
struct BoosterActions {
    explicit BoosterActions(IBoosterSystem& boosters)
        : chosen(boosters.BoosterFlowStarted.Connect([this] { isChosen = true; })),
          aimed(boosters.OnBoosterPlacementFlowStarted.Connect(
              [this](const IBoardBooster*) { isPlacementStarted = true; })),
          used(boosters.OnBoosterStarted.Connect([this](auto&&...) { isUsed = true; })) {}

    bool isChosen = false, isPlacementStarted = false, isUsed = false;
    Connection chosen, aimed, used;
};

Routine HideDialogAndArrow(ITutorialVisuals* visuals) {
    co_yield visuals->HideDialog();
    visuals->HideArrow();
}

Routine WaitForPlacement(const TutorialStepBooster* data, TutorialStage* stage,
                         const BoosterActions* done, const IBoosterSystem* boosters) {
    ITutorialVisuals& visuals = stage->visuals;
    stage->OpenInput();
    if (!data->inputMask.empty())
        visuals.ShowInputAnimation(data->inputMask, TutorialInputAnimation::Tap);
    co_yield visuals.ShowHighlightOverlay(data->focusedCells, {data->boosterId});
    co_yield stage->WaitForPlayer(TutorialAction::PlaceBooster, [done] { return done->isUsed; });
    stage->CloseInput();
    co_yield visuals.HideHighlightOverlay();
    while (boosters->IsAnyBoosterLogicRunning()) co_yield NextStep;
}
}  // namespace

std::string TutorialStepBoosterLogic::FindProblem(const TutorialStepBooster& data,
                                                  IGameBoard& board) const {
    const auto* const boosters = board.GetSystem<IBoosterSystem>();
    if (!boosters || data.boosterId.empty() || !boosters->TryGetBooster(data.boosterId))
        return "there is no booster \"" + data.boosterId + "\"";
    return TutorialOverlay::FindMissingCell(data, board);
}

// The booster stays free until it's used, because the player may place it after the step.
Routine TutorialStepBoosterLogic::Play(const TutorialStepBooster* data,
                                       TutorialStage* stage) const {
    auto* const boosters = stage->board.GetSystem<IBoosterSystem>();
    const BoosterActions done(*boosters);
    stage->CloseInput();
    boosters->SetExclusiveBooster(data->boosterId);
    boosters->MakeBoosterFree(data->boosterId, true);
    co_yield OnExit([stage, boosters] {
        stage->OpenInput();
        stage->RestrictInput({});
        boosters->SetExclusiveBooster("");
    });
    stage->RestrictInput(data->inputMask);
    ITutorialVisuals& visuals = stage->visuals;
    co_yield TutorialOverlay::Show(*data, {}, {data->boosterId}, visuals);
    visuals.ShowArrow(data->boosterId, ArrowDirection::Right);
    co_yield stage->WaitForPlayer(TutorialAction::ChooseBooster, [&] { return done.isChosen; });
    const bool needsPosition = boosters->TryGetBooster(data->boosterId)->RequiresPosition();
    if (!needsPosition) co_yield HideDialogAndArrow(&visuals);
    co_yield stage->WaitForPlayer(TutorialAction::ChooseBooster,
                                  [&] { return done.isPlacementStarted || done.isUsed; });
    co_yield HideDialogAndArrow(&visuals);
    if (needsPosition && data->requireBoosterPlacement)
        co_yield WaitForPlacement(data, stage, &done, boosters);
}
