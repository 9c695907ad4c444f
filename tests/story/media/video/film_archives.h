// Archives with films, and sound levels that tests can set.
#pragma once
#include "cloud/content/IDownloadRequestFactory.h"
#include "engine/assets/asset_loader.h"
#include "engine/files/archive.h"
#include "engine/files/roots.h"
#include "engine/files/temporary_folder.h"
#include "engine/video/film_player.h"
#include "engine/video/small_film.h"
#include "foundation/files/file_system.h"
#include "story/media/ISoundLevels.h"

#include <gtest/gtest.h>

// Serves archives from a temporary folder, both as the source of downloads and as the judge of
// which ones exist. Its constructor redirects the global cache root, so only one of these can be
// in use at a time.
struct FilmArchives final : IDownloadRequestFactory, IExistenceQuerier {
    struct Request final : IDownloadRequest {
        explicit Request(std::string path) : path(std::move(path)) {}
        Routine Download(EnumeratorResult<DownloadResult> result,
                         std::function<void(float)>) override {
            // Taking a frame first lets a test end a film while it is still loading. A missing
            // archive comes back as an error, not as an exception.
            co_yield NextStep;
            result.value.assetBundle = OpenArchive(path).value_or(nullptr);
            if (!result.value.assetBundle) result.value.error = "offline";
        }
        const std::string path;
    };

    // The cache is in the temporary folder, which is deleted after the test.
    FilmArchives() { fileRoots.cache = folder / "cache"; }
    // The root is global and mustn't go on pointing at a folder that is about to be deleted.
    ~FilmArchives() override { fileRoots.cache.clear(); }

    void Add(const std::string& id, const std::map<std::string, std::string>& files) {
        EXPECT_TRUE(FileSystem::WriteAllBytes(PathOf(id), PackArchive(files)));
    }
    std::string PathOf(const std::string& id) const {
        return folder / ("archives/" + id + ".assetbundle");
    }
    // Lists files of any name at any depth, so that leftovers besides the films show up too.
    std::vector<std::string> Cached() const {
        return FileSystem::EnumerateFiles(fileRoots.cache + "/Videos", "*",
                                          FileSystem::PathMode::NameOnly,
                                          FileSystem::SearchOption::AllDirectories);
    }

    // Only "lost" is known to be missing; other ids without an archive fail later, in the
    // download.
    bool DoesAssetBundleExist(const AssetIdentifier& id) const override { return id.Id != "lost"; }
    bool IsAssetBundleCached(const AssetIdentifier&) const override { return true; }
    std::shared_ptr<IDownloadRequest> CreateRequest(const AssetIdentifier& id) override {
        return std::make_shared<Request>(PathOf(id.Id));
    }

    const TemporaryFolder folder;
};

struct TestSoundLevels final : ISoundLevels {
    bool IsAllowedToPlaySoundEffects() const override { return soundEffects; }
    // Silencing is kept apart from the music switch, so lifting it brings back whatever had been
    // chosen.
    bool IsAllowedToPlayMusic() const override { return music && !isSilenced; }
    float MusicVolume() const override { return 1; }
    void SetMusicVolume(float) override {}
    void SetMusicSilenced(bool silenced) override { isSilenced = silenced; }
    bool music = true, soundEffects = true, isSilenced = false;
};
