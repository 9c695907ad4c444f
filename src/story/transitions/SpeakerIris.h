// Places an iris over the face of the last speaker, or over the middle of the screen if the speaker
// isn't visible. Makes its node a square that reaches beyond all corners of its parent.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/values/vector.h"
#include "story/dialog/IDialogControllerEvents.h"

struct ICharacterAnimationController;
struct ILocationCamera;

class SpeakerIris : public ComponentLifecycleBroadcaster {
public:
    void OnEndOfFrame() override;
    void SetFocus(Vector2 focus) { focus_ = focus; }  // from the lower left corner: 0 to 1

private:
    Vector2 focus_{0.5f, 0.5f};
};

class SpeakerIrisHandler : ComponentLifecycleHandler<SpeakerIris> {
public:
    SpeakerIrisHandler(IDialogControllerEvents& events, ICharacterAnimationController& people,
                       ILocationCamera& camera);

private:
    void InitializeComponent(SpeakerIris& iris) override;

    ICharacterAnimationController& people_;
    ILocationCamera& camera_;
    std::string speaker_;
    const Connection started_;
};
