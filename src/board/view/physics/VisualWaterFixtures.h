// Taps, drains and pipes. They move while water flows through them.
#pragma once
#include "board/view/board/VisualPiece.h"
#include "engine/motion/figure.h"
#include "ui/sounds/SoundEffectAsset.h"

class PhysicsSystem;
class Text;

// A figure that switches between its idle and its active animation.
class WaterPipeSkelda : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnFirstRun() override;

    bool IsActive() const { return isActive_; }
    void SetIsActive(bool active);
    // Does nothing if the figure has no such animation.
    void PlayAnimation(const std::string& name, Loop looping);

private:
    Ref<Figure> skelda_;
    bool isActive_ = false, isIdle_ = false;
    std::string idleAnimationName_ = "idle", activeAnimationName_ = "active";
};

// Subclasses call Flow when water passes through. The fixture stays active until no water has
// passed for a while.
class VisualWaterFixture : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void UpdateVisuals() override;

protected:
    void Flow();
    virtual float SecondsBetweenSounds() const { return 0.3f; }

private:
    Ref<WaterPipeSkelda> skelda_;
    float idleResetTime_ = 0.5f, idleTime_ = 0;  // seconds of board time
    SoundEffect sound_;                          // repeated while it's active
    float secondsUntilSound_ = 0;
};

class VisualWaterCollector : public VisualWaterFixture {
public:
    void OnInitialized() override;

private:
    Connection collected_;
};

class VisualWaterSpawnPoint : public VisualWaterFixture {
public:
    void OnInitialized() override;

private:
    Connection spawned_;
};

// The number above it is what the region still needs, the one below it is what the pipe holds.
class VisualWaterPipe : public VisualWaterFixture {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;

private:
    void PhysicsSystemOnOnSimulate();
    void Show(const Ref<Text>& counter, Coord side, int amount) const;

    Ref<Text> collectionCounter_, spawnCounter_;
    PhysicsSystem* physicsSystem_ = nullptr;
    int stored_ = -1;  // makes it active for a moment at the start
    Connection simulated_;
};
