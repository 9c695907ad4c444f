// Lets the player use boosters on a board that is on the screen.
#pragma once
#include "IBoosterUtility.h"
#include "foundation/fibers/enumerator_result.h"

#include <memory>

class IGameBoard;
struct IBoosterSystem;
struct IGameBoardInputMapping;

// Its routines can be stopped safely even after this object and its board have been destroyed.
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

    bool AwaitsTarget() const { return *awaitsTarget_; }  // the player must tap a cell now

    // True once all goals are reached, except in levels of type Bonus. Boosters can't be used after
    // that.
    static bool IsNotCollectingGoalsAnymore(const IGameBoard& board);

private:
    bool IsLevelOver() const;
    Routine Use(std::string boosterId, IBoosterResultHandler* handler);
    Routine AwaitTarget(EnumeratorResult<Coord> target);

    IGameBoard& gameboard_;
    IGameBoardInputMapping& inputMapping_;
    IBoosterSystem& boosterSystem_;
    const std::shared_ptr<bool> awaitsTarget_ = std::make_shared<bool>(false);
    Connection availabilityChanged_;
};
