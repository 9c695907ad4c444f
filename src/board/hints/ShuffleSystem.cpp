/*
 * Runs the shuffle strategies when a hint search fails or DoShuffle is called. nextStrategy_ keeps
 * its place between calls, so another failed search goes on with the following strategy, until a
 * move or DoShuffle starts from the first again. On an unstable board the request waits for Tick.
 */
#include "ShuffleSystem.h"

#include "HintSystem.h"
#include "ShuffleSettings.h"
#include "board/matching/BoardInput.h"
#include "board/model/Pieces.h"
#include "board/systems/IBoardStability.h"
#include "board/systems/IGameBoard.h"
#include "foundation/log/log.h"

#include <stdexcept>

// The static defaults outlive each board, so the reference stays valid. An unknown id fails here,
// when the system is built, not when the piece is placed.
static const ShuffleSettings& SettingsOf(IGameBoard& gameBoard) {
    static const ShuffleSettings withoutSettings;
    const auto* const settings = gameBoard.Setup().Get<ShuffleSettings>();
    if (!settings) return withoutSettings;
    for (const std::string& id : settings->fallbackPiecePool)
        if (!gameBoard.Pieces().Definitions().Get(id))
            throw std::logic_error("The fallback piece \"" + id +
                                   "\" in the Shuffle settings isn't defined");
    return *settings;
}

ShuffleSystem::ShuffleSystem(IGameBoard& gameBoard, HintSystem& hintSystem)
    : gameBoard_(gameBoard),
      settings_(SettingsOf(gameBoard)),
      movingPieces_(settings_),
      strategies_(gameBoard, settings_, movingPieces_),
      blocking_(gameBoard.Input().RegisterInputBlockingSystem(*this)),
      madeMove_(
          gameBoard.Input().MadeMove.Connect([this](const SwapInputInfo&) { RestartShuffle(); })),
      failedToCreateHint_(
          hintSystem.FailedToCreateHint.Connect([this] { OnFailedToCreateHint(); })) {}

void ShuffleSystem::RestartShuffle() {
    nextStrategy_ = 0;
    hasGivenUp_ = false;
}

void ShuffleSystem::DoShuffle() {
    RestartShuffle();
    ShuffleIfStable();
}

static constexpr bool (ShuffleStrategies::* strategies[])() = {
    &ShuffleStrategies::ShuffleMoveColouredPieces, &ShuffleStrategies::ShuffleColourChange,
    &ShuffleStrategies::InjectFallbackPiece};

void ShuffleSystem::OnFailedToCreateHint() {
    static constexpr LogCategory shuffles{"Shuffle"};
    const BoardInput& input = gameBoard_.Input();
    // In these cases the failure is ignored and no strategy is used up.
    if (!input.IsBoardInteractable() || input.HasInputMaskActive()) return;
    if (nextStrategy_ < std::size(strategies)) {
        if (ShuffleIfStable()) StartedWithoutMoves.Raise();
        return;
    }
    if (!std::exchange(hasGivenUp_, true))
        Log::Warning(shuffles, "The player has no move left, and shuffling didn't help");
}

bool ShuffleSystem::ShuffleIfStable() {
    shuffleRequested_ = !gameBoard_.Stability()->IsBoardStable();
    if (shuffleRequested_) return false;
    strategies_.ShufflePowers();
    // The index moves on before the strategy runs, so even one that has worked isn't repeated. One
    // that returns false hands over to the next at once.
    while (nextStrategy_ < std::size(strategies))
        if ((strategies_.*strategies[nextStrategy_++])()) {
            OnShuffleMadeChanges.Raise();
            return true;
        }
    return false;
}

void ShuffleSystem::Tick() {
    // A waiting shuffle starts only after earlier glides have ended, and before the update, so its
    // pieces move in the same tick.
    if (shuffleRequested_ && !movingPieces_.Any()) ShuffleIfStable();
    movingPieces_.Tick();
    if (movingPieces_.Any()) OnShuffleMadeChanges.Raise();
}
