// The view during a fall: a picture of the ground that moves up until the level's time is over, and
// clouds that fly past it.
#pragma once
#include "engine/canvas/image.h"
#include "engine/draw/picture.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"

#include <vector>

class SnofflesSkydiveNightmareBackground final : public Component {
public:
    void StartMoving(float timeToEnd) { backgroundMovementFiber_.Start(MoveBackground(timeToEnd)); }
    void OnUpdate() override;

    bool isPaused = false;  // while the level's clock is stopped

private:
    Routine MoveBackground(float timeToEnd);

    bool isLaidOut_ = false;
    Fiber backgroundMovementFiber_{FiberBucket::Manual};
};

class SnofflesSkydiveNightmareCloudAnimation final : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    void SlowDown() { slowDownFiber_.Start(SlowDownRoutine()); }

    float SizeSpeedMultiplier() const { return sizeSpeedMultiplier_; }
    Event<> CloudPassed;

private:
    struct Cloud {
        Ref<Image> image;
        float size = 0;
    };
    void CreatePool();
    void Spawn(Cloud& cloud) const;
    void RebuildOrder();
    Routine SlowDownRoutine();

    std::vector<const Picture*> cloudSprites_;
    int poolSize_ = 0;
    float minSize_ = 0, maxSize_ = 0;
    float sizeSpeedMultiplierFast_ = 0, sizeSpeedMultiplierSlow_ = 0;  // cloud sizes per second
    float timeToSlowDown_ = 0;                                         // seconds
    std::vector<Cloud> movingClouds_;                                  // the smallest first
    float sizeSpeedMultiplier_ = 0;
    Fiber slowDownFiber_{FiberBucket::Manual};
};
