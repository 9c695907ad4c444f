// Shows a locked area of the board as a small stage, with a curtain on a rail, and the goal on a
// chain. Collected pieces fly there, and when the goal is reached, the curtain rises.
#pragma once
#include "CurtainMesh.h"
#include "VisualChain.h"
#include "board/view/goals/VisualCollectGoalsSystem.h"
#include "board/view/goals/VisualGoalSlot.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/node/template_path.h"
#include "foundation/random/random.h"

struct CellAttackInfo;
class UnlockableArea;

class VisualUnlockableArea : public Component {
public:
    void Members(MemberList& m) override;
    void Initialize(UnlockableArea& area, VisualCollectGoalsSystem& visualCollectGoalsSystem,
                    VisualBoard& visualBoard);
    void OnFixedStep() override;
    void OnUpdate() override;
    void OnEndOfFrame() override { flightDelays_.Reset(); }
    bool IsPlaying() const;  // while pieces fly to it, or it opens

private:
    // The force on each part of the curtain, and the radius in which it acts.
    struct Push {
        float curtainForce, curtainRadius, topForce, topRadius;
        void Members(MemberList& m);
    };

    void ShowGoal();
    void ListenToBoard();
    void BuildChain();
    void SetupRail();

    void GoalOnPieceCollected(Piece& piece);
    VisualAnimatingGoalPiece* TakeFlyingPiece(const Piece& piece);
    Routine Fly(VisualGoalInfo info, float delay);
    void Count(int amount, bool hadPieceAnimateToGoal);
    void TriggerCollectionPhysicsFX(Vector2 direction);
    Vector2 RandomUpwardDirection();

    void OnAttacked(const CellAttackInfo& attack);
    void InvalidTap(Coord at);
    void PushCurtains(Vector2 origin, const Push& push, bool upToo = true);

    float UpdateProgress();
    void Open(float progress);
    void BeginToOpen();
    void EndOpening();
    void SpawnAt(const TemplatePath& effect, const Node& place);
    Vector2 Position() const { return Vector2(Owner().position); }  // on the board

    // ---------------------------------------------------------------- parts
    Ref<CurtainMesh> curtainMesh_, curtainTopMesh_;
    Ref<Tiled9BoxMesh> backgroundMesh_;
    Ref<Chain> chain_;
    Ref<VisualChain> visualChain_;
    Ref<Node> goalPivot_,  // where collected pieces fly to
        goalCanvas_;       // the parent of flying pieces
    Ref<VisualGoalSlot> goalSlot_;
    Ref<Sprite> rail_, railHanger_;
    TemplatePath goalDestroyParticles_, railDestroyParticles_, goalProgressParticles_,
        goalCompleteAreaParticles_, chainBreakParticles_;
    // The part of the curtains' height that is left, by how far the area is open.
    Curve curtainRemovalAnimation_, curtainTopRemovalAnimation_;
    SoundEffect progressSound_, tapSound_, openSound_;

    float visualsZPos_ = -5;
    float railWidthPadding_ = 0.1f;  // in the rail's own units
    Vector2 pieceCollectForceRange_{100, 600};
    Push invalidTap_{600, 2, 600, 2}, pieceCollect_{400, 2, 400, 2},
        cellAttack_{200, 1.5f, 200, 1.5f};
    float flyingGoalLandingScale_ = 0.05f;  // relative to the icon's size in the slot

    // ---------------------------------------------------------------- state
    UnlockableArea* area_ = nullptr;
    VisualCollectGoalsSystem* visualCollectGoalsSystem_ = nullptr;
    VisualBoard* visualBoard_ = nullptr;
    SeededRandom random_{int(Number())};  // not the board's, so that effects don't change the game
    GoalFlightDelays flightDelays_;
    FiberRunner flights_{FiberBucket::Manual};
    float progressBefore_ = 0, progressNow_ = 0;  // how far it was open after the last two ticks
    float secondsOpening_ = 0;                    // since it began to open on the screen
    bool unlockStarted_ = false, unlockTimedAnimationComplete_ = false;
    float physicsParticleGraceTime_ = 0.5f;  // seconds for which it stays after opening
    std::vector<Connection> connections_;
};
