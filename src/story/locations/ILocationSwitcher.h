// The place in which the story happens now.
#pragma once

class Node;

struct ILocationSwitcher {
    virtual ~ILocationSwitcher() = default;
    virtual Node* CurrentVellumScene() const = 0;  // none before the first one
};
