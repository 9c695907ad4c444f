#include "Packer.h"

#include "engine/files/archive.h"
#include "foundation/files/file_system.h"
#include "foundation/files/hash.h"
#include "foundation/records/json_text.h"
#include "foundation/text/errors.h"
#include "foundation/text/strings.h"
#include "parallel.h"
#include "story/rendering/textures/TextureDatabase.h"
#include "tools/atlas/atlas.h"

#include <algorithm>
#include <filesystem>
#include <stdexcept>

namespace {
constexpr const char *served = "served", *shipped = "shipped", *state = "Packed.json";

bool IsPlainAscii(const std::string& text) {
    return !text.empty() && std::ranges::all_of(text, [](char c) { return c >= ' ' && c <= '~'; });
}

std::pair<std::string, std::string> SplitPath(const std::string& path) {
    const std::size_t slash = path.rfind('/');
    if (slash == path.npos) return {"", path};
    return {path.substr(0, slash), path.substr(slash + 1)};
}

// "Postcard.High" has the id "Postcard" and the tag "High", which is for fast machines.
AssetIdentifier IdentifierOf(const std::string& name) {
    AssetIdentifier identifier;
    for (const std::string_view part : Split(name, '.'))
        if (identifier.Id.empty())
            identifier.Id = part;
        else
            identifier.Tags.emplace_back(part);
    return identifier;
}

template <class T> T ReadFrom(const std::string& file) {
    const auto text = FileSystem::ReadAllText(file);
    return text ? JsonSerializer::Decode<T>(*text).value_or(T()) : T();
}
}  // namespace

void Packer::Packed::Members(MemberList& m) {
    m("sources", sources);
    m("read", read);
    m("file", file);
    m("size", size);
}

std::vector<std::string> Packer::Run() {
    oldArchives_ = ReadFrom<decltype(oldArchives_)>(folder_ + "/" + state);
    const std::string file = sources_ + "/" + ArchiveRow::path + ".json";
    const std::string text = ReadSource(file);
    const auto document = JsonText::Parse(text, JsonText::Content);
    if (!document) throw std::runtime_error(file + ", " + document.error());
    if (document->Top().Is() != JsonText::Node::List)
        throw std::runtime_error(file + ", line 1: a list of rows expected");
    document->Top().Each([&](const std::string&, JsonText::Entry entry) {
        ArchiveRow row;
        std::vector<std::string> problems;
        entry.Read(memberType<ArchiveRow>, &row, problems);
        if (!problems.empty()) throw std::runtime_error(file + ", " + problems.front());
        ReadRow(row, Format("{0}, line {1}", file, entry.Line()));
    });
    CheckAllFilesArePacked();
    CheckItemsHavePictures();
    PackAll();
    AddManifest();
    Write();
    std::vector<std::string> names;
    for (const auto& [name, bytes] : served_) names.push_back(name);
    return names;
}

std::string Packer::ReadSource(const std::string& path) {
    {
        const std::lock_guard lock(mutex_);
        read_.insert(path);
    }
    return ValueOrThrow(FileSystem::ReadAllBytes(path));
}

// ---------------------------------------------------------------- rows
void Packer::ReadRow(const ArchiveRow& row, const std::string& place) {
    const auto [parent, pattern] = SplitPath(row.from);
    const std::string folder = sources_ + "/" + parent;
    read_.insert(folder);
    std::vector<std::string> entries =
        FileSystem::EnumerateDirectories(folder, pattern, FileSystem::PathMode::NameOnly);
    for (std::string& file :
         FileSystem::EnumerateFiles(folder, pattern, FileSystem::PathMode::NameOnly,
                                    FileSystem::SearchOption::TopDirectoryOnly))
        entries.push_back(std::move(file));
    if (entries.empty())
        throw std::runtime_error(Format("{0}: there is no \"{1}\"", place, row.from));
    if (!parent.empty()) checkedFolders_.insert(parent);

    GeneratedContent content;
    for (const std::string& entry : entries) {
        const std::string path = parent.empty() ? entry : parent + "/" + entry;
        if (packedPaths_.insert(path).second) content.archives.push_back(Plan(row, path));
    }
    if (const Generator generate = FindGenerator(row.type)) generate(sources_, row, content);
    for (PlannedArchive& archive : content.archives) {
        CheckIdentifier(archive.identifier, place);
        planned_.push_back({row.type, std::move(archive)});
    }
    for (const auto& [path, text] : content.databases) manifest_[path + ".json"] = text;
}

PlannedArchive Packer::Plan(const ArchiveRow& row, const std::string& path) {
    const std::filesystem::path source = sources_ + "/" + path;
    const bool isFolder = std::filesystem::is_directory(source);
    PlannedArchive archive{IdentifierOf(isFolder ? source.filename() : source.stem()),
                           row.contexts,
                           row.tiers,
                           row.ships,
                           {},
                           {},
                           {}};
    if (!isFolder) {
        archive.files[source.filename().string()] = {source.string()};
        read_.insert(source.string());
        return archive;
    }
    read_.insert(source.string());
    for (const auto& entry : std::filesystem::recursive_directory_iterator(source)) {
        read_.insert(entry.path().string());
        if (!entry.is_directory())
            archive.files[entry.path().lexically_relative(source).generic_string()] = {
                entry.path().string()};
    }
    return archive;
}

