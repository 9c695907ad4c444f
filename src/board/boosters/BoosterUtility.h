// The player's way to the boosters of a board that is shown.
#pragma once
#include "IBoosterUtility.h"
#include "foundation/fibers/enumerator_result.h"

#include <memory>

class IGameBoard;
struct IBoosterSystem;
struct IGameBoardInputMapping;

// Whoever runs its routines may end them after it has gone with its board.
class BoosterUtility final : public IBoosterUtility {
public:
    BoosterUtility(IGameBoard& gameboard, IGameBoardInputMapping& inputMapping);

    Routine TryPlaceAndRunBooster(std::string boosterId, IBoosterResultHandler& handler) override;
    const IBoardBooster* TryGetBooster(std::string_view boosterId) const override;
    std::vector<Coord> GetBoosterTargetCoords() const override;
    const std::vector<std::string>& AllBoosterTypes() const override;
    const std::vector<std::string>& AllBoosterNames() const override;
    bool IsBoardReadyForBoosters() const override;
    bool IsBoosterAllowed(std::string_view boosterId) const override;
    bool IsBoosterFree(std::string_view boosterId) const override;
    void TriggerBoosterFlowStarted() override;

    bool AwaitsTarget() const { return *awaitsTarget_; }  // the player has to tap a cell

    // Whoever has won uses no more of them, except in bonus levels.
    static bool IsNotCollectingGoalsAnymore(const IGameBoard& board);

private:
    bool IsOver() const;
    Routine Use(std::string boosterId, IBoosterResultHandler* handler);
    Routine AwaitTarget(EnumeratorResult<Coord> target);

    IGameBoard& gameboard_;
    IGameBoardInputMapping& inputMapping_;
    IBoosterSystem& boosterSystem_;
    const std::shared_ptr<bool> awaitsTarget_ = std::make_shared<bool>(false);
    Connection availabilityChanged_;
};
