// A thin line through some points, for debugging ropes.
#pragma once
#include "engine/draw/cameras/visible.h"
#include "engine/node/component.h"

#include <memory>

class RopeLine : public Component, public IVisible {
public:
    static constexpr float width = 0.01f;

    RopeLine();
    ~RopeLine() override;
    void Show(std::vector<Vector3> places) { points_ = std::move(places); }  // in world space
    void Draw(DrawList& list) override;

private:
    std::vector<Vector3> points_;
    std::unique_ptr<Mesh> mesh_;
};
