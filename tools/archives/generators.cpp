/*
 * Turns the archives planned for a type of content into those that are built, and writes the
 * databases that list them. FindGenerator gives the function for a type, which changes the
 * GeneratedContent in place: depending on the type it renames, splits or drops archives, sets the
 * contexts that need them, replaces their files, and stores encoded records in content.databases.
 * Files that must be made first aren't made while planning: a FileToPack gets the source and a
 * function such as MakeClips or MakeTexture. Mistakes in the content that must stop the build are
 * thrown as exceptions.
 */
#include "ArchiveKinds.h"
#include "SceneNames.h"
#include "board/game/RuntimeGameBoardFactory.h"
#include "cloud/themes/FeatureThemeRecords.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"
#include "icons.h"
#include "level/databases/LevelAssetDatabase.h"
#include "level/databases/LevelAssetDatabaseInfo.h"
#include "level/databases/LevelAssetDatabaseWithSources.h"
#include "story/characters/loading/CharacterAnimationBundleConstants.h"
#include "story/characters/loading/CharacterDatabases.h"
#include "story/customization/core/CustomizableInfoDatabase.h"
#include "story/cutscenes/CutsceneInfoDatabase.h"
#include "story/episodes/authoring/EpisodeScanner.h"
#include "story/map/MapAreaDatabase.h"
#include "story/media/video/VideoLoading.h"
#include "story/props/PropBundleIdDatabase.h"
#include "story/rendering/textures/TextureDatabase.h"
#include "tools/atlas/svg_picture.h"
#include "tools/shapes/shape_source.h"
#include "tools/videos/film.h"

#include <algorithm>
#include <cstdio>
#include <stdexcept>

namespace {
std::string ReadText(const std::string& file) {
    auto text = FileSystem::ReadAllText(file);
    return text ? std::move(*text) : throw std::runtime_error(text.error());
}

// Fills a record from a JSON file by the description of its type. Any problem throws, with just
// the first one told, so callers never get a record that was read only in part.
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

// Joins the faults, one per line, and does nothing if there are none. Generators call it after
// their loops, so that one run tells all the faults they have collected.
void ThrowIfAny(const std::vector<std::string>& faults) {
    std::string lines;
    for (const std::string& fault : faults) lines += (lines.empty() ? "" : "\n") + fault;
    if (!lines.empty()) throw std::runtime_error(lines);
}

// ---------------------------------------------------------------- levels
// What can't be read is told, and the rest is written: such a level fails when somebody plays it.
std::string MakeLevelReferences(const std::string& database) {
    // RegisterBoard runs before the first levels are read, and only once, however many databases
    // are made: a static variable in a function is initialized at the first call.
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
        // Copied, because the next line replaces the files that it comes from. The archive must
        // have at least one file, and its first is taken as the database.
        const std::string database = archive.files.begin()->second.source;
        archive.files = {{"LevelDatabase.json", {database, MakeLevelReferences}}};
        // Levels are named by their path below the source folder: "Set/12" becomes the file
        // Set/12.json in the archive. A level that is both in the main list and in a track is
        // packed once, since the files are a map.
        const auto add = [&](const std::string& level) {
            archive.files[level + ".json"] = {sources + "/" + level + ".json"};
        };
        const auto levels = ReadRecord<LevelAssetDatabaseWithSources>(database);
        for (const std::string& level : levels.mainLevels) add(level);
        for (const LevelAssetDatabaseTrack& track : levels.tracks)
            for (const auto& [index, level] : track.levelsAtIndices) add(level);
        const std::string& id = archive.identifier.Id;
        // The main database has names of its own. For others they come from the id: "Bonus" ships
        // as Levels/Bonus.assetbundle.
        const LevelAssetDatabaseInfo info =
            id == MainLevelDatabaseInfo::ID ? MainLevelDatabaseInfo()
                                            : LevelAssetDatabaseInfo{id, id, id + ".assetbundle"};
        archive.announcedAs = info.dashboardName;
        archive.shipsAs = "Levels/" + info.embeddedBundleFileName;
    }
}

