// Shows the place in which the story happens.
#pragma once

struct ILocationCamera {
    virtual ~ILocationCamera() = default;
    virtual void SetActive(bool isActive) = 0;
};
