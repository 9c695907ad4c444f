// Whether background downloads should pause.
#pragma once
#include "foundation/flows/full_screen.h"

#include <typeindex>

struct IEpisodesDownloaderControl {
    virtual ~IEpisodesDownloaderControl() = default;
    virtual bool ShouldReduceDownloads() const = 0;

    // Downloads continue while an owner of this class has the whole screen.
    template <class T> void AddAllowableFullScreenOwner() { AllowFullScreenOwner(typeid(T)); }

private:
    virtual void AllowFullScreenOwner(std::type_index owner) = 0;
};
