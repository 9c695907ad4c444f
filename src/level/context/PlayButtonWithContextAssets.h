// Features can give the play button another look for some kinds of levels.
#pragma once
#include "ILevelPlayingContextVisuals.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/node.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"
#include "level/session/LevelPlayingContext.h"

// A look of the play button.
struct IPlayButtonContextAsset {
    virtual ~IPlayButtonContextAsset() = default;
    // Asked again for each new context while the look is shown, and once after loading, before
    // it's attached.
    virtual bool IsContextValid(const LevelPlayingContext& context) const = 0;
    virtual void Attach(Node& root) = 0;
    // Called once, after Attach. If a later context is also valid for this look, it's kept without
    // another call.
    virtual void Initialize(const LevelPlayingContext& context) = 0;
    // May come without Attach and Initialize before it, when the look no longer fits by the time
    // it's loaded.
    virtual void Delete() = 0;
};
using PlayButtonAsset = std::shared_ptr<IPlayButtonContextAsset>;

// A provider of looks, implemented by a feature.
struct IPlayButtonContextAssets {
    virtual ~IPlayButtonContextAssets() = default;
    // Answers at once, without loading, so the button can decide right away whether to hide its
    // default look.
    virtual bool HasValidAsset(const LevelPlayingContext& context) const = 0;
    // The context is passed by value because the routine can still be running after the caller's
    // reference has gone.
    virtual Routine CreateInstance(LevelPlayingContext context,
                                   EnumeratorResult<PlayButtonAsset> assetResult) = 0;
};

struct IPlayButtonContextAssetsRegister {
    virtual ~IPlayButtonContextAssetsRegister() = default;
    virtual void Register(IPlayButtonContextAssets& contextAssets) = 0;
};

struct IPlayButtonContextAssetsCreator {
    virtual ~IPlayButtonContextAssetsCreator() = default;
    virtual bool HasAssetsMatchingContext(const LevelPlayingContext& context) const = 0;
    // The result comes from the first provider that can create a look for the context. It's null if
    // none can.
    virtual Routine CreateContextAssetInstance(LevelPlayingContext context,
                                               EnumeratorResult<PlayButtonAsset> assetResult) = 0;
};

struct IInjectPlayButtonContextAssetsCreator {
    virtual ~IInjectPlayButtonContextAssetsCreator() = default;
    virtual void Inject(IPlayButtonContextAssetsCreator& contextAssetsCreator) = 0;
};

// Features see the side that registers, the button the side that creates. The order of
// registration is the priority: the first provider that delivers a look wins.
class PlayButtonContextAssets : public IPlayButtonContextAssetsRegister,
                                public IPlayButtonContextAssetsCreator {
public:
    void Register(IPlayButtonContextAssets& contextAssets) override {
        registeredContextAssets_.push_back(&contextAssets);
    }
    bool HasAssetsMatchingContext(const LevelPlayingContext& context) const override;
    Routine CreateContextAssetInstance(LevelPlayingContext context,
                                       EnumeratorResult<PlayButtonAsset> assetResult) override;

private:
    // Not owned. The providers have to live as long as looks are requested here.
    std::vector<IPlayButtonContextAssets*> registeredContextAssets_;
};

// Needs Inject before UpdateVisuals to show anything but the default button.
class PlayButtonWithContextAssets : public Component,
                                    public ILevelPlayingContextVisuals,
                                    public IInjectPlayButtonContextAssetsCreator {
public:
    void Members(MemberList& m) override;
    void Inject(IPlayButtonContextAssetsCreator& contextAssetsCreator) override {
        contextAssetsCreator_ = &contextAssetsCreator;
    }
    void UpdateVisuals(const LevelPlayingContext& context) override;

private:
    Routine LoadAndAttachAsset(LevelPlayingContext context);

    // The default button is active whenever no other look is loading or attached. Other looks are
    // attached to the pivot.
    Ref<Node> defaultButton_, pivot_;
    // The look that's attached now. Null while the default button is shown or a load is running.
    PlayButtonAsset cachedAsset_;
    // Null until Inject, which counts as having no matching assets.
    IPlayButtonContextAssetsCreator* contextAssetsCreator_ = nullptr;
    // Updated even during a load, so that the fiber can compare its result with the current level.
    LevelPlayingContext latestContext_;
    // Its routine uses the members above. As the last member it's destroyed before them.
    Fiber loadFiber_;
};
