// Two rockets: four heads fly along the row and the column.
#pragma once
#include "IComboLogic.h"

class IGameBoard;

class RocketToRocket final : public IComboLogic, public IComboLogicWithRocketState {
public:
    explicit RocketToRocket(IGameBoard& gameBoard) : gameBoard_(gameBoard) {}

    void Prepare(const ComboLogicInput& input) override;
    Routine Run() override;
    const std::shared_ptr<ActiveRocketState>& State() const override { return state_; }

private:
    IGameBoard& gameBoard_;
    ComboLogicInput input_;
    std::shared_ptr<ActiveRocketState> state_;
};