// ---------------------------------------------------------------- scenes
// Each episode has an archive. A scene that names somebody or something unknown stops the build.
void PlanScenes(const std::string& sources, const ArchiveRow& row, GeneratedContent& content) {
    CutsceneInfoDatabase infos;
    SceneNames names(sources);
    std::vector<std::string> faults;
    // The path up to the last slash, with the slash itself. Without a slash, npos + 1 is 0 and the
    // folder is empty.
    const std::string folder = row.from.substr(0, row.from.rfind('/') + 1);
    for (PlannedArchive& archive : content.archives) {
        const std::string episode = std::exchange(archive.identifier.Id, "");
        archive.identifier.Id = "Cutscenes_" + episode;
        archive.usageContexts.push_back(episode);
        std::map<std::string, FileToPack> scenes;
        for (const auto& [name, file] : archive.files) {
            // An archive with a file of its own name is taken for a scene that lies beside the
            // folders. So a scene within an episode's folder can't have the episode's name either.
            if (name == episode + ".json")
                throw std::runtime_error(
                    file.source + ", line 1: a scene belongs into the folder of its episode");
            // For the episode "e1" and the file "intro.json" this is "e1/intro.json". The database
            // gets "e1/intro", and the archive the whole name with the folder in front.
            const std::string scene = episode + "/" + name;
            const std::set<std::string> people = names.FindPeople(file.source, faults);
            infos.AddInfo(
                {scene.substr(0, scene.rfind('.')), episode, {people.begin(), people.end()}});
            scenes[folder + scene] = file;
        }
        archive.files = std::move(scenes);
    }
    // After the loop, so that the faults of all scenes are told at once, and before the database
    // is written.
    ThrowIfAny(faults);
    content.databases[CutsceneInfoDatabase::path] = JsonSerializer::Encode(infos);
}

// ---------------------------------------------------------------- episodes
// All of them are one list. A story that can't be played to its end stops the build.
void ListEpisodes(const std::string& sources, const ArchiveRow&, GeneratedContent& content) {
    content.archives.clear();
    const ScannedEpisodes scanned = ScanEpisodes(sources);
    ThrowIfAny(scanned.faults);
    content.databases[EpisodeDatabase::path] = JsonSerializer::Encode(scanned.database);
}

// ---------------------------------------------------------------- people
// Only the movements of a shape file.
std::string MakeClips(const std::string& shapes) {
    MeshFile clips;
    clips.clips = ReadShapes(shapes).file.clips;
    return clips.Write();
}

// Whoever lets go of a person's archive lets go of all whose ids begin with hers.
void CheckPeople(const std::vector<PlannedArchive>& people) {
    // Compares each person with each other one in both directions, so the order of the archives
    // doesn't matter. With "cook" and "cookie", the fault is told for the file of "cookie".
    // Archives with equal ids are passed over.
    for (const PlannedArchive& one : people)
        for (const PlannedArchive& other : people)
            if (one.identifier.Id != other.identifier.Id &&
                other.identifier.Id.starts_with(one.identifier.Id))
                throw std::runtime_error(other.files.begin()->second.source +
                                         ", line 1: the id \"" + other.identifier.Id +
                                         "\" begins with that of \"" + one.identifier.Id + "\"");
}

// By the id that her topmost node may have, too.
void ListNodeId(const PlannedArchive& person, CharacterGameObjectIDDatabase& ids) {
    // People without a sheet, without the component or with a sheet that can't be parsed get no
    // entry, and that is no fault here. A sheet that can't be read throws.
    const auto sheet = person.files.find(person.identifier.Id + ".json");
    if (sheet == person.files.end()) return;
    const std::string text = ReadText(sheet->second.source);
    const auto document = JsonText::Parse(text, JsonText::Content);
    if (!document || document->Top().Is() != JsonText::Node::Table) return;
    const JsonText::Entry component = document->Top().Find("GameObjectId");
    if (!component || component.Is() != JsonText::Node::Table) return;
    if (const JsonText::Entry id = component.Find("id"))
        ids.AddEntry(id.Text(), person.identifier.Id);
}

