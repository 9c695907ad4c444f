// Stands in until there are places: a picture of one, behind all views.
#pragma once
#include "ILocationCamera.h"
#include "engine/node/node.h"

class PicturedPlace final : public ILocationCamera {
public:
    void SetActive(bool isActive) override;

private:
    Ref<Node> place_;  // made when it's first shown
};
