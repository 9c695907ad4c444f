// Stands in until there are places: a picture of one, behind all views.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"

struct ILocationCamera;

class PicturedPlace final {
public:
    explicit PicturedPlace(ILocationCamera& locationCamera);

private:
    void Update();

    ILocationCamera& locationCamera_;
    Ref<Node> place_;  // made when it's first shown
    const Connection frameStarts_;
};