// Animations.json beside a person names the shape file for each batch of her movements.
void PlanPeople(const std::string& sources, const ArchiveRow& row, GeneratedContent& content) {
    if (!row.from.starts_with("Characters/")) return;  // what they carry is just packed
    CheckPeople(content.archives);
    CharacterAnimationDatabase animations;
    CharacterGameObjectIDDatabase ids;
    // Collected apart and added after the loop: adding them to content.archives at once could move
    // its elements while the loop refers to one, and the loop would take them for people.
    std::vector<PlannedArchive> batches;
    for (PlannedArchive& person : content.archives) {
        ListNodeId(person, ids);
        const auto list = person.files.find("Animations.json");
        if (list == person.files.end()) continue;
        const auto files = ReadRecord<std::map<std::string, std::string>>(list->second.source);
        // Only after the list has been read, since erasing makes the iterator invalid. The list
        // itself isn't packed.
        person.files.erase(list);
        // The three lists of an entry belong together by index. If the batch "e1" has the clips
        // "wave" and "sit", then "wave", "wave" and "e1" stand at one index and "sit", "sit" and
        // "e1" at the next.
        CharacterAnimationDatabaseEntry entry{person.identifier.Id, {}, {}, {}};
        for (const auto& [context, shapes] : files) {
            const std::string source = sources + "/shapes/" + shapes + ".txt";
            for (const SharedClip& clip : ReadShapes(source).file.clips) {
                entry.animationIDs.push_back(clip->name);
                entry.animationGUIDs.push_back(clip->name);
                entry.bundleBatchIds.push_back(context);
            }
            // The batch is needed in its own context, but has the tiers of its person and ships if
            // she does. MakeClips gets the shape file and leaves only the movements for
            // Clips.mesh.
            batches.push_back({{CharacterAnimationBundleConstants::GetAnimationBatchBundleID(
                                   person.identifier.Id, context)},
                               {context},
                               person.forTiers,
                               person.ships,
                               {{"Clips.mesh", {source, MakeClips}}},
                               {},
                               {}});
        }
        animations.AddEntry(std::move(entry));
    }
    std::ranges::move(batches, std::back_inserter(content.archives));
    content.databases[CharacterAnimationDatabase::path] = JsonSerializer::Encode(animations);
    content.databases[CharacterGameObjectIDDatabase::path] = JsonSerializer::Encode(ids);
}

// ---------------------------------------------------------------- textures
std::string MakeTexture(const std::string& svg) {
    constexpr int pixelsPerUnit = 2;
    return WritePng(DrawSvg(svg, pixelsPerUnit).front().image);
}

// All pictures of a folder by their names, or those that its list names by the ids in there. Drawn
// icons have the ids of what they show.
void PlanTextures(const std::string& sources, const ArchiveRow&, GeneratedContent& content) {
    AssetBundleTextureDatabase index;
    for (PlannedArchive& archive : content.archives) {
        AssetBundleTextureDatabase::Entry entry;
        entry.DatabaseId = archive.identifier.Id;
        TextureDatabase database;
        std::string source;
        std::map<std::string, FileToPack> textures;
        if (const auto list = archive.files.find("Icons.json"); list != archive.files.end()) {
            for (PlannedIcon& icon : PlanIcons(sources, list->second.source)) {
                textures[icon.id + ".png"] = std::move(icon.file);
                entry.TextureGUIDs.push_back(icon.id);
                if (!icon.defaultFabricId.empty())
                    database.textures.push_back({icon.defaultFabricId, icon.id});
            }
            // The loop below would refuse it as a file that is neither SVG nor PNG.
            archive.files.erase(list);
        }
        // Only the icons so far; the loop below adds the pictures of the folder to
        // entry.TextureGUIDs. Where there's a TextureDatabase.json, this copy tells which names
        // are still used as ids.
        const std::vector<std::string> icons = entry.TextureGUIDs;
        for (const auto& [name, file] : archive.files) {
            const std::size_t dot = name.rfind('.');
            const std::string plain = name.substr(0, dot), ending = name.substr(dot + 1);
            if (name == "TextureDatabase.json") {
                TextureDatabase list = ReadRecord<TextureDatabase>(source = file.source);
                std::ranges::move(list.textures, std::back_inserter(database.textures));
                database.customUsageContext = std::move(list.customUsageContext);
                continue;
            }
            if (ending != "svg" && ending != "png")
                throw std::runtime_error(file.source + ": only SVG and PNG pictures are textures");
            // Everything is packed as PNG: "lamp.svg" becomes "lamp.png" and is drawn by
            // MakeTexture, while a PNG has no function and is taken as it is.
            textures[plain + ".png"] = {file.source, ending == "svg" ? MakeTexture : nullptr};
            entry.TextureGUIDs.push_back(plain);
        }
        // Without a list each picture has its own name as its id. With one, pictures have just the
        // ids in the list, and only icons are added by name.
        for (const std::string& texture : source.empty() ? entry.TextureGUIDs : icons)
            database.textures.push_back({texture, texture});
        // TextureGUIDs holds the pictures, while IdsInDatabase and TextureIndicies belong together
        // by index. With the pictures "lamp" and "sofa", an id "red" for "sofa" adds "red" and 1.
        // Several ids may lead to one picture. This has to wait until all files are read, because
        // the list may come before the pictures that it names.
        for (const TextureInfo& info : database.textures) {
            const auto found = std::ranges::find(entry.TextureGUIDs, info.texture);
            if (found == entry.TextureGUIDs.end())
                throw std::runtime_error(source + ", line 1: there is no picture \"" +
                                         info.texture + "\"");
            entry.IdsInDatabase.push_back(info.id);
            entry.TextureIndicies.push_back(int(found - entry.TextureGUIDs.begin()));
        }
        entry.SourceGUIDs = {archive.identifier.Id};
        entry.UsageContext = database.customUsageContext;
        if (!entry.UsageContext.empty()) archive.usageContexts = {entry.UsageContext};
        archive.files = std::move(textures);
        index.databases.push_back(std::move(entry));
    }
    content.databases[AssetBundleTextureDatabase::path] = JsonSerializer::Encode(index);
}

