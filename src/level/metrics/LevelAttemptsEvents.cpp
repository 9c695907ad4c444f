/*
 * Translates the events of the current board into events about attempts that aren't tied to one
 * board. When a session reports a new attempt, ListenToGameboard lets go of the previous board,
 * connects to the matching system, the combo system and the input of the new one, and then
 * announces the attempt. Piece ids become kinds of power pieces and combos on the way. Listeners
 * can therefore connect once and keep counting from one attempt to the next.
 */
#include "LevelAttemptsEvents.h"

#include "board/attacks/IPowerComboSystem.h"
#include "board/combos/IComboLogic.h"
#include "board/definitions/PieceDefinition.h"
#include "board/matching/IBoardInput.h"
#include "board/matching/IMatchingSystem.h"
#include "board/model/Piece.h"
#include "board/play/IGameboardFacade.h"
#include "level/session/GameboardGetter.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"

PowerPieceType PieceTypeConverterUtility::ConvertToPowerPieceType(std::string_view pieceId) {
    using enum PowerPieceType;
    // Both "v" and "h" give Rocket, so the two can't be told apart afterwards. An id that isn't
    // listed, such as "n", gives Invalid.
    if (pieceId == "v" || pieceId == "h") return Rocket;
    if (pieceId == "s") return Seeker;
    if (pieceId == "b") return Bomb;
    if (pieceId == "m") return Magic;
    return Invalid;
}

PowerPieceComboType PieceTypeConverterUtility::ConvertToPowerPieceComboType(
    std::string_view aPieceId, std::string_view bPieceId) {
    using enum PowerPieceType;
    using Combo = PowerPieceComboType;
    // Each pair stands here in one order only, since the search below tries both. Four kinds make
    // 4 + 3 + 2 + 1 = 10 pairs, so every pair of known kinds has an entry. A new kind needs one
    // with each of the others and one with itself.
    static constexpr struct {
        PowerPieceType a, b;
        Combo combo;
    } combos[] = {{Magic, Rocket, Combo::Magic2Rocket},   {Magic, Seeker, Combo::Magic2Seeker},
                  {Magic, Bomb, Combo::Magic2Bomb},       {Magic, Magic, Combo::Magic2Magic},
                  {Bomb, Rocket, Combo::Bomb2Rocket},     {Bomb, Seeker, Combo::Bomb2Seeker},
                  {Bomb, Bomb, Combo::Bomb2Bomb},         {Seeker, Rocket, Combo::Seeker2Rocket},
                  {Seeker, Seeker, Combo::Seeker2Seeker}, {Rocket, Rocket, Combo::Rocket2Rocket}};
    const PowerPieceType a = ConvertToPowerPieceType(aPieceId);
    const PowerPieceType b = ConvertToPowerPieceType(bPieceId);
    // For "h" and "m", a is Rocket and b is Magic, so the first entry matches in reverse and gives
    // Magic2Rocket. No entry contains Invalid, so a pair with an unknown piece ends at
    // Combo::Invalid.
    for (const auto& known : combos)
        if ((a == known.a && b == known.b) || (a == known.b && b == known.a)) return known.combo;
    return Combo::Invalid;
}

LevelAttemptsEvents::LevelAttemptsEvents(ILevelSessionEvents& sessions)
    : attemptStarted_(sessions.AttemptStarted.Connect([this](const ILevelSessionData& session) {
          // Without a GameboardGetter in the session nothing changes: the earlier connections stay
          // and NewAttemptStarted isn't raised.
          if (const auto* const board = session.GetCustomData<GameboardGetter>())
              ListenToGameboard(board->gameboard);
      })) {}

// Raises NewAttemptStarted at the end, so that counters are reset before the first move.
void LevelAttemptsEvents::ListenToGameboard(IGameboardFacade& gameBoard) {
    using namespace PieceTypeConverterUtility;
    // The list holds the connections of one board at a time. The input handlers below capture
    // gameBoard by reference, so they may only run while that board exists.
    board_.clear();
    // A board may lack this system or the one for combos. The events that depend on it are then
    // not raised during the attempt, and the rest still work.
    if (IMatchingSystem* const matching = gameBoard.GetSystem<IMatchingSystem>())
        board_.push_back(matching->MergingIntoPowerPieceOfType.Connect([this](const auto& id) {
            PowerPieceCreatedFromNormalPieceMerge.Raise(ConvertToPowerPieceType(id));
        }));
    if (IPowerComboSystem* const combos = gameBoard.GetSystem<IPowerComboSystem>())
        board_.push_back(combos->ComboStarted.Connect([this](const ComboEventInfo& combo) {
            PowerPieceComboTriggered.Raise(ConvertToPowerPieceComboType(
                combo.input.pieceA->Definition().id, combo.input.pieceB->Definition().id));
        }));
    IBoardInput& input = gameBoard.BoardInput();
    board_.push_back(input.InvalidTap.Connect([this, &gameBoard](Coord cell) {
        const PieceInfoDTO piece = gameBoard.GetPieceInfoAt(cell);
        // A cell that gives no piece id raises nothing. The id belongs to a local variable, so a
        // listener that wants to keep it must copy it.
        if (!piece.id.empty()) InvalidTapOnPieceId.Raise(piece.id);
    }));
    board_.push_back(input.InvalidSwap.Connect([this, &gameBoard](const SwapInputInfo& swap) {
        const PieceInfoDTO from = gameBoard.GetPieceInfoAt(swap.from);
        const PieceInfoDTO to = gameBoard.GetPieceInfoAt(swap.to);
        if (!from.id.empty() && !to.id.empty()) InvalidSwap.Raise(from, to);
    }));
    NewAttemptStarted.Raise();
}
