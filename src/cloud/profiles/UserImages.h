#pragma once
#include "IUserImageProvider.h"
#include "IUserImagesUpdater.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "foundation/fibers/fiber.h"

#include <map>

class UserImageProviderRegistry : public IUserImageProviderRegistry {
public:
    void Register(IUserImageProvider& provider) override { providers_.push_back(&provider); }
    IUserImageProvider* GetProvider(std::string_view providerType) const override;

private:
    std::vector<IUserImageProvider*> providers_;
};

class UserImageFrameProviderRegistry : public IUserImageFrameProviderRegistry {
public:
    void Register(IUserImageFrameProvider& provider) override { providers_.push_back(&provider); }
    IUserImageFrameProvider* GetProvider(std::string_view frameId) const override;

private:
    std::vector<IUserImageFrameProvider*> providers_;
};

class UserImagesUpdater : public IUserImagesUpdater, ComponentLifecycleHandler<IUserImageWidget> {
public:
    UserImagesUpdater(const IUserImageProviderRegistry& images,
                      const IUserImageFrameProviderRegistry& frames)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          images_(images),
          frames_(frames) {}

    void UpdateUserImageWidget(const UserImageUpdateParameters& parameters,
                               IUserImageWidget* widget) override;
    void NotifyUserImageWidgetRemoved(IUserImageWidget& widget) override;

private:
    void InitializeComponent(IUserImageWidget&) override {}
    void TeardownComponent(IUserImageWidget& widget) override {
        NotifyUserImageWidgetRemoved(widget);
    }

    const IUserImageProviderRegistry& images_;
    const IUserImageFrameProviderRegistry& frames_;
    // By the number of the widget's node, because a new widget may get the address of an old one.
    std::map<std::uint64_t, Fiber> updates_;
};

struct UserImagesSystem {
    UserImageProviderRegistry images;
    UserImageFrameProviderRegistry frames;
    UserImagesUpdater updater{images, frames};

private:
    const ComponentInjector<IUserImagesUpdaterDependant, IUserImagesUpdater> dependants_{updater};
};
