// A service for several installations, each of which has a folder.
#pragma once
#include "engine/files/roots.h"
#include "engine/files/temporary_folder.h"
#include "service/Service.h"

struct SharedService {
    explicit SharedService(const TemporaryFolder& folder) {
        fileRoots = {.data = folder / "shared",
                     .configuration = folder / "configuration/test",
                     .content = FileRoots::For("test", folder / "data").content};
        std::filesystem::create_directories(fileRoots.data);
        service.emplace();
        address = service->Start();
    }
    std::optional<Service> service;
    std::string address;
};
