// A service that has archives, and folders for the game.
#pragma once
#include "analytics/events/RecordingAnalytics.h"
#include "cloud/downloads/AssetBundleSystem.h"
#include "cloud/downloads/DownloadEvents.h"
#include "engine/files/archive.h"
#include "engine/files/temporary_folder.h"
#include "engine/node/content_check.h"
#include "engine/web/web_request.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_serializer.h"
#include "foundation/threads/workers.h"
#include "service/WebServer.h"

#include <thread>

struct PackedContent {
    PackedContent() {
        fileRoots.content = folder / "content";
        fileRoots.cache = folder / "cache";
        FiberCtrl::Begin();
        (void)FileSystem::CreateDirectory(served);
    }
    ~PackedContent() {
        WebRequest::CancelAll();
        Workers::Finish();
    }

    // Puts an archive on the service. Returns its file name.
    std::string Serve(const std::string& id, const std::string& text) const {
        const std::string bytes = PackArchive({{id + ".json", text}});
        const std::string name = NameOfArchive(id, bytes);
        Write(served + "/" + name, bytes);
        return name;
    }

    void Ship(const std::string& name, const std::string& as = "") const {
        Write(folder / ("content/shipped/" + (as.empty() ? name : as)),
              *FileSystem::ReadAllBytes(served + "/" + name));
    }

    template <class T> void WriteRecord(const std::string& path, const T& record) const {
        Write(folder / ("content/" + path + ".json"), JsonSerializer::Encode(record));
    }

    static void Write(const std::string& path, std::string_view bytes) {
        if (const auto written = FileSystem::WriteAllBytes(path, bytes); !written)
            throw std::runtime_error(written.error());
    }

    static void Finish(Routine routine) {
        Fiber fiber(std::move(routine), FiberBucket::Manual);
        while (fiber.Step()) {
            FiberCtrl::Step();
            std::this_thread::yield();
        }
    }

    const TemporaryFolder folder;
    const std::string served = folder / "new/served";
    std::atomic<int> illness = 0;      // if set, the status of every answer
    std::atomic<bool> isBusy = false;  // no answers until this is false again
    WebServer service{[this](const ServiceRequest& request) {
        while (isBusy) std::this_thread::yield();
        return illness ? ServiceAnswer{illness} : ServeFile(served, request.path.substr(7));
    }};
    const std::string host = service.Start();
    const std::string address = host + "/tailor/";
    const Templates templates{ReadFilesBelow(folder / "content")};
    RecordingAnalytics analytics{AddDownloadEvents};
};
