#include "engine/files/roots.h"
#include "foundation/files/file_directory.h"
#include "foundation/log/log.h"
#include "mesh_file.h"

#include <map>
#include <set>

static std::expected<MeshFile, std::string> ReadMeshFile(const std::string& name) {
    const auto path = FileDirectory(fileRoots.content + "/shapes").GetPath(name + ".mesh");
    if (!path) return std::unexpected(path.error());
    const auto bytes = FileSystem::ReadAllBytes(*path);
    if (!bytes) return std::unexpected(bytes.error());
    return MeshFile::Read(*bytes);
}

SharedMeshFile FindMeshFile(const std::string& name) {
    constexpr LogCategory modelLog{"Models"};
    static std::map<std::string, std::weak_ptr<const MeshFile>> known;
    static std::set<std::string> missing;
    const std::string key = fileRoots.content + '/' + name;
    if (SharedMeshFile file = known[key].lock()) return file;
    if (missing.contains(key)) return nullptr;
    auto read = ReadMeshFile(name);
    if (!read) {
        Log::Error(modelLog, "The shape \"{0}\" can't be loaded: {1}", name, read.error());
        missing.insert(key);
        return nullptr;
    }
    const auto file = std::make_shared<const MeshFile>(std::move(*read));
    known[key] = file;
    return file;
}
