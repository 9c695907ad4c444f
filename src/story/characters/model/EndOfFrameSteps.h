// What happens to a person at the end of each frame, in one order: components by themselves would
// be stepped in the order in which they were switched on, and a bag would lag behind the hand.
// Stands on top of a person. Whoever has a turn joins it there:
//
//   bound_ = person.Find<EndOfFrameSteps>()->At(EndOfFrameSteps::Carrying).Connect([this] { … });
#pragma once
#include "engine/node/component.h"
#include "foundation/events/event.h"

class EndOfFrameSteps : public Component {
public:
    enum Step {
        Posed,     // clips have moved the bones
        Scaled,    // elements that clips mustn't undo
        Animated,  // the character's animator: looks, bones that are held, what swings on her
        Blinking,
        Walking,   // how far the feet have come
        Carrying,  // things follow their bones
        Swinging,  // … and what hangs from them swings
        count
    };
    Event<>& At(Step step) { return steps_[step]; }

    void OnCreated() override;     // the SkeletonAnimator beside it no longer poses by itself
    void OnEndOfFrame() override;  // layered textures come last

private:
    Ref<class SkeletonAnimator> animator_;
    Event<> steps_[count];
};
