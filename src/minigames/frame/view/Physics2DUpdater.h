// Steps the physics world of a minigame's scene at the same rate on any machine. The world stays
// alive at least as long as the scene.
#pragma once
#include "engine/node/component.h"

struct ISteppedWorld {
    virtual ~ISteppedWorld() = default;
    virtual void Step() = 0;
};

class Physics2DUpdater final : public Component {
public:
    void SetWorld(std::shared_ptr<ISteppedWorld> world) { world_ = std::move(world); }
    void OnFixedStep() override {
        if (world_) world_->Step();
    }

private:
    std::shared_ptr<ISteppedWorld> world_;
};
