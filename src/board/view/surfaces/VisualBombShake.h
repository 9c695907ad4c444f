// Shakes the board, for example when a bomb goes off.
#pragma once
#include "board/view/board/VisualBoard.h"
#include "foundation/values/curve.h"

class VisualBombShake : public VisualSystem {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void OnUpdate() override { fiber_.Step(); }
    void ShakeBoard(float strength);  // 1: like a bomb; ignored during a shake and shortly after

private:
    void CheckIfBombIsTriggered(const Piece& piece);
    Routine Shake(float strength);
    void MoveBy(Vector3 offset);

    Ref<Node> pivot_;
    Curve curve_;
    float amount_ = 0, tremor_ = 0, duration_ = 0, minDelayBetweenShakes_ = 0;
    Vector3 offset_;  // what the shake has added to the pivot's position
    Connection pieceLethalHit_;
    Fiber fiber_{FiberBucket::Manual};
};
