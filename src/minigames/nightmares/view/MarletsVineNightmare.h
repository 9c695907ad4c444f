// The lighthouse is overgrown, and with each move its shadow creeps towards Marlet, who is asleep.
#pragma once
#include "NightmareBackgroundContent.h"
#include "NightmareGameViewContent.h"

class MarletsVineNightmareBackgroundContent final : public NightmareBackgroundContent {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    Routine AnimateEndState() override;
    Routine FadeOutCharacter(float wait, float duration) override;

private:
    void Prepare(const ILevelPlayStateReader& playStateReader) override;

    Ref<Node> shadow_;
    Ref<Graphic> shadowImage_;
    Ref<Node> shadowMoveDistanceRect_;  // as wide as the distance that the shadow can move
    float shadowSpeed_ = 1;
    float shadowDistancePerMove_ = 0;
    Vector3 moveTowardsShadowPosition_;
    int movesLeft_ = 0;  // in the last frame
};

// The board grows from the middle of the screen.
class MarletsVineNightmareGameViewContent final : public NightmareGameViewContent {
public:
    void Members(MemberList& m) override;

private:
    std::string_view BoardElement() const override;
    Routine PlayRescue() override;
    Routine ShowFailure() override;

    float waitBeforeFadingCutsceneCanvas_ = 0;  // seconds
};
