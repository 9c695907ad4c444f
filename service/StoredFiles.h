// The files in the cloud: what games have put there, and what it has from the start. Made where
// subjects are added, since folders may change after that.
#pragma once
#include "WebServer.h"
#include "engine/files/roots.h"

#include <optional>

struct StoredFiles {
    // "/storage/harbour-tailor/note.txt" for "/storage": the path of the file in the folder; none
    // if these aren't two plain names.
    static std::optional<std::string> NameBelow(std::string_view start, std::string_view path);
    ServiceAnswer FindBelow(std::string_view start, std::string_view path) const;

    std::string folder = fileRoots.data + "/storage", shipped = fileRoots.content + "/spoken";
};
