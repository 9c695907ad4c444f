// Owns the physics world of a minigame's scene, and steps it at the same rate on any machine. The
// world is destroyed with the scene.
#pragma once
#include "engine/node/component.h"

struct ISteppedWorld {
    virtual ~ISteppedWorld() = default;
    virtual void Step() = 0;
};

class Physics2DUpdater final : public Component {
public:
    void Own(std::shared_ptr<ISteppedWorld> world) { world_ = std::move(world); }
    void OnFixedStep() override {
        if (world_) world_->Step();
    }

private:
    std::shared_ptr<ISteppedWorld> world_;
};
