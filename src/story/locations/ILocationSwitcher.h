// Switches between the places of the story. Another camera can show a second place at the same
// time.
#pragma once
#include "foundation/fibers/routine.h"

class Node;
struct Location;

enum class DoTransitions : bool { No, Yes };  // Yes: listeners may cover the screen meanwhile

struct ILocationSwitcher {
    virtual ~ILocationSwitcher() = default;
    virtual const Location* CurrentLocation() const = 0;  // null before the first place
    virtual const Location* SecondaryLocation() const = 0;
    virtual bool IsSwitching() const = 0;  // doesn't include switches of the second place
    // Null until the scene is loaded.
    virtual Node* CurrentVellumScene() const = 0;
    virtual Node* SecondaryLocationVellumScene() const = 0;

    // Ends when the place is ready. onProgress gets values from 0 to 1, and may be empty. Nothing
    // prevents two switches at once: to avoid them, wait while IsSwitching() is true.
    virtual Routine SwitchLocation(const Location* location, DoTransitions doTransitions,
                                   std::function<void(float)> onProgress = {}) = 0;
    virtual Routine SetSecondaryLocation(const Location* location) = 0;
    virtual void DisableSecondaryLocation() = 0;
};
