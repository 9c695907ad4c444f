// A bomb and a rocket: heads fly along three rows and three columns.
#pragma once
#include "IComboLogic.h"

class IGameBoard;

class BombToRocket final : public IComboLogic, public IComboLogicWithRocketState {
public:
    explicit BombToRocket(IGameBoard& gameBoard) : gameBoard_(gameBoard) {}

    void Prepare(const ComboLogicInput& input) override;
    Routine Run() override;
    const std::shared_ptr<ActiveRocketState>& State() const override { return state_; }

private:
    IGameBoard& gameBoard_;
    ComboLogicInput input_;
    std::shared_ptr<ActiveRocketState> state_;
};
