#include "ArchiveKinds.h"
#include "board/game/RuntimeGameBoardFactory.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "level/databases/LevelAssetDatabase.h"
#include "level/databases/LevelAssetDatabaseInfo.h"
#include "level/databases/LevelAssetDatabaseWithSources.h"
#include "story/episodes/authoring/EpisodeScanner.h"

#include <cstdio>
#include <stdexcept>

namespace {
std::string ReadText(const std::string& file) {
    auto text = FileSystem::ReadAllText(file);
    return text ? std::move(*text) : throw std::runtime_error(text.error());
}

template <class T> T ReadRecord(const std::string& file) {
    const std::string text = ReadText(file);
    const auto document = JsonText::Parse(text, JsonText::Content);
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

// ---------------------------------------------------------------- scenes
// Each episode has an archive. Nobody lists the people in its scenes yet.
void PlanScenes(const std::string&, const ArchiveRow& row, GeneratedContent& content) {
    std::vector<std::map<std::string, std::string>> infos;
    const std::string folder = row.from.substr(0, row.from.rfind('/') + 1);
    for (PlannedArchive& archive : content.archives) {
        const std::string episode = std::exchange(archive.identifier.Id, "");
        archive.identifier.Id = "Cutscenes_" + episode;
        archive.usageContexts.push_back(episode);
        std::map<std::string, FileToPack> scenes;
        for (const auto& [name, file] : archive.files) {
            if (name == episode + ".json")
                throw std::runtime_error(
                    file.source + ", line 1: a scene belongs into the folder of its episode");
            const std::string scene = episode + "/" + name;
            infos.push_back({{"id", scene.substr(0, scene.rfind('.'))}, {"episode", episode}});
            scenes[folder + scene] = file;
        }
        archive.files = std::move(scenes);
    }
    content.databases["CutsceneInfoDatabase/CutsceneInfoDatabase"] =
        JsonSerializer::Encode(std::map<std::string, decltype(infos)>{{"infos", infos}});
}

// ---------------------------------------------------------------- episodes
// All of them are one list. A story that can't be played to its end stops the build.
void ListEpisodes(const std::string& sources, const ArchiveRow&, GeneratedContent& content) {
    content.archives.clear();
    const ScannedEpisodes scanned = ScanEpisodes(sources);
    std::string faults;
    for (const std::string& fault : scanned.faults) faults += (faults.empty() ? "" : "\n") + fault;
    if (!faults.empty()) throw std::runtime_error(faults);
    content.databases[EpisodeDatabase::path] = JsonSerializer::Encode(scanned.database);
}

// ---------------------------------------------------------------- databases written by hand
void PutIntoManifest(const std::string&, const ArchiveRow& row, GeneratedContent& content) {
    const std::string folder = row.from.substr(0, row.from.rfind('/') + 1);
    for (const PlannedArchive& database : std::exchange(content.archives, {}))
        for (const auto& [name, file] : database.files) {
            const std::string text = ReadText(file.source);
            if (const auto document = JsonText::Parse(text, JsonText::Content); !document)
                throw std::runtime_error(file.source + ", " + document.error());
            content.databases[folder + name.substr(0, name.rfind('.'))] = text;
        }
}

constexpr std::pair<std::string_view, Generator> generators[] = {
    {"AutogeneratedMeshRendererQualityInfoDatabase", PutIntoManifest},
    {"CutsceneBundles", PlanScenes},
    {"AutogeneratedEpisodes", ListEpisodes},
    {"LevelDatabases", PlanLevels},
};
}  // namespace

Generator FindGenerator(std::string_view type) {
    for (const auto& [name, generate] : generators)
        if (name == type) return generate;
    return nullptr;
}
