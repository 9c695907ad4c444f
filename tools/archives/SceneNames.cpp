/*
 * Checks that what a scene names exists in the source folder, and collects the people in it.
 * FindPeople parses the scene's JSON and walks it twice: Check goes down through the tables and
 * lists, picks the members that refer to something by their key and the record's type, and asks
 * FindError about each; CheckThings then looks at the order of the records that place and move
 * things. Faults are added to the caller's list, while content that can't be parsed throws.
 * People, reveals and lights are read once per SceneNames object.
 */
#include "SceneNames.h"

#include "foundation/collections/contains.h"
#include "foundation/files/file_system.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"
#include "story/reveals/RevealOverlayAnimation.h"
#include "story/reveals/byhand/IInteractiveTransitionView.h"
#include "tools/shapes/shape_source.h"

#include <algorithm>
#include <stdexcept>

namespace {
using Kind = JsonText::Node;

constexpr std::string_view writers = "/StoryTextMessages/StoryTextMessageCharacters.json";

// The members of records that refer to something. "of" is the member that says whose animation or
// bone it is, in the same record or in one around it. Other members aren't checked, and people whom
// only they name aren't loaded with their episode.
struct ReferenceMember {
    std::string_view name;
    ReferenceKind kind;
    std::string_view of = "characterId";
    std::string_view in = {};  // only in records of this kind
};
// The first row that fits wins, so a name that means different things needs "in" on each of its
// rows. "id" has four: in a "MusicActionData" record it's a piece of music, in an
// "EnableCharacterSpinning" record a person, and in a record of a kind without a row no reference
// at all.
constexpr ReferenceMember referenceMembers[] = {
    {"characterId", ReferenceKind::Person},
    {"tch", ReferenceKind::Person},
    {"sid", ReferenceKind::Person},
    {"animationId", ReferenceKind::Animation},
    {"animationIdFace", ReferenceKind::Animation},
    {"scanim", ReferenceKind::Animation},
    {"idleanim", ReferenceKind::Animation},
    {"idleface", ReferenceKind::Animation},
    {"anim", ReferenceKind::Animation, "mid"},
    {"tanim", ReferenceKind::Animation, "mid"},
    {"tanime", ReferenceKind::Animation, "mid"},
    {"boneId", ReferenceKind::Bone},
    {"tb", ReferenceKind::Bone, "tch"},
    {"EffectId", ReferenceKind::Effect},
    {"ct", ReferenceKind::Reveal},
    {"it", ReferenceKind::Reveal},
    {"theme", ReferenceKind::Light},
    {"viewId", ReferenceKind::View},
    {"id", ReferenceKind::Picture, {}, "SetStoryImageActionData"},
    {"id", ReferenceKind::Person, {}, "EnableCharacterSpinning"},
    {"s", ReferenceKind::Writer, {}, "StoryTextMessageA"},
    {"hdvideoId", ReferenceKind::Film},
    {"subres", ReferenceKind::Subtitles},
    {"id", ReferenceKind::Sound, {}, "PlaySoundActionData"},
    {"id", ReferenceKind::Music, {}, "MusicActionData"},
};

const ReferenceMember* FindMember(std::string_view name, std::string_view record) {
    const auto* const found =
        std::ranges::find_if(referenceMembers, [&](const ReferenceMember& one) {
            return one.name == name && (one.in.empty() || one.in == record);
        });
    return found != std::end(referenceMembers) ? found : nullptr;
}

JsonText::Entry FindInTable(JsonText::Entry table, std::string_view name) {
    return table && table.Is() == Kind::Table ? table.Find(name) : JsonText::Entry();
}

std::string TextOf(JsonText::Entry entry) {
    return entry && entry.Is() == Kind::Text ? entry.Text() : std::string();
}

// A content file with its text.
struct Document {
    // A file that can't be read is parsed as if it were empty, so callers that accept a missing
    // file ask FileExists first. Text that can't be parsed throws with the file's name.
    explicit Document(const std::string& file) : text(FileSystem::ReadAllText(file).value_or("")) {
        auto parsed = JsonText::Parse(text, JsonText::Content);
        if (!parsed) throw std::runtime_error(file + ", " + parsed.error());
        json = std::move(*parsed);
    }
    std::string text;
    JsonText json;
};

// The bone "code_Eye_L" belongs to the group "eye". Must match GetCodeBoneGrouping in
// CharacterBones.cpp, otherwise the build refuses groups that exist.
std::string GroupOf(std::string_view bone) {
    constexpr std::string_view mark = "code_";
    if (!bone.starts_with(mark)) return {};
    // In "code_Eye_L" the last underscore is at 8 and the mark has 5 characters, so 3 are taken:
    // "Eye". In "code_Jaw" the last underscore is the mark's own, at 4; 4 - 5 wraps around to
    // npos, and substr takes the rest, "Jaw".
    std::string group(bone.substr(mark.size(), bone.rfind('_') - mark.size()));
    std::ranges::transform(group, group.begin(),
                           [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; });
    return group;
}

// The ids in a file such as { LIST: [{ id: … }] }.
std::set<std::string> IdsIn(const std::string& file, std::string_view list) {
    std::set<std::string> ids;
    if (!FileSystem::FileExists(file)) return ids;
    const Document table(file);
    if (const JsonText::Entry entries = FindInTable(table.json.Top(), list))
        entries.Each([&](const std::string&, JsonText::Entry one) {
            ids.insert(TextOf(FindInTable(one, "id")));
        });
    return ids;
}

// Things stay where a scene has left them, even if another scene places them again. So if a scene
// moves a thing, it must set its position right after placing it, or the thing would be in the
// wrong place the second time.
void CheckThings(const std::string& file, JsonText::Entry scene, std::vector<std::string>& faults) {
    std::set<std::string> moved;
    std::map<std::string, int> unsettled;  // things placed without a position, with their lines
    std::pair<std::string, int> placed;    // the thing that the last record placed, with its line
    const auto checkRecord = [&](const std::string&, JsonText::Entry record) {
        const std::string kind = TextOf(FindInTable(record, "_type_"));
        const std::string thing =
            kind == "MoveableMoveActionData" ? TextOf(FindInTable(record, "mid")) : "";
        if (!thing.empty()) moved.insert(thing);
        if (!placed.first.empty() && placed.first != thing) unsettled.insert(placed);
        // Each record replaces the one remembered before, so just the next record counts. It may
        // be the first of the next group, because this isn't reset between groups.
        placed = {kind == "PlacePrefab" ? TextOf(FindInTable(record, "prefabId")) : "",
                  record.Line()};
    };
    if (const JsonText::Entry groups = FindInTable(scene, "groups");
        groups && groups.Is() == Kind::List)
        groups.Each([&](const std::string&, JsonText::Entry group) {
            if (const JsonText::Entry actions = FindInTable(group, "actions");
                actions && actions.Is() == Kind::List)
                actions.Each(checkRecord);
        });
    for (const auto& [thing, line] : unsettled)
        if (moved.contains(thing))
            faults.push_back(
                Format("{0}, line {1}: \"{2}\" may still be where another scene has left it: set "
                       "its position in the next record",
                       file, line, thing));
}
}  // namespace

