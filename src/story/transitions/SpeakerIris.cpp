#include "SpeakerIris.h"

#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "story/cameras/ILocationCamera.h"
#include "story/characters/animation/CharacterBones.h"
#include "story/characters/animation/ICharacterAnimationController.h"

#include <algorithm>
#include <cmath>

void SpeakerIris::OnEndOfFrame() {
    const Vector2 screen = Owner().Parent()->GetRectangle().Size();
    const Vector2 away = (focus_ - Vector2(0.5f, 0.5f)) * screen;
    const float furthest = Length(screen / 2 + Vector2(std::abs(away.x), std::abs(away.y)));
    // A little more than 2, because the hole in the picture "curtains/iris" doesn't quite reach its
    // edges. If the hole were smaller, the open iris would still cover the corners of the screen.
    const float side = 2.15f * furthest;
    Owner().GetRectangle().SetSize({side, side});
    Owner().GetRectangle().SetPosition(away);
}

SpeakerIrisHandler::SpeakerIrisHandler(IDialogControllerEvents& events,
                                       ICharacterAnimationController& people,
                                       ILocationCamera& camera)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      people_(people),
      camera_(camera),
      started_(events.DialogStarted.Connect(
          [this](const DialogControllerEventContext& line) { speaker_ = line.SpeakerId; })) {}

void SpeakerIrisHandler::InitializeComponent(SpeakerIris& iris) {
    Node* const person = people_.TryGetCharacterRoot(speaker_);
    const Node* const head = person ? CharacterBones(*person).TryBoneSearch("code_Head") : nullptr;
    if (!head || !head->Active()) return;
    constexpr Vector3 neckToEyes{0, 0.17f, 0};
    const Vector3 face = camera_.WorldToViewportPoint(head->WorldPosition() + neckToEyes);
    const auto seen = [](float part) { return part > 0 && part < 1; };
    if (face.z > 0 && seen(face.x) && seen(face.y)) iris.SetFocus(Vector2(face));
}