// ---------------------------------------------------------------- furniture
// A folder is what an episode needs; the tag for a kind of machine is a part of the archive's name.
void PlanProps(const std::string&, const ArchiveRow&, GeneratedContent& content) {
    PropBundleIdDatabase database;
    for (PlannedArchive& batch : content.archives) {
        const std::string id = batch.identifier.Id;
        // A folder can come as several batches that differ in their tags. A piece that an earlier
        // batch has already listed under the same id isn't added again. Files other than JSON
        // aren't listed.
        for (const auto& [name, file] : batch.files)
            if (const std::string plain = name.substr(0, name.rfind('.'));
                name.ends_with(".json") && database.TryGetEpisodeID(plain) != id)
                database.AddID(plain, id);
        // The id "e1" with the tag "HD" gives the prefix followed by "e1HD". The new identifier
        // has no tags any more, so batches of one folder are told apart by this name alone.
        std::string archive = AutogeneratedProps::prefix + id;
        for (const std::string& tag : batch.identifier.Tags) archive += tag;
        batch.identifier = {std::move(archive)};
        batch.usageContexts.push_back(id);
    }
    content.databases[PropBundleIdDatabase::path] = JsonSerializer::Encode(database);
}

// ---------------------------------------------------------------- places
std::string TextOfMember(JsonText::Entry one) { return one ? one.Text() : std::string(); }

// The member that says whether players may choose a variation has different names for paints and
// props, so the caller passes it. A variation without it counts as selectable.
void ListVariations(JsonText::Entry variations, std::string_view selectableMember,
                    CustomizableInfo& info) {
    if (!variations) return;
    variations.Each([&](const std::string&, JsonText::Entry one) {
        CustomizableVariationInfo& variation =
            info.variations.emplace_back(TextOfMember(one.Find("id")), true);
        std::vector<std::string> problems;  // ./check tells them
        if (const auto selectable = one.Find(selectableMember))
            selectable.Read(memberType<bool>, &variation.selectable, problems);
    });
}

// What can be changed in a place, wherever it stands in there.
void ListCustomizables(JsonText::Entry entry, CustomizableInfoDatabase& infos) {
    // Goes down through tables and lists. A table with both the paints of a
    // CustomizableMaterialVisualizer and the id of a GameObjectId is listed as materials, and then
    // searched like any other.
    if (entry.Is() != JsonText::Node::Table && entry.Is() != JsonText::Node::List) return;
    // Paints of an archive are known as soon as the place is there.
    const auto find = [](JsonText::Entry one, std::string_view name) {
        return one && one.Is() == JsonText::Node::Table ? one.Find(name) : JsonText::Entry();
    };
    const auto paints = find(find(entry, "CustomizableMaterialVisualizer"), "customTextures");
    if (const auto id = find(find(entry, "GameObjectId"), "id"); paints && id) {
        // This refers into the list that deeper calls add to, and adding may move its elements. So
        // it has to be out of use before the search goes on below.
        CustomizableInfo& info = infos.customizables.emplace_back();
        info.id = id.Text();
        info.group = "Materials";
        ListVariations(paints, "isSelectable", info);
    }
    entry.Each([&](const std::string& name, JsonText::Entry value) {
        const bool isProp = name == "PropVisualizer" && value.Is() == JsonText::Node::Table;
        const auto prop = isProp ? value.Find("prop") : JsonText::Entry();
        // A PropVisualizer with a "prop" is listed, and the search ends there; everything else is
        // searched further.
        if (!prop) return ListCustomizables(value, infos);
        CustomizableInfo& info = infos.customizables.emplace_back();
        info.id = TextOfMember(prop.Find("id"));
        info.group = "Props";
        info.defaultVariationId = TextOfMember(prop.Find("defaultVariationId"));
        ListVariations(prop.Find("variations"), "isUserSelectable", info);
    });
}