// ---------------------------------------------------------------- scenes
std::vector<std::string> SceneNames::FindPeople(const std::string& file,
                                                std::vector<std::string>& faults) {
    const Document document(file);
    Scene scene{file, faults, {}};
    Check(scene, document.json.Top(), "");
    CheckThings(file, document.json.Top(), faults);
    return scene.people;
}

// Calls itself for nested lists and tables. The character is the person whom the nearest record
// around this one names in "characterId", or empty if there is none.
void SceneNames::Check(Scene& scene, JsonText::Entry record, const std::string& character) {
    const auto checkInside = [&](JsonText::Entry value, const std::string& whose) {
        if (value.Is() >= Kind::List) Check(scene, value, whose);
    };
    if (record.Is() != Kind::Table) {
        if (record.Is() == Kind::List)
            record.Each(
                [&](const std::string&, JsonText::Entry one) { checkInside(one, character); });
        return;
    }
    const std::string named = TextOf(FindInTable(record, "characterId"));
    // If a record for "cook" contains a list with the record { animationId: "wave" }, "wave" must
    // be an animation of "cook". A "characterId" in the inner record would replace "cook" there
    // and below it.
    const std::string& whose = named.empty() ? character : named;
    const std::string kind = TextOf(FindInTable(record, "_type_"));
    record.Each([&](const std::string& key, JsonText::Entry value) {
        const ReferenceMember* const member = FindMember(key, kind);
        const std::string name = TextOf(value);
        if (!member || name.empty()) return checkInside(value, whose);
        // Some members have an owner of their own: "tb" is a bone of whoever is in "tch", even if
        // "characterId" names somebody else. If the record lacks that member, the person who
        // applies to the whole record is used.
        const std::string owner = TextOf(FindInTable(record, member->of));
        const std::string fault = FindError(member->kind, name, owner.empty() ? whose : owner);
        if (!fault.empty())
            scene.errors.push_back(Format("{0}, line {1}: {2}", scene.file, value.Line(), fault));
        else if (member->kind == ReferenceKind::Person && !Contains(scene.people, name))
            scene.people.push_back(name);
    });
}

