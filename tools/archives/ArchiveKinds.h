// If a kind of content needs more than its row in content/Archives.json, it has a generator: a
// function that can change the planned archives and write databases about them.
#pragma once
#include "cloud/content/ArchiveRow.h"
#include "cloud/content/ContentRecords.h"

#include <functional>

struct FileToPack {
    std::string source;
    // Converts the source when the archive is made. Null if it needs no conversion of its own. If
    // code in src/ shapes the result, list that code in cmake/archives.cmake; otherwise changes in
    // it don't reach archives that have been packed before.
    std::function<std::string(const std::string& source)> convert = {};
    std::vector<std::string> otherSources = {};  // other files from which it's made
    std::string toolVersion = {};  // the version of the tool that makes it, if there is one
};

struct PlannedArchive {
    AssetIdentifier identifier;
    std::vector<std::string> usageContexts;
    std::vector<TierType> forTiers;
    bool isShipped = false;
    // By their names in the archive, such as "Postcard.json". SVG pictures are drawn into the pages
    // of an atlas.
    std::map<std::string, FileToPack> files;

    // Only for archives that aren't in the manifest: the name under which the service lists them,
    // and the fixed one under which they ship, such as "Levels/main.assetbundle".
    std::string announcedAs, shipsAs;
};

struct GeneratedContent {
    std::vector<PlannedArchive> archives;  // of this row
    // For the manifest, by their paths, such as "Episodes/AllEpisodes".
    std::map<std::string, std::string> databases;
};

// Throws an error if a source is wrong.
using Generator = void (*)(const std::string& sources, const ArchiveRow& row,
                           GeneratedContent& content);

// Null if this type of row needs no generator.
Generator FindGenerator(std::string_view type);