// Files that can't be parsed are left out here without a fault, but one that can't be read throws.
std::string ListCustomizables(const GeneratedContent& content) {
    CustomizableInfoDatabase infos;
    for (const PlannedArchive& place : content.archives)
        for (const auto& [name, file] : place.files) {
            if (!name.ends_with(".json")) continue;
            const std::string text = ReadText(file.source);
            if (const auto document = JsonText::Parse(text, JsonText::Content))
                ListCustomizables(document->Top(), infos);
        }
    return JsonSerializer::Encode(infos);
}

// An episode needs the scenes of its places. Several places may be corners of one scene. Those of no
// episode are needed everywhere.
void PlanLocations(const std::string& sources, const ArchiveRow&, GeneratedContent& content) {
    content.databases[CustomizableInfoDatabase::path] = ListCustomizables(content);
    for (const Episode& episode : ScanEpisodes(sources).database.episodes)
        for (const std::string& scene : episode.locations.UniqueScenes()) {
            bool isThere = false;
            // The loop doesn't stop at the first match: if several archives have the same scene,
            // the episode needs each of them.
            for (PlannedArchive& archive : content.archives) {
                if (archive.identifier.Id != scene) continue;
                archive.usageContexts.push_back(episode.id);
                isThere = true;
            }
            if (!isThere)
                throw std::runtime_error(
                    Format("{0}/Story/{1}.json: a place has the scene \"{2}\", which isn't there",
                           sources, episode.id, scene));
        }
    // Only after all episodes have been gone through is it known which places none of them uses.
    for (PlannedArchive& archive : content.archives)
        if (archive.usageContexts.empty())
            archive.usageContexts.push_back(CharacterAnimationBundleConstants::Shared);
}

// ---------------------------------------------------------------- the map of the story
// A folder is the picture of an area; the file beside them lists all areas.
void PlanMapAreas(const std::string& sources, const ArchiveRow&, GeneratedContent& content) {
    const std::string list = sources + "/" + MapAreaDatabase::path + ".json";
    const auto database = ReadRecord<MapAreaDatabase>(list);
    std::erase_if(content.archives, [](const PlannedArchive& archive) {
        return archive.identifier.Id == "MapAreaDatabase";
    });
    // Each area needs a picture, but not the other way round: a picture of an area that isn't
    // listed is still packed.
    for (const MapAreaInfo& area : database.mapAreaInfos)
        if (std::ranges::none_of(content.archives, [&](const PlannedArchive& archive) {
                return archive.identifier.Id == area.areaId;
            }))
            throw std::runtime_error(
                Format("{0}, line 1: there is no picture of \"{1}\"", list, area.areaId));
    content.databases[MapAreaDatabase::path] = JsonSerializer::Encode(database);
}

// ---------------------------------------------------------------- films
// The archive has nothing but the film, whatever that is made of.
void PlanFilms(const std::string&, const ArchiveRow&, GeneratedContent& content) {
    for (PlannedArchive& archive : content.archives) {
        const auto film = archive.files.find("film.json");
        if (film == archive.files.end())
            throw std::runtime_error(archive.files.begin()->second.source +
                                     ": there is no film.json beside it");
        // All files of the folder are noted as sources, film.json included, though only the
        // finished film is packed. They must be noted before the archive's files are replaced.
        FileToPack made{film->second.source, MakeFilm, {}, filmMaker};
        for (const auto& [name, file] : archive.files) made.others.push_back(file.source);
        archive.files = {{archive.identifier.Id + ".mp4", std::move(made)}};
    }
}

// ---------------------------------------------------------------- themes of live features
using Theme = std::map<std::string, FileToPack>;

std::map<std::string, Theme> ThemesOf(const PlannedArchive& feature) {
    std::map<std::string, Theme> themes;
    for (const auto& [name, file] : feature.files) {
        // Splits at the first slash, so folders within a theme stay in the name:
        // "Winter/icons/a.png" is the file "icons/a.png" of "Winter".
        const std::size_t slash = name.find('/');
        if (slash == name.npos)
            throw std::runtime_error(file.source + ": it belongs into the folder of a theme");
        themes[name.substr(0, slash)][name.substr(slash + 1)] = file;
    }
    return themes;
}

