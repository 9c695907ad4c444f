// The view of a container that breaks apart and sends its items to the cells where they will land.
#pragma once
#include "board/view/board/BoardEffect.h"
#include "engine/motion/figure.h"
#include "engine/node/template_path.h"

class Cell;
class FlyingCubicBezierGoal;

class VisualDropperContainer : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;

private:
    void UpdateViewState(int hitPoints);
    void AnimateDropsSpawn(const std::vector<Cell*>& targetCells);

    // Both continue after the container has been removed.
    static Routine AnimateDestroyParticles(Ref<VisualBoard> board, std::string effect, Vector3 at,
                                           float delay);
    static Routine AnimateDropsSpawnAfterDelay(Ref<VisualBoard> board, std::string effect,
                                               Vector3 from, std::vector<const Cell*> targets,
                                               float delay);

    Ref<Figure> skeletonAnimation_;
    TemplatePath destroyEffect_, spawnEffect_;
    Ref<Node> transformCenter_;
    // In seconds. The drops must land when the rules let them replace other pieces. So
    // spawnDropsDelay_ and their flight must take as long as the two delays of DropperContainer.
    float destroyParticlesDelay_ = 0, spawnDropsDelay_ = 0;
    Connection wasHit_, dropsStart_;
};

// The path of something that flies over the board. If there is a target piece, the path ends
// wherever that is now.
struct BoardFlight {
    Vector3 startPosition, targetPosition;
    Ref<VisualPiece> target = {};

    Vector3 End();
};

// An item that grows while it flies. Its parameter is a BoardFlight.
class DropSpawningBoardEffect : public BoardEffect {
public:
    void Members(MemberList& m) override;
    bool Flies() const override { return true; }

protected:
    Routine AnimationLogic(EffectParameters parameters) override;

private:
    Routine Move(BoardFlight flight);

    float zLayer_ = 0, scaleAnimationDuration_ = 0, moveAnimationDuration_ = 0;
    Curve scaleAnimationCurve_, moveAnimationCurve_;
    Ref<FlyingCubicBezierGoal> path_;  // null: it flies in a straight line
};
