// Files in the cloud: those that were uploaded, and the spoken lines, which come with the service.
// Create this while adding the subject, because fileRoots may change later.
#pragma once
#include "WebServer.h"
#include "engine/files/roots.h"

#include <optional>

struct StoredFiles {
    // Removes the start of a path: "/storage/harbour-tailor/note.txt" becomes
    // "harbour-tailor/note.txt". Not set unless the rest is two plain names.
    static std::optional<std::string> RelativeName(std::string_view start, std::string_view path);
    ServiceAnswer Serve(std::string_view start, std::string_view path) const;

    std::string folder = fileRoots.data + "/storage", shipped = fileRoots.content + "/spoken";
};