// What a theme doesn't have is that of the default one.
Theme CompleteTheme(Theme theme, const Theme& fallback, std::vector<std::string>& faults) {
    for (const auto& [name, file] : theme)
        if (!fallback.contains(name))
            faults.push_back(
                Format("{0}: the theme \"Default\" has no such file, so nobody would "
                       "ask for it",
                       file.source));
    // A map's insert leaves the keys that are there already as they are, so the theme's own files
    // win. If "Winter" has a.png and "Default" has a.png and b.png, the result is a.png from
    // "Winter" and b.png from "Default".
    theme.insert(fallback.begin(), fallback.end());
    return theme;
}

// A folder is a feature, the folders in it are its themes. "Default" ships with the game.
void PlanThemes(const std::string& sources, const ArchiveRow& row, GeneratedContent& content) {
    FeatureAssetIdentifiersMap identifiers;
    FallbackAssetIds fallbacks;
    std::vector<std::string> faults;
    // Takes the features out of the content, so that the list can be filled with an archive per
    // theme while the loop still goes through the old one.
    for (const PlannedArchive& feature : std::exchange(content.archives, {})) {
        const std::string& name = feature.identifier.Id;
        const auto themes = ThemesOf(feature);
        const auto fallback = themes.find("Default");
        if (fallback == themes.end())
            throw std::runtime_error(Format("{0}/{1}{2}: there is no theme \"Default\"", sources,
                                            row.from.substr(0, row.from.rfind('/') + 1), name));
        auto& ids = identifiers.map.emplace_back(name).ids;
        fallbacks.featureFallbackIds.push_back({name, name + "Default"});
        for (const auto& [theme, files] : themes) {
            ids.push_back(name + theme);
            // Starts as a copy of the feature, so what isn't set here stays the same for all its
            // themes. "Race" with "Default" and "Winter" becomes "RaceDefault", which ships, and
            // "RaceWinter", which doesn't.
            PlannedArchive& archive = content.archives.emplace_back(feature);
            archive.identifier.Id = name + theme;
            archive.ships = theme == "Default";
            archive.files = CompleteTheme(files, fallback->second, faults);
        }
    }
    ThrowIfAny(faults);
    content.databases[FeatureAssetIdentifiersMap::path] = JsonSerializer::Encode(identifiers);
    content.databases[FallbackAssetIds::path] = JsonSerializer::Encode(fallbacks);
}

// ---------------------------------------------------------------- databases written by hand
void PutIntoManifest(const std::string&, const ArchiveRow& row, GeneratedContent& content) {
    const std::string folder = row.from.substr(0, row.from.rfind('/') + 1);
    for (const PlannedArchive& database : std::exchange(content.archives, {}))
        for (const auto& [name, file] : database.files) {
            const std::string text = ReadText(file.source);
            // Parsed just to stop the build at a mistake; the text is stored as it's written,
            // under its path without the ending, such as "Set/Quality" for Quality.json in the
            // folder "Set/".
            if (const auto document = JsonText::Parse(text, JsonText::Content); !document)
                throw std::runtime_error(file.source + ", " + document.error());
            content.databases[folder + name.substr(0, name.rfind('.'))] = text;
        }
}

constexpr std::pair<std::string_view, Generator> generators[] = {
    {AutoGeneratedCharacterBundles::TypeId, PlanPeople},
    {"AutogeneratedMeshRendererQualityInfoDatabase", PutIntoManifest},
    {AutogeneratedProps::TypeId, PlanProps},
    {"AutogeneratedTextures", PlanTextures},
    {"CutsceneBundles", PlanScenes},
    {"AutogeneratedEpisodes", ListEpisodes},
    {"LevelDatabases", PlanLevels},
    {"LocationScenes", PlanLocations},
    {"MapAreas", PlanMapAreas},
    {VideoBundles::TypeId, PlanFilms},
    {"Themes", PlanThemes},
};
}  // namespace

// Returns null for a type that has no entry in the table, so callers must check before they call
// the result.
Generator FindGenerator(std::string_view type) {
    for (const auto& [name, generate] : generators)
        if (name == type) return generate;
    return nullptr;
}
