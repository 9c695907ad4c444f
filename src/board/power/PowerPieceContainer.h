// A chest that leaves a power piece behind when a hit destroys it.
#pragma once
#include "PowerPieceContainerState.h"
#include "board/definitions/PieceComponent.h"
#include "board/model/PieceBusyness.h"
#include "board/systems/ISystem.h"

#include <vector>

class IGameBoard;
class Routine;
struct IRandom;

struct PowerPieceContainer final : ComponentWithState<PowerPieceContainerState> {
    std::vector<std::string> spawnablePieces;  // ids of the pieces that it may contain
    float delayBeforeRemovingPiece = 0;        // seconds; must be above 0, or nothing comes out

    void Members(MemberList& m) override {
        m("spawnablePieces", spawnablePieces);
        m("delayBeforeRemovingPiece", delayBeforeRemovingPiece);
    }

    std::string FindMissingRequirement(const PieceDefinition&,
                                       const PieceDefinitions& all) const override;
    void PieceInitialized(Piece& piece) const override;
};

// The new piece drops out of its container and can't be hit yet.
struct SpawnDropAnimationBusyState final : IBusyState {
    static constexpr float logicSpeed = 4;  // progress per second

    float progress = 0;  // from 0 to 1

    void Members(MemberList& m) override { m("progress", progress); }
};

class PowerPieceContainerSystem final : public ISystem {
public:
    explicit PowerPieceContainerSystem(IGameBoard& gameBoard);
    ~PowerPieceContainerSystem() override;

    Event<Piece&, Piece&> OnPieceSpawn;  // the container, and what was in it

private:
    void SpawnPowerPiece(Piece& piece, const PowerPieceContainer& container);
    std::string GetPowerPieceToSpawn(const Piece& piece, const PowerPieceContainer& container);
    std::string GetPowerPieceId(PowerPieceContainerStates powerPieceToSpawn);

    IGameBoard& gameBoard_;
    const std::unique_ptr<IRandom> random_;  // differs between attempts, and so do the contents
    Connection lethalHit_, removed_;
};
