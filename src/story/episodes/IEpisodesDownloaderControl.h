// Whether downloads that nobody waits for should rest.
#pragma once
#include "foundation/flows/full_screen.h"

#include <typeindex>

struct IEpisodesDownloaderControl {
    virtual ~IEpisodesDownloaderControl() = default;
    virtual bool ShouldReduceDownloads() const = 0;

    // While such an owner has the screen, they go on.
    template <class T> void AddAllowableFullScreenOwner() { AllowFullScreenOwner(typeid(T)); }

private:
    virtual void AllowFullScreenOwner(std::type_index owner) = 0;
};
