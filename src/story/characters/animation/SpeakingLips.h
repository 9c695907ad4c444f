// Moves the speaker's lips while the letters of the line appear.
#pragma once
#include "ICharacterAnimationController.h"
#include "story/dialog/IDialogControllerEvents.h"

// Turns the speaking state on when a line starts and off at DialogTyped or DialogEnded. Those two
// events don't pass the line, so speaker_ remembers whom to stop; it is declared first so that it
// outlives the connections.
class SpeakingLips {
public:
    SpeakingLips(IDialogControllerEvents& events, ICharacterAnimationController& people)
        : started_(events.DialogStarted.Connect([&people, this](const auto& line) {
              speaker_ = line.SpeakerId;
              people.SetSpeaking(speaker_, true);
          })),
          typed_(
              events.DialogTyped.Connect([&people, this] { people.SetSpeaking(speaker_, false); })),
          ended_(events.DialogEnded.Connect(
              [&people, this] { people.SetSpeaking(speaker_, false); })) {}

private:
    std::string speaker_;
    const Connection started_, typed_, ended_;
};
