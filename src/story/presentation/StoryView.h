// The two kinds of story views. The player closes a StoryView; a TimedStoryView closes itself.
#pragma once
#include "IStoryView.h"
#include "engine/node/component.h"
#include "ui/views/stack/IAwaitsAnswer.h"

class StoryView final : public Component, public IStoryView, public IAwaitsAnswer {
public:
    void Actions(ActionList& a) override {
        a("RequestClose", [this] { RequestClose(); });
    }
    Node& Root() override { return Owner(); }
    // The flag is never reset, so a second call changes nothing, and a view that's shown again
    // would close at once.
    void RequestClose() { shouldClose_ = true; }
    bool ShouldClose() const override { return shouldClose_; }
    bool AwaitsAnswer() const override { return !shouldClose_; }

private:
    bool shouldClose_ = false;
};

class TimedStoryView final : public Component, public IStoryView, public IAwaitsAnswer {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    Node& Root() override { return Owner(); }
    // Strictly greater: with the default of 3, the view is still open at exactly 3 seconds and
    // closes in a later frame.
    bool ShouldClose() const override { return elapsed_ > duration_; }
    // Only time matters here, so the player is never waited for.
    bool AwaitsAnswer() const override { return false; }

private:
    float elapsed_ = 0, duration_ = 3;  // seconds
};