// Things can also be moved like people. Their animations and bones are unknown here, so all names
// are accepted.
std::string SceneNames::FindError(ReferenceKind what, const std::string& name,
                                  const std::string& character) {
    const auto tell = [&](bool isThere, std::string_view fault) {
        return isThere ? "" : Format(fault, name, character);
    };
    // The name fills each {0} of the path: "Effects/{0}/{0}" and "Smoke" give
    // Effects/Smoke/Smoke.json in the source folder.
    const auto hasFile = [&](std::string_view path) {
        return FileSystem::FileExists(sources_ + "/" + Format(path, name) + ".json");
    };
    switch (what) {
        case ReferenceKind::Person: return tell(Find(name), "there is nobody called \"{0}\"");
        case ReferenceKind::Effect:
            return tell(hasFile("Effects/{0}/{0}"), "there is no effect \"{0}\"");
        case ReferenceKind::Reveal:
            return tell(Reveals().contains(name), "there is no effect \"{0}\" for changes");
        case ReferenceKind::Light:
            return tell(GetLightNames().contains(name), "there is no light \"{0}\"");
        case ReferenceKind::View:
            return tell(hasFile("StoryViews/{0}/{0}"), "there is no story view \"{0}\"");
        case ReferenceKind::Picture: return tell(HasPicture(name), "there is no picture \"{0}\"");
        case ReferenceKind::Writer:
            return tell(IdsIn(sources_ + std::string(writers), "characters").contains(name),
                        "nobody writes as \"{0}\"");
        case ReferenceKind::Film:
            return tell(hasFile("Videos/{0}/film"), "there is no film \"{0}\"");
        // Here the name has the folder in it: "Subtitles/intro" is looked up as
        // Subtitles/intro.json. Without the check of its beginning, the name of a file from
        // another folder would pass.
        case ReferenceKind::Subtitles:
            return tell(name.starts_with("Subtitles/") && hasFile("{0}"),
                        "there are no subtitles \"{0}\"");
        case ReferenceKind::Sound:
            return tell(hasFile("SoundEffects/{0}"), "there is no sound \"{0}\"");
        case ReferenceKind::Music: return tell(hasFile("Music/{0}"), "there is no music \"{0}\"");
        case ReferenceKind::Animation:
        case ReferenceKind::Bone: break;
    }
    const Person* const person = Find(character);
    if (!person) return "";
    if (what == ReferenceKind::Animation)
        return tell(name == "emptyAnimation" || person->animations.contains(name),
                    "{1} has no animation \"{0}\"");
    // Bones may be named with the person's prefix or without it: with the prefix "cook_", both
    // "cook_code_Eye_L" and "code_Eye_L" are looked up as "code_Eye_L". Groups are compared with
    // the whole name and in small letters, so "eye" can be found and "Eye" can't.
    const std::string own =
        name.starts_with(person->bonePrefix) ? name.substr(person->bonePrefix.size()) : name;
    return tell(person->bones.contains(own) || person->boneGroups.contains(name),
                "{1} has no bone \"{0}\"");
}

// ---------------------------------------------------------------- what exists
auto SceneNames::Find(const std::string& character) -> const Person* {
    // Unknown names get an empty entry, too, so the files are looked at once per name. The
    // returned pointer stays valid when others are added, because a std::map doesn't move its
    // elements.
    const auto [known, isNew] = people_.try_emplace(character);
    if (isNew && !character.empty() &&
        FileSystem::FileExists(Format("{0}/Characters/{1}/{1}.json", sources_, character)))
        known->second = Read(character);
    return known->second ? &*known->second : nullptr;
}

