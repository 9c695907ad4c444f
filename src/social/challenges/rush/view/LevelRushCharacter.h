// Quenby on his cargo bike, and the goose who pulls him back.
#pragma once
#include "LevelRushAnimation.h"
#include "engine/motion/figure.h"
#include "engine/node/named_call.h"

class LevelRushLives;

// Plays three figures together: Quenby, his bike and the rope.
class LevelRushCharacter : public Component {
public:
    void Members(MemberList& m) override;

    LevelRushLives& Lives() const { return *lives_; }
    void PlayIdle();
    void PlayDriving();
    Routine PlayBackwards();
    void PlayStopping();
    // Makes the wheels and pedals turn to match this speed, in track units per second.
    void SetPace(float speed) const;

private:
    Ref<LevelRushLives> lives_;
    Ref<Figure> character_, car_, rope_;
    float unitsPerTurn_ = 300;
    NamedCall startSound_, caughtSound_;
    bool isIdle_ = false, isOnRope_ = false;
};

class LevelRushCharacterController : public Component, public IProgressAnimator {
public:
    void Initialize(const StagePositions& positions) override;
    void SnapTo(const ViewProgress& progress) override;
    Routine AnimatePreProgress(const ProgressTransition& way) override;
    Routine AnimateProgress(const ProgressTransition& way) override;
    Routine AnimatePostProgress(const ViewProgress& current) override;

private:
    float PositionOf(const ViewProgress& progress) const {
        return positions_[std::size_t(progress.currentStage)];
    }
    void MoveTo(float x);

    Ref<LevelRushCharacter> character_;
    StagePositions positions_;
    float x_ = 0;
    bool shouldPlayRefill_ = false;
};
