// Two seekers: three seekers take off together, or five in double mode, each to its own target.
#pragma once
#include "IComboLogic.h"

class IGameBoard;
class SeekerSystem;

class SeekerToSeeker final : public IComboLogic {
public:
    SeekerToSeeker(IGameBoard& gameBoard, const SeekerSystem& seekerSystem)
        : gameBoard_(gameBoard), seekerSystem_(seekerSystem) {}

    void Prepare(const ComboLogicInput& input) override { input_ = input; }
    Routine Run() override;

private:
    void HitNeighbours();
    RecycledList<Piece*> GatherSeekers();

    IGameBoard& gameBoard_;
    const SeekerSystem& seekerSystem_;
    ComboLogicInput input_;
};
