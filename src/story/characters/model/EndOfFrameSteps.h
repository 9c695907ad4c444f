// The order in which a person is updated at the end of each frame. Otherwise components would be
// updated in the order in which they were enabled, and a bag could lag behind the hand. This is on
// the person's top node. To join in, connect to one of the steps:
//
//   connections_ =
//   person.Find<EndOfFrameSteps>()->EventOf(EndOfFrameSteps::Carrying).Connect([this] { … });
#pragma once
#include "engine/node/component.h"
#include "foundation/events/event.h"

class EndOfFrameSteps : public Component {
public:
    enum Step {
        Posed,     // clips have moved the bones
        Scaled,    // visual elements restore sizes that clips have changed
        Animated,  // the CharacterAnimator: looking, held bones, swinging hair
        Blinking,
        Walking,   // measures how far the feet have come
        Carrying,  // attachments follow their bones
        Swinging,  // things that hang from attachments swing
        count
    };
    Event<>& EventOf(Step step) { return steps_[step]; }

    void OnCreated() override;     // takes over posing from the SkeletonAnimator
    void OnEndOfFrame() override;  // updates layered textures last

private:
    Ref<class SkeletonAnimator> animator_;
    Event<> steps_[count];
};
