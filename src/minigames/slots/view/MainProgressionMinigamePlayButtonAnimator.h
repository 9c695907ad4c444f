// Lets the button of a minigame jump into place when the player first sees it on the main view.
#pragma once
#include "MainProgressionMinigamePlayButton.h"
#include "foundation/fibers/fiber.h"

class ClipPlayer;

struct IMainProgressionMinigamePlayButtonAnimator {
    virtual ~IMainProgressionMinigamePlayButtonAnimator() = default;
    Event<IMainProgressionMinigamePlayButtonAnimator&> Focused;

    virtual void PlayIdle() = 0;
    virtual void PlaySpawn() = 0;
    virtual const IMainProgressionMinigamePlayButton& PlayButton() const = 0;
};

class MainProgressionMinigamePlayButtonAnimator final
    : public ComponentLifecycleBroadcaster,
      public IMainProgressionMinigamePlayButtonAnimator {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // templates call "InvokeFocused", "InvokeUnfocused"
    void OnCreated() override;
    void OnUpdate() override { animationFiber_.Step(); }

    void PlayIdle() override;
    void PlaySpawn() override;
    const IMainProgressionMinigamePlayButton& PlayButton() const override { return *playButton_; }

private:
    Routine Spawn();

    Ref<MainProgressionMinigamePlayButton> playButton_;
    Ref<ClipPlayer> skeletonGraphic_, mainButtonAnimation_;
    std::string idleAnimation_, spawnAnimation_, leavingAnimation_;
    float delayBeforeMinigameButtonPlays_ = 0;
    bool isFocused_ = false;
    Connection shown_;
    Fiber animationFiber_{FiberBucket::Manual};
};

// Plays the spawn animation once for each slot. After that, the button is only idle.
class MainProgressionMinigamePlayButtonAnimatorController final
    : ComponentLifecycleHandler<MainProgressionMinigamePlayButtonAnimator> {
public:
    explicit MainProgressionMinigamePlayButtonAnimatorController(
        const IMainProgressionModel& mainProgression)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          mainProgression_(mainProgression) {}

private:
    void InitializeComponent(MainProgressionMinigamePlayButtonAnimator& animator) override;
    void TeardownComponent(MainProgressionMinigamePlayButtonAnimator& animator) override {
        focused_.erase(&animator);
    }
    void ComponentOnFocused(IMainProgressionMinigamePlayButtonAnimator& animator);

    const IMainProgressionModel& mainProgression_;
    int lastShownMainProgress_ = -1;
    std::map<const MainProgressionMinigamePlayButtonAnimator*, Connection> focused_;
};
