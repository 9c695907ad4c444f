// Taps, drains and pipes move as long as something flows.
#pragma once
#include "board/view/board/VisualPiece.h"
#include "engine/motion/figure.h"
#include "ui/sounds/SoundEffectAsset.h"

class PhysicsSystem;
class Text;

// A figure that goes to and fro between two of its animations.
class WaterPipeSkelda : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnFirstRun() override;

    bool IsActive() const { return isActive_; }
    void SetIsActive(bool active);
    void PlayAnimation(const std::string& name,
                       Loop looping);  // nothing, when it has none of that name

private:
    Ref<Figure> skelda_;
    bool isActive_ = false, idles_ = false;
    std::string idleAnimationName_ = "idle", activeAnimationName_ = "active";
};

// Told of each drop, it is at work until nothing has come for a while.
class VisualWaterFixture : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void UpdateVisuals() override;

protected:
    void Flow();
    virtual float SecondsBetweenSounds() const { return 0.3f; }

private:
    Ref<WaterPipeSkelda> skelda_;
    float idleResetTime_ = 0.5f, idleTime_ = 0;  // seconds of the board
    SoundEffect sound_;                          // again and again meanwhile
    float untilSound_ = 0;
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

// Above it stands what the region still wants, below it what waits in it.
class VisualWaterPipe : public VisualWaterFixture {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;

private:
    void PhysicsSystemOnOnSimulate();
    void Show(const Ref<Text>& counter, Coord side, int amount) const;

    Ref<Text> collectionCounter_, spawnCounter_;
    PhysicsSystem* physicsSystem_ = nullptr;
    int stored_ = -1;  // so it is at work for a moment at the start
    Connection simulated_;
};
