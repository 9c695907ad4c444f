#include "TutorialStepBoosterLogic.h"

#include "board/boosters/IBoosterSystem.h"
#include "board/systems/IGameBoard.h"

namespace {
// What the player has yet to do. The board tells when it's done.
struct AwaitedBooster {
    explicit AwaitedBooster(IBoosterSystem& boosters)
        : chosen(boosters.BoosterFlowStarted.Connect([this] { choice = false; })),
          found(boosters.OnBoosterPlacementFlowStarted.Connect(
              [this](const IBoardBooster*) { placement = false; })),
          started(boosters.OnBoosterStarted.Connect([this](auto&&...) { placement = false; })) {}

    bool choice = false, placement = false;
    Connection chosen, found, started;
};

Routine HideSpeech(ITutorialVisuals* visuals) {
    co_yield visuals->HideDialog();
    visuals->HideArrow();
}

Routine LetPlace(const TutorialStepBooster* data, TutorialStage* stage, AwaitedBooster* awaited,
                 const IBoosterSystem* boosters) {
    ITutorialVisuals& visuals = stage->visuals;
    stage->OpenInput();
    if (!data->inputMask.empty())
        visuals.ShowInputAnimation(data->inputMask, TutorialInputAnimation::Tap);
    co_yield visuals.ShowHighlightOverlay(data->focusedCells, {data->boosterId});
    awaited->placement = true;
    co_yield stage->WaitForPlayer(TutorialDeed::PlaceBooster,
                                  [awaited] { return !awaited->placement; });
    stage->CloseInput();
    co_yield visuals.HideHighlightOverlay();
    while (boosters->IsAnyBoosterLogicRunning()) co_yield NextStep;
}
}  // namespace

std::string TutorialStepBoosterLogic::WhyNot(const TutorialStepBooster& data,
                                             IGameBoard& board) const {
    const auto* const boosters = board.GetSystem<IBoosterSystem>();
    if (!boosters || data.boosterId.empty() || !boosters->TryGetBooster(data.boosterId))
        return "there is no booster \"" + data.boosterId + "\"";
    return TutorialOverlay::FindMissingCell(data, board);
}

// The booster stays free until it has been used: it may be placed after the step.
Routine TutorialStepBoosterLogic::Play(const TutorialStepBooster* data,
                                       TutorialStage* stage) const {
    auto* const boosters = stage->board.GetSystem<IBoosterSystem>();
    AwaitedBooster awaited(*boosters);
    stage->CloseInput();
    boosters->SetExclusiveBooster(data->boosterId);
    boosters->MakeBoosterFree(data->boosterId, true);
    co_yield OnExit([stage, boosters] {
        stage->OpenInput();
        stage->Restrict({});
        boosters->SetExclusiveBooster("");
    });
    stage->Restrict(data->inputMask);
    ITutorialVisuals& visuals = stage->visuals;
    co_yield TutorialOverlay::Show(*data, {}, {data->boosterId}, visuals);
    visuals.ShowArrow(data->boosterId, ArrowDirection::Right);
    awaited.choice = awaited.placement = true;
    co_yield stage->WaitForPlayer(TutorialDeed::ChooseBooster, [&] { return !awaited.choice; });
    const bool needsPosition = boosters->TryGetBooster(data->boosterId)->RequiresPosition();
    if (!needsPosition) co_yield HideSpeech(&visuals);
    co_yield stage->WaitForPlayer(TutorialDeed::ChooseBooster, [&] { return !awaited.placement; });
    co_yield HideSpeech(&visuals);
    if (needsPosition && data->requireBoosterPlacement)
        co_yield LetPlace(data, stage, &awaited, boosters);
}
