// The board trembles when a bomb goes off.
#pragma once
#include "board/view/board/VisualBoard.h"
#include "foundation/values/curve.h"

class VisualBombShake : public VisualSystem {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void OnUpdate() override { fiber_.Step(); }
    void ShakeBoard(float strength);  // 1 as bombs do; nothing while it shakes already

private:
    void CheckIfBombIsTriggered(const Piece& piece);
    Routine Shake(float strength);
    void MoveBy(Vector3 offset);

    Ref<Node> pivot_;
    Curve curve_;
    float amount_ = 0, tremor_ = 0, duration_ = 0, minDelayBetweenShakes_ = 0;
    Vector3 offset_;  // added to wherever the pivot is
    Connection pieceLethalHit_;
    Fiber fiber_{FiberBucket::Manual};
};