// Finds files and folders without a row, because new ones are easily forgotten.
void Packer::CheckAllFilesArePacked() const {
    for (const std::string& folder : checkedFolders_)
        for (const auto& entry : std::filesystem::directory_iterator(sources_ + "/" + folder)) {
            const std::string path = folder + "/" + entry.path().filename().string();
            if (!packedPaths_.contains(path))
                throw std::runtime_error(Format("{0}/{1}: no row of {2}.json packs it", sources_,
                                                path, ArchiveRow::path));
        }
}

// Accessories, fabrics, hair colours and make-up need pictures with their ids. Accessories and
// make-up also need archives.
void Packer::CheckItemsHavePictures() {
    const auto known = manifest_.find(std::string(AssetBundleTextureDatabase::path) + ".json");
    if (known == manifest_.end()) return;
    const auto textures =
        ValueOrThrow(JsonSerializer::Decode<AssetBundleTextureDatabase>(known->second));
    static constexpr struct {
        const char *list, *archives;
    } kinds[] = {{"Accessories/AccessoryDatabase", "Attachments"},
                 {"Fabrics/FabricDatabase", nullptr},
                 {"HairColours/HairColourDatabase", nullptr},
                 {"Makeups/MakeupDatabase", "MakeupTextures"}};
    for (const auto& [list, archives] : kinds) {
        const std::string file = Format("{0}/{1}.json", sources_, list);
        if (!FileSystem::FileExists(file)) continue;
        const std::string text = ReadSource(file);
        const auto document = ValueOrThrow(JsonText::Parse(text, JsonText::Content));
        if (const auto items = document.Top().Find("items"))
            items.Each([&](const std::string&, JsonText::Entry item) {
                const auto id = item.Find("id");
                if (!id) return;
                if (!textures.TryGetDatabaseAndTextureGuids(id.Text()))
                    throw std::runtime_error(
                        Format("{0}, line {1}: no folder of Textures has a "
                               "picture of \"{2}\"",
                               file, id.Line(), id.Text()));
                if (archives && !packedPaths_.contains(Format("{0}/{1}", archives, id.Text())))
                    throw std::runtime_error(Format("{0}, line {1}: there is no folder \"{2}/{3}\"",
                                                    file, id.Line(), archives, id.Text()));
            });
    }
}

// The game finds the file of an archive by the hash of its id, so no two ids may have the same
// hash.
void Packer::CheckIdentifier(const AssetIdentifier& identifier, const std::string& place) {
    std::string text = identifier.Id;
    for (const std::string& tag : identifier.Tags) text += " " + tag;
    if (!IsPlainAscii(text))
        throw std::runtime_error(Format("{0}: the id \"{1}\" must be plain ASCII", place, text));
    const auto [known, isNew] = identifiers_.emplace(identifier.GetHashCode(), text);
    if (!isNew)
        throw std::runtime_error(
            Format("{0}: \"{1}\" and \"{2}\" have the same hash: one of them "
                   "needs another name",
                   place, known->second, text));
}

// ---------------------------------------------------------------- archives
void Packer::PackAll() {
    std::vector<Packed> packed(planned_.size());
    RunInParallel(packed.size(), [&](std::size_t i) { packed[i] = PackIfChanged(planned_[i]); });
    for (std::size_t i = 0; i < packed.size(); ++i) Add(planned_[i], packed[i]);
}

Packer::Packed Packer::PackIfChanged(const ArchiveToPack& one) {
    const auto found = oldArchives_.find(one.Key());
    const Packed before = found == oldArchives_.end() ? Packed() : found->second;
    const std::string digest = DigestOf(one.archive, before.read);
    return before.sources == digest && FileSystem::FileExists(PathIn(served, before.file))
               ? before
               : Pack(one.archive, digest);
}

void Packer::Add(const ArchiveToPack& one, const Packed& packed) {
    const PlannedArchive& archive = one.archive;
    packed_[one.Key()] = packed;
    read_.insert(packed.read.begin(), packed.read.end());
    if (archive.isShipped)
        shipped_[archive.shipsAs.empty() ? packed.file : archive.shipsAs] = packed.file;
    if (!archive.announcedAs.empty()) {
        announced_[archive.announcedAs] = packed.file;
        return;
    }
    Kind& kind = kinds_[one.type];
    kind.manifest.typeId = one.type;
    kind.manifest.bundleInfos.push_back({archive.identifier, archive.usageContexts,
                                         archive.forTiers, archive.isShipped, packed.size, one.type,
                                         archive.identifier.Id});
    kind.urls.entries.push_back({archive.identifier.GetHashCode(), packed.file, archive.isShipped});
}

