// One try at a level: what a minigame brings to the flow of its levels, beside two views.
#pragma once
#include <string>
#include <vector>

enum class AttemptState { Playing, Lost, Won };

// It goes with all that it has made: its scene, its bodies, what it listens to.
struct IMinigameAttempt {
    virtual ~IMinigameAttempt() = default;
    virtual AttemptState GetState() const = 0;
    virtual void Decide(AttemptState state) = 0;  // for commands, whatever the rules say
    virtual std::vector<std::string> TutorialSteps() const { return {}; }  // of its lesson
    // Around all of them, also where there are none.
    virtual void LessonBegins() {}
    virtual void LessonEnds() {}
};
