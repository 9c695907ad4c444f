// A blocker that shows how many hits it still takes, sheds what was knocked off, and shakes.
#pragma once
#include "board/view/board/VisualPiece.h"
#include "engine/node/template_path.h"
#include "foundation/records/members.h"

NAMED_ENUM(RockMode, Single, Layered)

class VisualRock : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;
    void OnUpdate() override { animFiber_.Step(); }

private:
    enum class Removal : bool { Silent, Shown };

    int HitPoints() const;
    bool IsShown(int state, int hitPoints) const;
    void ShowState(Removal removal);
    void ShowRemoval(int state);
    void Hit();

    // The first one is for the last hit. Single: one of them shows, Layered: it and all before it.
    std::vector<Ref<Node>> hitStates_;
    std::vector<std::string> hitStateRemovalEffects_;  // of the state at the same place; may be ""
    RockMode mode_ = RockMode::Single;
    TemplatePath hitEffect_, destroyEffect_;
    Ref<Node> shakePivot_;
    float shakeAmount_ = 0.15f;  // cells
    int currentHitPoints_ = 0;
    Connection wasHit_;
    Fiber animFiber_{FiberBucket::Manual};
};
