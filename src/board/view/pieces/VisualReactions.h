// How pieces react to what happens to them.
#pragma once
#include "board/attacks/DelayedDeath.h"
#include "board/view/board/VisualPiece.h"
#include "engine/node/template_path.h"
#include "foundation/random/random.h"

class Text;

// Each hit sets the piece swinging.
class VisualWiggleWhenHit : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;
    void UpdateVisuals() override { fiber_.Step(); }

protected:
    void StartToWiggle() { fiber_.Start(Wiggle()); }
    bool IsWiggling() const { return !fiber_.IsTerminated(); }

private:
    Routine Wiggle();

    Ref<Node> rotationPivot_;
    float tightness_ = 1, damp_ = 0.5f, hitAngle_ = 10;  // hitAngle_ is in degrees
    SeededRandom random_{int(Number())};  // not the board's, so that effects don't change the game
    Connection wasHit_;
    Fiber fiber_{FiberBucket::Manual};
};

// A piece that can't be destroyed. It swings and sheds some dust when a power piece or a booster
// hits its cell.
class VisualUnbreakable : public VisualWiggleWhenHit {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;

private:
    void ShowHit();

    TemplatePath effect_;
    Connection cellAttacked_;
};

// Shrinks a piece that dies slowly.
class VisualDelayedDeathScaleDown : public VisualBusyState<DelayedDeath::BusyState> {
    Routine VisualizeBusyState(std::shared_ptr<DelayedDeath::BusyState> state) override;
};

// For developers: shows the number of the cluster that a piece last belonged to.
class VisualMatchable : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override { UpdateVisuals(); }
    void UpdateVisuals() override;

private:
    Ref<Text> label_;
};
