// Lays carpets around its piece when the piece dies.
#pragma once
#include "board/definitions/PieceComponent.h"
#include "board/model/Coord.h"

#include <vector>

struct CarpetSpawner final : PieceComponent {
    float blockGravity = 0;             // seconds for which nothing falls into its cell
    std::string carpetPieceDefinition;  // the piece id of the carpets
    std::vector<Coord> spawnAtCoords;   // offsets from its cell
    int pieceToSpawnHitPoints = -1;     // below 1: not changed

    void Members(MemberList& m) override {
        m("blockGravity", blockGravity);
        m("carpetPieceDefinition", carpetPieceDefinition);
        m("spawnAtCoords", spawnAtCoords);
        m("pieceToSpawnHitPoints", pieceToSpawnHitPoints);
    }

    std::string FindMissingRequirement(const PieceDefinition& own,
                                       const PieceDefinitions& all) const override;
    void PieceInitialized(Piece& piece) const override;
};
