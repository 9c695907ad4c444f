// Decides the colour of a new piece. As long as moves are left, it avoids formations, unless these
// are allowed.
#pragma once
#include "ForcedMatchRules.h"
#include "board/matching/RandomMatchColorsAssignmentSystem.h"

#include <optional>

class SpawnCounters;
struct Spawner;
struct SpawningConfiguration;
struct SpawningSettings;

class SpawnedPieceColourAssignment {
public:
    SpawnedPieceColourAssignment(IGameBoard& gameBoard, const SpawningConfiguration& configuration,
                                 const SpawningSettings& spawningSettings,
                                 const SpawnCounters& spawnCounters, IGoalsTracker& goalsTracker);

    // Call this after the piece has been counted and has the states of its spawner.
    void InitSpawnedPieceColours(const Spawner& fromSpawner, Piece& piece,
                                 bool allowSpawningPieceIntoFormation);

private:
    using Colours = RandomMatchColorsAssignmentSystem::Colours;

    void ForcedMatchColorAssignment(const Spawner& spawner, Piece& piece);
    void NormalColorAssignment(Piece& piece, bool allowFormation);
    bool IsPartOfFormation(Piece& piece) const;
    std::optional<Colours> GetColorPool(const Piece& piece) const;

    RandomMatchColorsAssignmentSystem& colours_;
    const SpawningConfiguration& spawningConfiguration_;
    const SpawningSettings& spawningSettings_;
    const ForcedMatchRules forcedMatchRules_;
    const SpawnCounters& spawnCounters_;
    const FormationSettings& formationSettings_;
    const NeighborCache neighborCache_;
    MatchColors forcedColor_ = MatchColors::None;  // kept after a move
};
