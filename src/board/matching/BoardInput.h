// The single entry for what the player does.
#pragma once
#include "IBoardInput.h"
#include "NeighborCache.h"

// Taps ignore a piece that has it.
struct TapInputPassesThroughPiece final : PieceComponent {};

// Who says which cells may be touched: a scripted opening of the level, or somebody outside of the
// board, such as a tutorial.
enum class MaskOf { Board, Others };

// The gate is open while input is enabled, moves are left and no system blocks it. The whitelist is
// a second test, for players only. What passes neither may still be forced.
class BoardInput final : public IBoardInput {
public:
    explicit BoardInput(IGameBoard& gameBoard);

    bool IsBoardInteractable() const override;
    bool HasInputMaskActive() const override { return !inputWhiteList_.empty(); }
    void DisableInput() override { disabledInput_ = true; }
    void EnableInput() override { disabledInput_ = false; }
    Connection RegisterInputBlockingSystem(const IInputBlockingSystem& system) override;
    bool AreAnySystemsBlockingInput() const {
        return ownBlockers_.IsAnyBlocking() || outerBlockers_.IsAnyBlocking();
    }

    bool IsClosedFromOutside() const { return disabledInput_ || outerBlockers_.IsAnyBlocking(); }
    Routine WaitForClick(EnumeratorResult<Coord> clickedLocation) override;

    // Restricts players to these cells; none lift the restriction. The last call wins.
    void SetInputWhiteList(std::vector<Coord> inputWhiteList, MaskOf by = MaskOf::Others);
    bool IsMaskedByBoard() const { return maskOf_ == MaskOf::Board; }
    const std::vector<Coord>& InputWhiteList() const { return inputWhiteList_; }

    bool IsInputAllowed(const SwapInputInfo& info) const;  // by gate and whitelist
    bool WillTapHit(Coord at) const;                       // whether a piece there takes taps

    // Makes the move whether or not it forms anything: PlayMove looks first. True when it counts.
    bool HandleInput(const SwapInputInfo& info, bool forceInput);

    // Two power pieces that are swapped with each other. Always counts as a move.
    void HandleCombo(const SwapInputInfo& info);

    void InvokeInvalidSwap(const SwapInputInfo& info) { InvalidSwap.Raise(info); }

    bool WillSwapMakeMatch(const SwapInputInfo& info) const;
    const Cells& BoardCells() const;

    Event<const SwapInputInfo&> MadeMove;  // for each swap or tap that counts as a move
    Event<> OnSwap;
    Event<const std::vector<Coord>&> WhiteListChanged;

private:
    struct BlockingSystems : ListenerList<bool> {
        Connection Add(const IInputBlockingSystem& system);
        bool IsAnyBlocking() const;
    };

    bool Click(Coord at);
    bool Swap(Coord from, Coord to);

    IGameBoard& gameBoard_;
    const NeighborCache neighborCache_;
    bool disabledInput_ = false;
    Coord lastClickedCoord_;
    BlockingSystems ownBlockers_, outerBlockers_;
    std::vector<Coord> inputWhiteList_;
    MaskOf maskOf_ = MaskOf::Board;
};
