/*
 * Joins a board to its level attempt, recorder, view and tutorial, and passes on the board's
 * events as its own. The constructor connects the listeners, then loads and starts the board, so a
 * facade is in play as soon as it exists. The view and the booster utility come later, from
 * InitializeVisuals. OnDestroy ends the board and then the recording.
 */
#include "GameboardFacade.h"

#include "IVisualGameboardFacade.h"
#include "board/boosters/BoosterUtility.h"
#include "board/game/SwapTutorialSystem.h"
#include "board/goals/LevelAttemptFactory.h"
#include "board/model/ColorableState.h"
#include "board/power/IPowerPieceUtility.h"
#include "board/regions/LevelRegionSystem.h"
#include "board/regions/LevelUnboxingSystem.h"
#include "board/regions/ScrollingBoardSystem.h"
#include "board/systems/IBoardStability.h"
#include "board/systems/IGameboardPausing.h"
#include "foundation/random/random.h"

#include <algorithm>
#include <stdexcept>

// Members are initialized in the order of their declaration, not of this list. The attempt, the
// tutorial pointer and the connections read gameBoard_, so it has to be declared before them.
GameboardFacade::GameboardFacade(std::unique_ptr<::GameBoard> gameBoard,
                                 std::shared_ptr<const LevelData> levelData,
                                 std::unique_ptr<LevelRecorder> recorder,
                                 IVisualGameboardFacadeFactory* visualsFactory,
                                 std::shared_ptr<IDynamicDifficultyAdjustmentFacade> difficulty)
    : difficulty_(std::move(difficulty)),
      gameBoard_(std::move(gameBoard)),
      recorder_(std::move(recorder)),
      levelAttempt_(LevelAttemptFactory(*gameBoard_).Create(*levelData)),
      visualsFactory_(visualsFactory),
      tutorialSystem_(gameBoard_->GetSystem<SwapTutorialSystem>()),
      movesChanged_(gameBoard_->MovesTracker().MovesAmountChanged.Connect(
          [this](int moves) { MovesChanged.Raise(moves); })),
      pieceCollected_(gameBoard_->Pieces().PieceCollectedForGoal.Connect(
          [this](const Piece& piece) { OnPieceCollected(piece); })),
      started_(gameBoard_->OnStart.Connect(
          [this](IGameBoard&) { recorder_->StartRecording(*gameBoard_); })) {
    // The connections exist by now, so the recorder hears the OnStart that begins the recording.
    // levelData can be moved here because the attempt has already been created from it.
    gameBoard_->LoadBoard(std::move(levelData));
    gameBoard_->Start();
}

GameboardFacade::~GameboardFacade() { OnDestroy(); }

// This can run twice, once when the owner calls it and again from the destructor, so each step in
// it must bear being repeated.
void GameboardFacade::OnDestroy() {
    gameBoard_->Destroy();
    recorder_->StopRecording();
}

// ---------------------------------------------------------------- play
void GameboardFacade::OnPieceCollected(const Piece& piece) {
    // A piece may no longer be in a cell when it is collected. It is then reported at Coord::Zero,
    // which listeners can't tell from a piece that was collected there.
    const Cell* const cell = piece.Cell();
    PieceCollected.Raise({piece.Definition().id, ColorableState::TryGetColour(&piece),
                          cell ? cell->coord : Coord::Zero});
}

bool GameboardFacade::IsBoardStable() const { return gameBoard_->Stability()->IsBoardStable(); }

bool GameboardFacade::IsBoardUnboxed() const {
    return gameBoard_->GetSystem<LevelUnboxingSystem>()->IsUnboxingComplete();
}

std::vector<IGoalData*> GameboardFacade::GetGoalsLeft() const {
    std::vector<IGoalData*> goals;
    // The caller gets plain pointers without ownership and must not delete them.
    for (const auto& goal : gameBoard_->GetSystem<IGoalsTracker>()->CollectGoals())
        goals.push_back(goal.get());
    return goals;
}

IPowerPieceUtility* GameboardFacade::PowerPieceUtility() {
    return gameBoard_->GetSystem<IPowerPieceUtility>();
}

