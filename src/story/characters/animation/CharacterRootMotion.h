// Measures how far a person's feet walk in each frame. The person is moved just as far, so that the
// feet don't slide. This needs the bone that content/shapes/people/bones.txt calls "locomotion";
// people without it glide.
#pragma once
#include "engine/node/component.h"
#include "foundation/events/event.h"
#include "story/characters/loading/IResetOnPlaceCharacterComponent.h"
#include "story/stage/IMoveableMotionController.h"

class CharacterRootMotion : public Component,
                            public IMoveableMotionController,
                            public IResetOnPlaceCharacterComponent {
public:
    CharacterRootMotion();

    void OnEnabled() override;
    void OnDisabled() override;

    float DistanceThisFrame() const override { return lastFrameDistance_; }
    MoveableMotion& Motion() override { return motion_; }
    void Reset() override;

private:
    void Measure();
    float DistanceSinceLastFrame(Vector3 position, const std::string& state,
                                 float normalizedTime) const;

    MoveableMotion motion_;
    Ref<Node> locomotionBone_;
    Connection endOfFrame_;

    // From the last frame.
    std::string state_;
    float lastNormalizedTime_ = 0, lastFrameDistance_ = 0;
    Vector3 lastPosition_;
};
