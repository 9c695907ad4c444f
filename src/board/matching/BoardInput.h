// Handles the player's taps and swaps.
#pragma once
#include "IBoardInput.h"
#include "NeighborCache.h"

// Taps go through pieces that have this.
struct TapInputPassesThroughPiece final : PieceComponent {};

// The source of the whitelist of cells: the level's scripted opening, or anything else, such as a
// tutorial.
enum class MaskSource { Board, Others };

// The board takes moves while input is enabled, moves are left and no system blocks it. A whitelist
// can also restrict players to certain cells. Forced moves ignore all that.
class BoardInput final : public IBoardInput {
public:
    explicit BoardInput(IGameBoard& gameBoard);

    bool IsBoardInteractable() const override;
    bool HasInputMaskActive() const override { return !inputWhiteList_.empty(); }
    void DisableInput() override { disabledInput_ = true; }
    void EnableInput() override { disabledInput_ = false; }
    Connection RegisterInputBlockingSystem(const IInputBlockingSystem& system) override;
    bool AreAnySystemsBlockingInput() const {
        return boardBlockers_.IsAnyBlocking() || externalBlockers_.IsAnyBlocking();
    }

    bool IsBlockedExternally() const { return disabledInput_ || externalBlockers_.IsAnyBlocking(); }
    Routine WaitForClick(EnumeratorResult<Coord> clickedLocation) override;

    // Restricts players to these cells. An empty list lifts the restriction. The last call wins.
    void SetInputWhiteList(std::vector<Coord> inputWhiteList, MaskSource by = MaskSource::Others);
    bool IsMaskedByBoard() const { return maskSource_ == MaskSource::Board; }
    const std::vector<Coord>& InputWhiteList() const { return inputWhiteList_; }

    bool IsInputAllowed(const SwapInputInfo& info) const;  // also checks the whitelist
    bool CanTap(Coord at) const;                           // whether a piece there can be tapped

    // Makes the move even if nothing matches: PlayMove checks that first. True if it counts as a
    // move.
    bool HandleInput(const SwapInputInfo& info, bool forceInput);

    // Combines two power pieces. Always counts as a move.
    void HandleCombo(const SwapInputInfo& info);

    void InvokeInvalidSwap(const SwapInputInfo& info) { InvalidSwap.Raise(info); }

    bool WillSwapMakeMatch(const SwapInputInfo& info) const;
    const Cells& BoardCells() const;

    Event<const SwapInputInfo&> MadeMove;  // for each tap, swap or combo that counts as a move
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
    BlockingSystems boardBlockers_, externalBlockers_;
    std::vector<Coord> inputWhiteList_;
    MaskSource maskSource_ = MaskSource::Board;
};
