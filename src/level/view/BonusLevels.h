// The content around and behind the boards of bonus levels. Its templates are in an archive
// that doesn't exist yet. Until a feature creates a BonusLevelsSystem, bonus levels look like
// main levels.
#pragma once
#include "IGameViewContent.h"
#include "foundation/fibers/fiber.h"
#include "level/context/ILevelPlayingContextAssets.h"

struct IBonusLevelsAssetsLoader {
    virtual ~IBonusLevelsAssetsLoader() = default;
    virtual bool IsReady() const = 0;            // the list of templates has been loaded
    virtual bool IsReadyToBeLoaded() const = 0;  // it has been downloaded
    virtual void StartDownload() = 0;
    // If the list isn't loaded yet, returns null, and starts to download or open the archive.
    virtual const LevelPlayingContextPrefabs* GetAssetsDatabase() = 0;
    virtual Routine LoadAssetsDatabase(
        EnumeratorResult<const LevelPlayingContextPrefabs*> result) = 0;
};

class BonusLevelsAssetLoader final : public IBonusLevelsAssetsLoader {
public:
    static constexpr const char* PATH_TO_DATABASE_BUNDLE =
        "BonusLevelsBundle/BonusLevelsAssetsBundle";

    explicit BonusLevelsAssetLoader(ILevelPlayingContextAssetsLoader& assetsLoader);

    bool IsReady() const override { return assetsLoader_.IsLoaded(bundle_); }
    bool IsReadyToBeLoaded() const override { return assetsLoader_.IsReadyToBeLoaded(bundle_); }
    void StartDownload() override;
    const LevelPlayingContextPrefabs* GetAssetsDatabase() override;
    Routine LoadAssetsDatabase(EnumeratorResult<const LevelPlayingContextPrefabs*> result) override;

private:
    ILevelPlayingContextAssetsLoader& assetsLoader_;
    const LevelPlayingContextAssetsBundle bundle_;
    Fiber loadFiber_, downloadFiber_;
};

class BonusLevelsGameViewContentFactory final : public IGameViewContentFactory {
public:
    explicit BonusLevelsGameViewContentFactory(IBonusLevelsAssetsLoader& assetsLoader)
        : assetsLoader_(assetsLoader) {}

    bool CanCreateValidContent(const LevelPlayingContext& context) const override {
        return context.IsLevelTypeAFullMatch("Bonus");
    }
    bool IsContentLoaded(const LevelPlayingContext& context) const override {
        return CanCreateValidContent(context) && assetsLoader_.IsReady();
    }
    bool IsContentReadyToBeLoaded(const LevelPlayingContext& context) const override {
        return CanCreateValidContent(context) &&
               (assetsLoader_.IsReady() || assetsLoader_.IsReadyToBeLoaded());
    }
    void Unload(const LevelPlayingContext&) override {}  // the next bonus level needs it again
    Routine WaitForContentToBeLoaded(LevelPlayingContext context,
                                     EnumeratorResult<bool> loadSucceded) override;
    Routine CreateViewContent(LevelPlayingContext context,
                              EnumeratorResult<Ref<IGameViewContent>> result) override {
        return Create(std::move(context), std::move(result));
    }
    Routine CreateBackgroundContent(
        LevelPlayingContext context,
        EnumeratorResult<Ref<IGameViewBackgroundContent>> result) override {
        return Create(std::move(context), std::move(result));
    }

private:
    template <class T> Routine Create(LevelPlayingContext context, EnumeratorResult<Ref<T>> result);

    IBonusLevelsAssetsLoader& assetsLoader_;
};

class BonusLevelsSystem {
public:
    BonusLevelsSystem(IGameViewContentFactoryRegistry& gameViewRegistry,
                      IBonusLevelsAssetsLoader& assetsLoader)
        : factory_(assetsLoader) {
        gameViewRegistry.Register(factory_);
        if (!assetsLoader.IsReadyToBeLoaded()) assetsLoader.StartDownload();
    }

private:
    BonusLevelsGameViewContentFactory factory_;
};
