#include "ArchiveKinds.h"
#include "board/game/RuntimeGameBoardFactory.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "level/databases/LevelAssetDatabase.h"
#include "level/databases/LevelAssetDatabaseInfo.h"
#include "level/databases/LevelAssetDatabaseWithSources.h"

#include <cstdio>
#include <stdexcept>

namespace {
template <class T> T ReadRecord(const std::string& file) {
    const auto text = FileSystem::ReadAllText(file);
    if (!text) throw std::runtime_error(text.error());
    const auto document = JsonText::Parse(*text, JsonText::Content);
    if (!document) throw std::runtime_error(file + ", " + document.error());
    T record;
    std::vector<std::string> problems;
    document->Top().Read(memberType<T>, &record, problems);
    if (!problems.empty()) throw std::runtime_error(file + ", " + problems.front());
    return record;
}

// ---------------------------------------------------------------- levels
// What can't be read is told, and the rest is written: such a level fails when somebody plays it.
std::string MakeLevelReferences(const std::string& database) {
    static const bool registered = (RegisterBoard(), true);
    (void)registered;
    std::vector<std::string> problems;
    const auto references = MakeReferences(ReadRecord<LevelAssetDatabaseWithSources>(database),
                                           ReadLevelFile, problems);
    for (const std::string& problem : problems) std::fprintf(stderr, "%s\n", problem.c_str());
    return JsonSerializer::Encode(references);
}

// A database is one archive with all of its levels.
void PlanLevels(const std::string& sources, const ArchiveRow&, GeneratedContent& content) {
    for (PlannedArchive& archive : content.archives) {
        const std::string database = archive.files.begin()->second.source;
        archive.files = {{"LevelDatabase.json", {database, MakeLevelReferences}}};
        const auto add = [&](const std::string& level) {
            archive.files[level + ".json"] = {sources + "/" + level + ".json"};
        };
        const auto levels = ReadRecord<LevelAssetDatabaseWithSources>(database);
        for (const std::string& level : levels.mainLevels) add(level);
        for (const LevelAssetDatabaseTrack& track : levels.tracks)
            for (const auto& [index, level] : track.levelsAtIndices) add(level);
        const std::string& id = archive.identifier.Id;
        const LevelAssetDatabaseInfo info =
            id == MainLevelDatabaseInfo::ID ? MainLevelDatabaseInfo()
                                            : LevelAssetDatabaseInfo{id, id, id + ".assetbundle"};
        archive.announcedAs = info.dashboardName;
        archive.shipsAs = "Levels/" + info.embeddedBundleFileName;
    }
}

constexpr std::pair<std::string_view, Generator> generators[] = {
    {"LevelDatabases", PlanLevels},
};
}  // namespace

Generator FindGenerator(std::string_view type) {
    for (const auto& [name, generate] : generators)
        if (name == type) return generate;
    return nullptr;
}
