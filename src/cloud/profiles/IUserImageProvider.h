// Providers draw the pictures of players, depending on their type, and the frames around them.
#pragma once
#include "engine/node/object.h"
#include "foundation/fibers/routine.h"

#include <string>
#include <string_view>

struct IUserImageWidget;

struct IUserImageProvider {
    virtual ~IUserImageProvider() = default;
    virtual std::string_view Type() const = 0;  // "game"
    // May take several frames. Terminated when the widget gets another picture or is destroyed.
    virtual Routine UpdateUserImage(std::string id, Ref<IUserImageWidget> widget) = 0;
};

struct IUserImageFrameProvider {
    virtual ~IUserImageFrameProvider() = default;
    virtual bool SupportsFrame(std::string_view frameId) const = 0;
    virtual void UpdateUserImageFrame(std::string_view frameId, IUserImageWidget& widget) = 0;
};

// Register providers while modules are created. The first one that fits is used. All must live as
// long as the program.
struct IUserImageProviderRegistry {
    virtual ~IUserImageProviderRegistry() = default;
    virtual void Register(IUserImageProvider& provider) = 0;
    virtual IUserImageProvider* GetProvider(std::string_view providerType) const = 0;  // or null
};

struct IUserImageFrameProviderRegistry {
    virtual ~IUserImageFrameProviderRegistry() = default;
    virtual void Register(IUserImageFrameProvider& provider) = 0;
    virtual IUserImageFrameProvider* GetProvider(std::string_view frameId) const = 0;  // or null
};
