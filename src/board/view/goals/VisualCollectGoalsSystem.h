// Makes the icons of collected pieces fly from the board into the goal panel, which counts them
// when they land.
#pragma once
#include "ICollectGoalPanel.h"
#include "VisualCollectGoalPool.h"
#include "board/view/board/VisualBoard.h"
#include "foundation/fibers/fiber_runner.h"
#include "ui/sounds/SoundEffectAsset.h"

#include <optional>

// A piece that counts towards a goal, and its flying icon, which may be null.
struct VisualGoalInfo {
    explicit VisualGoalInfo(const Piece& piece);

    std::string pieceId;
    MatchColors colors;
    Ref<VisualAnimatingGoalPiece> visualPiece;
};

// Delays the pieces that are collected in one frame: those of a cluster set off together, but
// arrive one after another.
class GoalFlightDelays {
public:
    // How often the delay applies to this piece. This begins at 0 for the pieces of a cluster, but
    // at 1 for all others.
    int CountDelays(const Piece& piece);
    void Reset();

private:
    std::map<int, int> clusterIdCounter_;
    int nonMatchableGoals_ = 0;
};

class VisualCollectGoalsSystem : public VisualSystem, public IPlayingAnimation {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void OnUpdate() override { flights_.Step(); }
    void OnEndOfFrame() override { flightDelays_.Reset(); }

    void InjectCollectGoalPanel(ICollectGoalPanel& panel) { panel_ = &panel; }
    VisualGoalPiece* CreateGoalPiece(std::string_view iconId);  // null if there is no such icon
    VisualCollectGoalPool& Pool() { return *pool_; }            // call Initialize first
    float DelayPerClusterPiece() const { return delayPerClusterPiece_; }  // seconds
    bool AnyRunning() const { return !flights_.IsDone(); }
    bool IsPlaying() const override { return AnyRunning(); }

private:
    void HandlePieceCollected(Piece& piece);
    void HandlePieceAdded(Piece& piece);
    Routine Fly(VisualGoalInfo info, Vector3 to, float delay);

    float delayPerClusterPiece_ = 0.06f;
    SoundEffect startCollect_, endCollect_;
    VisualBoard* visualBoard_ = nullptr;
    std::optional<VisualCollectGoalPool> pool_;
    ICollectGoalPanel* panel_ = nullptr;
    GoalFlightDelays flightDelays_;
    FiberRunner flights_{FiberBucket::Manual};
    Connection pieceCollected_, pieceAdded_;
};
