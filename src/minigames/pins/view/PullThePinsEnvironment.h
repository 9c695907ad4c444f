// The room around the structure, and the figures in it.
#pragma once
#include "engine/node/node.h"

class Camera;
class Figure;

namespace pins {
class Structure;

// Somebody who watches: idles, looks up at each pulled pin, and reacts to the result.
struct PullThePinsEnvironmentAnimation {
    Ref<Figure> skeletonAnimation;
    std::string idleAnimation, pinPulledAnimation, wonLevelAnimation, lostLevelAnimation;
    void Members(MemberList& m);
};

class PullThePinsEnvironmentController final : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    void Init(const Structure& structure);

private:
    void FitCamera();
    void Animate(std::string PullThePinsEnvironmentAnimation::* animation, bool loops);

    Ref<Camera> cameraPlacement_;
    Vector2 room_{1080, 1920};  // the part that is always visible
    std::vector<PullThePinsEnvironmentAnimation> environmentAnimations_;
    const Structure* structure_ = nullptr;
    int pulledPins_ = 0;
    bool isDecided_ = false;
};
}  // namespace pins