// The digest also covers the code of this program, because a change there can change the archives.
std::string Packer::DigestOf(const PlannedArchive& archive,
                             const std::vector<std::string>& others) {
    std::string all = PACKING;
    for (const auto& [name, file] : archive.files) {
        all +=
            name + '\n' + file.toolVersion + ComputeHash(HashKind::Sha256, ReadSource(file.source));
        for (const std::string& other : file.otherSources)
            all += ComputeHash(HashKind::Sha256, ReadSource(other));
    }
    for (const std::string& other : others)
        all += ComputeHash(HashKind::Sha256, FileSystem::ReadAllBytes(other).value_or(""));
    return ToHex(ComputeHash(HashKind::Sha256, all));
}

Packer::Packed Packer::Pack(const PlannedArchive& archive, const std::string& digest) {
    std::map<std::string, std::string> files;
    std::vector<PictureSource> pictures;
    for (const auto& [name, file] : archive.files) {
        if (name.ends_with(".svg")) {
            files[name];  // an empty file, so that the name can be found without reading the atlas
            pictures.push_back({name, file.source});
            continue;
        }
        std::string& bytes = files[name] =
            file.convert ? file.convert(file.source) : ReadSource(file.source);
        if (!name.ends_with(".json")) continue;
        if (const auto document = JsonText::Parse(bytes, JsonText::Content); !document)
            throw std::runtime_error(file.source + ", " + document.error());
    }
    Packed packed{digest, {}, {}, 0};
    if (!pictures.empty()) {
        Atlas atlas = DrawAtlas(pictures);
        files["pictures/atlas.json"] = JsonSerializer::Encode(atlas.table);
        files["pictures/atlas.pages"] = std::move(atlas.pages);
        for (const std::string& read : atlas.read)
            if (!std::ranges::count(pictures, read, &PictureSource::file) &&
                !std::ranges::count(packed.read, read))
                packed.read.push_back(read);
    }
    if (!packed.read.empty()) packed.sources = DigestOf(archive, packed.read);
    std::string bytes = PackArchive(files);
    packed.size = std::int64_t(bytes.size());
    packed.file = NameOfArchive(archive.identifier.GetFilenameId(), bytes);
    AddServedFile(packed.file, std::move(bytes));
    return packed;
}

void Packer::AddManifest() {
    std::string all;
    for (const auto& [type, kind] : kinds_) {
        manifest_[AutogeneratedContentManifest::folder + type + ".json"] =
            JsonSerializer::Encode(kind.manifest);
        manifest_[AssetBundleUrlDatabaseAsset::folder + type + ".json"] =
            JsonSerializer::Encode(kind.urls);
    }
    for (const auto& [name, text] : manifest_) all += name + text;
    manifest_[ManifestRevisionAsset::path + std::string(".json")] = JsonSerializer::Encode(
        ManifestRevisionAsset{ToHex(ComputeHash(HashKind::Sha256, all)).substr(0, 8)});

    const std::string id = AutogenerationConstants::BUNDLE_ID;
    std::string bytes = PackArchive(manifest_);
    const std::string file = NameOfArchive(id, bytes);
    announced_[id] = file;
    shipped_[id + std::string(Archive::extension)] = file;
    AddServedFile(file, std::move(bytes));
}

void Packer::AddServedFile(const std::string& file, std::string bytes) {
    if (FileSystem::FileExists(PathIn(served, file))) return;
    const std::lock_guard lock(mutex_);
    served_[file] = std::move(bytes);
}

// ---------------------------------------------------------------- writing
// Writes the archives first, then what refers to them.
void Packer::Write() {
    const auto write = [](const std::string& file, std::string_view bytes) {
        if (FileSystem::ReadAllBytes(file) != bytes)
            ValueOrThrow(FileSystem::WriteAllBytes(file, bytes));
    };
    for (const auto& [file, bytes] : served_) write(PathIn(served, file), bytes);
    for (const auto& [name, file] : shipped_)
        write(PathIn(shipped, name), ValueOrThrow(FileSystem::ReadAllBytes(PathIn(served, file))));

    AssetBundleUrlDatabaseAsset urls;
    LocalBundlesDatabase local;
    for (const auto& [type, kind] : kinds_)
        for (const AssetBundleDatabaseEntry& entry : kind.urls.entries) {
            urls.entries.push_back(entry);
            if (entry.IsLocal) local.filenames.push_back(entry.Filename);
        }
    const auto writeRecord = [&](const std::string& name, const auto& record) {
        write(folder_ + "/" + name, JsonSerializer::Encode(record, 2) + "\n");
    };
    writeRecord(AssetBundleUrlDatabaseAsset::path + std::string(".json"), urls);
    writeRecord(LocalBundlesDatabase::path + std::string(".json"), local);
    writeRecord(std::string(served) + "/Announced.json", announced_);
    writeRecord(state, packed_);

    // Only cleans up shipped/. Programs with an older manifest may still ask for files in served/.
    for (const std::string& file :
         FileSystem::EnumerateFiles(folder_ + "/" + shipped, "*", FileSystem::PathMode::FullPath,
                                    FileSystem::SearchOption::AllDirectories))
        if (!shipped_.contains(file.substr(folder_.size() + std::string_view(shipped).size() + 2)))
            ValueOrThrow(FileSystem::DeleteFile(file));
}
