// For scrolling boards: a character whose face shows how close the edge is, and a picture that
// slides along.
#pragma once
#include "engine/node/node.h"
#include "level/session/ILevelAttemptViewController.h"
#include "story/widgets/CharacterWidget.h"

class ScrollingLevelAttemptData;

class VisualNightmareAnimationReactions final : public Component,
                                                public ILevelAttemptViewComponent {
public:
    void Members(MemberList& m) override;
    void Initialize(const ILevelSessionData& data) override;
    void OnUpdate() override;

    // The index of the entry with the nearest value. If two are equally near, the first one wins.
    // -1 if there are no entries.
    static int FindBest(const std::vector<CharacterAnimationValue>& entries, float distance);

private:
    void UpdateAnimations();

    Ref<CharacterWidget> character_;
    std::vector<CharacterAnimationValue> animationValues_;
    float minTimeBetweenAnimations_ = 0;  // seconds
    const ScrollingLevelAttemptData* levelAttemptData_ = nullptr;
    int currentAnimation_ = -1;
    float animationCountDown_ = 0;
};

class VisualNightmareProgress final : public Component, public ILevelAttemptViewComponent {
public:
    void Members(MemberList& m) override { m("pivot", pivot_); }
    void Initialize(const ILevelSessionData& data) override;
    void OnUpdate() override;

private:
    Ref<Node> pivot_;
    const ScrollingLevelAttemptData* levelAttemptData_ = nullptr;
};
