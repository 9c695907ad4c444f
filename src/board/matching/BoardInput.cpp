#include "BoardInput.h"

#include "FormationChecking.h"
#include "Matchable.h"
#include "MovesTracker.h"
#include "board/attacks/IPowerComboSystem.h"
#include "board/model/Pieces.h"
#include "board/model/SwappedState.h"
#include "board/systems/IGameBoard.h"

#include <algorithm>

// ---------------------------------------------------------------- whether moves are allowed
Connection BoardInput::BlockingSystems::Add(const IInputBlockingSystem& system) {
    return ListenerList::Add([&system] { return system.IsBlockingInput(); });
}

bool BoardInput::BlockingSystems::IsAnyBlocking() const {
    return list_ && std::ranges::any_of(list_->all, [](Listener* listener) {
               return listener && static_cast<Target*>(listener)->Call();
           });
}

BoardInput::BoardInput(IGameBoard& gameBoard)
    : gameBoard_(gameBoard), neighborCache_(gameBoard, CellsFilter::OnlyEnabledCells) {}

bool BoardInput::IsBoardInteractable() const {
    return !disabledInput_ && gameBoard_.MovesTracker().CurrentMoves() >= 1 &&
           !AreAnySystemsBlockingInput();
}

Connection BoardInput::RegisterInputBlockingSystem(const IInputBlockingSystem& system) {
    return (system.IsPartOfBoard() ? boardBlockers_ : externalBlockers_).Add(system);
}

void BoardInput::SetInputWhiteList(std::vector<Coord> inputWhiteList, MaskSource by) {
    maskSource_ = by;
    inputWhiteList_ = std::move(inputWhiteList);
    WhiteListChanged.Raise(inputWhiteList_);
}

bool BoardInput::IsInputAllowed(const SwapInputInfo& info) const {
    if (!IsBoardInteractable()) return false;
    const auto& listed = inputWhiteList_;
    if (listed.empty()) return true;
    if (info.SingleCellClick()) return listed.size() == 1 && listed[0] == info.from;
    return std::ranges::find(listed, info.from) != listed.end() &&
           std::ranges::find(listed, info.to) != listed.end();
}

// ---------------------------------------------------------------- moves
bool BoardInput::HandleInput(const SwapInputInfo& info, bool forceInput) {
    if (!forceInput && !IsBoardInteractable()) return false;
    const bool isTap = info.SingleCellClick();
    if (isTap ? Click(info.from) : Swap(info.from, info.to)) {
        MadeMove.Raise(info);
        return true;
    }
    if (isTap)
        InvalidTap.Raise(info.from);
    else
        InvalidSwap.Raise(info);
    return false;
}

// A piece above the main layer blocks taps on the cell, unless they pass through it.
static bool IsTappable(const Cell& cell) {
    bool isValid = false;
    for (const Piece& piece : cell.IteratePieces()) {
        const PieceDefinition& definition = piece.Definition();
        if (piece.Has<TapInputPassesThroughPiece>()) continue;
        if (definition.boardLayer >= BoardLayer::Attachments) return false;
        if ((definition.hitFlags & HitType::Click) == HitType::Click && !piece.IsBusy())
            isValid = true;
    }
    return isValid;
}

bool BoardInput::CanTap(Coord at) const {
    const Cell* const cell = gameBoard_.Cells().Get(at, CellsFilter::OnlyEnabledCells);
    return cell && IsTappable(*cell);
}

bool BoardInput::Click(Coord at) {
    if (!CanTap(at)) return false;
    lastClickedCoord_ = at;
    gameBoard_.Attacking().CreateAttackScope().AttackCell(at, HitType::Click);
    return true;
}

namespace {
struct SwappedPiece {
    Piece* piece;
    MatchColors colour = ColorableState::TryGetColour(piece);
};

void MarkSwapped(const SwappedPiece& one, const SwappedPiece& other, bool isHorizontal) {
    if (!one.piece) return;
    auto& mark = one.piece->States().AddState<SwappedState>();
    mark.isHorizontal = isHorizontal;
    mark.swappedWithColor = other.colour;
}

void CopyColour(const SwappedPiece& one, const SwappedPiece& other) {
    if (!one.piece || !one.piece->Has<TakeOthersColourOnSwap>()) return;
    if (auto* const state = one.piece->GetState<ColorableState>()) state->SetColors(other.colour);
}
}  // namespace

bool BoardInput::Swap(Coord from, Coord to) {
    const Cells& cells = gameBoard_.Cells();
    Cell* const fromCell = cells.Get(from, CellsFilter::OnlyEnabledCells);
    Cell* const toCell = cells.Get(to, CellsFilter::OnlyEnabledCells);
    if (!fromCell || !toCell || !fromCell->GetPiece()) return false;
    const SwappedPiece first{fromCell->GetPiece()}, partner{toCell->GetPiece()};
    FormationChecking::SwapPieces(*fromCell, *toCell);
    const bool isHorizontal = from.x != to.x;
    MarkSwapped(first, partner, isHorizontal);
    MarkSwapped(partner, first, isHorizontal);
    CopyColour(first, partner);
    CopyColour(partner, first);
    IAttackSystem& attacking = gameBoard_.Attacking();
    // In each cell, the attacker is the piece that has just left it.
    attacking.CreateAttackScope().AttackCell(from, HitType::Click, first.piece);
    attacking.CreateAttackScope().AttackCell(to, HitType::Click, partner.piece);
    OnSwap.Raise();
    return true;
}

void BoardInput::HandleCombo(const SwapInputInfo& info) {
    const Pieces& pieces = gameBoard_.Pieces();
    if (auto* const combos = gameBoard_.GetSystem<IPowerComboSystem>())
        combos->DoCombo(pieces.GetMainPieceAt(info.from, CellsFilter::OnlyEnabledCells),
                        pieces.GetMainPieceAt(info.to, CellsFilter::OnlyEnabledCells));
    MadeMove.Raise(info);
}

bool BoardInput::WillSwapMakeMatch(const SwapInputInfo& info) const {
    return FormationChecking::WillSwapMakeMatch(info.from, info.to, gameBoard_.Cells(),
                                                FormationSettings::Get(gameBoard_).formations,
                                                neighborCache_);
}

const Cells& BoardInput::BoardCells() const { return gameBoard_.Cells(); }

Routine BoardInput::WaitForClick(EnumeratorResult<Coord> clickedLocation) {
    lastClickedCoord_ = {-1, -1};
    while (lastClickedCoord_.x < 0) co_yield NextStep;
    clickedLocation.value = lastClickedCoord_;
}
