// One try at a level. Each minigame has its own class for this; MinigameLevelFlow runs it.
#pragma once
#include <string>
#include <vector>

enum class AttemptState { Playing, Lost, Won };

// The destructor must also destroy everything that the attempt has created, such as its scene and
// its physics bodies.
struct IMinigameAttempt {
    virtual ~IMinigameAttempt() = default;
    virtual AttemptState GetState() const = 0;
    // Ends the level, whatever the rules say. For commands and cheats.
    virtual void ForceResult(AttemptState state) = 0;
    virtual std::vector<std::string> TutorialSteps() const { return {}; }  // their names, in order
    // Called before and after the tutorial steps, even if there are none. Always call both, because
    // TripleMatchAttempt only starts its clock in OnTutorialEnd.
    virtual void OnTutorialStart() {}
    virtual void OnTutorialEnd() {}
};