// Reads the person's template, and those that it's based on.
auto SceneNames::Read(const std::string& character) const -> Person {
    Person person;
    const std::string folder = sources_ + "/Characters/" + character + "/";
    std::string file = folder + character + ".json";
    // Goes from the person's own sheet to the one named in "like", and on from there. Ten sheets
    // at most, so that sheets that name each other don't loop forever.
    for (int deep = 0; deep < 10 && FileSystem::FileExists(file); ++deep) {
        const Document sheet(file);
        const JsonText::Entry top = sheet.json.Top();
        // The sheet nearest to the person wins: a prefix from a template is taken only if none was
        // found before it. It stands at the top or in "Model".
        if (person.bonePrefix.empty()) person.bonePrefix = TextOf(FindInTable(top, "bones"));
        if (person.bonePrefix.empty())
            person.bonePrefix = TextOf(FindInTable(FindInTable(top, "Model"), "bones"));
        const JsonText::Entry animations =
            FindInTable(FindInTable(top, "CharacterAnimator"), "animations");
        // Animations aren't merged: once a sheet has given some, those of its templates are
        // ignored.
        if (animations && person.animations.empty())
            animations.Each([&](const std::string&, JsonText::Entry one) {
                person.animations.insert(TextOf(FindInTable(one, "animationName")));
            });
        // Without "like" this becomes a file called just ".json", which isn't expected to exist,
        // so the loop ends.
        file = sources_ + "/" + TextOf(FindInTable(top, "like")) + ".json";
    }
    // Bones come from the shape files that the person's own folder lists, not from those of the
    // templates. Without this list the sets stay empty, and FindError refuses every bone.
    if (!FileSystem::FileExists(folder + "Animations.json")) return person;
    const Document batches(folder + "Animations.json");
    batches.json.Top().Each([&](const std::string&, JsonText::Entry shapes) {
        for (const MeshBone& bone :
             ReadShapes(sources_ + "/shapes/" + shapes.Text() + ".txt").file.bones) {
            person.bones.insert(bone.node);
            person.boneGroups.insert(GroupOf(bone.node));
        }
    });
    return person;
}

// Finds a picture by the name of its file, or by an id in the table next to it.
bool SceneNames::HasPicture(const std::string& name) const {
    using namespace FileSystem;
    for (const std::string& folder :
         EnumerateDirectories(sources_ + "/Textures", "*", PathMode::FullPath)) {
        // A pattern like "chair.*" also fits "chair.old.png", so the name up to the last dot is
        // compared as well.
        for (const std::string& file : EnumerateFiles(folder, name + ".*", PathMode::NameOnly,
                                                      SearchOption::TopDirectoryOnly))
            if (file.substr(0, file.rfind('.')) == name) return true;
        if (IdsIn(folder + "/TextureDatabase.json", "textures").contains(name)) return true;
    }
    return false;
}

// The effects for changes in rooms, for changes that players make by hand, and for people (named
// after their files).
const std::set<std::string>& SceneNames::Reveals() {
    if (reveals_) return *reveals_;
    reveals_.emplace().insert("PropWipe");
    for (const std::string_view mask : Split(NamesOf(RevealOverlayAnimation()), ','))
        reveals_->insert(Format("PropWipe{0}", Trim(mask)));
    reveals_->erase("PropWipeNone");
    for (const std::string_view way : Split(NamesOf(InteractiveCustomizationTransitionType()), ','))
        reveals_->insert(Format("InteractiveCustomization{0}", Trim(way)));
    const std::string file = sources_ + "/CharacterCustomizationTransitionDatabase.json";
    if (!FileSystem::FileExists(file)) return *reveals_;
    const Document people(file);
    const auto add = [this](JsonText::Entry path) {
        const std::string name = TextOf(path);
        // Takes what follows the last slash: "Effects/Glow/Glow" gives "Glow". Without a slash,
        // npos + 1 is 0 and the whole text is kept.
        reveals_->insert(name.substr(name.rfind('/') + 1));
    };
    if (const JsonText::Entry all = FindInTable(people.json.Top(), "mappings"))
        all.Each([&](const std::string&, JsonText::Entry one) {
            add(FindInTable(one, "effectTemplate"));
        });
    if (const JsonText::Entry more = FindInTable(people.json.Top(), "additionalStoryEffects"))
        more.Each([&](const std::string&, JsonText::Entry one) { add(one); });
    return *reveals_;
}

// The nodes of the light template in LumoraCharactersSetup.json.
const std::set<std::string>& SceneNames::GetLightNames() {
    if (lights_) return *lights_;
    // Kept even if nothing is found below; then every light in a scene is a fault.
    lights_.emplace();
    const std::string setup = sources_ + "/LumoraCharactersSetup.json";
    if (!FileSystem::FileExists(setup)) return *lights_;
    const std::string path =
        TextOf(FindInTable(Document(setup).json.Top(), "characterLightTemplate"));
    if (path.empty()) return *lights_;
    const Document rig(sources_ + "/" + path + ".json");
    if (const JsonText::Entry lights = FindInTable(rig.json.Top(), "children"))
        lights.Each([&](const std::string& name, JsonText::Entry) { lights_->insert(name); });
    return *lights_;
}
