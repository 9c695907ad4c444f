// Something short that is seen on the board: a burst, a flash, a ring. It goes by itself.
#pragma once
#include "VisualPiece.h"
#include "foundation/values/colour.h"

// On the root of an effect's template.
class BoardEffect : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;

    Colour tint;  // of all its parts that take one

private:
    float duration_ = 0.5f, time_ = 0;
};

// One picture of an effect: it grows, fades and flies by its curves.
class EffectPart : public Component {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override;
    void OnUpdate() override;

private:
    void Show();

    Curve size_, alpha_;
    Vector2 speed_;
    float gravity_ = 0, spin_ = 0, time_ = 0;
    bool takesTint_ = true;
};

// Beside a piece: an effect takes its place when it leaves the board.
class VisualDeathEffect : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override {}
    void Exit() override;

private:
    std::string effect_;
    Colour tint_;
    bool tintByColour_ = false;
};
