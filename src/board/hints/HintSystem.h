// Looks for the moves that the player could make while the board rests, a few in each tick. Hears
// nobody's question: who needs a hint reads what has been found.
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
    bool IsEnabledStatus() const override { return enabled_; }

    Event<> FailedToCreateHint;  // there is no move at all

private:
    enum class Search { None, Running, Done };

    bool IsEnabled() const;
    void Reset();

    void BeginSearch();
    void ListSwaps();
    void SearchOn(int budget);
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
    RecycledList<SwapInputInfo> swaps_;  // those that are tried, in a new order for each search
    std::size_t nextSwap_ = 0;
    std::size_t bestValue_ = 0;  // cells of the largest formation so far
    ColourGrid colours_;
    RecycledList<Hint> found_, foundHints_;  // so far, and by the last search that has ended
    std::vector<Coord> allowedCells_;        // when the search began; all if there are none
    Connection enabledCellsChanged_;
};
