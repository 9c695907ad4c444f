// The place in which the story happens, and a second one that another camera may show meanwhile.
#pragma once
#include "foundation/fibers/routine.h"

class Node;
struct Location;

enum class DoTransitions : bool { No, Yes };  // whoever listens may cover the screen meanwhile

struct ILocationSwitcher {
    virtual ~ILocationSwitcher() = default;
    virtual const Location* CurrentLocation() const = 0;  // none before the first one
    virtual const Location* SecondaryLocation() const = 0;
    virtual bool IsSwitching() const = 0;  // only the first one
    // Their scenes, once they have been loaded.
    virtual Node* CurrentVellumScene() const = 0;
    virtual Node* SecondaryLocationVellumScene() const = 0;

    // Ends when the place stands. The progress runs from 0 to 1; nobody has to listen to it. Nobody
    // keeps two from running at once: whoever wants that waits while it is switching.
    virtual Routine SwitchLocation(const Location* location, DoTransitions doTransitions,
                                   std::function<void(float)> onProgress = {}) = 0;
    virtual Routine SetSecondaryLocation(const Location* location) = 0;
    virtual void DisableSecondaryLocation() = 0;
};
