// Looks for possible moves while the board is stable, a few in each tick. Searches start
// automatically. To get a hint, read FoundHints.
#pragma once
#include "IHintSystem.h"
#include "board/matching/ColourGrid.h"
#include "board/matching/IBoardInput.h"
#include "board/systems/ISystem.h"

class BoardInput;
class IGameBoard;
struct FormationSettings;
struct IBoardStability;
struct IGoalsTracker;
struct IRandom;

class HintSystem final : public ISystem, public ITickableSystem, public IHintSystem {
public:
    explicit HintSystem(IGameBoard& gameBoard);
    ~HintSystem() override;

    void Start() override;
    void Tick() override;

    const RecycledList<Hint>& FoundHints() const override;
    bool IsSearching() const override { return search_ == Search::Running; }

    void SetEnabledStatus(bool status) override { enabled_ = status; }
    bool AreHintsEnabled() const override { return enabled_; }

    Event<> FailedToCreateHint;  // the player has no possible move

private:
    enum class Search { None, Running, Done };

    bool IsEnabled() const;
    void Reset();

    void BeginSearch();
    void ListSwaps();
    void ContinueSearch(int budget);
    void FinishSearch();
    bool AddFormationHint(const SwapInputInfo& swap);
    void KeepBestFormations();
    void AddPowerSwapHints();
    void AddPowerPieceHint();

    IGameBoard& gameBoard_;
    const BoardInput& input_;
    const FormationSettings& formationSettings_;
    const IBoardStability& stability_;
    IGoalsTracker& goalsTracker_;
    const std::unique_ptr<IRandom> random_;

    bool enabled_ = true;
    Search search_ = Search::None;
    RecycledList<SwapInputInfo> swaps_;  // the swaps to try, shuffled for each search
    std::size_t nextSwap_ = 0;
    std::size_t bestValue_ = 0;  // cells of the largest formation so far
    ColourGrid colours_;
    // Hints of the current search, and of the last finished one.
    RecycledList<Hint> newHints_, foundHints_;
    std::vector<Coord> allowedCells_;  // when the search began; empty: all cells
    Connection enabledCellsChanged_;
};
