// The open trunk: its walls, and the things of one level.
#pragma once
#include "GoalsTracker.h"
#include "TripleMatchPiece.h"

#include <map>

struct IRandom;

namespace heap {
class PlayArea {
public:
    // The middle of its floor is 0 0 0. As the player sees it, x points to the right, z to the top
    // of the screen, and y towards the player. The floor has this size in trunk.svg, at the scale
    // of the node World in TripleMatchScene.json.
    static constexpr float width = 20, depth = 24;
    static constexpr float spawnRadiusPercent = 0.8f, spawnHeightStep = 0.8f;

    PlayArea(const TripleMatchLevel& level, const GoalsTracker& goals, IRandom& random);
    ~PlayArea();

    using Pieces = std::vector<std::unique_ptr<TripleMatchPiece>>;
    const Pieces& AllPieces() const { return pieces_; }  // still in the trunk, oldest first
    Pieces::value_type& FindPointerTo(const TripleMatchPiece& piece);
    void RemoveTaken();

    solids::World& World() { return world_; }
    void Step(float seconds);        // steps the physics; always pass the same length
    void StepPieces(float seconds);  // updates what is shown

private:
    void SpawnPiece(const PieceKind& kind, IRandom& random);
    Vector3 GenerateSpawnPosition(IRandom& random) const;
    static Quaternion GenerateSpawnRotation(IRandom& random);
    static void Shuffle(std::vector<const PieceKind*>& kinds, IRandom& random);
    void MakeTutorialGridLayout();
    void ForceGoalPieceToBottom(const GoalsTracker& goals, IRandom& random);

    struct Kind {
        std::unique_ptr<PieceShape> shape;
        solids::Hull hull;
    };
    solids::World world_;
    std::map<std::string_view, Kind> kinds_;
    Pieces pieces_;
};
}  // namespace heap
