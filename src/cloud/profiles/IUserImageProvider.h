// Who can draw the pictures of players, by their type, and who their frames.
#pragma once
#include "engine/node/object.h"
#include "foundation/fibers/routine.h"

#include <string>
#include <string_view>

struct IUserImageWidget;

struct IUserImageProvider {
    virtual ~IUserImageProvider() = default;
    virtual std::string_view Type() const = 0;  // "game"
    // May take its time. It is ended when the widget gets another picture, or goes.
    virtual Routine UpdateUserImage(std::string id, Ref<IUserImageWidget> widget) = 0;
};

struct IUserImageFrameProvider {
    virtual ~IUserImageFrameProvider() = default;
    virtual bool SupportsFrame(std::string_view frameId) const = 0;
    virtual void UpdateUserImageFrame(std::string_view frameId, IUserImageWidget& widget) = 0;
};

// While modules are built. Whoever comes first is asked first, and must live as long as the
// program.
struct IUserImageProviderRegistry {
    virtual ~IUserImageProviderRegistry() = default;
    virtual void Register(IUserImageProvider& provider) = 0;
    virtual IUserImageProvider* GetProvider(std::string_view providerType) const = 0;  // or none
};

struct IUserImageFrameProviderRegistry {
    virtual ~IUserImageFrameProviderRegistry() = default;
    virtual void Register(IUserImageFrameProvider& provider) = 0;
    virtual IUserImageFrameProvider* GetProvider(std::string_view frameId) const = 0;  // or none
};
