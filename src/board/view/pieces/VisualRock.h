// A blocker that shows how many hits it can still take. When it is hit, it sheds a part and shakes.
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

    // The first state is for one hit left. In Single mode, only the current state is shown. In
    // Layered mode, all states before it are shown too.
    std::vector<Ref<Node>> hitStates_;
    std::vector<std::string> hitStateRemovalEffects_;  // for the state with this index; may be ""
    RockMode mode_ = RockMode::Single;
    TemplatePath hitEffect_, destroyEffect_;
    Ref<Node> shakePivot_;
    float shakeAmount_ = 0.15f;  // cells
    int currentHitPoints_ = 0;
    Connection wasHit_;
    Fiber animFiber_{FiberBucket::Manual};
};
