// Provides archives that a test packs itself. Fetching one takes a frame unless areHere is set, and
// fails if isOffline is set.
#pragma once
#include "cloud/content/IDownloadRequestFactory.h"
#include "engine/assets/asset_loader.h"
#include "engine/files/archive.h"
#include "engine/files/temporary_folder.h"
#include "engine/node/content_check.h"
#include "foundation/fibers/fiber.h"
#include "foundation/files/file_system.h"

struct PackedAssets : IDownloadRequestFactory, IExistenceQuerier {
    void Pack(const AssetIdentifier& id, const std::map<std::string, std::string>& files) {
        (void)FileSystem::WriteAllBytes(PathOf(id), PackArchive(files));
    }
    std::string PathOf(const AssetIdentifier& id) const {
        // The id "b" gives "b.assetbundle" in the test's folder.
        return folder / (id.GetFilenameId() + ".assetbundle");
    }

    bool DoesAssetBundleExist(const AssetIdentifier& id) const override {
        return FileSystem::FileExists(PathOf(id));
    }
    // Being offline also means that nothing counts as cached, whatever the id.
    bool IsAssetBundleCached(const AssetIdentifier&) const override { return !isOffline; }
    std::shared_ptr<IDownloadRequest> CreateRequest(const AssetIdentifier& id) override {
        struct Request : IDownloadRequest {
            Request(PackedAssets& from, std::string path) : from(from), path(std::move(path)) {}
            Routine Download(EnumeratorResult<DownloadResult> result,
                             std::function<void(float)>) override {
                return from.Download(path, result);  // continues without the request
            }
            PackedAssets& from;
            const std::string path;
        };
        return std::make_shared<Request>(*this, PathOf(id));
    }

    // Path and result are taken by value, because the routine goes on in later frames, when the
    // caller's own may be gone. This object has to outlive it.
    Routine Download(std::string path, EnumeratorResult<DownloadResult> result) {
        // Counted before the wait, so downloads that fail or are abandoned count too.
        ++downloads;
        if (!areHere) co_yield NextStep;
        // Read after the wait, so what counts is the setting in the frame in which the download
        // ends. An archive that can't be opened gives a null bundle without an error text.
        if (isOffline)
            result.value.error = "offline";
        else
            result.value.assetBundle = OpenArchive(path).value_or(nullptr);
    }

    // Runs the routines in parallel, frame by frame.
    static void Run(std::initializer_list<Routine> routines) {
        std::vector<Fiber> fibers;
        for (const Routine& routine : routines) fibers.emplace_back(routine, FiberBucket::Manual);
        for (bool isRunning = true; isRunning;) {
            isRunning = false;
            // The operator |= always evaluates its right side, so each fiber gets its step in
            // every round, even if an earlier one is still running.
            for (Fiber& fiber : fibers) isRunning |= fiber.Step();
        }
    }

    // Has to stay above templates, whose initializer uses its path.
    const TemporaryFolder folder;
    const Templates templates{ReadFilesBelow(folder.path)};
    bool isOffline = false, areHere = false;
    int downloads = 0;
};