// The routine keeps only pointers, so the board's tutorial system, the definition and the visuals
// must all outlive it.
static Routine RunTutorial(SwapTutorialSystem* host, const TutorialDefinition* definition,
                           ITutorialVisuals* visuals) {
    host->SetTutorial(definition, *visuals);
    // The cleanup is handed over before the first wait, so that it is in place for the whole time
    // the tutorial is active.
    co_yield OnExit([host] { host->EndTutorial(); });
    while (host->HasActiveTutorial()) co_yield NextStep;
}

Routine GameboardFacade::PlayTutorial(const TutorialDefinition* definition,
                                      ITutorialVisuals& visuals) {
    return RunTutorial(tutorialSystem_, definition, &visuals);
}

bool GameboardFacade::IsPlayingTutorial() const { return tutorialSystem_->HasActiveTutorial(); }

bool GameboardFacade::AwaitsPlayer() const {
    // An action that the tutorial expects counts as waiting even while the board itself takes no
    // input.
    return gameBoard_->Input().IsBoardInteractable() ||
           (boosterUtility_ && boosterUtility_->AwaitsTarget()) ||
           tutorialSystem_->Progress().expectedAction != TutorialAction::None;
}

// ---------------------------------------------------------------- information
std::unique_ptr<IRandom> GameboardFacade::Random() const {
    // Each caller gets a generator of its own, so drawing from it doesn't shift the numbers of the
    // board or of other callers.
    return std::make_unique<SeededRandom>(Seed());
}

// Large enough for each region.
Vector2 GameboardFacade::GetLevelVisualSize() const {
    if (const auto* const regions = gameBoard_->GetSystem<LevelRegionSystem>();
        regions && regions->NumRegions() > 0) {
        // Width and height are maximized separately, so the result may match no single region.
        // Regions of 7 by 9 and 9 by 5 cells have sizes 6 by 8 and 8 by 4. The most is 8 by 8,
        // which gives 9 by 9 cells.
        Vector2 most;
        for (const LevelRegion& region : regions->IterateRegions())
            most = {std::max(most.x, region.GetSize().x), std::max(most.y, region.GetSize().y)};
        return most + Vector2{1, 1};  // GetSize is the distance between the first and last cells
    }
    // A scrolling system without a recorded width is passed over, and the bounds of the cells
    // decide.
    if (const auto* const scrolling = gameBoard_->GetSystem<ScrollingBoardSystem>();
        scrolling && scrolling->OriginalBoardSize().x > 0)
        return scrolling->OriginalBoardSize();
    return GetCellBounds(gameBoard_->Cells());
}

std::string GameboardFacade::ConvertPieceIdToReadableName(std::string_view pieceId) const {
    // An id without a definition is returned unchanged.
    const PieceDefinition* const definition = gameBoard_->Pieces().Definitions().Get(pieceId);
    return definition ? definition->ReadableName() : std::string(pieceId);
}

PieceInfoDTO GameboardFacade::GetPieceInfoAt(Coord coord) const {
    // A piece in a disabled cell gives the same answer as no piece at all.
    const Piece* const piece =
        gameBoard_->Pieces().GetMainPieceAt(coord, CellsFilter::OnlyEnabledCells);
    if (!piece) return {"", MatchColors::None};
    return {piece->Definition().id, ColorableState::TryGetColour(piece)};
}

IVisualGameboardFacade& GameboardFacade::InitializeVisuals() {
    if (!visualsFactory_)
        throw std::logic_error("This board was created without a factory for its view");
    // The view must come first, because the booster utility uses it to map input. The cast to a
    // reference throws std::bad_cast if the view doesn't implement IGameBoardInputMapping.
    visuals_ = visualsFactory_->Create(*gameBoard_, *levelAttempt_);
    boosterUtility_ = std::make_unique<::BoosterUtility>(
        *gameBoard_, dynamic_cast<IGameBoardInputMapping&>(*visuals_));
    return *visuals_;
}

IBoosterUtility* GameboardFacade::BoosterUtility() { return boosterUtility_.get(); }
