// Clears clusters that contain a formation, or merges them into power pieces. Searches the board
// whenever a piece has moved, changed its colour or appeared.
#pragma once
#include "ClusterTable.h"
#include "IMatchingSystem.h"
#include "MatchLogic.h"
#include "board/systems/ISystem.h"

struct IGoalsTracker;
struct IStatsTrackingSystem;
struct MergeFormation;

class MatchingSystem final : public ISystem, public ITickableSystem, public IMatchingSystem {
public:
    // statsTrackingSystem may be null. Throws if a formation merges into a piece that isn't
    // defined.
    MatchingSystem(IGameBoard& gameBoard, IStatsTrackingSystem* statsTrackingSystem);

    void Start() override;
    void Tick() override;

private:
    void OnPieceCreated(Piece& piece);
    void MatchCluster(std::span<const Coord> cluster);
    bool IsClusterBusy(std::span<const Coord> coordsToClear) const;
    void Clear(RecycledList<Coord> cluster);
    void Merge(RecycledList<Coord> cluster, const std::string& rewardedPieceId);
    Coord FindMergeDestination(std::span<const Coord> cluster) const;
    void ClearSwappedStates();

    Piece* MainPieceAt(Coord at) const;
    MatchContext GetMatchContext() const;

    IGameBoard& gameBoard_;
    Pieces& pieces_;
    const FormationSettings& formationSettings_;
    IStatsTrackingSystem* const statsTrackingSystem_;
    IAttackSystem* attackSystem_ = nullptr;  // these three are set in Start
    IGravitySystem* gravitySystem_ = nullptr;
    IGoalsTracker* goalsTracker_ = nullptr;
    const NeighborCache neighborCache_;
    ClusterTable clusters_;
    bool isDirty_ = true, hasSwapped_ = false;
    Connection pieceAdded_, swapped_, enabledCellsChanged_;
};
